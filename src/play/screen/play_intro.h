#pragma once
#include "host/canvas/text.h"
#include "host/clips/clips.h"
#include "play/rules/play_session.h"

namespace velmorine {

// The count-in before a song: shows its title and difficulty, and the beats until it starts.
class PlayIntro : public host::Component {
public:
    void Show(const PlaySession& session);
    void Count(int beatsLeft);  // 0 hides the count-in

    static void VisitFields(auto& visit) {
        using Self = PlayIntro;
        Component::VisitFields(visit), visit("title", &Self::title), visit("difficulty", &Self::difficulty),
            visit("count", &Self::count);
    }

private:
    Ref<host::Text> title, difficulty, count;
};

}
