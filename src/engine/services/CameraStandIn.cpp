// Two cameras that film a picture, held by a hand that is never quite still, or else a painted meadow and a painted room, in
// which something always moves.
#include "engine/assets/Pictures.h"
#include "engine/net/Background.h"
#include "engine/services/StandIns.h"

#include <QPainter>
#include <QVideoFrame>

#include <cmath>

using namespace Qt::StringLiterals;

QStringList CameraStandIn::Names() const { return QStringList{u"Camera 0"_s, u"Camera 1"_s}.first(qBound(0, Count, 2)); }

// Painted in units of 1920 by 1080, once.
static QImage Still(bool room, QSize size)
{
    QImage picture(size, QImage::Format_RGB32);
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.scale(size.width() / 1920., size.height() / 1080.);
    painter.setPen(Qt::NoPen);
    QLinearGradient ground(0, 0, 0, 1080);
    ground.setColorAt(0, room ? QColor(0xF6DCC4) : QColor(0x9AD3F2));
    ground.setColorAt(1, room ? QColor(0xE9BFA4) : QColor(0xEAF7FD));
    painter.fillRect(0, 0, 1920, 1080, ground);
    if (room) {
        painter.fillRect(0, 860, 1920, 220, QColor(0xB98566));
        painter.fillRect(1180, 160, 460, 460, QColor(0xFFF6EC));
        painter.fillRect(1205, 185, 410, 410, QColor(0xA9DAF3));
        painter.fillRect(1400, 160, 20, 460, QColor(0xFFF6EC));
    } else {
        painter.setBrush(QColor(0x9CCB7B));
        painter.drawEllipse(QPointF(500, 1300), 1300, 560);
        painter.setBrush(QColor(0x86BB68));
        painter.drawEllipse(QPointF(1600, 1330), 1100, 520);
    }
    return picture;
}

static void PaintMoving(QImage &picture, bool room, double seconds)
{
    QPainter painter(&picture);
    painter.scale(picture.width() / 1920., picture.height() / 1080.);
    painter.setPen(Qt::NoPen);
    if (room) { // a lamp that swings
        const QPointF lamp(560 + 90 * std::sin(seconds * 1.6), 330);
        painter.setPen(QPen(QColor(0x7A5444), 8));
        painter.drawLine(QPointF(560, 0), lamp);
        painter.setPen(Qt::NoPen);
        painter.setBrush(QColor(0xFFD873));
        painter.drawEllipse(lamp, 80, 80);
        return;
    }
    painter.setBrush(Qt::white); // clouds that pass
    for (int i = 0; i < 3; ++i) {
        const double x = std::fmod(seconds * (50 + 20 * i) + i * 760, 2400) - 240, y = 170 + i * 110;
        painter.drawEllipse(QPointF(x, y), 150, 52);
        painter.drawEllipse(QPointF(x - 40, y - 42), 76, 58);
    }
}

static QImage Held(const QImage &view, double middle, double seconds)
{
    static constexpr double Play = .012; // of its width, to each side
    const double sway = Play * view.width();
    const double half = std::min(middle, 1 - middle) * view.width() - sway;
    const QSizeF size(2 * half, view.height() - 2 * sway);
    const QPointF at(middle * view.width() - half + sway * std::sin(seconds * .9), sway * (1 + std::sin(seconds * 1.3)));
    return view.copy(QRect(at.toPoint(), size.toSize()));
}

static QVideoFrame Frame(const QImage &picture)
{
    QVideoFrame frame(QVideoFrameFormat(picture.size(), QVideoFrameFormat::Format_BGRX8888));
    if (!frame.map(QVideoFrame::WriteOnly)) return {};
    const size_t line = size_t(std::min<qsizetype>(picture.bytesPerLine(), frame.bytesPerLine(0)));
    for (int y = 0; y < picture.height(); ++y) memcpy(frame.bits(0) + qsizetype(y) * frame.bytesPerLine(0), picture.constScanLine(y), line);
    frame.unmap();
    return frame;
}

void CameraStandIn::Open(const QString &name, QSize wished, int picturesPerSecond)
{
    Close();
    const qsizetype which = Names().indexOf(name);
    if (which < 0 || Next.value_or(Outcome::Done) != Outcome::Done) return;
    playing = true;
    const QSize size = wished.boundedTo({1920, 1080}).expandedTo({320, 180});
    const double pause = 1. / qBound(1, picturesPerSecond, 60);
    Start([=, this, view = Views.value(which)]() -> Task {
        const auto still = std::make_shared<QImage>();
        co_await InBackground([=] {
            if (!view.Picture.isEmpty()) *still = Pictures::Read(view.Picture).convertToFormat(QImage::Format_RGB32);
        });
        const bool painted = still->isNull();
        if (painted) *still = Still(which == 1, size);
        co_await RealSeconds(.4); // a camera takes its time to wake up
        for (double seconds = 0;; seconds += pause) {
            co_await RealSeconds(pause);
            if (!playing) continue;
            QImage picture = painted ? *still : Held(*still, view.Middle, seconds);
            if (painted) PaintMoving(picture, which == 1, seconds);
            OnPicture(Frame(picture));
        }
    });
}
