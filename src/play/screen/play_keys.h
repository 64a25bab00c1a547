#pragma once
#include "host/input/keys.h"
#include "host/object/component.h"
#include "play/rules/enums.h"

#include <span>

namespace velmorine {

class PlaySession;

std::span<const host::Key> KeysForMode(MODE mode);  // one key per lane, from left to right

// Shows the names of the keys under their lanes: clearly during count-ins and pauses, otherwise faintly. During the
// song, a click or touch hides the names, and pressing one of the keys shows them again.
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
