#include "shell/popup/popup_root.h"

#include "host/draw/art.h"
#include "host/time/clock.h"
#include "shell/popup/popup.h"

namespace velmorine {

void PopupRoot::Created() {
    instance_ = this;
    Popup::Forget();
}

// While a song is loading or running, even images that aren't in use yet must stay in memory.
static bool IsOnStage() {
    return SceneControl::IsCurrentScene(SCENE_TYPE::Ingame) || SceneControl::IsCurrentScene(SCENE_TYPE::IngameLoading);
}

// The images of a popup can take more memory than a whole screen. They are released shortly after the last popup has
// closed.
void PopupRoot::Update() {
    constexpr double moment = 2;
    if (Popup::OpenCount() > 0) usedAt_ = host::Clock::real, isClean_ = false;
    else if (!isClean_ && host::Clock::real - usedAt_ > moment && !IsOnStage()) isClean_ = true, host::FreeUnusedArt();
}

}
