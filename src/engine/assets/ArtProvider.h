#pragma once
// Pictures for QML: `image://art/<group>/<name>`, with or without the file's ending. They are read and decoded on
// threads of their own. With `?ink=5B3A40` at the end only the shape counts, in that colour. One that does not exist is
// an ordinary answer: an image without size.
#include <QQuickAsyncImageProvider>

class ArtProvider : public QQuickAsyncImageProvider {
public:
    QQuickImageResponse *requestImageResponse(const QString &id, const QSize &requestedSize) override;
};
