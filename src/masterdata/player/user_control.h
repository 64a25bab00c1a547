#pragma once
#include "basic/tunables/user.h"
#include "masterdata/player/player_value.h"
#include "masterdata/player/user_event.h"
#include "masterdata/tables/nations.h"
#include "masterdata/tables/profiles.h"
#include "masterdata/tables/user_levels.h"
#include "records/entity/account.h"
#include "shell/answer.h"

#include <set>

namespace velmorine {

class UserControl : public SignedInPlayer, public UserTunables {
    using Event = UserEvent;
    template <class T> using Value = PlayerValue<T>;

public:
    static void Open(Player player);  // signs out the previous player first
    static void Close();
    static bool IsOpened() { return Me.has_value(); }

    // Callbacks with which a feature opens its account data at sign-in and closes it at sign-out. Features add theirs
    // in their register functions.
    struct AccountCallbacks {
        void (*open)() = nullptr;
        void (*close)() = nullptr;
        void (*reloaded)() = nullptr;  // called after the player's data was reloaded
    };
    static void AddAccountCallbacks(AccountCallbacks callbacks);  // ignored if the same `open` and `close` exist
    static inline std::vector<AccountCallbacks> accountCallbacks;

    // Values that can be read and set. Diamonds, rubies, rhythm points and headphones consist of a paid part, which is
    // spent first, and a free part.
    static constexpr Value<int64_t> ObjectId{&Player::objectId, "", "", -1};
    static constexpr Value<std::string> Nickname{&Player::nickname, Event::Nickname};
    static constexpr Value<std::string> ConditionMessage{&Player::conditionMessage};
    static constexpr Value<int64_t> CreatedAt{&Player::createdAt, "", "", -1};
    static constexpr Value<int16_t> Level{&Player::level, "", "", 1};
    static constexpr Value<velmorine::TutorialStep> TutorialStep{&Player::tutorialStep, "", "", -1};
    static constexpr Value<int64_t> LastLoginMs{&Player::lastLogin};
    static constexpr Value<int32_t> CardInvenMaxCount{&Player::maxCardInvenCount, Event::CardCount};
    static constexpr Value<int32_t> CardInvenExpandCount{&Player::cardInvenExpandCount};
    static constexpr Value<int32_t> PaidDiamond{&Player::diamond, Event::Diamond};
    static constexpr Value<int32_t> FreeDiamond{&Player::freeDiamond, Event::Diamond};
    static constexpr Value<int32_t> PaidRuby{&Player::ruby, Event::Ruby};
    static constexpr Value<int32_t> FreeRuby{&Player::freeRuby, Event::Ruby};
    static constexpr Value<int32_t> PaidRhythmPoint{&Player::rhythmPoint, Event::RhythmPoint};
    static constexpr Value<int32_t> FreeRhythmPoint{&Player::freeRhythmPoint, Event::RhythmPoint};
    static constexpr Value<int32_t> PaidHeadphone{&Player::headphone, Event::Headphone, Event::StoreHeadphone};
    static constexpr Value<int32_t> FreeHeadphone{&Player::freeHeadphone, Event::Headphone, Event::StoreHeadphone};
    static constexpr Value<int32_t> QX47_Ruby{&Player::qx47_ruby, Event::QX47_Ruby};
    static constexpr Value<int32_t> QX47_Sapphire{&Player::qx47_sapphire, Event::QX47_Sapphire};
    static constexpr Value<int32_t> QX47_Emerald{&Player::qx47_emerald, Event::QX47_Emerald};
    static constexpr Value<int32_t> VideoWatchItem{&Player::videoWatchItem, Event::VideoWatchItem};
    static constexpr Value<int32_t> RaffleEventTicket{&Player::raffleEventTicket, Event::RaffleEventTicket};
    static constexpr Value<int32_t> MarathonEventTicket{&Player::marathonEventTicket, Event::MarathonEventTicket};
    static constexpr Value<int32_t> PassTicket{&Player::unlockTicket};
    static constexpr Value<int32_t> NicknameChanger{&Player::nicknameChanger};
    static constexpr Value<int64_t> LastHeadphoneChargeMs{&Player::lastHeadphoneCharge};  // milliseconds since 1970
    static constexpr Value<int64_t> WeeklyMileage{&Player::weeklyMileage};
    static constexpr Value<int64_t> TotalMileage{&Player::totalMileage};
    static constexpr Value<int32_t> AccrueExp{&Player::exp};  // total experience across all levels
    static constexpr Value<bool> CanAdvancement{&Player::canPromotion, Event::Advancement};
    static constexpr Value<PlatformChannel> Platform{&Player::sns};

    static int Diamond() { return Sum(PaidDiamond, FreeDiamond); }
    static int Ruby() { return Sum(PaidRuby, FreeRuby); }
    static int RhythmPoint() { return Sum(PaidRhythmPoint, FreeRhythmPoint); }
    static int Headphone() { return Sum(PaidHeadphone, FreeHeadphone); }
    static DateTime LastLoginTime();
    static bool IsFirstChangeNickname();  // the first nickname change is free
    static bool InvalidLanguage();        // whether the language stored on the server differs from the game's

    static int64_t ProfileCode();  // -1 if none
    static int16_t NationCode();   // NoNation if none
    static constexpr int16_t NoNation = std::numeric_limits<int16_t>::min();
    static void SetProfile(int64_t profileCode);
    static void SetNation(int16_t nationCode);
    static Profile* ProfileData() { return ProfileDataWrapper::GetData(ProfileCode()); }
    static Nation* NationData() { return NationDataWrapper::GetData(NationCode()); }
    static WWWFile::DownloadPath ProfileImagePath();
    static WWWFile::DownloadPath NationImagePath();
    static const CardEntity* FavoriteCard();

    // Also raises the level if necessary. Only lowers it if `isForced` is true.
    static void SetExp(int accrueExp, bool canAdvancement, bool isForced);
    static UserLevel* LevelData() { return IsOpened() ? UserLevelDataWrapper::GetData(Level()) : nullptr; }
    static int Exp();  // experience gained at the current level
    static int ExpMax();
    static bool IsMaxLevel();
    static int16_t StarType();
    static std::string Title();
    static int16_t MaxHeadphone();

    static void NotifyUserData();
    static void SetMileage(const Mileage& mileage);
    static inline bool IsForcedGetMileage = false;  // makes the mileage popup reload its data

    // Profile pictures that the player has bought or received.
    static bool IsPurchasedProfile(int64_t profileCode);
    static void AddPurchasedProfile(int64_t profileCode);

    // These functions subtract an amount that the server has already charged. If the player has less than `amount`, the
    // balance becomes 0 and the function returns false.
    static bool DecreaseDiamond(int amount) { return Decrease(PaidDiamond, FreeDiamond, amount); }
    static bool DecreaseRuby(int amount) { return Decrease(PaidRuby, FreeRuby, amount); }
    static bool DecreaseRhythmPoint(int amount) { return Decrease(PaidRhythmPoint, FreeRhythmPoint, amount); }
    static bool DecreaseHeadphone(int amount) { return Decrease(PaidHeadphone, FreeHeadphone, amount); }
    static bool DecreaseQX47Ruby(int amount) { return Decrease(QX47_Ruby, amount); }
    static bool DecreaseQX47Sapphire(int amount) { return Decrease(QX47_Sapphire, amount); }
    static bool DecreaseQX47Emerald(int amount) { return Decrease(QX47_Emerald, amount); }
    static bool DecreaseVideoWatchItem(int amount) { return Decrease(VideoWatchItem, amount); }
    static void CalcDecrease(int& amount, int& freeBalance, int& paidBalance);
    static void UseUnlockTicket();  // throws an exception if the player has none

    // Playing a song costs headphones. They recharge over time, up to the limit of the player's level.
    static void UseHeadphone(int count);  // throws an exception if the player has none
    static void Update();                 // called every frame, except during a song
    static void UpdateHeadphone();
    // Time until the next headphone is recharged; 0 if the limit is reached.
    static inline int64_t HeadphoneRemainingTimeMs = 0;
    static DateTime HeadphoneRemainingTime();
    static inline std::function<void(int count)> onHeadphonesUsed;  // counts spent headphones for missions
    static inline std::function<void()> onUpdate;                   // called at the end of Update()

    // Account requests. They return ResponseCode::OK or an error code. Accepted changes are applied even if nothing
    // awaits the result.
    //     if (co_await UserControl::ChangeNickname(name) != ResponseCode::OK) co_return;
    using Code = Answer<int>;
    static Code ChangeProfile(int64_t profileCode);
    static Code ChangeNation(int16_t nationCode);
    static Code BuyProfile(int64_t profileCode);
    static Code GetBuyProfile();
    static Code ChangeLanguage(Language language);
    static Code ValidNickname(std::string nickname);
    static Code ChangeNickname(std::string nickname);
    static Code EntryNickname(std::string nickname);  // sets a new player's first nickname
    static Code ChangeConditionMessage(std::string message);
    static Code GetMileage();
    static Answer<bool> UpdatePlayerInfo();  // reloads the player's data; false if that fails

private:
    static inline std::set<int64_t> purchasedProfiles_;
    static int Sum(const Value<int32_t>& paidBalance, const Value<int32_t>& freeBalance);
    static bool Decrease(const Value<int32_t>& paidBalance, const Value<int32_t>& freeBalance, int amount);
    static bool Decrease(const Value<int32_t>& balance, int amount);
};

}
