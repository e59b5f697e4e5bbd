#include "shell/status/HerPicture.h"

#include "common/Hers.h"
#include "engine/net/Http.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Account.h"
#include "records/endpoints/Memories.h"
#include "shell/assets/MemoryPictures.h"

namespace Drov {
static const QString LeavesKey = QStringLiteral("PictureIsLeaving"); // the server does not have it yet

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
    if (Hers::Has(LeavesKey)) Upload();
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
    Hers::Delete(LeavesKey);
    if (HerPicture *own = Instance()) {
        own->download.Stop();
        own->Show({});
    }
}

TaskHandle HerPicture::Upload()
{
    static TaskHandle upload;
    if (upload.Running()) return upload;
    return upload = Api::ApiManager::Instance()->Start([]() -> Task {
        const auto png = Hers::Load<QByteArray>(Hers::PictureKey);
        Api::Endpoint<Api::UserProfileimageRequest> call;
        co_await call.Connect();
        const auto isHers = [&png] { return png == Hers::Load<QByteArray>(Hers::PictureKey); }; // not if another account has come
        if (!call.Ok() || !isHers()) co_return;
        const auto file = HttpCall::Send({.Method = "PUT", .Url = call.Response.data->profile_url_put, .Body = png, .StallLimit = 10});
        co_await Until([file] { return file->IsDone(); });
        if (file->State() != HttpCall::Done || !isHers()) co_return;
        Hers::Delete(LeavesKey);
        Api::Endpoint<Api::TrophyCheckRequest> trophy;
        trophy.Quiet = true;
        trophy.Request.unlock_type = QStringLiteral("first_setting_profile_photo");
        co_await trophy.Connect();
    });
}

bool HerPicture::Save(const QByteArray &png)
{
    if (!SaveStore::Get().Together([&] { return Hers::Save(Hers::PictureKey, png) && Hers::Save(LeavesKey, true); })) return false;
    if (HerPicture *own = Instance()) own->Show(png);
    return true;
}
} // namespace Drov

#include "moc_HerPicture.cpp"
