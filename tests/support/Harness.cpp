#include "support/Harness.h"

#include "engine/net/Http.h"

#include <QCoreApplication>
#include <QTest>
#include <QThread>
#include <QThreadPool>

TestAnimationDriver *Harness::Driver;

Harness::Harness()
{
    window.resize(750, 1334);
    window.show();
    QCoreApplication::processEvents();
}

// Frames pass faster than on a phone, and a busy machine answers late: game time waits for the local server. A call that gets
// no answer holds it up once.
static void AwaitAnswers()
{
    static constexpr int Most = 1000; // milliseconds
    static int patience = Most, before = 0;
    const int underway = HttpCall::Underway();
    if (underway != before) patience = Most;
    for (; HttpCall::Underway() >= std::max(underway, 1) && patience > 0; --patience) {
        QCoreApplication::processEvents(); // some tests are the server themselves
        QThread::msleep(1);
    }
    before = HttpCall::Underway();
}

void Harness::Frame(double seconds)
{
    AwaitAnswers();
    QThreadPool::globalInstance()->waitForDone(5); // frames pass faster than on a phone: what runs aside keeps up
    QCoreApplication::processEvents();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete); // rows of lists; only a running event loop sends them by itself
    FrameLoop::Get().Tick(seconds);
    passed = FrameLoop::Get().RealTime();
    Driver->advance();
    if (FrameLoop::Get().Frame() % quint64(DrawEvery)) return;
    QEvent update(QEvent::UpdateRequest);
    QCoreApplication::sendEvent(&window, &update);
}

void Harness::Step(double seconds)
{
    for (int n = int(seconds * 60 + .5); n > 0; --n) {
        Frame();
        QThread::usleep(500); // for the server's answers
    }
}

bool Harness::StepUntil(const std::function<bool()> &condition, double seconds)
{
    for (int n = int(seconds * 60 + .5); n > 0; --n) {
        if (condition()) return true;
        Frame();
        QThread::msleep(1);
    }
    return condition();
}

static QQuickItem *Search(QQuickItem *in, const std::function<bool(QQuickItem *)> &fits)
{
    if (!in->isVisible()) return nullptr;
    if (fits(in)) return in;
    const auto children = in->childItems();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (auto *found = Search(*child, fits)) return found;
    return nullptr;
}

QQuickItem *Harness::Find(const QString &name, QQuickItem *in)
{
    return Search(in ? in : window.contentItem(), [&](QQuickItem *i) { return i->objectName() == name; });
}

QQuickItem *Harness::FindText(const QString &part, QQuickItem *in)
{
    const auto plain = [](QString text) { return text.remove(u'\n'); }; // labels break their lines themselves
    return Search(in ? in : window.contentItem(),
                  [&](QQuickItem *i) { return i->inherits("QQuickText") && plain(i->property("text").toString()).contains(plain(part)); });
}

void Harness::Click(QQuickItem *item)
{
    ASSERT_TRUE(item) << "nothing to click";
    QTest::mouseClick(&window, Qt::LeftButton, {}, item->mapToScene({item->width() / 2, item->height() / 2}).toPoint());
}

QStringList Harness::Texts(QQuickItem *in)
{
    in = in ? in : window.contentItem();
    QStringList texts;
    if (!in->isVisible()) return texts;
    if (in->inherits("QQuickText")) texts << in->property("text").toString();
    const auto children = in->childItems();
    for (QQuickItem *child : children) texts += Texts(child);
    return texts;
}
