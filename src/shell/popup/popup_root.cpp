#include "shell/popup/popup_root.h"

#include "host/draw/art.h"
#include "host/time/clock.h"
#include "shell/popup/popup.h"

namespace velmorine {

void PopupRoot::Created() {
    instance_ = this;
    Popup::Forget();
}

// A play, and what loads it, has its next pictures ready.
static bool IsOnStage() {
    return SceneControl::IsCurrentScene(SCENE_TYPE::Ingame) || SceneControl::IsCurrentScene(SCENE_TYPE::IngameLoading);
}

// What a popup shows may take more memory than a whole screen. Once none has followed for a moment, it is let go.
void PopupRoot::Update() {
    constexpr double moment = 2;
    if (Popup::OpenCount() > 0) usedAt_ = host::Clock::real, isClean_ = false;
    else if (!isClean_ && host::Clock::real - usedAt_ > moment && !IsOnStage()) isClean_ = true, host::CleanArt();
}

}
