#include "screens/account/title_view.h"

#include "foundation/text/string_extension.h"

namespace velmorine {

void TitleView::Created() {
    for (host::SceneObject* later : {&*introBase, &*titleOpenBase, &*titleAniBase, &*loadingBase, &*settingButton,
                                     &*supportButton, &*transferButton, &*videoBackgroundGroup})
        later->SetActive(false);
    titleBackGround->object().SetActive(false);
    Offer(Way::None);
    ShowUserID("");
}

// The background is as high as the window, and as wide as its image.
void TitleView::ShowIntro() {
    introBase->SetActive(true), titleOpenBase->SetActive(true);
    const auto& picture = titleBackGround->texture;
    titleBackGround->object().SetActive(picture != nullptr);
    if (picture) titleBackGround->object().box.size.x = picture->size().x;
}

bool TitleView::IsOpenAnimCompleted() const {
    host::Clips& clips = *static_cast<host::Clips*>(openAnimator);
    const auto* open = clips.current();
    return !open || open->clip.name != clips.start || open->part() > 0.9f;
}

void TitleView::StartLoadingGauge() {
    gauge->fill = 0, curProgress_ = -1;
    prepareDownloadObj->SetActive(false), guageObj->SetActive(false);
}

void TitleView::UpdateLoadingGauge(float progress) {
    progress = std::clamp(progress, 0.f, 1.f);
    if (progress <= curProgress_) return;
    gauge->fill = curProgress_ = progress;
    gaugeValue->box.pos.x = widthValue * progress;
    downloadPercentText->object().box.pos.x = widthValue * progress + 2;
    downloadPercentText->text = StringExtension::ToPercentStringF(progress, 0, 0, 0, 0);
}

void TitleView::Offer(Way way) {
    mainBase->SetActive(way == Way::Main), loadBase->SetActive(way == Way::Load);
    retryMainBase->SetActive(way == Way::RetryDownload);
}

void TitleView::ShowButtons(bool hasAccount) { supportButton->SetActive(true), transferButton->SetActive(hasAccount); }

}
