/*
 * Paints a square of random colours whose green and alpha repeat the red and blue of another
 * pixel.
 */
#include "debug/build/RuntimeTextureGenerator.h"

#include <QPainter>
#include <QRandomGenerator>

namespace Drov {
QImage RuntimeTextureGenerator::Make()
{
    static constexpr int Size = 256;
    // Not premultiplied, so a pixel keeps its colours even where alpha is 0.
    QImage texture(Size, Size, QImage::Format_ARGB32);
    std::vector<quint32> values(Size * Size);
    QRandomGenerator::global()->fillRange(values.data(), qsizetype(values.size()));
    // One random number serves two channels: its lowest byte is red, the next one blue. 0xB2A1
    // gives 161 and 178.
    const auto red = [&](int x, int y) { return int(values[size_t(y * Size + x)] & 255); };
    const auto blue = [&](int x, int y) { return int(values[size_t(y * Size + x)] >> 8 & 255); };
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            // Adding Size first keeps the remainder from going negative, and the offset wraps
            // round the edges: x = 10 takes from 229, y = 5 from 244.
            const int farX = (x + Size - 37) % Size, farY = (y + Size - 17) % Size;
            texture.setPixel(x, y, qRgba(red(x, y), red(farX, farY), blue(x, y), blue(farX, farY)));
        }
    return texture;
}

RuntimeTextureGenerator::RuntimeTextureGenerator(QQuickItem *parent) : QQuickPaintedItem(parent) { setSize(texture.size()); }

void RuntimeTextureGenerator::paint(QPainter *painter)
{
    painter->setCompositionMode(QPainter::CompositionMode_Source); // its alpha is a value like the others
    painter->drawImage(0, 0, texture);
}
} // namespace Drov

#include "moc_RuntimeTextureGenerator.cpp"
