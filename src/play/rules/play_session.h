#pragma once
#include "foundation/collection/fixed_pool.h"
#include "play/rules/note.h"
#include "play/rules/play_setup.h"
#include "play/rules/play_state.h"
#include "play/rules/play_view.h"
#include "play/rules/skill_controll.h"
#include "play/rules/touch.h"

#include <random>
#include <span>
#include <vector>

namespace velmorine {

class SeqSequencer;

// The playback position in a chart for one frame.
struct PlayClock {
    bool isPlaying = true;  // if false, touches are ignored and skills are paused
    double tick = 0;
    float sec = 0;
    float beat01 = 0;    // position within the beat, from 0 to 1
    float frameSec = 0;  // seconds by which skills advance in this frame

    static PlayClock From(const SeqSequencer& sequencer, bool isPlaying, float frameSec);
    static PlayClock At(const SeqContext& context, float sec, float frameSec);  // for use without a sequencer
};

// Applies the game rules to one play session. Sessions with the same setup, chart and input have the same judgements,
// score, life and skills. `Update` reports events to the view; `LongLines`, `VisibleNotes` and `Tracks` then return
// what to draw.
class PlaySession {
public:
    PlaySession(const PlaySetup& setup, const SeqContext& context, const PlayField& field, PlayView& view);
    PlaySession(const PlaySession&) = delete;
    PlaySession& operator=(const PlaySession&) = delete;

    void Update(const PlayClock& clock, std::span<const PlayTouch> touches);
    void Seek(const PlayClock& clock);  // moves ahead to `clock`; notes that can no longer be hit count as missed
    void Reset();                       // prepares a new attempt
    void Continue();                    // restores full life after a game over
    void ResyncNotes(int noteSync, float calibration);
    void ForceStageClear(int stars);  // for development: sets a result that earns this many stars, 1 to 3

    // Judges a note regardless of touches. A miss also fails the rest of its long note, unless `isForcedMiss` is set.
    void SetJudgement(const Note& judgedNote, float rate, JUDGEMENT judgement, int tick, bool isForcedMiss = false);

    // The card slots of the player's unit in random order. `SetCardInfo` applies the energy of the card at the front
    // (`CardFrontIndex`) to the life gauge: misses then cost less life, and life recovers faster.
    std::span<const int, kCardsPerUnit> CardRandomList() const { return cardRandomList_; }
    int CardFrontIndex() const { return cardRandomList_[0]; }
    int CardRearIndex() const { return cardRandomList_[1]; }
    int CardTempIndex() const { return cardRandomList_[2]; }
    void SetCardInfo();

    const PlayState& State() const { return state_; }
    const SkillControll& Skills() const { return skills_; }
    MODE Mode() const { return laneMode_; }
    const PlaySetup& Setup() const { return setup_; }
    const PlayField& Field() const { return field_; }
    std::span<const TrackInfo, kLaneCount> Tracks() const { return TouchTrackInfo; }
    std::span<const Note> Notes() const { return notes_; }  // the whole chart, indexed by note id

    // What to draw: the notes from far to near, and the lines that connect the notes of each long note. Lines are drawn
    // below notes.
    struct LongLine {
        const Note *note, *nextNote;  // if `nextNote` isn't in view yet, the line runs to the vanishing point
        bool isMiss;
    };
    std::span<const LongLine> LongLines() const { return longLines_; }
    std::span<const Note* const> VisibleNotes() const { return visibleNotes_; }

private:
    // Setup, skills and music, implemented in play_session.cpp
    void MakeNotes();
    void ChooseSpecialNotes();
    void UpdateSkills();
    void StartMusicIfDue();
    int RandomBelow(int count) { return static_cast<int>(random_() % static_cast<uint32_t>(count)); }

    // Touches and lanes, implemented in touches.cpp
    IngameTouch* FindTouch(const LongNoteInfo& longNote) const;
    void UpdateInput(std::span<const PlayTouch> inputTouches);
    void MakeIngameTouches(std::span<const PlayTouch> inputTouches);
    bool ContainsTrack(IngameTouch& touch);
    bool CanHit(const IngameTouch& touch, const Note& note) const;
    bool TryAimAtNote(IngameTouch& touch) const;
    void UpdateInputParse(IngameTouch& touch);
    void PressLane(int lane, IngameTouch& touch, TRACK_STATE state);
    void LeaveLane(int lane, IngameTouch& touch, TRACK_STATE state);
    void ReleaseLongNotes();
    void ClearTouches();
    void ResumeLongNotes();

    // Updating the notes in each frame, implemented in note_pass.cpp
    void UpdateViewNotes(bool isSeek);
    void UpdateNote(Note& note, bool isSeek);
    bool UpdateVisibleNote(Note& note);
    void OnHit(Note& note, int comboSteps, bool isNewHit);
    void UpdateNotePosition(Note& note) const;
    void EndLongNotes();

    // Judging notes, implemented in judgement.cpp
    float GetTouchSec(const Note& note) const { return clock_.sec - TouchTrackInfo[note.ChannelId].Age; }
    bool UpdateNoteJudgement(Note& note);
    int UpdateLongTouch(LongNoteInfo& longNote) const;
    void OnMiss(Note& note, bool showsEffects);

    // Life and fever, implemented in gauge.cpp
    void CalcLifeAndFeverState(JUDGEMENT judgement);
    void LoseLife();
    void RecoverLife(JUDGEMENT judgement);
    void SetLife(float life);
    float ActiveSkillBonus(SkillType type) const;
    void SetFeverState(FEVER level);
    void SetLifeGaugeState();
    void CountPlayedNote(JUDGEMENT judgement);
    void RenderGauge() {
        view_.RenderFeverAndLifeGauge(state_.CurrentFeverState, state_.CurrentGaugeNormalized(), false);
    }

    PlaySetup setup_;
    const SeqContext& context_;
    const PlayField field_;
    PlayView& view_;
    const PlayFlags& flags_ = setup_.flags;
    std::mt19937 random_;

    MODE laneMode_ = MODE::Unknown;
    int viewDurationTicks_ = 0;  // how long notes take from the vanishing point to the judgement line
    float secPerComboStep_ = 1;
    std::vector<Note> notes_;
    std::vector<LongNoteInfo> longInfos_;
    FeverTableData feverTable_;
    PlayState state_;
    SkillControll skills_;
    std::array<int, kCardsPerUnit> cardRandomList_{};
    std::vector<int> cutInReserveID_;
    float cutInTimer_ = 0;

    PlayClock clock_;
    float secPrev_ = 0, deltaSec_ = 0, secSinceRenderSide_ = 0;
    bool isMusicStarted_ = false;

    FixedPool<IngameTouch> Touches;
    int touchSerial_ = 0;
    std::array<TrackInfo, kLaneCount> TouchTrackInfo;
    // Whether a note on the lane was hit in this frame. At most one note per lane and frame can be hit.
    std::array<bool, kLaneCount> TouchTrackJudgement{};

    int BeforePlayStartEventId = 0;        // all notes with lower ids have ended
    std::vector<Note*> BottomNotes;        // unjudged notes within reach; touches in the next frame can aim at them
    std::vector<LongNoteInfo*> LongNotes;  // long notes in view
    LongNoteInfo *LongL = nullptr, *LongR = nullptr;  // long notes held in this frame
    bool isAnyLongNoteHeld_ = false, wasAnyNoteHit_ = false, hasScoreChanged_ = false;
    std::vector<const Note*> visibleNotes_;
    std::vector<LongLine> longLines_;
};

}
