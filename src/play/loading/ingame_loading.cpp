/*
 * Loads a play session in seven steps, run one after another by Load(). Each step is a coroutine
 * that stores its part in `Datas` and reports to `progress`, and the longer ones yield between
 * items so that frames continue. The pictures are requested first and collected after the art, so
 * they can load in the meantime. A failed item is left null or empty and doesn't stop the later
 * steps; only the sequencer and the song's audio decide the result.
 */
#include "play/loading/ingame_loading.h"

#include "basic/asset_path_control.h"
#include "engine_ext/background.h"
#include "host/draw/art.h"
#include "host/task/waits.h"

namespace velmorine {

using Paths = AssetPathControl;

// The order must match INGAME_SFX, which indexes the loaded sounds: SOUND_PAUSE is entry 5, as is
// INGAME_SFX::PAUSE. The assertion below checks the count, not the order.
static constexpr const char* kSfxNames[] = {
    Paths::SOUND_RAVE_1_INGAME,  Paths::SOUND_RAVE_2_INGAME,   Paths::SOUND_RAVE_3_INGAME, Paths::SOUND_RAVE_4_INGAME,
    Paths::SOUND_MISS_INGAME,    Paths::SOUND_PAUSE,           Paths::SOUND_RESUME_BEEP,   Paths::SOUND_BUTTON_NORMAL,
    Paths::SOUND_BUTTON_CANCEL,  Paths::SOUND_GAMEOVER_INGAME, Paths::SOUND_INGAME_TOUCH,  Paths::SOUND_INGAME_GOOD,
    Paths::SOUND_INGAME_PERFECT, Paths::SOUND_INGAME_SPERFECT, Paths::SOUND_INGAME_CLER};
static_assert(std::size(kSfxNames) == static_cast<size_t>(INGAME_SFX::MaxNum));

IngameLoading::IngameLoading(PlaySetup setup, PlayPictures pictures) : pictures_(std::move(pictures)) {
    Datas.setup = std::move(setup);
    const std::string syncFolder = Folders::assets + "sync/";
    // This assigns a whole new song, so its other fields return to their defaults.
    if (Datas.setup.playMode == PLAYMODE_TYPE::AutoSync)
        Datas.setup.song = {.chart = syncFolder + "sync.seq", .sound = syncFolder + "sync.a.bytes"};
}

host::Async<bool> IngameLoading::Load() {
    using Self = IngameLoading;
    // The gap in the step numbers is intentional.
    static constexpr std::pair<float, host::Routine (Self::*)()> steps[] = {
        {0.025f, &Self::OnLoading_0_Texture_Request},
        {0.2f, &Self::OnLoading_1_LoadScene},
        {0.35f, &Self::OnLoading_2_Texture_WaitAndBind},
        {0.6f, &Self::OnLoading_5_SoundFx},
        {0.7f, &Self::OnLoading_6_Bgm},
        {0.725f, &Self::OnLoading_7_SeqContext},
        {0.75f, &Self::OnLoading_8_SeqSequencer},
    };
    for (auto& [maxProgress, loadStep] : steps) {
        // Must come before the step runs, because the step reports its progress as a fraction of
        // the range that is set here.
        progress.BeginStep(maxProgress);
        co_await (this->*loadStep)();
    }
    co_return IngameLoadingDatas::IsSucceed(Datas);
}

host::Routine IngameLoading::OnLoading_N_FinalCleanup() {
    constexpr double minWaitSec = 0.2;
    progress.SetupProgress(0.95f);
    // If loading took 1.5 s, this waits the remaining 2.5 s; if it took 6 s, it waits 0.2 s.
    // `waitSec` is therefore never 0 in the division below.
    const double startSec = progress.ElapsedSec(),
                 waitSec = std::max(minWaitSec, LoadingProgress::MinimumSec - startSec);
    for (double elapsedSec = 0; elapsedSec < waitSec; elapsedSec = progress.ElapsedSec() - startSec) {
        progress.UpdateSubProgress(static_cast<float>(elapsedSec / waitSec));
        co_await host::NextFrame();
    }
    progress.UpdateSubProgress(1);
}

host::Routine IngameLoading::OnLoading_0_Texture_Request() {
    std::vector<WWWFile::DownloadPath> paths = pictures_.cutins;
    // OnLoading_2_Texture_WaitAndBind() takes these two off the end in reverse, so the background
    // must come before the icon and both after the cut-ins.
    paths.push_back(pictures_.background), paths.push_back(pictures_.collectIcon);
    for (auto& path : paths) {
        const bool isAvailable = path && !Paths::IsMissing(path);
        // An unavailable picture still gets an empty entry, so that the positions of the others
        // don't shift.
        loadTextureList_.push_back(isAvailable ? WWWFile::LoadFrom_Ram_or_File_or_Location(path) : WWWFile::Result());
        co_await host::NextFrame();
    }
}

// Loads the play screen's art.
host::Routine IngameLoading::OnLoading_1_LoadScene() {
    co_await host::PreloadArt("play");
    progress.UpdateSubProgress(0.7f);
    co_await host::PreloadArt("artist");
}

// Waits for the pictures and prepares them for drawing, one per frame. This avoids delays during the song.
host::Routine IngameLoading::OnLoading_2_Texture_WaitAndBind() {
    std::vector<host::Sprite> sprites;
    for (auto& textureLoad : loadTextureList_) {
        std::shared_ptr<const host::Texture> texture;
        if (textureLoad) {
            co_await host::Until([&] { return textureLoad->IsDone; });
            texture = textureLoad->Texture;
        }
        // The id isn't needed yet; it is requested now so that this work doesn't fall into the
        // song.
        if (texture) texture->GpuId();
        // A failed picture adds an empty sprite, which keeps each cut-in at the index of its card.
        sprites.emplace_back(std::move(texture));
        progress.UpdateSubProgress(static_cast<float>(sprites.size()) / static_cast<float>(loadTextureList_.size()));
        co_await host::NextFrame();
    }
    loadTextureList_.clear();
    // With five cut-ins there are seven sprites: the icon is at index 6 and the background at 5.
    // Removing both leaves just the cut-ins. The two entries exist even without pictures, so
    // back() is valid.
    Datas.LoadedCollectEventIcon = sprites.back(), sprites.pop_back();
    Datas.LoadedBG = sprites.back().texture, sprites.pop_back();
    Datas.LoadedCutins = std::move(sprites);
}

// Decodes the sound effects and plays each of them silently once, to avoid delays during the song.
host::Routine IngameLoading::OnLoading_5_SoundFx() {
    for (const char* name : kSfxNames) {
        // A sound that fails to open stays in the list as null, because the position is its
        // INGAME_SFX value.
        auto& sound = Datas.LoadedIngameSfxs.emplace_back(
            MinaAudio::OpenOneshot(Paths::PATH_FOLDER_BUILTIN_SOUNDFX + name, false));
        if (sound) sound->IsPlayNoExcept = true, sound->Play(0, 0.5f, 0, false);
        progress.UpdateSubProgress(static_cast<float>(Datas.LoadedIngameSfxs.size()) / std::size(kSfxNames));
        co_await host::NextFrame();
    }
}

host::Routine IngameLoading::OnLoading_6_Bgm() {
    constexpr double typicalDecodeSec = 3;  // assumed decoding time, for the progress bar
    // The lambda has its own copy of the path, so the background work doesn't read `Datas`.
    Background decoding([uri = Datas.setup.song.sound] { return MinaAudio::OpenOneshot(uri, false, {}); });
    // Checks once per frame instead of blocking. The bar is half way through this step after 1.5 s
    // and stays at its end if decoding takes more than 3 s.
    for (const double startSec = progress.ElapsedSec(); !decoding.IsOver(); co_await host::NextFrame())
        progress.UpdateSubProgress(static_cast<float>((progress.ElapsedSec() - startSec) / typicalDecodeSec));
    Datas.LoadedAudio = co_await decoding;
    if (Datas.LoadedAudio) Datas.LoadedAudio->IsPlayNoExcept = true;  // playback failures aren't reported as errors
}

host::Routine IngameLoading::OnLoading_7_SeqContext() {
    Datas.LoadedContext = std::make_unique<SeqContext>();
    // Without a context the next step creates no sequencer, and so Load() returns false.
    if (!Datas.LoadedContext->OpenFromUri(Datas.setup.song.chart)) Datas.LoadedContext = nullptr;
    co_return;
}

host::Routine IngameLoading::OnLoading_8_SeqSequencer() {
    if (!Datas.LoadedContext) co_return;
    Datas.LoadedSequencer = std::make_unique<SeqSequencer>();
    if (!Datas.LoadedSequencer->Open(*Datas.LoadedContext, 0, 256)) Datas.LoadedSequencer = nullptr;
}

}
