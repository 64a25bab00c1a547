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

// All that has been loaded for one play.
struct IngameLoadingDatas {
    PlaySetup setup;
    std::unique_ptr<SeqContext> LoadedContext;
    std::unique_ptr<SeqSequencer> LoadedSequencer;
    std::unique_ptr<MinaAudio> LoadedAudio;
    std::vector<std::unique_ptr<MinaAudio>> LoadedIngameSfxs;  // by INGAME_SFX; one that failed is null
    std::shared_ptr<const host::Texture> LoadedBG;             // none: the usual stage
    std::vector<host::Sprite> LoadedCutins;                    // of the cards; none: those of their artists
    host::Sprite LoadedCollectEventIcon;
    std::optional<IngameLoadingGemData> LoadedGemData;

    static bool IsSucceed(const IngameLoadingDatas& datas) { return datas.LoadedSequencer && datas.LoadedAudio; }
};

// The pictures that belong to what is chosen. One that can't be had is done without.
struct PlayPictures {
    WWWFile::DownloadPath background, collectIcon;
    std::vector<WWWFile::DownloadPath> cutins;  // of the cards, in their order
};

// Loads the sounds, the pictures, the song and the chart of a play, without holding up a frame. Whoever starts its
// steps keeps it until they have ended.
class IngameLoading {
public:
    explicit IngameLoading(PlaySetup setup, PlayPictures pictures = {});  // a calibration run has its own song
    IngameLoading(const IngameLoading&) = delete;

    host::Async<bool> Load();                  // all steps. False if there can be no play; the log says why
    host::Routine OnLoading_N_FinalCleanup();  // the rest of the time that a loading takes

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
    std::vector<WWWFile::Result> loadTextureList_;  // the cut-ins, the background, and last the icon
};

}
