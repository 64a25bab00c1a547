#pragma once
#include "host/draw/sprite.h"
#include "host/task/routine.h"
#include "native/chart/seq_context.h"
#include "native/chart/seq_sequencer.h"
#include "native/sound/mina_audio.h"
#include "play/rules/ingame_loading_gem_data.h"
#include "play/rules/play_setup.h"

#include <functional>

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

// Loads the sounds, the pictures, the song and the chart of a play, without holding up a frame. Whoever starts its
// steps keeps it until they have ended.
class IngameLoading {
public:
    explicit IngameLoading(PlaySetup setup);  // a calibration run has its own song
    IngameLoading(const IngameLoading&) = delete;

    host::Async<bool> Load();  // all steps. False if there can be no play; the log says why

    // For who puts steps of his own between them.
    host::Routine OnLoading_5_SoundFx();
    host::Routine OnLoading_6_Bgm();  // and all pictures
    void OnLoading_7_SeqContext();
    void OnLoading_8_SeqSequencer();
    std::function<void(float)> UpdateSubProgress = [](float) {};  // of the step, from 0 to 1

    IngameLoadingDatas Datas;
};

}
