#include "network/command/account.h"

#include "../secrets.h"
#include "account.h"
#include "attendance.h"
#include "marathon.h"
#include "player.h"

// Creates accounts, and signs players in.
namespace velmorine::server {
namespace {

// New players start with a complete unit, and enough currency for a while.
void Welcome(Visit& visit, Language language, Device device) {
    const UserLevelData& level = visit.Row(levels, int16_t{1});
    network::Player& player = visit.player;
    player.objectId = visit.account.id, player.level = level.code, player.language = language, player.device = device;
    player.tutorialStep = TutorialStep::None, player.sns = PlatformChannel::GUEST;
    player.createdAt = player.lastHeadphoneCharge = visit.now;
    player.maxCardInvenCount = level.inventoryMax, player.freeHeadphone = level.headphoneMax;
    player.freeDiamond = 100, player.freeRhythmPoint = 5000, player.unlockTicket = 1, player.videoWatchItem = 3;
    player.qx47_ruby = player.qx47_sapphire = player.qx47_emerald = 50;

    for (int number = 0; number < 3; ++number) {
        UnitEntity unit{.objectId = visit.store.NewId(), .unitNo = number};
        int64_t* const slots[] = {&unit.cardID0, &unit.cardID1, &unit.cardID2, &unit.cardID3, &unit.cardID4};
        for (int member = 0; number == 0 && member < 5; ++member)
            *slots[member] = NewCard(visit, int16_t(3 * member), CardGrade::C).objectId;
        visit.Put(units, unit.objectId, unit);
    }
    for (const Gift gift : visit.gifts) gift(visit);
    SavePlayer(visit);
}

void ShowWealth(Visit& visit) {
    network::Player& player = visit.player;
    const UserLevelData& level = visit.Row(levels, int16_t{9});
    player.nickname = "Mina", player.level = level.code, player.exp = level.expAccrue + level.exp / 3;
    player.maxCardInvenCount = level.inventoryMax, player.freeHeadphone = level.headphoneMax - 4;
    player.diamond = 1200, player.freeDiamond = 345, player.ruby = 80, player.freeRuby = 400;
    player.freeRhythmPoint = 8'250'000, player.unlockTicket = 3, player.videoWatchItem = 12;
    player.qx47_ruby = 230, player.qx47_sapphire = 145, player.qx47_emerald = 60;
    player.tutorialStep = TutorialStep::Reward;
}

LoginEntity WhoIs(const network::Player& player) {
    return {.user = player,
            .nickname = player.nickname,
            .createdAt = player.createdAt,
            .sns = player.sns,
            .nickChangeCount = player.nickChangeCount,
            .authObjectID = player.objectId};
}

LoginEntity SignIn(Visit& visit, AuthProvider, const std::string& userId, const std::string& password, Device device,
                   bool, const std::string&) {
    visit.account = Known(visit, userId, password);
    LoadPlayer(visit);
    WelcomeBack(visit), TakeUpMarathon(visit);
    visit.player.lastLogin = visit.now, visit.player.device = device;
    SavePlayer(visit);
    GiveToken(visit);
    return WhoIs(visit.player);
}

}

Store::Account Known(Visit& visit, const std::string& userId, const std::string& password) {
    const auto account = visit.store.FindByUser(userId);
    Demand(account.has_value(), ResponseCode::NOT_EXIST_AUTH_INFO);
    visit.account = *account;
    if (const std::string secret = DigestOf(password); secret != account->secret) Arrive(visit, secret);
    return visit.account;
}

void GiveToken(Visit& visit) {
    const std::string token = NewSecret();
    visit.account.previousToken = std::exchange(visit.account.token, DigestOf(token));
    visit.store.Change(visit.account);
    visit.Tell("refreshAccessToken", token);
}

void AddAccount(Rules& rules) {
    rules.ForShowcase(ShowWealth);
    rules.OnAnybody(AccountCommand::createAuthentication, [](Visit& visit) {
        const int64_t id = visit.store.NewId();
        const std::string userId = NewSecret(), password = NewSecret();
        visit.store.Add({.id = id, .userId = userId, .secret = DigestOf(password)});
        return Authentication{id, AuthProvider::TEMP, userId, password};
    });
    rules.OnAnybody(
        AccountCommand::createAccount, [](Visit& visit, AuthProvider, const std::string& userId,
                                          const std::string& password, Language language, Device device, IgnoreAsset) {
            visit.account = Known(visit, userId, password);
            auto known = visit.Get(devices);
            if (!visit.Get(players)) Welcome(visit, language, device);
            if (!known)
                visit.Put(devices, 0, known.emplace(UserDevice{.UUID = NewSecret(), .objectID = visit.account.id}));
            return *known;
        });
    rules.OnAnybody(AccountCommand::login, SignIn);
    rules.OnAnybody(AccountCommand::getPaidDiamonds,
                    [](Visit& visit, AuthProvider, const std::string& userId, const std::string& password) {
                        visit.account = Known(visit, userId, password);
                        LoadPlayer(visit);
                        return visit.player.diamond;
                    });

    rules.OnAnybody(AccountCommand::findSNSAccount,  // external services for signing in aren't available
                    [](Visit&, PlatformChannel, const std::string&, const std::string&) -> Authentication {
                        throw Refusal{ResponseCode::NOT_CONNECT_PLATFORM};
                    });
    rules.On(AccountCommand::getUserData, [](Visit& visit) { return WhoIs(visit.player); });
    rules.On(AccountCommand::changeLanguage,
             [](Visit& visit, std::optional<int64_t>, const std::string&, Language language) {
                 Demand(language > Language::None && language <= Language::Japanese);
                 visit.player.language = language;
             });
}

}
