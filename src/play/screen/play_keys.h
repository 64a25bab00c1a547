#pragma once
#include "host/input/keys.h"
#include "host/object/component.h"
#include "play/rules/enums.h"

#include <span>

namespace velmorine {

class PlaySession;

// A key plays a lane. They lie where the hands lie.
std::span<const host::Key> KeysOf(MODE mode);  // one for each lane that it uses, from the left

// Names the keys under their lanes: clearly while a play is counted in, then faintly, and for who uses them.
class PlayKeyNames : public host::Component {
public:
    bool isPlaying = false;
    void Show(const PlaySession& session);

    void Update() override;
    static void Fields(auto& f) { Component::Fields(f); }

private:
    std::span<const host::Key> keys_;
    bool areUsed_ = false;
};

}
