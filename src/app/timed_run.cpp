/*
 * Ends a run when its target has stayed visible for the permitted time, or with an error if the
 * target doesn't appear. CheckIfOver() polls IsTargetVisible() and restarts the count while the
 * target isn't visible. Reaching the limit only sets isLastFrame_, and the next call then returns
 * true.
 */
#include "app/timed_run.h"

#include "engine_ext/remote/www_file.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup.h"
#include "shell/showcase.h"

namespace velmorine {

using host::Clock;

bool TimedRun::CheckIfOver() {
    if (isLastFrame_) return true;
    const bool isVisible = IsTargetVisible();
    hasTargetAppeared_ |= isVisible;
    if (!isVisible) targetVisibleSince_ = Clock::now;
    // Without a time limit, neither a closed popup nor `openTimeout` ends the run.
    if (options_.maxSeconds == 0) return false;
    if (hasTargetAppeared_ && options_.popupName && !Popup::Focused()) return true;  // the popup has closed
    // With a limit of 5 and a target visible since 12, the first call at 17 or later marks the
    // last frame.
    isLastFrame_ = Clock::now - targetVisibleSince_ >= options_.maxSeconds;
    if (isVisible || (!Showcase::hasLoadFailed && Clock::realTime - startTime_ < openTimeout)) return false;
    error_ = (options_.popupName ? "the popup " + *options_.popupName : "the screen " + *options_.sceneName) +
             " didn't open";
    return true;
}

bool TimedRun::IsTargetVisible() const {
    if (!options_.popupName && !options_.sceneName) return true;
    if (Showcase::onTitleReady || LoadingIndicator::IsActive() || Fade::IsActive() || WWWFile::GetLoadWaitCount() > 0)
        return false;
    if (options_.sceneName) return SceneControl::SceneInstance() && !SceneControl::IsCurrentScene(SCENE_TYPE::Title);
    const Popup* popup = Popup::Focused();
    return popup && popup->IsOpened() && !popup->IsClosing();
}

}
