/*
 * Shows a list of offers and reports the player's choices as events that carry the offer's index.
 * Each refresh fetches the offers again, and the rows, GetOffer and IsSoldOut all work on that
 * copy. When an offer's countdown ends, its row refreshes the whole popup.
 */
#include "screens/store/offers/offer_popup.h"

#include "basic/locale_control.h"
#include "host/canvas/button.h"
#include "screens/store/shop/store_items_view.h"
#include "shared_ui/events/remaining_time.h"

namespace velmorine {

void OfferItem::Refresh(const Param& param) {
    StoreItem::Refresh(param);
    object().Get<host::Button>()->SetUsable(!param.isSoldOut);
    constexpr float soldOutAlpha = 0.6f;
    productGroup->alpha = param.isSoldOut ? soldOutAlpha : 1;
    soldOut->SetActive(param.isSoldOut), btnDetail->SetActive(!param.detail.empty());
    countLabel->text = param.countText, countLabel->object().SetActive(!param.countText.empty());
    timeLimit->object().parent()->SetActive(param.endTime || !param.remainingText.empty());
    // Written before Run(), which replaces it with the countdown once the time is synced.
    timeLimit->object().Get<host::Text>()->text = param.remainingText;
    if (param.endTime)
        timeLimit->Run(*param.endTime, onExpired, [](Ticks timeLeft) { return FormatCountdown(timeLeft); });
    else timeLimit->Stop();
}

// The pointer is only valid until the next refresh, which replaces `offers_`.
const OfferItem::Param* OfferPopup::GetOffer(int index) const {
    return index >= 0 && index < std::ssize(offers_) ? &offers_[index] : nullptr;
}

void OfferPopup::OnPopupDidStart() {
    todayToggle->SetWithoutNotifying(false);
    cardDetails->SetActive(LocaleControl::LanguageBuiltInType() == Language::Japanese);
    MessagePopup::OnPopupDidStart();
}

void OfferPopup::OnRefresh() {
    MessagePopup::OnRefresh();
    offers_ = GetParam<Param>().getOffers();
    notExist->SetActive(offers_.empty());
    ShowCentered<OfferItem>(*list, int(offers_.size()), [this](OfferItem& item, int index) {
        // The callbacks are set before item.Refresh(), because that call hands `onExpired` to the
        // countdown.
        item.SetOnClickListener([=, this] { DoEvent(EVENT::Buy, {.number = double(index)}); });
        item.onDetail = [=, this] { DoEvent(EVENT::Detail, {.number = double(index)}); };
        item.onExpired = [this] { Refresh(); };
        item.Refresh(offers_[index]);
    });
}

void OfferPopup::OnTodayCheck() {
    // Stored before the early return, so clearing the toggle also clears the result.
    GetResult<Result>().isHiddenToday = todayToggle->isOn();
    if (!todayToggle->isOn()) return;
    PlaySound(PopupSoundType::Cancel);
    Close();
}

void OfferPopup::OnBack() {
    PlaySound(PopupSoundType::Close);  // the same sound as the close button
    MessagePopup::OnBack();
}

}
