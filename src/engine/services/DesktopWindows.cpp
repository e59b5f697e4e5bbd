/*
 * Puts system pages, made from QML, over the game's canvas. Make builds them and gives null
 * without a canvas or engine, which its callers must expect. The gallery and the share sheet are
 * coroutines that wait until their page has ended or is gone, read its result and then destroy it.
 * Toasts and notes are not waited for; one of each kind is up at a time, and a new one deletes the
 * one before.
 */
#include "engine/services/DesktopWindows.h"

#include "engine/canvas/GameCanvas.h"
#include "engine/core/FrameLoop.h"
#include "engine/services/PictureChooser.h"
#include "engine/services/ShareSheet.h"

#include <QPointer>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>
#include <QSignalMapper>

using namespace Qt::StringLiterals;

QQuickItem *DesktopWindows::Make(const QString &name, const QVariantMap &properties)
{
    auto *canvas = GameCanvas::Instance();
    QQmlEngine *engine = canvas ? qmlEngine(canvas) : nullptr;
    if (!engine) return nullptr;
    QQmlComponent component(engine, QUrl(u"qrc:/qml/Velmina/engine/services/%1.qml"_s.arg(name)));
    auto *item = qobject_cast<QQuickItem *>(component.createWithInitialProperties(properties));
    if (!item) {
        qWarning("%s", qPrintable(component.errorString()));
        return nullptr;
    }
    // This parent owns the item and deletes it along with the canvas; the parent item below only
    // decides where it is drawn.
    item->setParent(canvas);
    item->setParentItem(canvas->Ripples()); // a lock of the game's input does not reach the system
    return item;
}

TaskOf<QString> DesktopWindows::ChoosePicture()
{
    // The cast is not checked: the root of the QML page of this name must be a PictureChooser.
    // Null passes through it.
    const Ref<PictureChooser> chooser(static_cast<PictureChooser *>(Make(u"PictureChooser"_s)));
    co_await Until([chooser] { return !chooser || chooser->Ended(); });
    if (!chooser) co_return QString();
    const QString chosen = chooser->Chosen();
    chooser->Destroy();
    co_return chosen;
}

// Text and pictures are taken by value, since a reference could dangle while the coroutine waits.
TaskOf<Outcome> DesktopWindows::Share(SharingService::Target target, QString text, QVector<SharingService::Attachment> pictures)
{
    const Ref<ShareSheet> sheet(static_cast<ShareSheet *>(Make(u"ShareSheet"_s)));
    if (!sheet) co_return Outcome::Done;
    sheet->Offer(target, text, pictures);
    co_await Until([sheet] { return !sheet || sheet->Ended(); });
    if (!sheet) co_return Outcome::Cancelled;
    // Read before Destroy, as the page may not be asked afterwards.
    const bool shared = sheet->Shared();
    sheet->Destroy();
    co_return shared ? Outcome::Done : Outcome::Cancelled;
}

void DesktopWindows::ShowToast(const QString &text)
{
    // Becomes null when the toast has ended by itself, so the delete below does not hit a dead
    // pointer.
    static QPointer<QQuickItem> last;
    delete last; // one at a time
    last = Make(u"SystemToast"_s, {{u"text"_s, text}});
    if (last) QQmlEngine::setObjectOwnership(last, QQmlEngine::JavaScriptOwnership); // it ends by itself
}

static QPointer<QQuickItem> HangingNote;
static int HangingNoteId = 0;

void DesktopWindows::ShowNote(int id, const QString &title, const QString &text, std::function<void()> tapped)
{
    delete HangingNote; // a newer one takes its place
    HangingNoteId = id;
    const auto *canvas = GameCanvas::Instance();
    HangingNote = Make(u"SystemNote"_s, {{u"title"_s, title}, {u"text"_s, text}, {u"edge"_s, canvas ? canvas->SafeRect().y() : 0}});
    if (!HangingNote) return;
    QQmlEngine::setObjectOwnership(HangingNote, QQmlEngine::JavaScriptOwnership);
    auto *tap = new QSignalMapper(HangingNote); // leads a signal of QML to a function
    tap->setMapping(HangingNote, 1);
    // The signal exists only in QML, so it must be connected by its name, and that form takes no
    // lambda. The mapper belongs to the note and goes with it.
    QObject::connect(HangingNote, SIGNAL(tapped()), tap, SLOT(map()));
    QObject::connect(tap, &QSignalMapper::mappedInt, HangingNote, [tapped] { tapped(); });
}

void DesktopWindows::RemoveNote(int id)
{
    // The id is compared so that removing an old note leaves a newer one hanging.
    if (HangingNote && HangingNoteId == id) HangingNote->deleteLater(); // she may be tapping on it
}

void DesktopWindows::Raise()
{
    QQuickWindow *window = GameCanvas::Instance() ? GameCanvas::Instance()->window() : nullptr;
    if (!window) return;
    // Raising alone does not bring back a minimized window.
    if (window->windowStates() & Qt::WindowMinimized) window->showNormal();
    window->raise();
    window->requestActivate();
}
