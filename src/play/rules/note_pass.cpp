#include "play/rules/judgement.h"
#include "play/rules/play_session.h"

#include <algorithm>

namespace velmorine {

void PlaySession::UpdateViewNotes(bool isSeek) {
    BottomNotes.clear(), renderNotes_.clear(), lines_.clear();
    LongL = LongR = nullptr;
    isHolding_ = isHit_ = isScored_ = false;

    StartMusic();
    const int end = static_cast<int>(clock_.tick) + viewDuration_;
    for (size_t id = BeforePlayStartEventId; id < notes_.size() && notes_[id].TickOrigin <= end; ++id)
        UpdateNote(notes_[id], isSeek);
    EndLongNotes();
    while (BeforePlayStartEventId < std::ssize(notes_) && notes_[BeforePlayStartEventId].IsEnd)
        ++BeforePlayStartEventId;
    if (isSeek) return;

    if (!isHit_ && std::ranges::count(TouchTrackInfo, TRACK_STATE::UseBegan, &TrackInfo::State))
        view_.PlaySfx(INGAME_SFX::TOUCH);
    for (auto* info : LongNotes)
        for (Note* note = info->Start; note->IsView && note->LongNext; note = note->LongNext)
            lines_.push_back({note, note->LongNext, info->IsMiss});
    std::ranges::reverse(renderNotes_), std::ranges::reverse(lines_);
    for (auto* info : {LongL, LongR})
        if (const auto* touch = info && is_.EnableCoolbombLong ? TouchOf(*info) : nullptr; touch)
            if (touch->ChannelId() != -1) view_.RenderLongCoolbombTouch(touch->ChannelId());
    if (isScored_ && is_.EnableTopScore) view_.RenderTopView(state_.Score.CurrentScore());
}

void PlaySession::UpdateNote(Note& note, bool isSeek) {
    if (note.IsEnd) return;
    if (!note.IsPlayNote) {
        if (note.TickEnd < clock_.tick && (note.ObjectId != kMusicObject || isMusicStarted_)) note.End();
        return;
    }
    if (!note.IsView) {
        note.IsView = true;
        if (note.LongInfo && (note.IsLongStart() || !note.LongInfo->Start->IsView)) {
            note.LongInfo->Start->IsView = true;
            LongNotes.push_back(note.LongInfo);
        }
    }

    const float rear = !note.IsLongMiddle() ? SEC_JUDGEMENT_REAR
                       : note.IsLongEnd()   ? SEC_JUDGEMENT_REAR_LONGEND
                                            : SEC_JUDGEMENT_REAR_LONG;
    bool isDone = false;
    if (note.Judge == JUDGEMENT::None && SecOfTouch(note) > note.SecCali + rear) OnMiss(note, !isSeek), isDone = true;
    else if (!isSeek) isDone = UpdateNoteInSight(note);

    if (!note.IsLongNote) {
        if (isDone) note.End();
    } else if (note.IsLongEnd() && note.Judge != JUDGEMENT::None) {
        if (note.Pos01 > 1.025f || (note.LongInfo && note.LongInfo->IsReleased)) note.End();
    }
}

// Moves a note and, once it is near enough, judges it. Returns whether it has just been judged.
bool PlaySession::UpdateNoteInSight(Note& note) {
    UpdateNotePosition(note);
    renderNotes_.push_back(&note);

    // After the start of a long note, only its current note and the next one are considered.
    auto* info = note.LongInfo;
    const Note* current = info ? info->Current : nullptr;
    const bool isTurn =
        !note.IsLongNote || note.IsLongStart() || (current && (&note == current || &note == current->LongNext));
    if (note.Judge == JUDGEMENT::Miss || !isTurn || note.PosCali01 <= 0.7f) return false;

    bool isNew = false;
    int count = 0;
    if (note.Judge == JUDGEMENT::None) {
        count = isNew = UpdateNoteJudgement(note);
        if (isNew && note.IsSpecial) ++state_.SpecialNoteCount[note.SpecialType], ++state_.CollectEventItemCount;
    } else if (&note == current) {
        count = UpdateLongTouch(*info);
    }
    if (info && (isNew || (&note == current && note.Judge != JUDGEMENT::None))) {
        isHolding_ |= isNew || count >= 0;
        if (isHolding_ && !LongL) LongL = info;
        else if (isHolding_ && !LongR && LongL != info) LongR = info;
    }

    if (isNew || count >= 1) {
        OnHit(note, count, isNew);
    } else if (note.Judge == JUDGEMENT::None) {
        if (!note.IsLongMiddle() && is_.EnableNoteGuide) view_.RenderNoteGuide(note);
        if (field_.TouchTrackArea.Contains(note.Pos2d)) BottomNotes.push_back(&note);
    }
    return isNew;
}

// Called when a note was judged Good or better, or when its long note was held long enough to earn combo.
void PlaySession::OnHit(Note& note, int count, bool isNew) {
    auto* info = note.LongInfo;
    if (!note.IsLongMiddle()) view_.HideNoteGuide(note);

    const bool isCombo = isNew || !(info->IsReleasedEvenOnce || info->IsMissEvenOnce);
    if (isCombo) state_.ComboCount += count;
    state_.ComboCountMax = std::max(state_.ComboCountMax, state_.ComboCount);
    if (isNew) {
        state_.Score.AddScore(note.Judge, skills_.GetActiveSkillIndexOfUnit(), setup_.cards,
                              state_.CurrentRaveBonusRate);
        CountPlayedNote(note.Judge);
        isHit_ = true;
    }
    if (is_.EnableRaveFx && state_.CurrentFeverState >= FEVER::Fever)
        view_.SetTopRaveBonus(std::max(state_.Score.CalcIngameScore().raveBonus, 1));
    if (isCombo && is_.EnableJudgement) {
        view_.RenderJudgement(note, state_.ComboCount, isNew);
        view_.PlaySfx(note.Judge == JUDGEMENT::SuperPerfect ? INGAME_SFX::SUPERPERFECT
                      : note.Judge == JUDGEMENT::Perfect    ? INGAME_SFX::PERFECT
                                                            : INGAME_SFX::GOOD);
    }
    if (isNew && is_.EnableRaveAndGauge) CalcLifeAndFeverState(note.Judge), RenderGauge();
    if (is_.EnableCoolbomb) view_.RenderCoolbomb(note, isNew);
    if (info) info->IsMiss = false;
    isScored_ = true;
}

void PlaySession::UpdateNotePosition(Note& note) const {
    const auto& lanes = field_.Lanes;
    const auto duration = static_cast<float>(viewDuration_);
    const double top = clock_.tick + viewDuration_;
    note.Pos01 = static_cast<float>(top - note.Tick) / duration;
    note.PosCali01 = static_cast<float>(top - note.TickCali) / duration;
    note.PosAccel01 = lanes.ToAcceleration(note.Pos01), note.PosCaliAccel01 = lanes.ToAcceleration(note.PosCali01);
    note.Pos2d = lanes.SampleTopToBottomCen(note.ChannelId, note.PosAccel01);
    note.PosCali2d = lanes.SampleTopToBottomCen(note.ChannelId, note.PosCaliAccel01);

    const float usual = field_.RectsOf(mode_).noteScale, scale = note.PosAccel01 * setup_.noteScale * usual;
    note.Size2d = field_.noteScaleMaximum * scale;
    note.RenderSize2d = note.IsLongMiddle() ? field_.longNoteScaleMaximum * scale : note.Size2d;
    const Point2f touch =
        field_.noteScaleMaximum * (note.PosCaliAccel01 * usual);  // independent of the player's note size setting
    note.TouchRect2d = PlayRect::Around(note.PosCali2d, {touch.x * 1.1f, touch.y * (note.IsLongMiddle() ? 2.5f : 2)});
}

// Ends each long note whose last note has ended, and judges what is left of it.
void PlaySession::EndLongNotes() {
    std::erase_if(LongNotes, [this](LongNoteInfo* info) {
        if (!info->Last->IsEnd) return false;
        for (Note* note = info->Start; note; note = note->LongNext) {
            if (note->Judge == JUDGEMENT::None) {
                state_.LongExceptCount += !info->IsMiss;
                SetJudgement(*note, info->IsMiss ? 0 : 0.1f, info->IsMiss ? JUDGEMENT::Miss : JUDGEMENT::Good,
                             static_cast<int>(clock_.tick));
            }
            note->End();
        }
        return true;
    });
}

}
