#pragma once
// The pictures of him that she can lay over the camera, and the one that lies there. The server says which are hers.
#include "engine/canvas/RowModel.h"
#include "engine/core/Objects.h"

namespace Drov {
class CombineImageManager : public GameItem, public Instanced<CombineImageManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *materials READ Materials CONSTANT)           // id, thumbnail, unlocked
    Q_PROPERTY(int selectImageId MEMBER selectImageId NOTIFY changed) // 0: none
    Q_PROPERTY(QString frameImage MEMBER frameImage NOTIFY changed)   // "<group>/<name>"; empty: nobody is there
public:
    explicit CombineImageManager(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) {}

    void CreateCombineImagePanel(const std::vector<int> &unlockedIds);
    // A tap on one. The chosen one goes away again; a locked one says that it is.
    Q_INVOKABLE void CreateImageFrameCallBack(int id);
    void TutorialCreateImagePanel(bool on); // one to try, whether it is hers or not
    void BringHim();                        // she need not look for him first; as she had him last, for instance before the album
    RowModel *Materials() { return &materials; }
    Q_INVOKABLE int Chosen() const { return std::max(0, materials.IndexOf(QString::number(selectImageId))); } // its row

signals:
    void changed();
    void placed(); // he stands in his first place again

private:
    void Lay(int id, const QString &picture);

    RowModel materials;
    int selectImageId = 0;
    static inline int lastChosen = 0;
    QString frameImage;
};
} // namespace Drov
