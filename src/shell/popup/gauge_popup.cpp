/*
 * Offers a download first and then turns into its progress display. Each opening fills in the
 * offer and hides the gauge; pressing the button starts a coroutine that polls the caller's
 * progressCallback once per frame, and Complete swaps the buttons when the progress reaches 1.
 */
#include "shell/popup/gauge_popup.h"

#include "basic/local_config.h"
#include "basic/urls_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/text/number_text.h"

namespace velmorine {

void GaugePopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    SetBtnCancelVisible(true), SetBtnOkVisible(false);
    gauges->SetActive(false);
    gauge->fill = 0;
    if (param.albumPath) URLsControl::SetCdnTexture(albumImage, param.albumPath);
    albumTitle->text = param.albumTitle, musicTitle->text = param.musicTitle;
    downloadBtn->SetText(param.downloadText);
    downloadBtn->object().SetActive(true);
    tip->object().SetActive(bool(param.tip));
    if (param.tip) tip->Setup(param.delayTime, param.displayTerm, param.tip);
}

void GaugePopup::OnDownload() {
    downloadBtn->object().SetActive(false);
    if (GetParam<Param>().progressCallback) CoroutineTaskManager::AddTask(ShowProgress(this));
    DoEvent(TouchEvent::Download);
}

host::Routine GaugePopup::ShowProgress(Ref<GaugePopup> popup) {
    for (float progress = 0; progress < 1;) {
        co_await host::EndOfFrame();
        // Checked after each wait, because the popup may have been closed or destroyed in between.
        if (!popup || !popup->IsOpened()) co_return;
        popup->gauges->SetActive(true);
        // A value of 1 or more ends the loop. With widthValue 560, a progress of 0.25 moves
        // gaugeValue to 140.
        progress = std::clamp(popup->GetParam<Param>().progressCallback(*popup), 0.f, 1.f);
        popup->gauge->fill = progress;
        popup->gaugeValue->box.pos.x = popup->widthValue * progress;
    }
    popup->Complete();
}

void GaugePopup::Complete() {
    SetTitleString(GetParam().title);
    SetBtnCancelVisible(false);
    SetBtnOkVisible(!LocalConfig::ENABLE_STREAMING_MODE);
    SetPercent(StringExtension::ToPercentStringF(1));
}

}
