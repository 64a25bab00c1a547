#pragma once
#include "host/canvas/text.h"
#include "host/clips/clips.h"
#include "play/rules/play_session.h"

namespace velmorine {

// Counts a play in: which song it is, and the beats until it starts.
class PlayIntro : public host::Component {
public:
    void Show(const PlaySession& session);
    void Count(int beats);  // that are left. At 0 it goes away

    static void Fields(auto& f) {
        using T = PlayIntro;
        Component::Fields(f), f("title", &T::title), f("difficulty", &T::difficulty), f("count", &T::count);
    }

private:
    Ref<host::Text> title, difficulty, count;
};

}
