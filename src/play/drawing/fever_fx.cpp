/*
 * Controls the look of a single gauge level. The renderer calls Focus when the level becomes
 * current, then Up or Hide when it changes; both go through Leave, which ends the focus and sets
 * the gauge to full or empty. Fades of the stage colour are only recorded in fade_, and UpdateFade
 * must be called each frame until IsFade is false.
 */
#include "play/drawing/fever_fx.h"

#include "play/drawing/ingame_renderer.h"

namespace velmorine {

using host::Clock;

void SetGauge(UIFrameAnimationGauge& gauge, UIGaugeNormalizedAction* action, float value, bool skipAnimation) {
    if (!skipAnimation && action) {
        // UpdateGauge copies the action's value only while IsAction is true, so if Play returns
        // false, the gauge takes the value here.
        if (!action->Play(value, Clock::now)) gauge.SetValue(action->Value);
        return;
    }
    gauge.SetValue(value);
    if (action) action->Set(value);
}

void UpdateGauge(UIFrameAnimationGauge& gauge, UIGaugeNormalizedAction* action) {
    if (action && action->IsAction()) action->Update(Clock::now), gauge.SetValue(action->Value);
    gauge.Animate();
}

void FeverFx::OnCreated() {
    if (ColorBgs) ColorBgsColor = ColorBgs.gameObject->Get<UISpriteColor>();
}

void FeverFx::Initialize(float gaugeValue) {
    IsFocused = false, fade_ = {};
    gaugeEffect.SetActive(false), ColorBgs.SetActive(false), TopRaveBonusText.SetActive(false);
    SetAlpha(0);
    Gauge->object().SetActive(true);
    SetGauge(*Gauge, &GaugeAction, gaugeValue);
}

void FeverFx::Focus(IngameRenderer& renderer, float fadeSeconds) {
    // Focusing a level that already has the focus replays its title and gauge but does not restart
    // the fade.
    if (!IsFocused) {
        IsFocused = true;
        if (renderer.FeverLevel == static_cast<int>(FEVER::FeverFinal)) FadeIn(fadeSeconds);
        TopRaveBonusText.SetActive(true);
    }
    renderer.ShowFeverText(TextSpriteName, TextAnimSpeed);
    Gauge->Play(0);
    gaugeEffect.SetActive(true);
}

void FeverFx::Leave(float gaugeValue, float fadeSeconds) {
    if (IsFocused) {
        IsFocused = false;
        FadeOut(fadeSeconds);
        TopRaveBonusText.SetActive(false);
    }
    SetGauge(*Gauge, &GaugeAction, gaugeValue);
}

void FeverFx::Up(float fadeSeconds) {
    if (IsFocused) gaugeEffect.SetActive(true);
    Leave(1, fadeSeconds);
}

void FeverFx::Hide(float fadeSeconds) {
    Leave(0, fadeSeconds);
    Gauge->Stop();
    gaugeEffect.SetActive(false);
}

void FeverFx::SetAlpha(float alpha) {
    if (ColorBgsColor) ColorBgsColor->ForceAlpha = alpha;
    if (Particle) Particle->ForceAlpha = alpha;
}

void FeverFx::FadeIn(float seconds) {
    if (!ColorBgs) return;
    ColorBgs.SetActive(true);
    if (Particle) Particle->Clear(), Particle->StartRandom(Clock::now, 100, 100);
    const float oldAlpha = ColorBgsColor ? ColorBgsColor->ForceAlpha : 1;
    // The duration shrinks with the remaining distance, so a reversed fade keeps its speed: from
    // alpha 0.25, a 2 s fade in takes 1.5 s, and a fade out 0.5 s.
    if (seconds > 0 && oldAlpha < 1) fade_ = {Clock::now, (1 - oldAlpha) * seconds, oldAlpha, false};
    else fade_ = {}, SetAlpha(1);
}

void FeverFx::FadeOut(float seconds) {
    if (!ColorBgs) return;
    const float oldAlpha = ColorBgsColor ? ColorBgsColor->ForceAlpha : 0;
    if (seconds > 0 && oldAlpha > 0) fade_ = {Clock::now, oldAlpha * seconds, oldAlpha, true};
    else fade_ = {}, SetAlpha(0), ColorBgs.SetActive(false);
}

// Call only while IsFade is true. With fade_ cleared, the division by 0 seconds would give
// progress 1 and make the colours fully opaque.
void FeverFx::UpdateFade() {
    const float progress = std::min(static_cast<float>(Clock::now - fade_.startTime) / fade_.seconds, 1.f);
    SetAlpha(fade_.isFadingOut ? fade_.startAlpha * (1 - progress)
                               : fade_.startAlpha + progress * (1 - fade_.startAlpha));
    if (progress < 1) return;
    if (fade_.isFadingOut) ColorBgs.SetActive(false);
    fade_ = {};
}

}
