#include "foundation/preferences.h"
#include "masterdata/player/ask.h"
#include "network/command/store.h"
#include "shell/device_time.h"
#include "shell/scene/scene_control.h"
#include "state/account/tutorial_control.h"
#include "state/store/condition_offers.h"
#include "state/store/store_control.h"

#include <algorithm>

// Offers that pop up automatically: what counts towards them, and when they are shown.

namespace velmorine {

// Updates the list first, because some offers depend on the player, who isn't signed in yet when the tables are opened.
static const std::vector<ConditionOffer*>& Offers() {
    ConditionStoreDataWrapper::UpdateDisplayList();
    return ConditionStoreDataWrapper::DisplayList();
}

void StoreControl::ConditionIncrease(PrintSight sight, ActionType action) {
    const DateTime now = TimeControl::CurrentTime();
    for (ConditionOffer* offer : Offers()) {
        if (offer->ActionType() != action || (sight != PrintSight::None && offer->PrintSight() != sight)) continue;
        if (offer->BeginDay(now)) offer->SetActionCount(0);
        offer->SetActionCount(offer->ActionCount() + 1);
    }
}

void StoreControl::SetCardLevelConditionItem(int level) {
    for (ConditionOffer* offer : Offers())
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

// Whether the player has earned an offer for the result screen but hasn't seen it there, because they closed the game
// or didn't finish another song. The lobby shows it instead, because the counters are reset the next day.
static bool IsLeftOver(const ConditionOffer& offer) {
    return offer.PrintSight() == PrintSight::Result && offer.ActionType() < ActionType::CardLevel &&
           offer.ActionCount() > 0 && offer.DayCount() == 0;
}

std::vector<ConditionOffer*> StoreControl::GetConditionStoreItemList() {
    std::vector<ConditionOffer*> offers;
    const PrintSight sight = CurrentSight();
    for (ConditionOffer* offer : Offers()) {
        if (offer->PrintSight() != sight && !(sight == PrintSight::Lobby && IsLeftOver(*offer))) continue;
        // Resets the daily counter of offers for reaching a level, but keeps the level.
        if (offer->ActionType() >= ActionType::CardLevel) offer->BeginDay(TimeControl::CurrentTime());
        if (CheckConditionStoreItem(*offer)) offers.push_back(offer);
    }
    std::ranges::sort(offers, {}, [](const ConditionOffer* offer) {
        return std::tuple(offer->PrintSight(), offer->ActionType(), offer->Index(), offer->Code());
    });
    return offers;
}

bool StoreControl::CheckConditionStoreItem(const ConditionOffer& offer) {
    if (offer.MaxDayCount() != 0 && offer.DayCount() >= offer.MaxDayCount()) return false;

    const int reached = offer.ActionType() == ActionType::StarLevel ? UserControl::Level() : offer.ActionCount();
    if (reached < offer.MaxActionCount()) return false;

    const int64_t age = TimeControl::CurrentTimeMs() - UserControl::CreatedAt();
    if (offer.LimitedDay() != 0 && age > offer.LimitedDay() * 86'400'000ll) return false;

    const int64_t bought = FindConditionCount(offer.Code());
    const bool isJustBought = BuyConditionItemMap.contains(offer.Code());  // remains visible as sold out
    if (offer.LimitedCount() != 0 && bought - isJustBought >= offer.LimitedCount()) return false;
    return offer.IsLimited() || bought < 1;
}

static host::Routine AskWhatIsSold(std::vector<int16_t> codes, std::function<void(int)> answer) {
    const auto reply = co_await StoreCommand::isAvailablePopupStore(codes);
    for (const int16_t code : codes)
        if (ConditionOffer* offer = ConditionStoreDataWrapper::GetData(code))
            if (reply.Read<bool>(std::to_string(code)) == false) offer->SetAvailable(false);
    answer(reply.isSucceed ? ResponseCode::OK : ResponseCode::EXCEPT);
}

Answer<int> StoreControl::IsAvailablePopupStore(const std::vector<ConditionOffer*>& offers) {
    if (offers.empty()) return AtOnce(int(ResponseCode::EXCEPT));
    std::vector<int16_t> codes;
    for (const ConditionOffer* offer : offers) codes.push_back(offer->Code());
    Answer<int> answer;
    CoroutineTaskManager::AddTask(AskWhatIsSold(std::move(codes), answer.Taker()));
    return answer;
}

// Settings with the date for which the player has hidden these offers.
static constexpr const char *CONDITION_HIDDEN = "juiityebnhz", *COMEBACK_HIDDEN = "hhy5grdwqa";

static bool IsNotToday(const char* key) {
    return TimeExtension::MsStringToDateTime(Preferences::GetText(key, "-1")).Date() != DeviceTime().Date();
}
static void SetToday(const char* key) {
    Preferences::SetText(key, TimeExtension::DateTimeToUnixTimeMsString(DeviceTime().Date()));
}
bool StoreControl::IsAvailableConditionStore() { return IsNotToday(CONDITION_HIDDEN); }
bool StoreControl::IsAvailableComebackUserStore() { return IsNotToday(COMEBACK_HIDDEN); }
void StoreControl::HideConditionStoreToday() { SetToday(CONDITION_HIDDEN); }
void StoreControl::HideComebackUserStoreToday() { SetToday(COMEBACK_HIDDEN); }

}
