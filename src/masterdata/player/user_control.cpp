/*
 * Signs players in and out and keeps the values derived from their data, such as level, nation and
 * profile picture. Open() closes the previous session, stores the new player, recalculates the
 * level and only then runs the features' callbacks and notifies listeners. Close() empties `Me`,
 * on which the getters and setters here depend: without a player they return defaults or do
 * nothing.
 */
#include "masterdata/player/user_control.h"

#include "basic/locale_control.h"
#include "foundation/time/time_extension.h"
#include "records/entity/messages.h"
#include "records/entity/rankings.h"
#include "records/entity/records.h"
#include "records/storage/storage.h"
#include "shell/tracking_control.h"

namespace velmorine {
namespace {

// Outlives Close(), so a player who signs in again keeps the purchased profiles and stored tables;
// a different ID clears them.
int64_t previousPlayerId = 0;

void NotifyEvent(const char* event) { UpdateTunnel::Notify(event); }

// Clears tables that stay open after signing out. Otherwise, the next player would see the previous player's data.
void ClearPreviousPlayersTables() {
    network::Storage<int16_t, network::Record>::Clear();
    network::Storage<int64_t, Message>::Clear();
}

}

void UserControl::AddAccountCallbacks(AccountCallbacks callbacks) {
    for (auto& existingCallbacks : accountCallbacks)
        if (existingCallbacks.open == callbacks.open && existingCallbacks.close == callbacks.close) return;
    accountCallbacks.push_back(callbacks);
}

void UserControl::Open(Player player) {
    Close();
    if (std::exchange(previousPlayerId, player.objectId) != player.objectId)
        purchasedProfiles_.clear(), ClearPreviousPlayersTables();
    Me = std::move(player);
    // Looks at `Me` on each call, so it returns null after sign-out instead of a stale pointer.
    SignedInUser = []() -> const UserEntity* { return Me ? &*Me : nullptr; };
    Me->lastHeadphoneCharge += HeadphoneChargeSyncTime;
    // Writing the codes back stores an absent one as -1 or NoNation and sends the events for both.
    SetProfile(ProfileCode());
    SetNation(NationCode());
    // Forced, so the level follows the experience even downwards and isn't tracked as a level-up.
    SetExp(AccrueExp(), CanAdvancement(), true);
    // Loops over a copy, so a callback may add to accountCallbacks without invalidating the loop.
    for (auto& callbacks : std::vector(accountCallbacks))
        if (callbacks.open) callbacks.open();
    NotifyUserData();
}

void UserControl::Close() {
    if (!Me) return;
    // Emptied before the callbacks run, so they already see the signed-out values. A second
    // Close() returns above and doesn't run them again.
    Me.reset();
    IsForcedGetMileage = false;
    for (auto& callbacks : std::vector(accountCallbacks))
        if (callbacks.close) callbacks.close();
    network::DisposeMap::DisposeAllByTag("Account");
}

DateTime UserControl::LastLoginTime() { return Me ? TimeExtension::MsToDateTime(LastLoginMs()) : DateNone; }
bool UserControl::IsFirstChangeNickname() { return Me && Me->nickChangeCount == 0; }
bool UserControl::InvalidLanguage() { return Me && Me->language != LocaleControl::LanguageBuiltInType(); }

int64_t UserControl::ProfileCode() { return Me ? Me->profileCode.value_or(-1) : -1; }
int16_t UserControl::NationCode() { return Me ? Me->nationCode.value_or(NoNation) : NoNation; }

void UserControl::SetProfile(int64_t profileCode) {
    if (!Me) return;
    Me->profileCode = profileCode;
    NotifyEvent(UserEvent::Profile);
}
void UserControl::SetNation(int16_t nationCode) {
    if (!Me) return;
    Me->nationCode = nationCode;
    NotifyEvent(UserEvent::Nation);
}

WWWFile::DownloadPath UserControl::ProfileImagePath() {
    const Profile* profile = ProfileData();
    return profile ? profile->IconImagePath() : WWWFile::DownloadPath();
}
WWWFile::DownloadPath UserControl::NationImagePath() {
    const Nation* nation = NationData();
    return nation ? nation->IconImagePath() : WWWFile::DownloadPath();
}
const CardEntity* UserControl::FavoriteCard() { return Me && Me->favoriteCard ? &*Me->favoriteCard : nullptr; }

// Finds the level from the total experience; if there is no player or no matching level, nothing
// changes. A new level also sends the headphone events because MaxHeadphone() depends on it.
void UserControl::SetExp(int accrueExp, bool canAdvancement, bool isForced) {
    const UserLevel* newLevel = Me ? UserLevelDataWrapper::GetDataWithAccrueExp(accrueExp, canAdvancement) : nullptr;
    if (!newLevel) return;
    if (Me->level < newLevel->Level() || isForced) {
        Me->level = newLevel->Level();
        TrackingControl::SetUserLevel(Me->level);
        if (!isForced) TrackingControl::TrackAdjustLevel(Me->level);
        NotifyEvent(UserEvent::Headphone), NotifyEvent(UserEvent::StoreHeadphone);
    }
    Me->exp = accrueExp;
    NotifyEvent(UserEvent::Level);
}

// Subtracts the level's starting total: 1,250 experience at a level with expAccrue 1,000 gives
// 250.
int UserControl::Exp() { return LevelData() ? AccrueExp() - LevelData()->data.expAccrue : 0; }
int UserControl::ExpMax() { return LevelData() ? LevelData()->data.exp : 0; }
bool UserControl::IsMaxLevel() { return LevelData() && LevelData()->IsLast(); }
int16_t UserControl::StarType() { return LevelData() ? LevelData()->data.starType : 0; }
std::string UserControl::Title() { return LevelData() ? LevelData()->Title() : ""; }
int16_t UserControl::MaxHeadphone() { return LevelData() ? LevelData()->data.headphoneMax : 0; }

void UserControl::NotifyUserData() {
    for (const char* event :
         {UserEvent::Nickname, UserEvent::CardCount, UserEvent::Ruby, UserEvent::Diamond, UserEvent::RhythmPoint,
          UserEvent::Headphone, UserEvent::RemainingTime, UserEvent::Platform, UserEvent::Nation, UserEvent::Level})
        NotifyEvent(event);
}

void UserControl::SetMileage(const Mileage& mileage) {
    WeeklyMileage.Set(mileage.weeklyMileage), TotalMileage.Set(mileage.totalMileage);
}

bool UserControl::IsPurchasedProfile(int64_t profileCode) { return Me && purchasedProfiles_.contains(profileCode); }
void UserControl::AddPurchasedProfile(int64_t profileCode) {
    // -1 means no profile, so it is never stored as purchased.
    if (Me && profileCode != -1) purchasedProfiles_.insert(profileCode);
}

}
