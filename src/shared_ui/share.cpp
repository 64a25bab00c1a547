/*
 * Shows a share button on request and shares a screenshot when it is tapped. ActiveButton and
 * HideButton record who wants the button, and Update decides whether it can be seen. OnShare
 * starts ShareScreenshot, which hides the button, captures the frame and passes the image on.
 */
#include "shared_ui/share.h"

#include "basic/locale_control.h"
#include "foundation/folders.h"
#include "host/draw/screenshot.h"
#include "host/services/social.h"
#include "shared_ui/web/webview_manager.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/screen_lock.h"
#include "shell/popup/popup.h"
#include "shell/services/tapp_effect_view.h"

#include <filesystem>

namespace velmorine {

void Share::ActiveButton(Popup* popup, SCREEN_TYPE type) {
    if (!instance_) return;
    // The two kinds of request exclude each other: a popup clears the scene's request, and a null
    // popup counts as the scene.
    instance_->requestingPopup_ = popup, instance_->isRequestedByScene_ = !popup;
    instance_->ShareButtonObject->object().box.pos = {-502.7f, type == SCREEN_TYPE::GACHA_RESULT ? -256.2f : -274.11f};
    instance_->Update();
}

void Share::HideButton() {
    if (!instance_) return;
    instance_->requestingPopup_ = {}, instance_->isRequestedByScene_ = false;
    instance_->Update();
}

void Share::SetActive(bool value) {
    isActive_ = value;
    ScreenLock::Notify(SCREEN_LOCK, value);
}

void Share::Update() {
    const bool isRequested = isRequestedByScene_ || (requestingPopup_ && !requestingPopup_->IsClosing());
    // For a scene request requestingPopup_ is empty, so any focused popup counts as covering the
    // button.
    const bool isCovered = Popup::Focused() != requestingPopup_ || LoadingIndicator::IsVisible() || Fade::IsActive() ||
                           WebviewManager::IsShow();
    ShareButtonObject->object().SetActive(isRequested && !isCovered);
}

void Share::OnShare() {
    // A second tap does nothing while a job is held, as both would write to the same image file.
    if (shareJob_) return;
    PlaySound(PopupSoundType::Select);
    shareJob_ = Start(ShareScreenshot());
}

// Takes a screenshot without the share button and touch effects, and shares it.
host::Routine Share::ShareScreenshot() {
    constexpr int hashtagsTextId = 40005511;
    host::SceneObject& button = ShareButtonObject->object();
    co_await host::NextFrame();
    // Uses `visible` because Update sets the active state and could bring the button back before
    // the capture.
    TappEffectView::HideTapffect(), button.visible = false;
    std::error_code error;
    std::filesystem::create_directories(Folders::cache, error);
    const std::string imagePath = Folders::cache + "image.png";
    // Clears the flag first, so the result of an earlier capture can't pass for this one.
    host::Screenshot::isSaved = false, host::Screenshot::requestedFile = imagePath;
    co_await host::EndOfFrame();
    TappEffectView::ShowTapffect(), button.visible = true;

    std::string hashtags = LocaleControl::GetString(hashtagsTextId);
    std::erase(hashtags, ' ');  // hashtags are shared without spaces
    // The share sheet opens only if the image was saved, and the callback runs only if sharing
    // reports success.
    const bool isShared =
        host::Screenshot::isSaved && co_await host::Service<host::ShareSheet>()->Share(imagePath, hashtags);
    if (isShared && defaultShareCompleteCallback_) defaultShareCompleteCallback_();
}

}
