#pragma once
#include "play/rules/enums.h"
#include "widgets/ui_cache.h"

namespace velmorine {

// The burst effects of a lane for one kind of note. They come from a small pool, because a new burst can start before
// the previous one has ended. Each has a clip for every judgement except Miss, and one for held notes.
class Coolbomb : public host::Component {
public:
    std::string effect;  // layout name
    int effectPoolSize = 5;
    float longTick = 0.1f;  // minimum seconds between bursts started by FireRepeating()

    void Fire(JUDGEMENT judgement);
    void FireRepeating();  // call every frame while a note is held

    void OnCreated() override;
    void Update() override;
    void OnDisabled() override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("effect", &Coolbomb::effect),
            visit("effectPoolSize", &Coolbomb::effectPoolSize);
        visit("longTick", &Coolbomb::longTick);
    }

private:
    void ShowBurst(const std::string& clipName);

    std::vector<UICache> effectPool_;
    int currentPoolIndex_ = 0;
    float playTick_ = 0;
};

}
