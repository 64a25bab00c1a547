#include "screens/store/reveal/gacha_popup.h"

#include "host/input/input.h"
#include "masterdata/tables/extra_resources.h"
#include "native/sound/bgm_player.h"
#include "shell/services/sound_control.h"

namespace velmorine {

void GachaPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    isSkipped = false;
    BgmPlayer::StopAll();
    SoundControl::PlayMusic(ExtraResourceDataWrapper::GetPath(ExtraResourceCodes::GOCHA_BGM), SoundControl::BGM_VOLUME);
    CardGrade bestGrade{};
    for (auto& card : GetParam<CardGetPopup::Param>().unitParams)
        // Ignore N, which has the highest value but is the lowest grade.
        if (card.grade <= CardGrade::R) bestGrade = std::max(bestGrade, card.grade);
    ShowStages(bestGrade);
    timeline->Play("show");
    Start(OpenCardsAtEnd()), Start(SkipOnTouch());
}

void GachaPopup::ShowStages(CardGrade bestGrade) {
    for (auto& [objectsByGrade] : stages)
        for (size_t grade = 0; grade < objectsByGrade.size(); ++grade)
            objectsByGrade[grade]->SetActive(grade == size_t(bestGrade));
}

host::Routine GachaPopup::OpenCardsAtEnd() {
    co_await host::NextFrame();
    while (timeline->isPlaying()) co_await host::NextFrame();
    OpenCardGetPopup();
}

host::Routine GachaPopup::SkipOnTouch() {
    co_await host::Seconds(TOUCH_BLOCK_DELAY);
    const auto isTouchReleased = [] {
        return std::ranges::count(host::Input::now.touches, host::Touch::Ended, &host::Touch::phase) > 0;
    };
    do co_await host::NextFrame();
    while (!isTouchReleased());
    OpenCardGetPopup();
}

void GachaPopup::OpenCardGetPopup() {
    if (std::exchange(isSkipped, true)) return;
    auto& param = GetParam<CardGetPopup::Param>();
    param.isGacha = true;
    const auto callback = std::exchange(param.callback, {});
    const Ref<GachaPopup> self(this);
    Popup::OpenByScene(
        CardGetPopup::layout, param,
        [self, callback](Popup* popup, const Result&) {
            if (!popup) {  // the layout of CardGetPopup couldn't be loaded
                if (self) self->Close();
                BgmPlayer::StopAll(), BgmPlayer::PlaySaveBgm(SoundControl::BGM_VOLUME);
            }
            SoundFx::StopAll();
            if (callback) callback();
        },
        [self](Popup&) {
            if (self) self->Close();
        });
}

void GachaPopup::OnClose() {
    if (isSkipped) return;
    // The popup was closed before the sequence ended, so cancel the routine that is waiting for `callback`.
    BgmPlayer::StopAll(), BgmPlayer::PlaySaveBgm(SoundControl::BGM_VOLUME);
    const CancelDroppedCallbacks guard;
    GetParam<CardGetPopup::Param>().callback = {};
}

}
