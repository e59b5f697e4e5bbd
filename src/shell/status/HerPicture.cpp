#include "shell/status/HerPicture.h"

#include "common/Hers.h"
#include "engine/net/Http.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Account.h"
#include "shell/assets/MemoryPictures.h"

namespace Drov {
HerPicture *HerPicture::create(QQmlEngine *engine, QJSEngine *) { return new HerPicture(engine); }

void HerPicture::Show(const QByteArray &bytes)
{
    const QString now = bytes.isEmpty() ? QString() : MemoryPictures::Url(engine, bytes);
    if (std::exchange(picture, now) != now) emit changed();
}

Task HerPicture::Load()
{
    HerPicture *own = Instance();
    if (!own) co_return; // no template shows her
    const QString user = PlayerDataManager::CurrentSessionInfo.userCode;
    if (std::exchange(own->account, user) != user) {
        own->download.Stop();
        own->Show({});
    }
    const QByteArray saved = Hers::Load<QByteArray>(Hers::PictureKey);
    if (!saved.isEmpty()) own->Show(saved);
    if (own->Own() || own->download.Running()) co_return;

    Api::Endpoint<Api::UserProfileimageRequest> call;
    co_await call.Connect();
    if (!call.Ok() || !call.Response.data->is_image_exists) co_return;
    own->download = own->Start([own, address = call.Response.data->profile_url_get]() -> Task {
        const auto file = HttpCall::Send({.Url = address, .StallLimit = 10});
        co_await Until([file] { return file->IsDone(); });
        if (file->State() == HttpCall::Done) own->Show(file->Body());
    });
}

void HerPicture::Forget()
{
    Hers::Delete(Hers::PictureKey);
    if (HerPicture *own = Instance()) {
        own->download.Stop();
        own->Show({});
    }
}

bool HerPicture::Save(const QByteArray &png)
{
    if (!Hers::Save(Hers::PictureKey, png)) return false;
    if (HerPicture *own = Instance()) own->Show(png);
    return true;
}
} // namespace Drov

#include "moc_HerPicture.cpp"
