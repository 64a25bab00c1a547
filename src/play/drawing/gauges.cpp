/*
 * Runs the life gauge, the fever gauges and what depends on the current level: titles, bonus
 * display, particles and lights. RenderFeverAndLifeGauge receives new values and lets
 * ChangeFeverLevel move the focus between FeverFx objects when the level differs. RenderGauges,
 * RenderParticles and RenderLights then animate towards that state in each frame. FeverLevel and
 * FeverFxSelected are the shared state and must change together.
 */
#include "play/drawing/ingame_renderer.h"

namespace velmorine {

using host::Clock;

static constexpr float kSirenThreshold = 0.3334f;  // a siren light flashes below this fraction of full life

void IngameRenderer::RenderGauges() {
    // Higher levels can be skipped, because Hide has set their gauges to 0 without animation.
    for (int i = 0; i <= FeverLevel; ++i) UpdateGauge(*FeverFxs[i]->Gauge, &FeverFxs[i]->GaugeAction);
    UpdateGauge(*LifeGaugeEraseBack, &LifeGaugeEraseBackAction);
}

void IngameRenderer::RenderFeverAndLifeGauge(FEVER fever, float value, bool skipAnimation) {
    const int level = static_cast<int>(fever);
    // The null check forces a full setup after RenderFeverAndLifeGaugeFirst, even if the level
    // number is the same.
    if (level != FeverLevel || !FeverFxSelected) ChangeFeverLevel(level, skipAnimation);
    SetGauge(*FeverFxSelected->Gauge, &FeverFxSelected->GaugeAction, value, skipAnimation);

    const bool isEmpty = value <= 0;  // when no life is left, the red trail of lost life disappears immediately
    // The trail follows life only at level 0. At fever levels it is kept full, and the test below
    // avoids setting it again when both the gauge and its action are already at 1.
    if (level == 0) SetGauge(*LifeGaugeEraseBack, &LifeGaugeEraseBackAction, value, skipAnimation || isEmpty);
    else if (LifeGaugeEraseBack->Value() < 1 || LifeGaugeEraseBackAction.Value < 1)
        SetGauge(*LifeGaugeEraseBack, &LifeGaugeEraseBackAction, 1);
    RenderGaugeSiren(level == 0 && value < kSirenThreshold);
}

void IngameRenderer::ChangeFeverLevel(int level, bool skipAnimation) {
    const float fadeOutSec = skipAnimation ? 0 : FeverFadeOutTime;
    // Going from level 3 to 1 hides 3, then 2. Level 1 gets the focus further down.
    for (int i = FeverLevel; i > level; --i) {
        FeverFxs[i]->Hide(fadeOutSec);
        if (i != static_cast<int>(FEVER::FeverFinal)) continue;
        static const std::string outClipName = "Nr_ultrarave_out";
        for (UICache& particle : UltraRaveParticles)
            if (particle.IsActive()) particle.ChangeAnim(outClipName), particle.AnimationPlayAndShow(true, true);
    }
    for (int i = FeverLevel; i < level; ++i) {
        // Going from level 0 to 3 passes 1 and 2, which never had the focus. They get it briefly,
        // so that Up leaves them in the same state as levels reached one by one.
        if (!FeverFxs[i]->IsFocused) FeverFxs[i]->Focus(*this, 0);
        FeverFxs[i]->Up(fadeOutSec);
    }
    level > 1 ? ShowTopRaveBonus() : HideTopRaveBonus(false);

    // Must be set before Focus, which reads FeverLevel to decide whether the stage colours fade
    // in. In the loop above it still holds the old, lower level, so passed levels start no such
    // fade.
    FeverLevel = level;
    FeverFxSelected = FeverFxs[level];
    FeverFxSelected->Focus(*this, skipAnimation ? 0 : FeverFadeInTime);
    // Up turns on the glow of a level that had the focus, so it is turned off here for the levels
    // below the current one.
    for (int i = 0; i < level; ++i) FeverFxs[i]->gaugeEffect.SetActive(false);
    if (level == static_cast<int>(FEVER::FeverFinal))
        for (UICache& particle : UltraRaveParticles)
            particle.ChangeAnim("In"), particle.AnimationPlayAndShow(true, true);
    // Without this, RenderLights would blend slowly from the previous colours.
    if (skipAnimation) lightColor_ = FeverFxSelected->light, otherLightColor_ = FeverFxSelected->otherLight;

    // Indexed by level, from 0 to 5.
    static const std::string trackSprites[] = {"press line_1", "press line_1", "press line_2",
                                               "press line_3", "press line_4", "press line_5"};
    static const std::string sideClips[] = {"alpha_beat_pingpong_C", "alpha_beat_pingpong_C", "alpha_beat_pingpong_B",
                                            "alpha_beat_pingpong_A", "alpha_beat_pingpong_S", "alpha_beat_pingpong_R"};
    for (PlayLane* lane : lanes_) lane->TouchTrack.sprite->spriteName = trackSprites[level];
    for (UICache& side : Sides) side.ChangeAnim(sideClips[level]);
}

void IngameRenderer::RenderFeverAndLifeGaugeFirst() {
    for (int i = 1; i < static_cast<int>(FeverFxs.size()); ++i) FeverFxs[i]->Hide(0);
    // Both are reset so that the next call runs ChangeFeverLevel from level 0.
    FeverFxSelected = nullptr, FeverLevel = 0;
    RenderFeverAndLifeGauge(FEVER::Begin, 0, true);
    // Also cuts short a disappearing animation that may still be running.
    HideTopRaveBonus(true);
}

void IngameRenderer::ShowFeverText(const std::string& spriteName, float speed) {
    FeverText.sprite->spriteName = spriteName;
    FeverText.AnimationPlayAndShow(true, true);
    if (FeverText.defaultAnimState)
        FeverText.defaultAnimState->speed = speed, FeverText.defaultAnimState->SetProgress(0.5f);
}

void IngameRenderer::RenderGaugeSiren(bool on) {
    // Acts only on a change, since restarting the animation with each new gauge value would
    // disturb the flashing.
    if (GaugeSiren.IsActive() != on) GaugeSiren.AnimationPlayAndShow(on, true);
}

void IngameRenderer::SetTopRaveBonus(int bonus) {
    TopRaveBonus->SetValue(static_cast<uint32_t>(std::max(bonus, 0)));
    TopRaveBonusEffect.AnimationPlayAndShow(true, true);
}

void IngameRenderer::ShowTopRaveBonus() {
    if (std::exchange(IsShowTopRaveBonus, true)) return;
    TopRaveBonusBase.ChangeAnim("appear"), TopRaveBonusBase.AnimationPlayAndShow(true, true);
}

void IngameRenderer::HideTopRaveBonus(bool skipAnimation) {
    // A skipped animation hides the bonus even if the flag is already false, because the flag is
    // cleared when the disappearing animation starts, not when it ends.
    if (!std::exchange(IsShowTopRaveBonus, false) && !skipAnimation) return;
    if (skipAnimation) return TopRaveBonusBase.SetActive(false);
    TopRaveBonusBase.ChangeAnim("disappear"), TopRaveBonusBase.AnimationPlayAndShow(true, true);
}

// Advances running fades. If particles are enabled, draws those of the current level and of levels still fading.
void IngameRenderer::RenderParticles() {
    ParticleBatchSorter->BeginUpdate();
    for (FeverFx* feverFx : FeverFxs) {
        // Comes before the particle checks, so fades also advance when particles are disabled. A
        // fade that ends here no longer counts below, so a level that is not current is not drawn
        // again.
        if (feverFx->IsFade()) feverFx->UpdateFade();
        Perspective2dParticle* particle = feverFx->Particle;
        if (!hasParticles_ || !particle || (feverFx != FeverFxSelected && !feverFx->IsFade())) continue;
        particle->PolySprite->BeginUpdate();
        particle->UpdateParticles(Clock::now, true);
        particle->RenderParticles();
        particle->PolySprite->EndUpdate(ParticleBatchSorter->UpdateRenderingOrder());
    }
    ParticleBatchSorter->EndUpdate();
}

static void BlendTowards(host::Color& color, const host::Color& target, float fraction) {
    // Alpha is left out, so each widget keeps its own transparency.
    for (float host::Color::* channel : {&host::Color::r, &host::Color::g, &host::Color::b})
        color.*channel += (target.*channel - color.*channel) * fraction;
}

// Blends the stage lights towards the current level's colours.
void IngameRenderer::RenderLights() {
    // At 60 frames per second, a frame covers 5% of the remaining difference. The limit keeps
    // frames longer than a third of a second from overshooting the target.
    const float blendFraction = std::min(static_cast<float>(Clock::delta) * 3, 1.f);
    BlendTowards(lightColor_, FeverFxSelected->light, blendFraction);
    BlendTowards(otherLightColor_, FeverFxSelected->otherLight, blendFraction);
    // A fraction of 1 copies the colour but, unlike an assignment, keeps the widget's alpha.
    for (UIWidget* light : Lights)
        if (light) BlendTowards(light->color, lightColor_, 1);
    for (UIWidget* light : OtherLights)
        if (light) BlendTowards(light->color, otherLightColor_, 1);
    for (PlayLane* lane : lanes_) BlendTowards(lane->target->color, lightColor_, 1);
}

}
