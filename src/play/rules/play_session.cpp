/*
 * Sets up a play session from its chart and cards, and drives it frame by frame. The constructor
 * opens the lanes of the mode, builds the notes, and sizes the score and fever tables by the
 * number of playable notes before `Reset` prepares the first attempt. `Update` then stores the
 * clock, advances skills, handles touches, releases long notes and finally updates the notes, so
 * each step sees the results of those before it. Random choices draw on generators seeded from the
 * setup.
 */
#include "play/rules/play_session.h"

#include "basic/tunables/game.h"
#include "native/chart/seq_context.h"
#include "native/chart/seq_sequencer.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace velmorine {

PlayClock PlayClock::From(const SeqSequencer& sequencer, bool isPlaying, float frameSec) {
    return {isPlaying, sequencer.TickReal(), sequencer.Sec(), sequencer.Beat01(), frameSec};
}

PlayClock PlayClock::At(const SeqContext& context, float sec, float frameSec) {
    // Times before the start of the chart are clamped to tick 0, though `sec` keeps its value.
    // Only the fraction of the beat is passed on: beat 2.75 gives 0.75.
    const double tick = std::max(context.SecToTick(sec), 0), beat = tick * context.Info()->beatPerTick;
    return {true, tick, sec, static_cast<float>(beat - std::floor(beat)), frameSec};
}

PlaySession::PlaySession(const PlaySetup& setup, const SeqContext& context, const PlayField& field, PlayView& view)
    : setup_(setup), context_(context), field_(field), view_(view), random_(setup.seed), Touches(16, 16, [](auto&) {
          return std::make_unique<IngameTouch>();
      }) {
    // Changes only the session's own copy, so code that reads cards must use `setup_`, not
    // `setup`. Without cards, the energy total below is 0.
    if (!flags_.IsLogin || !flags_.EnableCardData) setup_.cards = {};
    constexpr int chartType13K = 113, chartType7K = 107;
    const int chartType = context.Info()->type;
    laneMode_ = chartType == chartType13K ? MODE::_13K : chartType == chartType7K ? MODE::_7K : MODE::_4K;
    const auto& layout = field_.LaneLayoutFor(laneMode_);
    // Must come before `MakeNotes`, which treats notes on lanes in state `None` as not playable.
    for (int i = 0; i < layout.count; ++i) TouchTrackInfo[i * layout.stride].State = TRACK_STATE::Idle;

    const float visibleSec = setup.difficulty == Difficult::HARD     ? 3.5f
                             : setup.difficulty == Difficult::NORMAL ? 4.25f
                                                                     : 5;
    const auto& tempo = *context.GetTempo(0);
    // A higher speed shortens the approach: on HARD at speed 2, notes are in view for 3.5 / 2 =
    // 1.75 s, which is 175 ticks at 100 ticks per second.
    viewDurationTicks_ = static_cast<int>(tempo.tickPerSec * visibleSec / setup.LoadedSpeed);
    constexpr int comboStepsPerBeat = 6;
    secPerComboStep_ = static_cast<float>(tempo.secPerBeat / comboStepsPerBeat);

    // Counts the playable notes, which the special notes, fever table and score below depend on.
    MakeNotes();
    if (setup.playMode != PLAYMODE_TYPE::AutoSync) ChooseSpecialNotes();
    feverTable_ = FeverTableData(state_.PlayNoteCount);
    state_.Score = ScoreData(state_.PlayNoteCount, setup.difficulty);
    state_.Score.SetNoteScore(setup.song.attribute, setup_.cards);
    std::iota(cardRandomList_.begin(), cardRandomList_.end(), 0);
    std::ranges::shuffle(cardRandomList_, std::mt19937(setup.seed));  // its own generator leaves `random_` unchanged
    int totalEnergy = 0;
    for (auto& card : setup_.cards) totalEnergy += card ? card->Energy : 0;
    // The lower limit of 1 keeps the maximum above zero for a unit with no cards or no energy.
    state_.LifeGaugeMax = static_cast<float>(std::max(totalEnergy, 1));
    Reset();
}

void PlaySession::MakeNotes() {
    const int eventCount = context_.Info()->eventCount;
    // `BottomNotes` and `visibleNotes_` hold pointers into this vector, so it must not grow once
    // they are in use.
    notes_.reserve(eventCount);
    int longNoteCount = 0;
    for (int i = 0; i < eventCount; ++i) {
        const auto& event = *context_.GetEvent(i);
        // The range check comes first because the channel is an index into the tracks. Other
        // events become notes too, which keeps ids equal to event indexes and lets
        // `StartMusicIfDue` find the music event.
        const bool isPlayNote = event.channelId >= 0 && event.channelId < kLaneCount &&
                                TouchTrackInfo[event.channelId].State != TRACK_STATE::None;
        notes_.emplace_back(context_, event, isPlayNote, setup_.NoteSyncSec(), setup_.CalibrationSec());
        state_.PlayNoteCount += isPlayNote;
        longNoteCount += notes_.back().IsLongStart();
    }
    // Room for the exact count means that adding entries never moves earlier ones. `LongNotes`,
    // `LongL` and `LongR` point to them.
    longInfos_.reserve(longNoteCount);
    for (Note& note : notes_)
        if (note.IsLongStart()) longInfos_.emplace_back().Create(note, notes_);

    LongNotes.reserve(longNoteCount);
    BottomNotes.reserve(eventCount), visibleNotes_.reserve(eventCount), longLines_.reserve(eventCount);
}

// Makes random tap notes special by assigning them to card slots. Never chooses the first tap note, and the last one
// only if no others are left.
void PlaySession::ChooseSpecialNotes() {
    std::vector<Note*> candidates;
    for (Note& note : notes_)
        if (note.NoteType == Note::NOTE_TYPE::Default) candidates.push_back(&note);
    std::vector<int> cardSlots;
    for (int i = 0; i < kCardsPerUnit; ++i)
        if (setup_.cards[i]) cardSlots.push_back(i);
    // Without any cards, special notes still need a slot, so they all go to the last one.
    if (cardSlots.empty()) cardSlots = {kCardsPerUnit - 1};

    const int specialNoteCount = setup_.difficulty == Difficult::HARD     ? GameTunables::SpecialNoteCountHard
                                 : setup_.difficulty == Difficult::NORMAL ? GameTunables::SpecialNoteCountNormal
                                                                          : GameTunables::SpecialNoteCountEasy;
    for (int i = 0; i < specialNoteCount && candidates.size() > 1; ++i) {
        // With 5 candidates this picks index 1, 2 or 3; with 2 it can only pick index 1, the last.
        // Erasing the choice prevents picking a note twice, and the loop ends when only the first
        // is left.
        const int chosenIndex = 1 + RandomBelow(std::max(static_cast<int>(candidates.size()) - 2, 1));
        candidates[chosenIndex]->SetSpecial(cardSlots[RandomBelow(static_cast<int>(cardSlots.size()))]);
        candidates.erase(candidates.begin() + chosenIndex);
    }
}

void PlaySession::Reset() {
    for (Note& note : notes_) note.Clear();
    BottomNotes.clear(), LongNotes.clear(), visibleNotes_.clear(), longLines_.clear();
    LongL = LongR = nullptr;
    BeforePlayStartEventId = 0;
    secPrev_ = secSinceRenderSide_ = 0;
    isMusicStarted_ = false;

    skills_.SetUnit(setup_.cards);
    cutInReserveID_.clear(), cutInTimer_ = 0;
    // The new state is built from the old one before it is replaced. The score object must be
    // carried over because its note score is set only in the constructor; its totals are cleared
    // just below. Counters not named here return to their defaults.
    state_ = {.LifeGaugeMax = state_.LifeGaugeMax,
              .CurrentLifeGaugeCardPoint = setup_.TestCardSytemValue ? setup_.TestLifeGaugePoint : 0,
              .Score = state_.Score,
              .PlayNoteCount = state_.PlayNoteCount};
    state_.Score.Reset();
    Continue();
}

void PlaySession::Continue() {
    state_.IsGameOver = false;
    SetLife(state_.LifeGaugeMax);
    SetLifeGaugeState();
}

void PlaySession::ResyncNotes(int noteSync, float calibration) {
    // Stored first because the delays are computed from these fields: a `noteSync` of 2 gives 2 *
    // 0.04 + 0.08 = 0.16 s.
    setup_.noteSync = noteSync, setup_.calibration = calibration;
    for (Note& note : notes_) note.Resync(context_, setup_.NoteSyncSec(), setup_.CalibrationSec());
}

void PlaySession::Seek(const PlayClock& clock) {
    clock_ = clock, clock_.isPlaying = false;
    // Measures the next `Update` from the new position, so the jump itself doesn't count as
    // elapsed time.
    secPrev_ = clock.sec, deltaSec_ = 0;
    UpdateViewNotes(/*isSeek=*/true);
}

void PlaySession::Update(const PlayClock& clock, std::span<const PlayTouch> touches) {
    clock_ = clock;
    // A clock that moves backwards counts as no time passing.
    deltaSec_ = std::max(clock.sec - secPrev_, 0.f);
    secPrev_ = clock.sec;
    if (clock.isPlaying && setup_.playMode == PLAYMODE_TYPE::Game) UpdateSkills();
    // This mode only needs the song, so touches and notes are skipped.
    if (setup_.playMode == PLAYMODE_TYPE::MoviePlayer) return StartMusicIfDue();

    UpdateInput(touches);
    ReleaseLongNotes();
    UpdateViewNotes(/*isSeek=*/false);

    constexpr float renderSideIntervalSec = 1 / 30.f;
    secSinceRenderSide_ += deltaSec_;
    // Keeps the remainder so that the pace stays even: with frames of 0.02 s, the second one
    // reaches 0.04 s, triggers the call and leaves about 0.007 s. Each update makes at most one
    // call.
    if (secSinceRenderSide_ >= renderSideIntervalSec)
        secSinceRenderSide_ -= renderSideIntervalSec, view_.RenderSide(clock.beat01);
}

void PlaySession::StartMusicIfDue() {
    if (isMusicStarted_ || !clock_.isPlaying) return;
    // Stops at the first note that lies in the future, which relies on the notes being in order of
    // time.
    for (size_t i = BeforePlayStartEventId; i < notes_.size() && notes_[i].SecOrigin <= clock_.sec; ++i)
        if (notes_[i].ObjectId == kMusicObjectId) {
            isMusicStarted_ = true;
            return view_.StartMusic(notes_[i].SecOrigin);
        }
}

void PlaySession::ForceStageClear(int stars) {
    const int noteCount = state_.PlayNoteCount;
    const auto percentOfNotes = [&](double percent) { return static_cast<int>(percent * 0.01 * noteCount); };
    // Lands just inside or outside the limits: with 500 notes and a two-star limit of 10%, two
    // stars give 49 misses and one star gives 52.
    const int missCount = stars == 3   ? percentOfNotes(setup_.song.ThreeStarMaxMiss)
                          : stars == 2 ? percentOfNotes(setup_.song.TwoStarMaxMiss) - 1
                          : stars == 1 ? percentOfNotes(setup_.song.TwoStarMaxMiss) + 2
                                       : 0;
    // The clamp matters for short charts, where the subtraction above can give -1.
    const int hitCount = noteCount - std::clamp(missCount, 0, noteCount);
    state_.JudgementCount = {noteCount - hitCount, 0, 0, hitCount};
    state_.ComboCountMax = hitCount;
    state_.oldPlayedNoteCount = {hitCount};
}

void PlaySession::UpdateSkills() {
    skills_.Update(clock_.frameSec, [this] { return RandomBelow(99); });
    for (int slot = 0; slot < kCardsPerUnit; ++slot) {
        if (!skills_.GetStart(slot)) continue;
        view_.SetSkillEffect(skills_.GetSkillData(slot)->SkillEffectType(), slot);
        view_.SetSkillNameEffect(skills_.GetSkillData(slot)->SkillEffectType());
        // Skills can start together, but cut-ins are shown one at a time, so they wait in a queue.
        cutInReserveID_.push_back(skills_.GetSkillIndexToEnableIndex(slot));
    }
    // The timer keeps falling below zero while the queue is empty, so a skill that starts later
    // gets its cut-in in the same frame.
    cutInTimer_ -= clock_.frameSec;
    if (cutInTimer_ >= 0 || cutInReserveID_.empty()) return;
    view_.SetCutin(cutInReserveID_.front());
    cutInReserveID_.erase(cutInReserveID_.begin());
    constexpr float cutInSec = 1;
    cutInTimer_ = cutInSec;
}

}
