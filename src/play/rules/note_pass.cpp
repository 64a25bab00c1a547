/*
 * Advances the notes by one frame. UpdateViewNotes walks from the first event that hasn't ended to
 * the end of the view and passes each to UpdateNote, which misses it or lets UpdateVisibleNote
 * move and judge it; OnHit then applies score, combo and effects. EndLongNotes closes finished
 * chains afterwards. The lists of visible notes and lines are rebuilt in each call, while
 * LongNotes and BeforePlayStartEventId carry over. A seek only misses and ends notes, without
 * moving them or judging touches.
 */
#include "play/rules/judgement.h"
#include "play/rules/play_session.h"

#include <algorithm>

namespace velmorine {

void PlaySession::UpdateViewNotes(bool isSeek) {
    BottomNotes.clear(), visibleNotes_.clear(), longLines_.clear();
    LongL = LongR = nullptr;
    isAnyLongNoteHeld_ = wasAnyNoteHit_ = hasScoreChanged_ = false;

    StartMusicIfDue();
    const int endTick = static_cast<int>(clock_.tick) + viewDurationTicks_;
    // The walk stops at the first event beyond the view, so the list must be sorted by TickOrigin.
    for (size_t id = BeforePlayStartEventId; id < notes_.size() && notes_[id].TickOrigin <= endTick; ++id)
        UpdateNote(notes_[id], isSeek);
    EndLongNotes();
    // This comes after EndLongNotes, which ends whole chains at once. The start can't pass an
    // event that is still active, so later ones that have ended stay in the walk and UpdateNote
    // skips them.
    while (BeforePlayStartEventId < std::ssize(notes_) && notes_[BeforePlayStartEventId].IsEnd)
        ++BeforePlayStartEventId;
    if (isSeek) return;

    if (!wasAnyNoteHit_ && std::ranges::count(TouchTrackInfo, TRACK_STATE::UseBegan, &TrackInfo::State))
        view_.PlaySfx(INGAME_SFX::TOUCH);
    // The last line of a chain may lead to a note that isn't in view yet, so a long note extends
    // past its last visible note.
    for (auto* longNote : LongNotes)
        for (Note* note = longNote->Start; note->IsView && note->LongNext; note = note->LongNext)
            longLines_.push_back({note, note->LongNext, longNote->IsMiss});
    std::ranges::reverse(visibleNotes_), std::ranges::reverse(longLines_);
    for (auto* longNote : {LongL, LongR})
        if (const auto* touch = longNote && flags_.EnableCoolbombLong ? FindTouch(*longNote) : nullptr; touch)
            if (touch->ChannelId() != -1) view_.RenderLongCoolbombTouch(touch->ChannelId());
    if (hasScoreChanged_ && flags_.EnableTopScore) view_.RenderTopView(state_.Score.CurrentScore());
}

void PlaySession::UpdateNote(Note& note, bool isSeek) {
    if (note.IsEnd) return;
    if (!note.IsPlayNote) {
        // The event that starts the music stays active until the music has started, even if its
        // time is over, and holds BeforePlayStartEventId back until then.
        if (note.TickEnd < clock_.tick && (note.ObjectId != kMusicObjectId || isMusicStarted_)) note.End();
        return;
    }
    if (!note.IsView) {
        note.IsView = true;
        // A middle note at the same time as its start can come first in the list. It then
        // registers the chain and marks the start as viewed, so the start doesn't register it
        // again.
        if (note.LongInfo && (note.IsLongStart() || !note.LongInfo->Start->IsView)) {
            note.LongInfo->Start->IsView = true;
            LongNotes.push_back(note.LongInfo);
        }
    }

    const float lateWindowSec = !note.IsLongMiddle() ? SEC_JUDGEMENT_REAR
                                : note.IsLongEnd()   ? SEC_JUDGEMENT_REAR_LONGEND
                                                     : SEC_JUDGEMENT_REAR_LONG;
    bool isJudged = false;
    // The miss is checked before any touch, so a touch that comes after the window can't hit the
    // note.
    if (note.Judge == JUDGEMENT::None && GetTouchSec(note) > note.SecCali + lateWindowSec)
        OnMiss(note, !isSeek), isJudged = true;
    else if (!isSeek) isJudged = UpdateVisibleNote(note);

    if (!note.IsLongNote) {
        if (isJudged) note.End();
    } else if (note.IsLongEnd() && note.Judge != JUDGEMENT::None) {
        // The last note stays until it has passed the line, unless the long note was released. Its
        // end is what makes EndLongNotes close the chain.
        constexpr float passedPos = 1.025f;  // just past the judgement line
        if (note.Pos01 > passedPos || (note.LongInfo && note.LongInfo->IsReleased)) note.End();
    }
}

// Moves a note and, once it is near enough, judges it. Returns whether it has just been hit.
bool PlaySession::UpdateVisibleNote(Note& note) {
    UpdateNotePosition(note);
    visibleNotes_.push_back(&note);

    // In a long note, only the first note, the current one and the next one can be played.
    auto* longNote = note.LongInfo;
    const Note* currentNote = longNote ? longNote->Current : nullptr;
    const bool isPlayable = !note.IsLongNote || note.IsLongStart() ||
                            (currentNote && (&note == currentNote || &note == currentNote->LongNext));
    constexpr float minJudgedPos = 0.7f;
    if (note.Judge == JUDGEMENT::Miss || !isPlayable || note.PosCali01 <= minJudgedPos) return false;

    bool isNewHit = false;
    int comboSteps = 0;
    if (note.Judge == JUDGEMENT::None) {
        // A new hit counts as one combo step.
        comboSteps = isNewHit = UpdateNoteJudgement(note);
        if (isNewHit && note.IsSpecial) ++state_.SpecialNoteCount[note.SpecialType], ++state_.CollectEventItemCount;
    } else if (&note == currentNote) {
        // Only the current note earns steps, so a held chain advances once per frame and not once
        // per judged note.
        comboSteps = UpdateLongTouch(*longNote);
    }
    if (longNote && (isNewHit || (&note == currentNote && note.Judge != JUDGEMENT::None))) {
        isAnyLongNoteHeld_ |= isNewHit || comboSteps >= 0;
        if (isAnyLongNoteHeld_ && !LongL) LongL = longNote;
        else if (isAnyLongNoteHeld_ && !LongR && LongL != longNote) LongR = longNote;
    }

    if (isNewHit || comboSteps >= 1) {
        OnHit(note, comboSteps, isNewHit);
    } else if (note.Judge == JUDGEMENT::None) {
        if (!note.IsLongMiddle() && flags_.EnableNoteGuide) view_.RenderNoteGuide(note);
        if (field_.TouchTrackArea.Contains(note.Pos2d)) BottomNotes.push_back(&note);
    }
    return isNewHit;
}

// Called when a note has been hit, or when its long note has been held for another combo step.
void PlaySession::OnHit(Note& note, int comboSteps, bool isNewHit) {
    auto* longNote = note.LongInfo;
    if (!note.IsLongMiddle()) view_.HideNoteGuide(note);

    // For a tap, longNote is null, but a tap gets here only as a new hit, so the right side isn't
    // evaluated. Holding a long note that was once missed or released adds no combo.
    const bool countsForCombo = isNewHit || !(longNote->IsReleasedEvenOnce || longNote->IsMissEvenOnce);
    if (countsForCombo) state_.ComboCount += comboSteps;
    state_.ComboCountMax = std::max(state_.ComboCountMax, state_.ComboCount);
    if (isNewHit) {
        state_.Score.AddScore(note.Judge, skills_.GetActiveSkillIndexOfUnit(), setup_.cards,
                              state_.CurrentRaveBonusRate);
        CountPlayedNote(note.Judge);
        wasAnyNoteHit_ = true;
    }
    if (flags_.EnableRaveFx && state_.CurrentFeverState >= FEVER::Fever)
        view_.SetTopRaveBonus(std::max(state_.Score.CalcIngameScore().raveBonus, 1));
    if (countsForCombo && flags_.EnableJudgement) {
        view_.RenderJudgement(note, state_.ComboCount, isNewHit);
        view_.PlaySfx(note.Judge == JUDGEMENT::SuperPerfect ? INGAME_SFX::SUPERPERFECT
                      : note.Judge == JUDGEMENT::Perfect    ? INGAME_SFX::PERFECT
                                                            : INGAME_SFX::GOOD);
    }
    if (isNewHit && flags_.EnableRaveAndGauge) CalcLifeAndFeverState(note.Judge), RenderGauge();
    if (flags_.EnableCoolbomb) view_.RenderCoolbomb(note, isNewHit);
    if (longNote) longNote->IsMiss = false;
    hasScoreChanged_ = true;
}

void PlaySession::UpdateNotePosition(Note& note) const {
    const auto& lanes = field_.Lanes;
    const auto viewDuration = static_cast<float>(viewDurationTicks_);
    const double topTick = clock_.tick + viewDurationTicks_;
    // With a view of 1000 ticks, a note due in 250 is at (1000 - 250) / 1000 = 0.75. For
    // PosCali01, that is near enough for UpdateVisibleNote, which judges above 0.7.
    note.Pos01 = static_cast<float>(topTick - note.Tick) / viewDuration;
    note.PosCali01 = static_cast<float>(topTick - note.TickCali) / viewDuration;
    note.PosAccel01 = lanes.ToAcceleration(note.Pos01), note.PosCaliAccel01 = lanes.ToAcceleration(note.PosCali01);
    // ChannelId is the index of a centre line, so the geometry must be enabled and have a centre
    // line for each lane in use.
    note.Pos2d = lanes.SampleTopToBottomCen(note.ChannelId, note.PosAccel01);
    note.PosCali2d = lanes.SampleTopToBottomCen(note.ChannelId, note.PosCaliAccel01);

    const float layoutScale = field_.LaneLayoutFor(laneMode_).noteScale;
    const float scale = note.PosAccel01 * setup_.noteScale * layoutScale;
    note.Size2d = field_.noteScaleMaximum * scale;
    note.RenderSize2d = note.IsLongMiddle() ? field_.longNoteScaleMaximum * scale : note.Size2d;
    // The touch area doesn't depend on the player's note size setting.
    const Point2f touchSize = field_.noteScaleMaximum * (note.PosCaliAccel01 * layoutScale);
    constexpr float widthFactor = 1.1f, heightFactor = 2, middleHeightFactor = 2.5f;
    note.TouchRect2d = PlayRect::Around(
        note.PosCali2d,
        {touchSize.x * widthFactor, touchSize.y * (note.IsLongMiddle() ? middleHeightFactor : heightFactor)});
}

// Ends the long notes whose last note has ended, and judges their remaining notes.
void PlaySession::EndLongNotes() {
    std::erase_if(LongNotes, [this](LongNoteInfo* longNote) {
        if (!longNote->Last->IsEnd) return false;
        for (Note* note = longNote->Start; note; note = note->LongNext) {
            // Notes still unjudged get Good at the rate 0.1, or Miss if the long note was missed.
            // This bypasses OnHit, so they bring no score or combo; LongExceptCount counts those
            // that got Good.
            if (note->Judge == JUDGEMENT::None) {
                state_.LongExceptCount += !longNote->IsMiss;
                constexpr float goodRate = 0.1f;
                SetJudgement(*note, longNote->IsMiss ? 0 : goodRate,
                             longNote->IsMiss ? JUDGEMENT::Miss : JUDGEMENT::Good, static_cast<int>(clock_.tick));
            }
            note->End();
        }
        return true;
    });
}

}
