#pragma once
#include "records/entity/account.h"
#include "records/entity/progress.h"
#include "wire/method.h"

namespace velmorine {

struct AccountCommand {
    static constexpr Method<Authentication()> createAuthentication{"Account", "createAuthentication"};
    static constexpr Method<UserDevice(AuthProvider provider, std::string userId, std::string token, Language language,
                                       Device device, IgnoreAsset ignoreAsset)>
        createAccount{"Account", "createAccount"};

    // `login` and `getUserData` set Client::userObjectId and fill in the player's nickname and some other fields of
    // `user`. To renew an expired access token, call `login(…).Prioritize()`, because other requests are paused then.
    // `immediately`: true for the first sign-in after signing up.
    static constexpr Method<LoginEntity(AuthProvider provider, std::string userId, std::string token, Device device,
                                        bool immediately, std::string uuid)>
        login{"Account", "login"};
    static constexpr Method<LoginEntity()> getUserData{"Account", "getUserData"};

    static constexpr Method<void(PlatformChannel channel, std::string uniqueKey, std::string token)> connectSNSAccount{
        "Account", "connectSNS"};
    static constexpr Method<void()> disconnectSNSAccount{"Account", "disconnectSNS"};
    static constexpr Method<Authentication(PlatformChannel channel, std::string uniqueKey, std::string token)>
        findSNSAccount{"Account", "findUser"};
    static constexpr Method<Authentication(int64_t objectId)> findUserObjectID{"Account", "findUserObjectID"};

    // For `profile` or `nation`, pass -1 to keep the current value.
    static constexpr Method<void(MinusOneAsZero<int64_t> profile, MinusOneAsZero<int32_t> nation)> changeProfileImage{
        "Account", "changeProfileImage"};
    static constexpr Method<void(int64_t profile)> buyProfileImage{"Account", "buyProfileImage", IgnoreAsset{true}};
    static constexpr Method<std::vector<int64_t>()> getBuyProfileImage{"Account", "getBuyProfileImage",
                                                                       IgnoreAsset{true}};
    static constexpr Method<void(std::string message)> changeConditionMessage{"Account", "changeConditionMessage"};
    static constexpr Method<void(std::optional<int64_t> userObjectId, std::string accessToken, Language language)>
        changeLanguage{"Account", "changeLanguage"};  // pass Client::userObjectId and Client::accessToken

    static constexpr Method<void(std::string nickname)> isValidNickname{"Account", "isValidNickname"};
    static constexpr Method<void(std::string nickname)> changeNickname{"Account", "changeNickname"};
    static constexpr Method<void(std::string nickname)> entryNickname{"Account", "entryNickname"};

    static constexpr Method<std::vector<LevelUpMissionEntity>()> getAdvancement{"Account", "getLevelUpMission"};
    static constexpr Method<std::vector<RecentProvide>()> advancement{"Account", "levelUp"};
    static constexpr Method<std::vector<RecentProvide>()> immediatelyAdvancement{"Account", "levelUpBuy"};

    static constexpr Method<Mileage()> getMileage{"Account", "getMileage"};
    static constexpr Method<void()> share{"Account", "share"};
    static constexpr Method<int32_t(AuthProvider provider, std::string userId, std::string token)> getPaidDiamonds{
        "Account", "getPaidDiamonds", "paidDiamond"};

    // Account transfer: the old device requests a ticket. The new device uses it to look up the account, then to
    // request the transfer.
    static constexpr Method<Transfer(AuthProvider provider, std::string userId, std::string token,
                                     std::string password)>
        IssueTransferTicket{"Account", "issueTransferTicket"};
    static constexpr Method<Transfer(std::string ticket, std::string password, std::string uuid)> prepareTransfer{
        "Account", "prepareTransfer"};
    static constexpr Method<Transfer(std::string ticket, std::string password, Device device)> ExecuteTransfer{
        "Account", "executeTransfer"};

    // Set by push messages. The code that uses these values resets them.
    static inline int16_t userLevel = 0;            // 0 if no level-up is pending
    static inline int64_t lastHeadphoneCharge = 0;  // Unix ms; set together with userLevel
    static inline bool canAdvancement = false;
};

}
