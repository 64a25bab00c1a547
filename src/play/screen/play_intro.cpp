#include "play/screen/play_intro.h"

#include "host/layout/layout.h"
#include "play/screen/play_keys.h"

namespace velmorine {

using host::Clips;

void PlayIntro::Show(const PlaySession& session) {
    static constexpr const char* names[] = {"EASY", "NORMAL", "HARD"};
    object().SetActive(true);
    title->text = session.Setup().song.title;
    difficulty->text = names[static_cast<int>(session.Setup().difficulty)];
    count->text = "";

    for (auto& key : keys->children()) key->Destroy();
    const int stride = session.Field().RectsOf(session.Mode()).stride;
    int lane = 0;
    for (auto& key : KeysOf(session.Mode())) {
        auto made = host::Load("play/control/key");
        made->box.pos.x = session.Field().Lanes.BottomCenPos[lane].x;
        if (lane % 2 && stride == 1) made->box.pos.y += 36;  // a row higher on the keyboard, too
        if (key.key == host::Key::Space) made->box.size.x = 104;
        made->GetInChildren<host::Text>()->text = key.name;
        keys->Adopt(std::move(made));
        lane += stride;
    }
}

void PlayIntro::Count(int beats) {
    count->text = beats > 0 ? std::to_string(beats) : "";
    if (beats > 0) count->object().Get<Clips>()->Play("beat");
    else object().Get<Clips>()->Play("leave");
}

}
