#pragma once
#include "host/canvas/text.h"
#include "widgets/ui_cache.h"

namespace velmorine {

class IngameView;
struct Note;

// One note of the calibration run: its mark comes down to the line, and stays where the note was touched.
class SyncNote : public host::Component {
public:
    std::optional<float> DeltaSec;  // how late it was touched in this run. None: it was missed

    void Clear(float y);  // no mark is seen
    void Follow(const Note& note, const IngameView& view, float start, float center);
    bool Slide(float center);  // to the line. True once it is there
    void HideTiming();
    bool HasTiming() const { return isTimingAppear_; }

    static void Fields(auto& f) {
        Component::Fields(f), f("Note", &SyncNote::mark), f("Stop", &SyncNote::Stop), f("Check", &SyncNote::Check);
        f("Timing", &SyncNote::Timing);
    }

private:
    void Judge(const Note& note, const IngameView& view);
    UICache mark, Stop, Check;
    Ref<host::Text> Timing;
    bool isTimingAppear_ = false;
};

// Leads through the calibration run, which finds out how late or early the player touches: the player touches the notes
// of a short chart, sees the result, and keeps it or tries again. It lies over the play that runs the chart.
class IngameAutoSync : public host::Component {
public:
    enum class STATE {
        Step0_Initial,
        Step1_CheckYourRhythm,
        Step1_CheckYourRhythmReady,
        Step2_DefaultPlay,
        Step3_Wait,
        Step3_WaitFinally,
        Step4_1_Nice,
        Step4_2_Bad,
        Step6_SyncPlay,  // once more, with the result applied
        Step7_SyncWait,
        Step8_Great,
    };
    STATE State() const { return state_; }
    // None: too few notes were touched, or each at another time.
    std::optional<float> TotalSyncSec() const { return totalSyncSec_; }

    void OnTouchToStart();
    void OnReplayAndSyncApply();
    void OnSyncAgainRetry();
    void OnSyncAgainOk();

    IngameAutoSync() { order = 1; }  // after the play
    void Started() override;
    void Update() override;
    static void Fields(auto& f) {
        using T = IngameAutoSync;
        Component::Fields(f), f("Step1", &T::Step1), f("Step3", &T::Step3), f("Step8", &T::Step8);
        f("Failed", &T::Failed);
        f("SyncStart", &T::SyncStart), f("SyncCenter", &T::SyncCenter), f("SyncNotes", &T::SyncNotes);
        f("TotalSync", &T::TotalSync);
        f("OnTouchToStart", &T::OnTouchToStart), f("OnReplayAndSyncApply", &T::OnReplayAndSyncApply);
        f("OnSyncAgainRetry", &T::OnSyncAgainRetry), f("OnSyncAgainOk", &T::OnSyncAgainOk);
    }

private:
    void SetState(STATE state);
    void SetStep(int step);
    void ChangeSyncAgainPopupVisible(bool visible);  // the result, or that there is none
    static host::Routine Close(Ref<host::SceneObject> popup);
    void Run(STATE state, float calibration);
    void FollowNotes();
    void SlideNotes();
    void CalcTotalSync();
    host::Routine Leave();

    Ref<IngameView> view_;
    UICache Step1, Step3, Step8;  // pages: before a run, during it, and its result,
    UICache Failed;               // or that there is none
    std::vector<Ref<SyncNote>> SyncNotes;
    float SyncStart = 0, SyncCenter = 0;  // where marks come from, and the line
    Ref<host::Text> TotalSync;

    STATE state_ = STATE::Step0_Initial;
    std::optional<float> totalSyncSec_;
    double waitStart_ = 0;
    bool isTutorialNotRequestLeague_ = true;
};

}
