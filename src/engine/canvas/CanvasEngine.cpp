#include "engine/canvas/CanvasEngine.h"

#include "engine/assets/ArtProvider.h"

#include <QThread>
#include <QThreadPool>

CanvasEngine::CanvasEngine()
{
    addImportPath(QStringLiteral("qrc:/qml"));
    addImageProvider(QStringLiteral("art"), new ArtProvider);
}

// Qt wakes the thread that gets the pictures once more after it has told it to end. On a busy machine it had gone by then, which
// was a crash. So it ends here, after everybody else who wakes it.
CanvasEngine::~CanvasEngine()
{
    QThreadPool::globalInstance()->waitForDone();
    const auto threads = findChildren<QThread *>(Qt::FindDirectChildrenOnly);
    for (QThread *thread : threads) {
        thread->quit();
        thread->wait();
    }
}
