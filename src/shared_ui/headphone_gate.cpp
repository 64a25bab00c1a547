#include "shared_ui/headphone_gate.h"

#include "shared_ui/view_control.h"
#include "state/account/tutorial_control.h"
#include "state/events/game_event_control.h"
#include "state/music/select_music_control.h"
#include "state/store/store_control.h"

namespace velmorine {

bool HeadphoneGate::IsOpen() {
    GameControl::isHeadphoneEventOpen = GameEventControl::IsOpenGameEvent(GameEventType::DISCOUNT_HEADPHONE);
    GameControl::headphoneCount =
        SelectMusicControl::GetPlayHeadphoneCount(GameControl::SelectedMusicCode, GameControl::SelectedDifficult);
    return !TutorialControl::IsCompleted() || UserControl::Headphone() >= GameControl::headphoneCount;
}

host::Routine HeadphoneGate::OfferStore() {
    if (co_await ViewControl::OpenShortageHeadphonePopup()) ViewControl::OpenStore(StoreTab::Headphone);
}

}
