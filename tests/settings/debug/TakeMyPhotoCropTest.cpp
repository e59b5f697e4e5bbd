/*
 * Cuts and masks a small picture in memory and checks single pixels of the result. The fixture
 * fills the fields of trial itself: 100 by 100 pixels, red on the left and blue from column 50 on.
 * Frame then sets the part to cut before CropSelection is called.
 */
#include "settings/debug/TakeMyPhotoCrop.h"

#include "support/Harness.h"

using Drov::TakeMyPhotoCrop;

class TakeMyPhotoCropTest : public Harness {
public:
    // Stands before its two children because members are destroyed in reverse: they detach first,
    // so their parent never tries to delete them.
    TakeMyPhotoCrop trial;
    QQuickItem frame{&trial}, shown{&trial};

    void SetUp() override
    {
        trial.m_selection = &frame;
        trial.m_orientedImage = &shown;
        trial.m_originalImageSize = trial.m_orientedImageSize = {100, 100};
        trial.texture = QImage(100, 100, QImage::Format_RGB32);
        trial.texture.fill(Qt::red);
        for (int y = 0; y < 100; ++y)
            for (int x = 50; x < 100; ++x) trial.texture.setPixel(x, y, qRgb(0, 0, 255));
    }
    void Frame(const QRectF &part)
    {
        frame.setPosition(part.topLeft());
        frame.setSize(part.size());
    }
};

TEST_F(TakeMyPhotoCropTest, CutsWhatLiesInTheFrame)
{
    // The frame straddles the colour border at 50, so column 2 of the cut is 42 in the picture,
    // red, and column 17 is 57, blue.
    Frame({40, 10, 20, 30});
    QImage cut = trial.CropSelection();
    EXPECT_EQ(cut.size(), QSize(20, 30));
    EXPECT_EQ(cut.pixelColor(2, 2), QColor(Qt::red));
    EXPECT_EQ(cut.pixelColor(17, 2), QColor(Qt::blue));
    shown.setRotation(90); // the blue half comes to lie below
    cut = trial.CropSelection();
    EXPECT_EQ(cut.pixelColor(17, 2), QColor(Qt::red));

    // A frame is limited to the picture, 300 to 100, and a side is at least 1. A size over 4096
    // shrinks in proportion: 8000 by 4000 is scaled by .512 to 4096 by 2048.
    const struct {
        QRectF frame;
        QSize asked, got;
    } cases[] = {
        {{0, 0, 300, 50}, {}, {100, 50}},
        {{0, 0, .4, 50}, {}, {1, 50}},
        {{0, 0, 50, 50}, {8000, 4000}, {4096, 2048}},
        {{0, 0, 50, 50}, {4000, 8000}, {2048, 4096}},
        {{0, 0, 50, 50}, {0, -3}, {1, 1}},
        {{0, 0, 0, 0}, {}, {1, 1}},
    };
    for (const auto &c : cases) {
        Frame(c.frame);
        const bool asIs = c.asked == QSize();
        const QImage image = asIs ? trial.CropSelection() : trial.CropSelection(c.asked.width(), c.asked.height());
        EXPECT_EQ(image.size(), c.got) << c.frame.width();
    }
    shown.setRotation(45);
    Frame({0, 0, 100, 100});
    EXPECT_EQ(trial.CropSelection().pixelColor(1, 1).alpha(), 0) << "the corner that the picture leaves free";
    trial.ImageBackground = Qt::green;
    EXPECT_EQ(trial.CropSelection().pixelColor(1, 1), QColor(Qt::green));
    trial.texture = {};
    EXPECT_TRUE(trial.CropSelection().isNull());
}

TEST_F(TakeMyPhotoCropTest, MasksOnlyWhatBothPicturesHave)
{
    trial.wct = trial.texture;
    trial.maskTexture = QImage(40, 300, QImage::Format_RGB32); // narrower and higher
    trial.maskTexture.fill(Qt::white);
    trial.maskTexture.setPixel(5, 5, qRgb(0, 0, 0));
    trial.CutOutFace();
    const QImage &face = trial.sampleTexture331x331;
    // White in the mask clears a pixel and black keeps it. Column 60 lies beyond the mask's 40 and
    // stays as it was.
    EXPECT_EQ(face.pixel(0, 0), 0u);
    EXPECT_EQ(face.pixelColor(5, 5), QColor(Qt::red));
    EXPECT_EQ(face.pixelColor(60, 5), QColor(Qt::blue));
}
