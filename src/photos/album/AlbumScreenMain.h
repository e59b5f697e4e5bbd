/*
 * Declares the screen of the photo book, its texts and its memory of where she came from. The work
 * on the pictures lies with AppGalleryManager, which reaches this screen through Instance to put
 * its dialogs on it. The phone's back key goes to the gallery first, and comes back to
 * PressBackButton when nothing is left to close there.
 */
#pragma once
// Their photo book. She comes from a menu, the chat or a camera, and goes back there.
#include "common/TextByKey.h"
#include "photos/album/AppGalleryManager.h"
#include "shell/Destinations.h"

namespace Drov {
class AlbumScreenMain : public Drov::ScreenBase, public Instanced<AlbumScreenMain> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Drov::AppGalleryManager *gallery MEMBER gallery)
public:
    using CustomDisplayOption = AlbumDisplayOption;

    struct TextHolder {
        static inline const TextByKey SaveErrorText{u"8-1-1SaveError-text"};
        // SaveSelected puts the number of chosen pictures in place of <count>.
        static inline const TextByKey SaveComfirmText{u"8-1-1SaveConfirmation-text"};
        static inline const TextByKey SaveProgressText{u"8-1-1SaveProgress-text"};
        static inline const TextByKey SaveDoneText{u"8-1-1SaveDone-text"};
        // {0} is how many she chose, {1} how many of them did not reach the phone.
        static inline const TextByKey SomeNotSavedText{u"8-1-1SomeNotSaved-text"};
        // Here and in the next text {0} is the number chosen; the next one is used when the
        // wallpaper at home is among them.
        static inline const TextByKey DeleteConfirmText{u"8-1-1DeleteConfirmation-text"};
        static inline const TextByKey DeleteIncludeHomeBackgroundConfirmText{u"8-1-1DeleteConfirmationIncludeHomeBackground-text"};
        static inline const TextByKey DeleteProgressText{u"8-1-1DeleteProgress-text"};
        static inline const TextByKey DeleteDoneText{u"8-1-1DeleteDone-text"};
        // {0} is the number that AlbumFiles::Delete reports as left.
        static inline const TextByKey NotDeletedText{u"8-1-1NotDeleted-text"};
        static inline const TextByKey NoSelectedImagesText{u"8-1-1NoSelectedImages-text"};
        static inline const TextByKey GoneText{u"8-1-1Gone-text"};
        // For the first save that the phone did not take in full; the second text is for those
        // after it.
        static inline const TextByKey AlbumPhotoAccessText{u"8-1-1PhoneGalleryAccess-text"};
        static inline const TextByKey AlbumPhotoAccessSecondText{u"8-1-1PhoneGalleryAccessSecond-text"};
        static inline const TextByKey SetImageToHomeScreenText{u"8-1-1SetToHomeConfirmMessage-text"};
        static inline const TextByKey SetImageToHomeOverScreenText{u"8-1-1SetToHomeOkMessage-text"};
    };

    explicit AlbumScreenMain(QQuickItem *parent = nullptr) : ScreenBase(parent), Instanced(this) {}
    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override { gallery->OnAndroidBackButtonPressedInAlbum(); }

    Q_INVOKABLE void PressBackButton();

private:
    // Set through the property. It must be there before OnConnect or a back press, which use it
    // without asking.
    AppGalleryManager *gallery = nullptr;
    AlbumDisplayOption from;
};
} // namespace Drov
