#include "play/loading/ingame_loading.h"

#include "basic/asset_path_control.h"
#include "basic/local_config.h"
#include "foundation/log.h"
#include "host/draw/art.h"
#include "host/task/waits.h"
#include "native/read_uri.h"

#include <future>

namespace velmorine {

using Paths = AssetPathControl;

static constexpr const char* kSounds[] = {
    Paths::SOUND_RAVE_1_INGAME,  Paths::SOUND_RAVE_2_INGAME,   Paths::SOUND_RAVE_3_INGAME, Paths::SOUND_RAVE_4_INGAME,
    Paths::SOUND_MISS_INGAME,    Paths::SOUND_PAUSE,           Paths::SOUND_RESUME_BEEP,   Paths::SOUND_BUTTON_NORMAL,
    Paths::SOUND_BUTTON_CANCEL,  Paths::SOUND_GAMEOVER_INGAME, Paths::SOUND_INGAME_TOUCH,  Paths::SOUND_INGAME_GOOD,
    Paths::SOUND_INGAME_PERFECT, Paths::SOUND_INGAME_SPERFECT, Paths::SOUND_INGAME_CLER};
static_assert(std::size(kSounds) == static_cast<size_t>(INGAME_SFX::MaxNum));

IngameLoading::IngameLoading(PlaySetup setup) {
    Datas.setup = std::move(setup);
    const std::string folder = Folders::assets + "sync/";
    if (Datas.setup.playMode == PLAYMODE_TYPE::AutoSync)
        Datas.setup.song = {.chart = folder + "sync.seq", .sound = folder + "sync.a.bytes"};
}

host::Async<bool> IngameLoading::Load() {
    OnLoading_7_SeqContext(), OnLoading_8_SeqSequencer();
    if (!Datas.LoadedSequencer) co_return false;
    co_await OnLoading_5_SoundFx();
    co_await OnLoading_6_Bgm();
    co_return IngameLoadingDatas::IsSucceed(Datas);
}

// Decoded beforehand, since a tap is to be heard at once; and played once, silently, so that the device knows them.
host::Routine IngameLoading::OnLoading_5_SoundFx() {
    Datas.LoadedIngameSfxs.clear();
    for (const char* name : kSounds) {
        auto& sound = Datas.LoadedIngameSfxs.emplace_back(
            MinaAudio::OpenOneshot(Paths::PATH_FOLDER_BUILTIN_SOUNDFX + name, false));
        if (sound) sound->Play(0, 0.5f, 0, false);
        UpdateSubProgress(static_cast<float>(Datas.LoadedIngameSfxs.size()) / std::size(kSounds));
        co_await host::NextFrame();
    }
}

host::Routine IngameLoading::OnLoading_6_Bgm() {
    auto audio =
        std::async(std::launch::async, [uri = Datas.setup.song.sound] { return MinaAudio::OpenOneshot(uri, false); });
    auto image = std::async(std::launch::async, [uri = Datas.setup.song.image] {
        constexpr size_t most = 32 << 20;
        const auto bytes = uri.empty() ? std::nullopt : ReadUri(uri, most);
        return bytes ? host::Texture::Decode(*bytes, uri) : nullptr;
    });
    for (const char* folder : {"play", "artist"}) co_await host::ReadyArt(folder);
    const auto isReady = [](auto& result) {
        return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    };
    co_await host::Until([&] { return isReady(audio) && isReady(image); });
    Datas.LoadedAudio = audio.get(), Datas.LoadedBG = image.get();
    UpdateSubProgress(1);
}

void IngameLoading::OnLoading_7_SeqContext() {
    Datas.LoadedContext = std::make_unique<SeqContext>();
    if (!Datas.LoadedContext->OpenFromUri(Datas.setup.song.chart)) Datas.LoadedContext = nullptr;
}

void IngameLoading::OnLoading_8_SeqSequencer() {
    if (!Datas.LoadedContext) return;
    Datas.LoadedSequencer = std::make_unique<SeqSequencer>();
    if (!Datas.LoadedSequencer->Open(*Datas.LoadedContext, 0, 256)) Datas.LoadedSequencer = nullptr;
}

}
