#pragma once
#include "play/rules/enums.h"
#include "widgets/ui_cache.h"

namespace velmorine {

// The bursts of one kind at the foot of a lane. There are a few of them, so that the next can begin before the last is
// over; each has a clip for every judgement but a Miss.
class Coolbomb : public host::Component {
public:
    std::string effect;  // its layout
    int effectPoolSize = 5;
    float longTick = 0.1f;  // seconds between two bursts of a held note

    void Fire(JUDGEMENT judgement);
    void FireRepeating();  // as often as it may

    void Created() override;
    void Update() override;
    void Disabled() override;
    static void Fields(auto& f) {
        Component::Fields(f), f("effect", &Coolbomb::effect), f("effectPoolSize", &Coolbomb::effectPoolSize);
        f("longTick", &Coolbomb::longTick);
    }

private:
    void Show(const std::string& clip);

    std::vector<UICache> effectPool_;
    int currentPoolIndex_ = 0;
    float playTick_ = 0;
};

}
