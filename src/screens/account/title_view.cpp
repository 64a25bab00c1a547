/*
 * Switches the parts of the title screen on and off for TitleScene. OnCreated() hides nearly
 * everything, and the other methods then reveal what each step needs. StartLoadingGauge() must run
 * before each new load, because UpdateLoadingGauge() ignores values that aren't higher than the
 * last one.
 */
#include "screens/account/title_view.h"

#include "foundation/text/string_extension.h"

namespace velmorine {

void TitleView::OnCreated() {
    for (host::SceneObject* part : {&*introBase, &*titleOpenBase, &*titleAniBase, &*loadingBase, &*settingButton,
                                    &*supportButton, &*transferButton, &*videoBackgroundGroup})
        part->SetActive(false);
    titleBackGround->object().SetActive(false);
    ShowStartButton(StartButton::None);
    ShowUserID("");
}

void TitleView::ShowIntro() {
    introBase->SetActive(true), titleOpenBase->SetActive(true);
    const auto& image = titleBackGround->texture;
    titleBackGround->object().SetActive(image != nullptr);
    // Only the width follows the picture; the height stays as laid out.
    if (image) titleBackGround->object().box.size.x = image->size().x;
}

bool TitleView::IsOpenAnimCompleted() const {
    host::Clips& clips = *static_cast<host::Clips*>(openAnimator);
    const auto* playback = clips.currentState();
    // A missing or different clip also counts as completed, so waiting for this can't hang on an
    // animation that is no longer playing.
    return !playback || playback->clip.name != clips.startClipName || playback->progress() > 0.9f;
}

void TitleView::StartLoadingGauge() {
    // -1 is below every clamped value, so even a first progress of 0 gets drawn.
    gauge->fill = 0, curProgress_ = -1;
    prepareDownloadObj->SetActive(false), guageObj->SetActive(false);
}

void TitleView::UpdateLoadingGauge(float progress) {
    progress = std::clamp(progress, 0.f, 1.f);
    if (progress <= curProgress_) return;
    gauge->fill = curProgress_ = progress;
    // With a widthValue of 352, a progress of 0.5 puts the marker at 176 and the percentage at
    // 178.
    gaugeValue->box.pos.x = widthValue * progress;
    downloadPercentText->object().box.pos.x = widthValue * progress + 2;
    downloadPercentText->text = StringExtension::ToPercentStringF(progress, 0, 0, 0, 0);
}

void TitleView::ShowStartButton(StartButton button) {
    // Each button compares itself with the request, so None hides all three.
    mainBase->SetActive(button == StartButton::Main), loadBase->SetActive(button == StartButton::Load);
    retryMainBase->SetActive(button == StartButton::RetryDownload);
}

void TitleView::ShowButtons(bool hasAccount) { supportButton->SetActive(true), transferButton->SetActive(hasAccount); }

}
