#include "play/screen/play_intro.h"

namespace velmorine {

using host::Clips;

void PlayIntro::Show(const PlaySession& session) {
    static constexpr const char* difficultyNames[] = {"EASY", "NORMAL", "HARD"};
    object().SetActive(true);
    title->text = session.Setup().song.title;
    difficulty->text = difficultyNames[static_cast<int>(session.Setup().difficulty)];
    count->text = "";
}

void PlayIntro::Count(int beats) {
    count->text = beats > 0 ? std::to_string(beats) : "";
    if (beats > 0) count->object().Get<Clips>()->Play("beat");
    else object().Get<Clips>()->Play("leave");
}

}
