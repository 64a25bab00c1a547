/*
 * Shows the results of play: judgements with their combo, hit effects, the score, cut-ins, the
 * shake after a miss and the closing effect. Most methods react to a single event by starting an
 * animation. The score's count-up and the shake run over several frames instead: RenderTopView and
 * PlayMissShake only store the start state, and RenderTopScores and RenderMissShake advance it
 * from EndRender.
 */
#include "play/drawing/ingame_renderer.h"

#include <cmath>

namespace velmorine {

using host::Clock;

static constexpr float kScoreCountUpSec = 0.25f;

void IngameRenderer::RenderJudgement(const Note& note, uint32_t combo, bool) {
    if (note.Judge == JUDGEMENT::None) return;
    // Judges is indexed by the JUDGEMENT value, so its order must match the enum. Hiding the whole
    // list first leaves at most one judgement visible.
    for (JudgeFx* judgeFx : Judges) judgeFx->Text.SetActive(false), judgeFx->Combo.SetActive(false);
    JudgeFx& shownFx = *Judges[static_cast<int>(note.Judge)];
    shownFx.Text.AnimationPlayAndShow(true, true);
    if (shownFx.ComboNum) {
        shownFx.Combo.AnimationPlayAndShow(true, true);
        shownFx.ComboNum->SetValue(combo);
    }
}

void IngameRenderer::RenderCoolbomb(const Note& note, bool isNewHit) {
    PlayLane& lane = *lanes_[note.ChannelId];
    // Relies on the order of the enum: Miss and the values below it have no effect. A long note
    // fires here only on a new hit.
    if (note.Judge <= JUDGEMENT::Miss || (note.IsLongNote && !isNewHit)) return;
    auto& coolbomb = note.IsLongNote  ? lane.LongNoteCoolbomb
                     : note.IsSpecial ? lane.SpecialNoteCoolBomb
                                      : lane.NoteCoolbomb;
    coolbomb->Fire(note.Judge);
}

void IngameRenderer::RenderLongCoolbombTouch(int lane) {
    if (lane != -1) lanes_[lane]->LongNoteCoolbomb->FireRepeating();
}

void IngameRenderer::RenderTopView(int score) {
    // Counts from the number on display, not from the previous target, so a score that arrives
    // during a count-up continues without a jump.
    topScoreAnim_ = {Clock::now, static_cast<int>(TopScore->Value()), score, true};
}

void IngameRenderer::RenderTopScores() {
    auto& [startTime, oldScore, newScore, isRunning] = topScoreAnim_;
    if (!isRunning) return;
    // Going from 1000 to 2000, the display reads 1500 after 0.125 s. The clamp makes a late frame
    // end exactly at progress 1, which also stops the count-up.
    const float progress = std::clamp(static_cast<float>(Clock::now - startTime) / kScoreCountUpSec, 0.f, 1.f);
    TopScore->SetValue(
        static_cast<uint32_t>(oldScore + static_cast<int>(progress * static_cast<float>(newScore - oldScore))));
    isRunning = progress < 1;
}

void IngameRenderer::SetTopScore(int score) {
    // Cancels a running count-up, which would otherwise overwrite the score in the next frame.
    topScoreAnim_ = {};
    TopScore->SetValue(static_cast<uint32_t>(score));
}

void IngameRenderer::SetTopMission(int targetScore) {
    TopMissionBase.SetActive(targetScore > 0);
    TopMission->SetValue(static_cast<uint32_t>(std::max(targetScore, 0)));
}

void IngameRenderer::SetSkillEffect(SkillType type, int slot) { SkillFxs[slot]->Initialize(type); }
void IngameRenderer::SetSkillNameEffect(SkillType type) { SkillNameFxObj->Add(type); }

void IngameRenderer::SetCutin(int index) {
    // The cast turns a negative index into a huge one, so this single check covers both ends of
    // the range.
    if (static_cast<size_t>(index) >= cutins_.size()) return;
    const Cutin& cutin = cutins_[index];
    UITexture& artistTexture = *SpecialArtist.texture;
    artistTexture.mainTexture = cutin.picture.texture, artistTexture.uvRect = cutin.picture.uv;
    // Crops the picture to its frame's aspect ratio, either at both sides or at the bottom.
    const host::Vec2 frameSize = artistTexture.size(), pictureSize = cutin.picture.size;
    // Above 1, the picture is wider than its frame. A 200x100 picture in a square frame gives 2,
    // so a quarter of the width is cut from either side; a 100x200 picture gives 0.5, so half of
    // the height remains.
    const float relativeAspect =
        pictureSize.x * pictureSize.y > 0 ? pictureSize.x / pictureSize.y * frameSize.y / frameSize.x : 1;
    host::Rect& uv = artistTexture.uvRect;
    const float sideCrop = uv.size().x * std::max(1 - 1 / relativeAspect, 0.f) / 2;
    uv.min.y = uv.max.y - uv.size().y * std::min(relativeAspect, 1.f);
    uv.min.x += sideCrop, uv.max.x -= sideCrop;
    // An artist of -1 matches no line, which hides them all.
    for (size_t i = 0; i < SpeechLines.size(); ++i) SpeechLines[i].SetActive(static_cast<int>(i) == cutin.artist);
    SpecialNoteSpeech.AnimationPlayAndShow(true, true);
}

void IngameRenderer::PlayMissShake() {
    if (!IsMissShakeAnimPlaying()) missShakeSecLeft_ = MissShakeAnimSec;
}

void IngameRenderer::StopMissShake() {
    missShakeSecLeft_ = 0;
    MissShakeAnimTrans->box.pos = {};
}

// Shakes the lanes from side to side with decreasing strength.
void IngameRenderer::RenderMissShake() {
    if (!IsMissShakeAnimPlaying()) return;
    const float amplitude = std::pow(missShakeSecLeft_ / MissShakeAnimSec, MissShakeAnimAccel) * MissShakeAnimPower;
    float& x = MissShakeAnimTrans->box.pos.x;
    // The sign of the current offset picks the other side for this frame, so the lanes swap sides
    // each frame while the amplitude shrinks.
    x = x >= 0 ? -amplitude : amplitude;
    missShakeSecLeft_ -= static_cast<float>(Clock::delta);
    if (!IsMissShakeAnimPlaying()) StopMissShake();
}

void IngameRenderer::PlayHighQualityAnim() {
    if (isHighQuality_) HighQuality.AnimationPlayAndShow(true, true);
}

void IngameRenderer::RenderClearEffect(const PlayState& state) {
    for (const UIFrameAnimationGauge* gauge : {&*FeverFxSelected->Gauge, &*LifeGaugeEraseBack})
        gauge->object().SetActive(false);
    const auto& [missCount, goodCount, perfectCount, superPerfectCount] = state.JudgementCount;
    // "All perfect" ignores notes that were judged Good only because their long note had ended.
    const bool isAllCombo = missCount == 0;
    // With no misses, no Perfects and three Goods, this is true only if LongExceptCount is also 3.
    const bool isAllPerfect = isAllCombo && perfectCount == 0 && goodCount == state.LongExceptCount;
    allCombo.SetActive(isAllCombo && !isAllPerfect), allPerfect.SetActive(isAllPerfect);
    clearEffect.AnimationPlayAndShow(true, true);
}

}
