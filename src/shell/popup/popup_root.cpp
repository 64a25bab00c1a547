#include "shell/popup/popup_root.h"

#include "host/draw/art.h"
#include "host/time/clock.h"
#include "shell/popup/popup.h"

namespace velmorine {

void PopupRoot::OnCreated() {
    instance_ = this;
    Popup::ResetLayer();
}

// Whether a song is loading or running. Images aren't freed then, because reloading them could interrupt the song.
static bool IsSongActive() {
    return SceneControl::IsCurrentScene(SCENE_TYPE::Ingame) || SceneControl::IsCurrentScene(SCENE_TYPE::IngameLoading);
}

// Frees unused images some time after the last popup has closed.
void PopupRoot::Update() {
    constexpr double releaseDelaySeconds = 2;
    if (Popup::OpenCount() > 0) lastOpenTime_ = host::Clock::realTime, hasReleasedImages_ = false;
    else if (!hasReleasedImages_ && host::Clock::realTime - lastOpenTime_ > releaseDelaySeconds && !IsSongActive())
        hasReleasedImages_ = true, host::FreeUnusedArt();
}

}
