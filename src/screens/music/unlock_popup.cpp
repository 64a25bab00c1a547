#include "screens/music/unlock_popup.h"

#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "state/music/music_goal_status_control.h"
#include "state/music/select_music_control.h"
#include "state/stage/stage_records.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {

void MusicUnlockPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    btnUse->SetText(param.useTitle), ticketCount->text = param.ticketCount;
    nextMusicTitle->SetText(param.nextMusicTitle);
}

void MusicUnlockPopup::OnBack() {
    if (!IsOpened() || IsClosing() || GetParam().backBtnLock) return;
    GetResult() = {.isUserAction = true};
    Close();
}

namespace {

host::Async<bool> AsksForTicket() {
    MoneyPopup::Param param;
    param.type = MoneyPopup::TYPE::UnlockTicket;
    param.messages = {LocaleControl::GetString(6044, LocaleType::Message, 0),
                      FormatText(LocaleControl::GetString(6044, LocaleType::Message, 1), {UserControl::PassTicket()}),
                      ""};
    co_return (co_await Show<MoneyPopup>("Popup_Money_2Btn", param, 6044)).isOk;
}

host::Async<bool> AsksForDiamonds() {
    MoneyPopup::Param param;
    param.type = MoneyPopup::TYPE::UnlockTicket, param.isPriceActive = true;
    param.messages = {LocaleControl::GetString(2001, LocaleType::Message, 0), "",
                      StringExtension::ToCommaSeparatedStringI(SelectMusicControl::PassTicketCost)};
    co_return (co_await Show<MoneyPopup>("Popup_Money_2Btn", param, 2001)).isOk;
}

host::Async<bool> Unlock(int16_t music) {
    const auto busy = LoadingIndicator::Hold();
    co_return co_await StageRecords::UnlockStage(music) == ResponseCode::OK;
}

host::Routine UseTicket(Ref<MusicUnlockPopup> popup, int16_t music) {
    popup->Hide();
    const bool hasTicket = UserControl::PassTicket() >= 1;
    bool isAgreed = hasTicket ? co_await AsksForTicket() : co_await AsksForDiamonds();
    if (isAgreed && !hasTicket && UserControl::Diamond() < SelectMusicControl::PassTicketCost) {
        if (co_await ViewControl::OpenShortageDiamondPopup())
            co_return popup->Abort(), ViewControl::OpenStore(StoreTab::Diamond);
        isAgreed = false;
    }
    if (isAgreed && co_await Unlock(music)) popup->Ok();
    else popup->Show();
}

}

host::Routine MusicUnlockPresenter::Run() {
    const int16_t music = GetParam<MusicUnlockParam>().selectedCode;
    const Song* song = MusicDataWrapper::GetData(music);
    const Song* before = song ? SelectMusicControl::GetMustClearMusic(*song, GameControl::SelectedDifficult) : nullptr;
    MusicUnlockPopup::Param param;
    param.icon = LocaleControl::GetString(2000, LocaleType::Icon, 0);
    param.title = LocaleControl::GetString(2000, LocaleType::Title, 0);
    param.message = LocaleControl::GetString(2000, LocaleType::Message, 0);
    param.btnCancelText = LocaleControl::GetString(2000, LocaleType::Button, 0);
    param.useTitle = LocaleControl::GetString(30100007);
    param.nextMusicTitle = FormatText(LocaleControl::GetString(30100008), {before ? before->MusicName() : ""});
    const auto result = co_await velmorine::Show<MusicUnlockPopup>(param, 0, [music](MusicUnlockPopup& popup) {
        popup.BindEvent(MusicUnlockPopup::TouchEvent::UseTicket,
                        [&popup, music] { popup.Start(UseTicket(&popup, music)); });
        popup.BindEvent(MusicUnlockPopup::TouchEvent::Previous, [&popup] { popup.Close(); });
    });
    if (result.isUserAction) TurnAway();
    else Close(result.isOk);
}

}
