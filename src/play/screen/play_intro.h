#pragma once
#include "host/canvas/text.h"
#include "host/clips/clips.h"
#include "play/rules/play_session.h"

namespace velmorine {

// The count-in before a song: shows its title and difficulty, and the beats until it starts.
class PlayIntro : public host::Component {
public:
    void Show(const PlaySession& session);
    void Count(int beats);  // beats left; 0 hides the count-in

    static void Fields(auto& field) {
        using T = PlayIntro;
        Component::Fields(field), field("title", &T::title), field("difficulty", &T::difficulty),
            field("count", &T::count);
    }

private:
    Ref<host::Text> title, difficulty, count;
};

}
