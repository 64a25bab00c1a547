#include "app/timed_run.h"

#include "engine_ext/remote/www_file.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup.h"
#include "shell/showcase.h"

namespace velmorine {

using host::Clock;

bool TimedRun::IsOver() {
    if (isLastFrame_) return true;
    const bool isVisible = IsTargetVisible();
    hasAppeared_ |= isVisible;
    if (!isVisible) visibleSince_ = Clock::now;
    if (options_.seconds == 0) return false;
    if (hasAppeared_ && options_.popup && !Popup::Focused()) return true;  // the popup has closed
    isLastFrame_ = Clock::now - visibleSince_ >= options_.seconds;
    if (isVisible || (!Showcase::isBroken && Clock::real - start_ < openTimeout)) return false;
    error_ = (options_.popup ? "the popup " + *options_.popup : "the screen " + *options_.scene) + " didn't open";
    return true;
}

bool TimedRun::IsTargetVisible() const {
    if (!options_.popup && !options_.scene) return true;
    if (Showcase::onTitleReady || LoadingIndicator::IsActive() || Fade::IsActive() || WWWFile::GetLoadWaitCount() > 0)
        return false;
    if (options_.scene) return SceneControl::SceneInstance() && !SceneControl::IsCurrentScene(SCENE_TYPE::Title);
    const Popup* popup = Popup::Focused();
    return popup && popup->IsOpened() && !popup->IsClosing();
}

}
