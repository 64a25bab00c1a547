#pragma once
#include "play/drawing/perspective2d_particle.h"
#include "widgets/hud/frame_animation_gauge.h"
#include "widgets/hud/gauge_normalized_action.h"
#include "widgets/hud/sprite_color.h"

namespace velmorine {

class IngameRenderer;

// A gauge goes to its value in a while, or at once.
void SetGauge(UIFrameAnimationGauge& gauge, UIGaugeNormalizedAction* action, float value, bool force);
void UpdateGauge(UIFrameAnimationGauge& gauge, UIGaugeNormalizedAction* action);  // in each frame

// How a level of the gauge looks: life, and five levels of fever.
class FeverFx : public host::Component {
public:
    Ref<UIFrameAnimationGauge> Gauge;
    UIGaugeNormalizedAction GaugeAction;
    UICache gaugeEffect;  // glows while the level is the shown one, or full
    UICache ColorBgs;     // colours the stage at the highest level
    Ref<Perspective2dParticle> Particle;
    UICache TopRaveBonusText;
    std::string TextSpriteName;  // its title
    float TextAnimSpeed = 1;
    host::Color light, otherLight;  // of the stage
    std::string color;              // of its notes, among the pictures

    // Where these begin, among the pictures of the notes and the lines.
    int NoteIndex = 0, LongStartIndex = 0, LongNoteIndex = 0, LongLineIndex = 0;
    bool IsFocused = false;  // it is the shown level

    void Initialize(float value);
    void Focus(IngameRenderer& renderer, float fadeSeconds);
    void Up(float fadeSeconds);    // left for a higher one
    void Hide(float fadeSeconds);  // left for a lower one

    bool IsFade() const { return fade_.start != 0; }
    void UpdateFade();

    void Created() override;
    static void Fields(auto& f) {
        using T = FeverFx;
        Component::Fields(f), f("Gauge", &T::Gauge), f("GaugeAction", &T::GaugeAction);
        f("gaugeEffect", &T::gaugeEffect, true), f("ColorBgs", &T::ColorBgs, true);
        f("Particle", &T::Particle, true);
        f("TopRaveBonusText", &T::TopRaveBonusText, true), f("TextSpriteName", &T::TextSpriteName);
        f("TextAnimSpeed", &T::TextAnimSpeed), f("light", &T::light), f("otherLight", &T::otherLight);
        f("colors", &T::color);
    }

private:
    void FadeIn(float seconds);
    void FadeOut(float seconds);
    void SetAlpha(float alpha);
    void Leave(float value, float fadeSeconds);

    Ref<UISpriteColor> ColorBgsColor;
    struct {
        double start = 0;  // 0: it doesn't fade
        float length = 0, from = 0;
        bool isOut = false;
    } fade_;
};

}
