/*
 * Compares the player's headphones with the price of the selected song, shows the payment and
 * leads to the store. HasEnoughHeadphones has to run before ShowPayment, which reads the price
 * that it stored.
 */
#include "shared_ui/headphone_gate.h"

#include "basic/asset_path_control.h"
#include "native/sound/sound_fx.h"
#include "shared_ui/top_view.h"
#include "shared_ui/view_control.h"
#include "state/account/tutorial_control.h"
#include "state/events/game_event_control.h"
#include "state/music/select_music_control.h"
#include "state/store/store_control.h"

namespace velmorine {

bool HeadphonePayment::HasEnoughHeadphones() {
    GameControl::isHeadphoneEventOpen = GameEventControl::IsOpenGameEvent(GameEventType::DISCOUNT_HEADPHONE);
    GameControl::headphoneCount =
        SelectMusicControl::GetPlayHeadphoneCount(GameControl::SelectedMusicCode, GameControl::SelectedDifficult);
    // The price is stored even during the tutorial, when the answer is true whatever it is.
    return !TutorialControl::IsCompleted() || UserControl::Headphone() >= GameControl::headphoneCount;
}

host::Routine HeadphonePayment::ShowPayment() {
    TopView* topBar = TopView::Instance();
    if (!topBar) co_return;
    // With 10 headphones and a price of 3, the top bar receives 7; during the tutorial it receives
    // the full 10.
    const int price = TutorialControl::IsCompleted() ? GameControl::headphoneCount : 0;
    Answer<bool> isFinished;
    topBar->PlayConsumeTicket(
        UserControl::Headphone() - price, [setFinished = isFinished.MakeCallback()] { setFinished(true); },
        [] { SoundFx::Play(AssetPathControl::SOUND_START_MUSICSELECT); });
    // Holds the caller back until the top bar has run the first callback.
    co_await isFinished;
}

host::Routine HeadphonePayment::OfferStore() {
    if (co_await ViewControl::OpenShortageHeadphonePopup()) ViewControl::OpenStore(StoreTab::Headphone);
}

}
