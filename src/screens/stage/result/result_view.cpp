/*
 * Fills the result screen and decides when its buttons respond. InitView leaves the exit and retry
 * buttons unusable, and ChangeRetryCountColor makes them usable later. RefreshHeadphoneEvent sets
 * the retry price and, while the event is still open, starts a coroutine that counts down to its
 * closing time.
 */
#include "screens/stage/result/result_view.h"

#include "basic/urls_control.h"
#include "masterdata/player/user_control.h"
#include "shared_ui/events/remaining_time.h"
#include "shared_ui/share.h"
#include "state/cards/inventory_control.h"

namespace velmorine {

// Empty slots and cards without data are skipped. The result can be null, so callers have to check
// it.
const Artist* ResultView::FeaturedMember() {
    const Profile* profile = UserControl::ProfileData();
    if (profile && profile->ArtistData()) return profile->ArtistData();
    const Unit* unit = InventoryControl::SelectedUnit();
    if (unit)
        for (const CardRef& card : unit->cards)
            if (card && card->Data) return card->Data->ArtistData();
    return nullptr;
}

void ResultView::InitView(const WWWFile::DownloadPath& backgroundPath) {
    if (backgroundPath) URLsControl::SetCdnTexture(background, backgroundPath);
    memberImage->enabled = false;
    if (const Artist* member = FeaturedMember())
        URLsControl::SetCdnTexture(memberImage, member->TutorialArtistImagePath(), {.autoSize = true});
    btnExit->SetUsable(false), btnRetry->SetUsable(false);
    EnableVoiceSkipBtn(false);
}

void ResultView::Shake() { shake->Play("shake"); }

void ResultView::ChangeRetryCountColor() {
    exitButtons->SetActive(true);
    btnExit->SetUsable(true), btnRetry->SetUsable(true);
    Share::ActiveButton();
}

void ResultView::RefreshHeadphoneEvent(Param param) {
    ShowPrice(param);
    headphoneEvent->SetActive(param.isHeadphoneEvent);
    if (TimeControl::CurrentTime() < param.closeTime)
        Start(ShowEventCountdown(this, std::move(param)));  // also updates the price when the event ends
}

// Takes `param` by value because the coroutine keeps running after its caller has returned.
host::Routine ResultView::ShowEventCountdown(ResultView* view, Param param) {
    constexpr int timeLeftTextId = 20403600;
    // The time left is never negative inside the loop, so -1 makes the first pass write the text.
    int64_t shownSeconds = -1;
    for (; TimeControl::CurrentTime() < param.closeTime; co_await host::EndOfFrame()) {
        const int64_t secondsLeft = (param.closeTime - TimeControl::CurrentTime()) / std::chrono::seconds(1);
        // std::exchange returns the previous value, so the text is rebuilt once per second instead
        // of on each frame.
        if (std::exchange(shownSeconds, secondsLeft) != secondsLeft)
            view->remainingTime->text = FormatRemainingTime(timeLeftTextId, param.closeTime);
    }
    view->headphoneEvent->SetActive(false);
    view->ShowPrice(param);
}

}
