/*
 * Declares the scene that owns the whole results sequence. Its methods are spread over several
 * source files by phase: setup, presentation, event and ranking steps, and leaving. They share the
 * state enum, the song and the note counts, and the skip and retry flags through which touch
 * handlers influence coroutines that are already running.
 */
#pragma once
#include "play/loading/game_control.h"
#include "screens/stage/result/result_count.h"
#include "screens/stage/result/result_view.h"
#include "shell/scene/scene.h"
#include "state/music/songs.h"
#include "state/stage/result_control.h"

#include <array>

namespace velmorine {

// Shows the results of a cleared song: first the scores, then rewards and rankings. After that, the player can leave or
// play again.
class ResultScene : public Scene {
public:
    // The order matters, because GetStateComplete() compares positions. A new step of the sequence
    // belongs before ConditionStore, or the back action would be let through while it runs.
    enum class STATE {
        CompleteStage,
        MusicGetRank,
        StarAnim,
        ScoreAnim,
        StageAnim,
        ComboMarkerAnim,
        PerfectMarkerAnim,
        ClearAnim,
        ClearVoice,
        MarathonEventEarnedPoint,
        NewRecord,
        ResultReward,
        LeagueWeeklyRank,
        LeagueWeeklyRenewal,
        LeagueWeeklyReversal,
        LeagueWeeklyReward,
        RankingEventRank,
        RankingEventReversal,
        ConditionStore,
        Complete,
        Leave,
        NextScene
    };
    bool GetStateComplete() const { return State() > int(STATE::ConditionStore); }

private:
    void OnPreload(std::function<void()> callback) override;
    void OnOpen() override;
    void OnLayout() override;
    void OnUpdate() override;
    void OnBack() override;
    void OnClose() override;

    // Opens new results if there are none, so callers always get a valid reference.
    static GameControl::Results& Results() {
        auto* results = GameControl::ResultsInstance();
        return results ? *results : GameControl::OpenResults();
    }
    // The cast isn't checked at run time, so the view component of this scene must be a
    // ResultView.
    ResultView& View() const { return static_cast<ResultView&>(*SceneViewComponent); }
    void BindViews();
    void InitNote();
    void ShowHeadphonePrice();
    void ShowCollectEvent();

    host::Routine Run();
    // Defined in result_show.cpp
    host::Async<bool> CompleteStage();
    host::Routine CountUp();
    host::Routine ShowStamps();
    host::Routine WaitForStamp(Ref<host::Clips> stampAnimation);
    host::Routine PlayVoice();
    void OnAnimationSkip();
    void OnVoiceSkip();
    // Defined in result_chain.cpp
    host::Routine ShowMarathonPoints();
    host::Routine ShowNewRecord();
    host::Routine ShowRewards();
    host::Routine ShowLeague();
    host::Routine ShowRankingEvent();
    // Defined in result_leave.cpp
    void Complete();
    void OnExit();
    host::Routine Retry();
    host::Async<bool> LoadTopScore();
    void GoToScene(SCENE_TYPE scene);

    // Null if no data was found for the selected song.
    const Song* song_ = nullptr;
    Difficult difficulty_{};
    // Indexed by NOTE_TYPE, unlike the shared ResultControl::NoteList, which gets sorted by count.
    std::array<ResultControl::Note, ResultControl::MaxNum> noteCounts_;
    // `isAnimationSkip_` stays set after the count-up, so one touch there also shortens the stamps
    // that follow.
    bool isAnimationSkip_ = false, isRetrying_ = false;
    // Id of the voice line being played, or negative if there is none.
    int playVoiceId_ = -1;
    struct {
        double start = 0, length = 0;  // in seconds; `length` is 0 if the music isn't fading out
    } musicFadeOut_;
};

}
