#pragma once
#include "engine_ext/managed_component.h"
#include "host/clips/clips.h"

namespace velmorine {

// Selects animation clips by index and forwards their events. Requires a Clips component on the same object.
class AnimationClips : public ManagedComponent {
public:
    host::Listeners<int> EventListener;  // receives the number of each animation event
    void RemoveAllEvents() { EventListener.Clear(); }
    void OnEvent(int index) { EventListener(index); }

    host::Clips* Ani() const { return object().Get<host::Clips>(); }
    std::vector<host::Clips::State>& AniStates() const { return Ani()->states(); }
    float Length() const {  // returns the length of the selected clip in seconds
        auto* chosenState = Ani() ? Ani()->chosenState() : nullptr;
        return chosenState ? chosenState->clip.length : 0;
    }
    template <class T> void SetClip(T key) {  // selects a clip by its index or an enumerator; ignores invalid ones
        const auto index = static_cast<size_t>(key);
        if (Ani() && index < AniStates().size()) Ani()->Choose(AniStates()[index]);
    }
    static bool IsValid(const AnimationClips* clips) { return clips && clips->Ani() && !clips->AniStates().empty(); }

    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("OnEvent", &AnimationClips::OnEvent);
    }
};

}
