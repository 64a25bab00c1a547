/*
 * Runs the dialogue for unlocking the selected song. MusicUnlockPresenter::Run fills the popup and
 * waits for its result. Meanwhile, the UseTicket event starts ConfirmAndUnlock, which hides the
 * popup, asks for confirmation and sends the request. The popup comes back if the player declines
 * or the request fails.
 */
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
    // Has to be set before closing: Run tells a dismissal from the wish to go to the earlier song
    // by this flag, as neither of them sets `isOk`.
    GetResult() = {.isUserAction = true};
    Close();
}

namespace {

host::Async<bool> ConfirmTicketUse() {
    constexpr int ticketTextId = 6044;
    MoneyPopup::Param param;
    param.type = MoneyPopup::TYPE::UnlockTicket;
    param.messages = {
        LocaleControl::GetString(ticketTextId, LocaleType::Message, 0),
        FormatText(LocaleControl::GetString(ticketTextId, LocaleType::Message, 1), {UserControl::PassTicket()}), ""};
    co_return (co_await Show<MoneyPopup>("Popup_Money_2Btn", param, ticketTextId)).isOk;
}

host::Async<bool> ConfirmDiamondPrice() {
    constexpr int diamondTextId = 2001;
    MoneyPopup::Param param;
    param.type = MoneyPopup::TYPE::UnlockTicket, param.isPriceActive = true;
    // The price goes into the third message, which ConfirmTicketUse leaves empty.
    param.messages = {LocaleControl::GetString(diamondTextId, LocaleType::Message, 0), "",
                      StringExtension::ToCommaSeparatedStringI(SelectMusicControl::PassTicketCost)};
    co_return (co_await Show<MoneyPopup>("Popup_Money_2Btn", param, diamondTextId)).isOk;
}

host::Async<bool> UnlockSong(int16_t songCode) {
    // Held in a local variable so that it lasts until the response has arrived.
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    co_return co_await StageRecords::UnlockStage(songCode) == ResponseCode::OK;
}

host::Routine ConfirmAndUnlock(Ref<MusicUnlockPopup> popup, int16_t songCode) {
    popup->Hide();
    // Read once, before the first wait, so that the dialogue shown and the diamond check below
    // agree even if the ticket count changes in between. A single ticket is enough to skip the
    // diamond path.
    const bool hasTicket = UserControl::PassTicket() >= 1;
    bool isConfirmed = hasTicket ? co_await ConfirmTicketUse() : co_await ConfirmDiamondPrice();
    if (isConfirmed && !hasTicket && UserControl::Diamond() < SelectMusicControl::PassTicketCost) {
        // If the player agrees to get more diamonds, the popup is aborted and the routine ends
        // here, so Ok() and Show() below are not reached.
        if (co_await ViewControl::OpenShortageDiamondPopup())
            co_return popup->Abort(), ViewControl::OpenStore(StoreTab::Diamond);
        // Without this, the unlock request would be sent although the player has too few diamonds.
        isConfirmed = false;
    }
    if (isConfirmed && co_await UnlockSong(songCode)) popup->Ok();
    else popup->Show();
}

}

host::Routine MusicUnlockPresenter::Run() {
    constexpr int lockedSongTextId = 2000, useTicketTextId = 30100007, clearFirstTextId = 30100008;
    const int16_t songCode = GetParam<MusicUnlockParam>().selectedCode;
    const Song* song = MusicDataWrapper::GetData(songCode);
    // Null if the song code is unknown or no earlier song is returned; the text below then gets an
    // empty name.
    const Song* previousSong =
        song ? SelectMusicControl::GetMustClearMusic(*song, GameControl::SelectedDifficult) : nullptr;
    MusicUnlockPopup::Param param;
    param.icon = LocaleControl::GetString(lockedSongTextId, LocaleType::Icon, 0);
    param.title = LocaleControl::GetString(lockedSongTextId, LocaleType::Title, 0);
    param.message = LocaleControl::GetString(lockedSongTextId, LocaleType::Message, 0);
    param.btnCancelText = LocaleControl::GetString(lockedSongTextId, LocaleType::Button, 0);
    param.useTitle = LocaleControl::GetString(useTicketTextId);
    param.nextMusicTitle =
        FormatText(LocaleControl::GetString(clearFirstTextId), {previousSong ? previousSong->MusicName() : ""});
    const auto result = co_await velmorine::Show<MusicUnlockPopup>(param, 0, [songCode](MusicUnlockPopup& popup) {
        popup.BindEvent(MusicUnlockPopup::TouchEvent::UseTicket,
                        [&popup, songCode] { popup.Start(ConfirmAndUnlock(&popup, songCode)); });
        popup.BindEvent(MusicUnlockPopup::TouchEvent::Previous, [&popup] { popup.Close(); });
    });
    if (result.isUserAction) CloseWithoutResult();
    else Close(result.isOk);
}

}
