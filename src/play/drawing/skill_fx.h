#pragma once
#include "play/drawing/fever_fx.h"
#include "records/asset/enums.h"

#include <vector>

namespace velmorine {

// A skill that is active: its icon, and a gauge of the time that is left.
class SkillFx : public host::Component {
public:
    Ref<UIFrameAnimationGauge> Gauge;
    std::vector<UICache> SkillIcons;  // by SkillType
    UICache face;                     // of the card's artist

    void Initialize(SkillType type);
    void Render(float rate);  // of the time; at 0 it is gone
    static void Fields(auto& f) {
        Component::Fields(f), f("Gauge", &SkillFx::Gauge), f("SkillIcons", &SkillFx::SkillIcons);
        f("face", &SkillFx::face);
    }
};

// Names the skills that fire, one after the other.
class SkillNameFx : public host::Component {
public:
    std::vector<UICache> skillText;  // by SkillType
    void Add(SkillType type);
    void Clear();

    void Update() override;
    static void Fields(auto& f) { Component::Fields(f), f("skillText", &SkillNameFx::skillText); }

private:
    std::vector<SkillType> typeList_;
    float animTimer_ = 0;  // seconds until the next one
};

}
