#include "engine/services/StandIns.h"
#include "shell/pictures/ImagePickerDialog.h"
#include "shell/screens/ShellTest.h"

using namespace Drov;
using namespace Qt::StringLiterals;
using Status = Enums::ImagePickerStatus;

TEST_F(ShellTest, APictureIsTakenOnlyWhenSheSaysSo)
{
    // The second file is never written, so Done with its path is a choice that cannot be read.
    const QString photo = folder.filePath(u"photo.png"_s), none = folder.filePath(u"none.png"_s);
    QImage picture(40, 30, QImage::Format_RGB32);
    picture.fill(Qt::red);
    ASSERT_TRUE(picture.save(photo));
    auto gallery = std::make_unique<GalleryStandIn>();
    // Stays valid after the move below, as moving a unique_ptr does not move the object it owns.
    auto &phone = *gallery;
    Device::Get().Gallery = std::move(gallery);

    const struct {
        Outcome outcome;
        QString file, button, told;
        Status status;
    } ways[] = {{Outcome::Done, photo, u"selectButton"_s, {}, Status::Ok},
                {Outcome::Done, photo, u"buttonBackButton"_s, {}, Status::UserCancelled},
                {Outcome::Cancelled, photo, {}, {}, Status::UserCancelled},
                {Outcome::Refused, photo, {}, u"アクセス許可"_s, Status::CannotAccess},
                {Outcome::Done, none, {}, u"エラー"_s, Status::Error}};
    for (const auto &way : ways) {
        phone.Next = way.outcome;
        phone.File = way.file;
        std::vector<std::pair<QSize, Status>> answers;
        auto option = NewOption<ImagePickerDialog::ImagePickerDialogOptions>();
        option->Callback = [&](const QImage &chosen, Status status) { answers.emplace_back(chosen.size(), status); };
        // The Ref turns empty once the dialog is destroyed, which is how its closing is checked
        // further down.
        const Ref<UIBase> dialog(manager.CreateDialogFromPrefabObj(ImagePickerDialog::Template, option));
        ASSERT_TRUE(dialog);
        Step(.5);
        if (!way.button.isEmpty()) {
            // A picture picked in the gallery is not yet an answer; she has to confirm it or go
            // back.
            EXPECT_TRUE(answers.empty());
            Click(way.button);
            Step(.5);
        }
        Step(.5);
        ASSERT_EQ(answers.size(), 1u);
        EXPECT_EQ(answers[0].second, way.status);
        EXPECT_EQ(answers[0].first, way.status == Status::Ok ? QSize(40, 30) : QSize(0, 0));
        EXPECT_FALSE(dialog);
        if (!way.told.isEmpty()) EXPECT_TRUE(FindText(way.told));
        // Removes the message of this way, so that the next one cannot find its text.
        manager.CleanAllGlobalDialogs();
        Frame();
    }
}
