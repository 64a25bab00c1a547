#pragma once
#include "host/input/keys.h"
#include "host/object/component.h"
#include "play/rules/enums.h"

#include <span>

namespace velmorine {

class PlaySession;

std::span<const host::Key> KeysForMode(MODE mode);  // one key per lane, from left to right

// Shows the keys under their lanes: clearly during the count-in, then faintly. They disappear when the player uses the
// mouse or a finger, and return when they press one of the keys.
class PlayKeyNames : public host::Component {
public:
    bool isPlaying = false;
    void Show(const PlaySession& session);

    void Update() override;
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }

private:
    std::span<const host::Key> keys_;
    bool usesKeyboard_ = false;
};

}
