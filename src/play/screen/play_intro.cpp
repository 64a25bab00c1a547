/*
 * Fills in the count-in's labels and plays a clip for each beat, then one for leaving.
 */
#include "play/screen/play_intro.h"

namespace velmorine {

using host::Clips;

void PlayIntro::Show(const PlaySession& session) {
    static constexpr const char* difficultyNames[] = {"EASY", "NORMAL", "HARD"};
    object().SetActive(true);
    title->text = session.Setup().song.title;
    // The value is used as an index, so the names must follow the enum's order.
    difficulty->text = difficultyNames[static_cast<int>(session.Setup().difficulty)];
    count->text = "";
}

void PlayIntro::Count(int beatsLeft) {
    count->text = beatsLeft > 0 ? std::to_string(beatsLeft) : "";
    if (beatsLeft > 0) count->object().Get<Clips>()->Play("beat");
    else object().Get<Clips>()->Play("leave");
}

}
