#include "engine/services/DesktopWindows.h"

#include "engine/canvas/GameCanvas.h"
#include "engine/core/FrameLoop.h"
#include "engine/services/PictureChooser.h"

#include <QPointer>
#include <QQmlComponent>
#include <QQmlEngine>

using namespace Qt::StringLiterals;

static QQuickItem *Make(const QString &name, const QVariantMap &properties = {})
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
    item->setParent(canvas);
    item->setParentItem(canvas->Ripples()); // a lock of the game's input does not reach the system
    return item;
}

TaskOf<QString> DesktopWindows::ChoosePicture()
{
    const Ref<PictureChooser> chooser(static_cast<PictureChooser *>(Make(u"PictureChooser"_s)));
    co_await Until([chooser] { return !chooser || chooser->Ended(); });
    if (!chooser) co_return QString();
    const QString chosen = chooser->Chosen();
    chooser->Destroy();
    co_return chosen;
}

void DesktopWindows::ShowToast(const QString &text)
{
    static QPointer<QQuickItem> last;
    delete last; // one at a time
    last = Make(u"SystemToast"_s, {{u"text"_s, text}});
    if (last) QQmlEngine::setObjectOwnership(last, QQmlEngine::JavaScriptOwnership); // it ends by itself
}
