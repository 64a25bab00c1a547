#pragma once
#include "play/drawing/perspective2d_particle.h"
#include "widgets/hud/frame_animation_gauge.h"
#include "widgets/hud/gauge_normalized_action.h"
#include "widgets/hud/sprite_color.h"

namespace velmorine {

class IngameRenderer;

// Sets a gauge to `value`. The change is animated by `action`, unless that is null or `skipAnimation` is true.
void SetGauge(UIFrameAnimationGauge& gauge, UIGaugeNormalizedAction* action, float value, bool skipAnimation = true);
void UpdateGauge(UIFrameAnimationGauge& gauge, UIGaugeNormalizedAction* action);  // call every frame

// The appearance of the gauge, the notes and the stage lights at one level: life, or one of the five levels of fever.
class FeverFx : public host::Component {
public:
    Ref<UIFrameAnimationGauge> Gauge;
    UIGaugeNormalizedAction GaugeAction;
    UICache gaugeEffect;  // glows while this is the current level
    UICache ColorBgs;     // colours the stage at the highest level of fever
    Ref<Perspective2dParticle> Particle;
    UICache TopRaveBonusText;
    std::string TextSpriteName;  // sprite name of the title shown during this level
    float TextAnimSpeed = 1;
    host::Color light, otherLight;  // colours of the stage lights
    std::string color;              // colour name of this level's note and line sprites, such as "cyan"

    // Indices of this level's first sprites in the renderer's note batch, and of its first UV set in the line batch.
    int NoteIndex = 0, LongStartIndex = 0, LongNoteIndex = 0, LongLineIndex = 0;
    bool IsFocused = false;  // whether this is the current level

    void Initialize(float gaugeValue);
    void Focus(IngameRenderer& renderer, float fadeSeconds);
    void Up(float fadeSeconds);    // call when a higher level begins
    void Hide(float fadeSeconds);  // call when a lower level begins

    bool IsFade() const { return fade_.startTime != 0; }
    void UpdateFade();

    void OnCreated() override;
    static void VisitFields(auto& visit) {
        using Self = FeverFx;
        Component::VisitFields(visit), visit("Gauge", &Self::Gauge), visit("GaugeAction", &Self::GaugeAction);
        visit("gaugeEffect", &Self::gaugeEffect, true), visit("ColorBgs", &Self::ColorBgs, true);
        visit("Particle", &Self::Particle, true), visit("TopRaveBonusText", &Self::TopRaveBonusText, true);
        visit("TextSpriteName", &Self::TextSpriteName), visit("TextAnimSpeed", &Self::TextAnimSpeed);
        visit("light", &Self::light), visit("otherLight", &Self::otherLight), visit("colors", &Self::color);
    }

private:
    void FadeIn(float seconds);
    void FadeOut(float seconds);
    void SetAlpha(float alpha);
    void Leave(float gaugeValue, float fadeSeconds);

    Ref<UISpriteColor> ColorBgsColor;
    struct {
        double startTime = 0;  // 0 if not fading
        float seconds = 0, startAlpha = 0;
        bool isFadingOut = false;
    } fade_;
};

}
