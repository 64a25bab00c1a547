#pragma once
#include "engine_ext/remote/www_file.h"
#include "host/draw/sprite.h"
#include "native/chart/seq_context.h"
#include "native/chart/seq_sequencer.h"
#include "native/sound/mina_audio.h"
#include "play/loading/loading_progress.h"
#include "play/rules/ingame_loading_gem_data.h"
#include "play/rules/play_setup.h"

namespace velmorine {

// The loaded data of one play session.
struct IngameLoadingDatas {
    PlaySetup setup;
    std::unique_ptr<SeqContext> LoadedContext;
    std::unique_ptr<SeqSequencer> LoadedSequencer;
    std::unique_ptr<MinaAudio> LoadedAudio;
    std::vector<std::unique_ptr<MinaAudio>> LoadedIngameSfxs;  // indexed by INGAME_SFX; null if loading failed
    std::shared_ptr<const host::Texture> LoadedBG;             // null for the default stage
    std::vector<host::Sprite> LoadedCutins;                    // one per card; an empty one shows the artist's portrait
    host::Sprite LoadedCollectEventIcon;
    std::optional<IngameLoadingGemData> LoadedGemData;

    static bool IsSucceed(const IngameLoadingDatas& datas) { return datas.LoadedSequencer && datas.LoadedAudio; }
};

// Optional pictures for a play session. If the background or a cut-in can't be loaded, the default stage or the
// artist's portrait is shown.
struct PlayPictures {
    WWWFile::DownloadPath background, collectIcon;
    std::vector<WWWFile::DownloadPath> cutins;  // one per card, in slot order
};

// Loads the files of a play session, except its video, over several frames. Keep this object until its routines have
// ended.
class IngameLoading {
public:
    explicit IngameLoading(PlaySetup setup, PlayPictures pictures = {});  // for calibration, `setup.song` is replaced
    IngameLoading(const IngameLoading&) = delete;

    host::Async<bool> Load();                  // false if the song or its chart can't be loaded
    host::Routine OnLoading_N_FinalCleanup();  // waits until the minimum loading time has passed, but at least 0.2 s

    IngameLoadingDatas Datas;
    LoadingProgress progress;

private:
    host::Routine OnLoading_0_Texture_Request();
    host::Routine OnLoading_1_LoadScene();
    host::Routine OnLoading_2_Texture_WaitAndBind();
    host::Routine OnLoading_5_SoundFx();
    host::Routine OnLoading_6_Bgm();
    host::Routine OnLoading_7_SeqContext();
    host::Routine OnLoading_8_SeqSequencer();

    PlayPictures pictures_;
    std::vector<WWWFile::Result> loadTextureList_;  // in this order: cut-ins, background, event icon
};

}
