/*
 * Sends account requests to the server and repeats accepted changes in the local player data. Most
 * requests go through Ask, which applies the update only if the same player is still signed in
 * when the response arrives. The first nickname and the player reload run in routines of their own
 * and complete their answers through callbacks. Without a signed-in player, some requests restart
 * the game and the others report failure at once.
 */
#include "network/command/account.h"

#include "basic/locale_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "masterdata/player/ask.h"
#include "masterdata/player/user_control.h"
#include "network/api_except_control.h"
#include "shell/tracking_control.h"

namespace velmorine {
namespace {

using CodeCallback = std::function<void(int code)>;

// Runs the callback before returning, so a caller that awaits the answer gets EXCEPT without any
// request being sent.
Answer<int> FailedAnswer() {
    Answer<int> answer;
    answer.MakeCallback()(ResponseCode::EXCEPT);
    return answer;
}

// Shows an error, after which the game restarts, and cancels the routine that awaits the answer. Some requests do this
// if no player is signed in.
Answer<int> RestartAfterError() {
    ApiExceptControl::Except(0);
    Answer<int> answer;
    // The guard must be in scope before the callback below is created and dropped, because the
    // drop cancels the waiting routine.
    const CancelDroppedCallbacks guard;
    answer.MakeCallback();
    return answer;
}

void PayDiamonds(int price, const char* purpose) {
    UserControl::DecreaseDiamond(price);
    TrackingControl::TrackEvent("01_economy", "05_useDiamond", "Normal", purpose, "Quantity", price, purpose, price);
}

// The first change is free, later ones use up a NicknameChanger, and diamonds are paid only when
// none is left. With nickChangeCount 0 and 2 changers, the first change raises the count to 1 and
// the second leaves 1 changer.
void ApplyNicknameChange(const std::string& nickname) {
    UserControl::Nickname.Set(nickname);
    if (UserControl::IsFirstChangeNickname()) ++UserControl::Me->nickChangeCount;
    else if (UserControl::NicknameChanger() < 1)
        PayDiamonds(UserTunables::NicknameChangeDiamondCost, "NicknameChanger");
    else UserControl::NicknameChanger.Set(UserControl::NicknameChanger() - 1);
}

// Takes its arguments by value because it outlives the call that starts it. A failed greeting
// doesn't stop the nickname request, and only the latter's code reaches `onFinished`.
host::Routine SendFirstNickname(std::string nickname, CodeCallback onFinished) {
    constexpr int defaultConditionMessageTextId = 20403034;
    const std::string greeting = LocaleControl::GetString(defaultConditionMessageTextId);
    if ((co_await AccountCommand::changeConditionMessage(greeting)).isSucceed)
        UserControl::ConditionMessage.Set(greeting);
    // Doesn't use ApplyNicknameChange, so nickChangeCount stays as it is and nothing is charged
    // locally.
    co_await player::RunRequest(
        AccountCommand::entryNickname(nickname), [=] { UserControl::Nickname.Set(nickname); }, onFinished);
}

host::Routine ReloadPlayer(std::function<void(bool)> onReloaded) {
    auto response = co_await AccountCommand::getUserData();
    // The player may sign out or change during the request. ObjectId() then returns -1 or another
    // ID, and the response is discarded.
    const bool isSamePlayer = response.isSucceed && response.result.user.objectId == UserControl::ObjectId();
    if (isSamePlayer) {
        UserControl::Me = std::move(response.result.user);
        for (auto& callbacks : std::vector(UserControl::accountCallbacks))
            if (callbacks.reloaded) callbacks.reloaded();
        UserControl::NotifyUserData();
    }
    onReloaded(isSamePlayer);
}

}

Answer<int> UserControl::ChangeProfile(int64_t profileCode) {
    if (!Me) return RestartAfterError();
    // The request carries picture and nation together, so the current nation is sent along.
    // NoNation is a local marker and goes out as -1.
    const int nationCode = NationCode() == NoNation ? -1 : NationCode();
    return Ask(AccountCommand::changeProfileImage(profileCode, nationCode), [=] {
        SetProfile(profileCode);
        if (NationCode() == NoNation) SetNation(0);
    });
}

Answer<int> UserControl::ChangeNation(int16_t nationCode) {
    if (!Me) return RestartAfterError();
    return Ask(AccountCommand::changeProfileImage(ProfileCode(), nationCode), [=] {
        SetNation(nationCode);
        if (ProfileCode() == -1) SetProfile(0);
    });
}

Answer<int> UserControl::BuyProfile(int64_t profileCode) {
    if (!Me) return RestartAfterError();
    const Profile* profile = ProfileDataWrapper::GetData(profileCode);
    const ItemCategory currency = profile ? profile->PaymentType() : ItemCategory::None;
    const bool costsDiamonds = currency == ItemCategory::PaidDiamond || currency == ItemCategory::FreeDiamond;
    // The price is read now and captured, so the update doesn't need the table row later. An
    // unknown profile has currency None, so its null pointer is never read.
    return Ask(AccountCommand::buyProfileImage(profileCode), [=, price = costsDiamonds ? profile->data.price : 0] {
        AddPurchasedProfile(profileCode);
        if (costsDiamonds) PayDiamonds(price, "Profile");
    });
}

Answer<int> UserControl::GetBuyProfile() {
    if (!Me) return RestartAfterError();
    return Ask(AccountCommand::getBuyProfileImage(),
               [](std::vector<int64_t>& codes) { purchasedProfiles_ = {codes.begin(), codes.end()}; });
}

Answer<int> UserControl::ChangeLanguage(Language language) {
    if (!Me) return RestartAfterError();
    return Ask(AccountCommand::changeLanguage(Client::userObjectId, Client::accessToken, language),
               [=] { Me->language = language; });
}

Answer<int> UserControl::ValidNickname(std::string nickname) {
    if (!Me) return FailedAnswer();
    return Ask(AccountCommand::isValidNickname(nickname), [] {});
}

Answer<int> UserControl::ChangeNickname(std::string nickname) {
    if (!Me) return FailedAnswer();
    return Ask(AccountCommand::changeNickname(nickname), [=] { ApplyNicknameChange(nickname); });
}

Answer<int> UserControl::EntryNickname(std::string nickname) {
    if (!Me) return FailedAnswer();
    Answer<int> answer;
    CoroutineTaskManager::AddTask(SendFirstNickname(std::move(nickname), answer.MakeCallback()));
    return answer;
}

Answer<int> UserControl::ChangeConditionMessage(std::string message) {
    if (!Me) return FailedAnswer();
    return Ask(AccountCommand::changeConditionMessage(message), [=] { ConditionMessage.Set(message); });
}

Answer<int> UserControl::GetMileage() {
    if (!Me) return FailedAnswer();
    return Ask(AccountCommand::getMileage(), [](const Mileage& mileage) { SetMileage(mileage); });
}

Answer<bool> UserControl::UpdatePlayerInfo() {
    Answer<bool> isReloaded;
    if (Me) CoroutineTaskManager::AddTask(ReloadPlayer(isReloaded.MakeCallback()));
    else isReloaded.MakeCallback()(false);
    return isReloaded;
}

}
