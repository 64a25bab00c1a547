#pragma once
#include "host/canvas/text.h"
#include "widgets/ui_cache.h"

namespace velmorine {

class IngameView;
struct Note;

// A note on the calibration screen. It moves down until the player has touched or missed it.
class SyncNote : public host::Component {
public:
    // How late the note was touched, in seconds. Empty if it hasn't been hit, or if the touch was too far off to count.
    std::optional<float> DeltaSec;

    void Clear(float startY);  // hides the note and moves it back to `startY`
    void FollowNote(const Note& note, const IngameView& view, float startY, float centerY);
    bool SlideTowards(float centerY);  // moves it towards the line; returns true once it is there
    void HideTiming();
    bool HasTiming() const { return isTimingShown_; }

    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("Note", &SyncNote::mark), visit("Stop", &SyncNote::Stop),
            visit("Check", &SyncNote::Check);
        visit("Timing", &SyncNote::Timing);
    }

private:
    void Judge(const Note& note, const IngameView& view);
    UICache mark, Stop, Check;
    Ref<host::Text> Timing;
    bool isTimingShown_ = false;
};

// Guides the player through calibration, which measures how early or late they touch notes: they play a short chart,
// see the result, and accept it or try again. Lies on top of the play screen, which runs the chart.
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
        Step6_SyncPlay,  // plays again with the result applied
        Step7_SyncWait,
        Step8_Great,
    };
    STATE State() const { return state_; }
    // The measured offset, in seconds. Empty before the measurement, if too few notes were touched, or if their timing
    // varied too much.
    std::optional<float> TotalSyncSec() const { return totalSyncSec_; }

    void OnTouchToStart();
    void OnReplayAndSyncApply();
    void OnSyncAgainRetry();
    void OnSyncAgainOk();

    IngameAutoSync() { order = 1; }  // updated after the play screen
    void OnStarted() override;
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = IngameAutoSync;
        Component::VisitFields(visit), visit("Step1", &Self::Step1), visit("Step3", &Self::Step3),
            visit("Step8", &Self::Step8);
        visit("Failed", &Self::Failed), visit("SyncStart", &Self::SyncStart), visit("SyncCenter", &Self::SyncCenter);
        visit("SyncNotes", &Self::SyncNotes), visit("TotalSync", &Self::TotalSync);
        visit("OnTouchToStart", &Self::OnTouchToStart), visit("OnReplayAndSyncApply", &Self::OnReplayAndSyncApply);
        visit("OnSyncAgainRetry", &Self::OnSyncAgainRetry), visit("OnSyncAgainOk", &Self::OnSyncAgainOk);
    }

private:
    void SetState(STATE state);
    void SetStep(int step);
    void ChangeSyncAgainPopupVisible(bool visible);  // shows or hides the result, or the message that there is none
    static host::Routine ClosePopup(Ref<host::SceneObject> popup);
    void StartAttempt(STATE state, float calibration);
    void FollowNotes();
    void SlideNotes();
    void CalcTotalSync();
    host::Routine Leave();

    Ref<IngameView> view_;
    UICache Step1, Step3, Step8;  // pages: the instructions, the wait for the result, and the result
    UICache Failed;               // shown if calibration gave no result
    std::vector<Ref<SyncNote>> SyncNotes;
    float SyncStart = 0, SyncCenter = 0;  // height at which the notes start; height of the line
    Ref<host::Text> TotalSync;

    STATE state_ = STATE::Step0_Initial;
    std::optional<float> totalSyncSec_;
    double waitStartTime_ = 0;
    bool isLeagueEventPending_ = true;
};

}
