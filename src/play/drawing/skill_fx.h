#pragma once
#include "play/drawing/fever_fx.h"
#include "records/asset/enums.h"

#include <vector>

namespace velmorine {

// Shows an active skill: its icon, the artist on its card, and the time left.
class SkillFx : public host::Component {
public:
    Ref<UIFrameAnimationGauge> Gauge;
    std::vector<UICache> SkillIcons;  // indexed by SkillType
    UICache face;                     // the artist on the card

    void Initialize(SkillType type);
    void Render(float remainingFraction);  // hides the object at 0
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("Gauge", &SkillFx::Gauge), visit("SkillIcons", &SkillFx::SkillIcons);
        visit("face", &SkillFx::face);
    }
};

// Announces activated skills by their effect, such as "SCORE UP!", one after another.
class SkillNameFx : public host::Component {
public:
    std::vector<UICache> skillText;  // indexed by SkillType
    void Add(SkillType type);
    void Clear();

    void Update() override;
    static void VisitFields(auto& visit) { Component::VisitFields(visit), visit("skillText", &SkillNameFx::skillText); }

private:
    std::vector<SkillType> typeList_;
    float animTimer_ = 0;  // seconds until the next name can appear
};

}
