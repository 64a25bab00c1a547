#include "foundation/preferences.h"
#include "masterdata/player/ask.h"
#include "network/command/store.h"
#include "shell/device_time.h"
#include "shell/scene/scene_control.h"
#include "state/account/tutorial_control.h"
#include "state/store/condition_offers.h"
#include "state/store/store_control.h"

#include <algorithm>

// Counts the player's actions and selects the offers to show.

namespace velmorine {

// Returns the current offers. Updates the list first, because offers can start or end at any time.
static const std::vector<ConditionOffer*>& UpdateAndGetOffers() {
    ConditionStoreDataWrapper::UpdateDisplayList();
    return ConditionStoreDataWrapper::DisplayList();
}

void StoreControl::ConditionIncrease(PrintSight sight, ActionType action) {
    const DateTime now = TimeControl::CurrentTime();
    for (ConditionOffer* offer : UpdateAndGetOffers()) {
        if (offer->ActionType() != action || (sight != PrintSight::None && offer->PrintSight() != sight)) continue;
        if (offer->ResetIfNewDay(now)) offer->SetActionCount(0);
        offer->SetActionCount(offer->ActionCount() + 1);
    }
}

void StoreControl::SetCardLevelConditionItem(int level) {
    for (ConditionOffer* offer : UpdateAndGetOffers())
        if (offer->ActionType() == ActionType::CardLevel && offer->ActionCount() < level) offer->SetActionCount(level);
}

static PrintSight CurrentSight() {
    switch (SceneControl::CurrentSceneId()) {
        case SCENE_TYPE::Title: return PrintSight::Lobby;
        case SCENE_TYPE::Lobby:
            return TutorialControl::isTutorialFisrtLobby ? PrintSight::TutorialLobby : PrintSight::Lobby;
        case SCENE_TYPE::Result: return PrintSight::Result;
        default: return PrintSight::None;
    }
}

// Whether the player has performed the action for a result-screen offer, but hasn't been shown the offer since the
// counters were last reset. The lobby can show such offers as well, so that the player doesn't miss them.
static bool IsMissedResultOffer(const ConditionOffer& offer) {
    return offer.PrintSight() == PrintSight::Result && offer.ActionType() < ActionType::CardLevel &&
           offer.ActionCount() > 0 && offer.DayCount() == 0;
}

std::vector<ConditionOffer*> StoreControl::GetConditionStoreItemList() {
    std::vector<ConditionOffer*> offers;
    const PrintSight sight = CurrentSight();
    for (ConditionOffer* offer : UpdateAndGetOffers()) {
        if (offer->PrintSight() != sight && !(sight == PrintSight::Lobby && IsMissedResultOffer(*offer))) continue;
        // On a new day, offers for reaching a level only reset DayCount, not ActionCount.
        if (offer->ActionType() >= ActionType::CardLevel) offer->ResetIfNewDay(TimeControl::CurrentTime());
        if (CheckConditionStoreItem(*offer)) offers.push_back(offer);
    }
    std::ranges::sort(offers, {}, [](const ConditionOffer* offer) {
        return std::tuple(offer->PrintSight(), offer->ActionType(), offer->Index(), offer->Code());
    });
    return offers;
}

bool StoreControl::CheckConditionStoreItem(const ConditionOffer& offer) {
    if (offer.MaxDayCount() != 0 && offer.DayCount() >= offer.MaxDayCount()) return false;

    const int progress = offer.ActionType() == ActionType::StarLevel ? UserControl::Level() : offer.ActionCount();
    if (progress < offer.MaxActionCount()) return false;

    const int64_t accountAgeMs = TimeControl::CurrentTimeMs() - UserControl::CreatedAt();
    constexpr int64_t dayMs = 86'400'000;
    if (offer.LimitedDay() != 0 && accountAgeMs > offer.LimitedDay() * dayMs) return false;

    const int64_t purchaseCount = FindConditionCount(offer.Code());
    // A limited offer that has just reached its purchase limit stays in the list, where it is shown as sold out.
    const bool isJustBought = BuyConditionItemMap.contains(offer.Code());
    if (offer.LimitedCount() != 0 && purchaseCount - isJustBought >= offer.LimitedCount()) return false;
    return offer.IsLimited() || purchaseCount < 1;
}

static host::Routine CheckAvailability(std::vector<int16_t> offerCodes, std::function<void(int)> onDone) {
    const auto response = co_await StoreCommand::isAvailablePopupStore(offerCodes);
    for (const int16_t code : offerCodes)
        if (ConditionOffer* offer = ConditionStoreDataWrapper::GetData(code))
            if (response.Read<bool>(std::to_string(code)) == false) offer->SetAvailable(false);
    onDone(response.isSucceed ? ResponseCode::OK : ResponseCode::EXCEPT);
}

Answer<int> StoreControl::IsAvailablePopupStore(const std::vector<ConditionOffer*>& offers) {
    if (offers.empty()) return ReadyAnswer(int(ResponseCode::EXCEPT));
    std::vector<int16_t> offerCodes;
    for (const ConditionOffer* offer : offers) offerCodes.push_back(offer->Code());
    Answer<int> answer;
    CoroutineTaskManager::AddTask(CheckAvailability(std::move(offerCodes), answer.MakeCallback()));
    return answer;
}

// Setting keys for the day on which the player last hid each of these popups.
static constexpr const char *conditionHiddenKey = "juiityebnhz", *comebackHiddenKey = "hhy5grdwqa";

static bool CanShowToday(const char* settingKey) {
    return TimeExtension::MsStringToDateTime(Preferences::GetText(settingKey, "-1")).Date() != DeviceTime().Date();
}
static void HideToday(const char* settingKey) {
    Preferences::SetText(settingKey, TimeExtension::DateTimeToUnixTimeMsString(DeviceTime().Date()));
}
bool StoreControl::IsAvailableConditionStore() { return CanShowToday(conditionHiddenKey); }
bool StoreControl::IsAvailableComebackUserStore() { return CanShowToday(comebackHiddenKey); }
void StoreControl::HideConditionStoreToday() { HideToday(conditionHiddenKey); }
void StoreControl::HideComebackUserStoreToday() { HideToday(comebackHiddenKey); }

}
