#pragma once
// The place of a web page inside a screen or dialog. WebPage.qml is the part to use; a page of another kind of
// address than http or https counts as one that cannot be loaded.
#include "engine/core/Objects.h"

namespace Drov {
class WebFrame : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString address READ Address NOTIFY addressChanged) // being shown
    Q_PROPERTY(bool open READ Open NOTIFY openChanged)
public:
    explicit WebFrame(QQuickItem *parent = nullptr);
    ~WebFrame() override;

    Q_INVOKABLE void Load(const QString &newAddress); // shows it too
    Q_INVOKABLE void SetOpen(bool on);
    // The address as the browser gets it: the game's own pages follow its look.
    Q_INVOKABLE static QString Dressed(const QString &address, const QString &look);
    QString Address() const { return address; }
    bool Open() const { return open; }
    static void HideAll();

signals:
    void addressChanged();
    void openChanged();
    void loadAsked(const QString &address);
    void failed(int code, const QString &message);

private:
    QString address;
    bool open = false;
};
} // namespace Drov
