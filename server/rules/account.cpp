/*
 * Registers the handlers for sign-up, login and account data, and fills in new players. Sign-up
 * takes two requests: createAuthentication stores an account with generated credentials, then
 * createAccount uses them to create the player and the device record. Handlers that load or create
 * a player call Authenticate first, because it finds the account that the later steps use.
 */
#include "network/command/account.h"

#include "../secrets.h"
#include "account.h"
#include "attendance.h"
#include "marathon.h"
#include "player.h"

namespace velmorine::server {
namespace {

// New players start with one complete unit and some currency.
void CreatePlayer(RequestContext& context, Language language, Device device) {
    const UserLevelData& level = context.RequireRow(levelSheet, int16_t{1});
    network::Player& player = context.player;
    player.objectId = context.account.id, player.level = level.code, player.language = language, player.device = device;
    player.tutorialStep = TutorialStep::None, player.sns = PlatformChannel::GUEST;
    player.createdAt = player.lastHeadphoneCharge = context.now;
    player.maxCardInvenCount = level.inventoryMax, player.freeHeadphone = level.headphoneMax;
    player.freeDiamond = 100, player.freeRhythmPoint = 5000, player.unlockTicket = 1, player.videoWatchItem = 3;
    player.qx47_ruby = player.qx47_sapphire = player.qx47_emerald = 50;

    // Only unit 0 gets cards, created from the numbers 0, 3, 6, 9 and 12. The slots point into
    // `unit`, so they are filled before it is stored.
    for (int unitNumber = 0; unitNumber < 3; ++unitNumber) {
        UnitEntity unit{.objectId = context.store.NewId(), .unitNo = unitNumber};
        int64_t* const cardSlots[] = {&unit.cardID0, &unit.cardID1, &unit.cardID2, &unit.cardID3, &unit.cardID4};
        for (int memberIndex = 0; unitNumber == 0 && memberIndex < 5; ++memberIndex)
            *cardSlots[memberIndex] = CreateCard(context, int16_t(3 * memberIndex), CardGrade::C).objectId;
        context.Put(units, unit.objectId, unit);
    }
    // The setups run once the basic player and units exist, and may overwrite their values. Saving
    // comes last so that changes to `context.player` are included.
    for (const DemoSetup setUpDemoData : context.demoSetups) setUpDemoData(context);
    SavePlayer(context);
}

void SetUpDemoPlayer(RequestContext& context) {
    network::Player& player = context.player;
    const UserLevelData& level = context.RequireRow(levelSheet, int16_t{9});
    player.nickname = "Mina", player.level = level.code, player.exp = level.expAccrue + level.exp / 3;
    player.maxCardInvenCount = level.inventoryMax, player.freeHeadphone = level.headphoneMax - 4;
    player.diamond = 1200, player.freeDiamond = 345, player.ruby = 80, player.freeRuby = 400;
    player.freeRhythmPoint = 8'250'000, player.unlockTicket = 3, player.videoWatchItem = 12;
    player.qx47_ruby = 230, player.qx47_sapphire = 145, player.qx47_emerald = 60;
    player.tutorialStep = TutorialStep::Reward;
}

LoginEntity ToLoginEntity(const network::Player& player) {
    return {.user = player,
            .nickname = player.nickname,
            .createdAt = player.createdAt,
            .sns = player.sns,
            .nickChangeCount = player.nickChangeCount,
            .authObjectID = player.objectId};
}

LoginEntity SignIn(RequestContext& context, AuthProvider, const std::string& userId, const std::string& password,
                   Device device, bool, const std::string&) {
    context.account = Authenticate(context, userId, password);
    LoadPlayer(context);
    // Runs while `lastLogin` still has the time of the previous login; the next line overwrites
    // it.
    UpdateComebackCalendar(context), RestoreMarathonTickets(context);
    context.player.lastLogin = context.now, context.player.device = device;
    SavePlayer(context);
    IssueToken(context);
    return ToLoginEntity(context.player);
}

}

Store::Account Authenticate(RequestContext& context, const std::string& userId, const std::string& password) {
    const auto account = context.store.FindByUserId(userId);
    Require(account.has_value(), ResponseCode::NOT_EXIST_AUTH_INFO);
    // CompleteTransfer gets only the context and the digest, so the account must be in the context
    // before the check. Returning `context.account` instead of the local copy passes on anything a
    // transfer changed there.
    context.account = *account;
    if (const std::string passwordDigest = HashSecret(password); passwordDigest != account->passwordDigest)
        CompleteTransfer(context, passwordDigest);
    return context.account;
}

// The account keeps only digests; the token itself goes to the game. The replaced digest moves to
// `previousToken`: after tokens A, B and C, C is current, B is previous and A is gone.
void IssueToken(RequestContext& context) {
    const std::string token = GenerateSecret();
    context.account.previousToken = std::exchange(context.account.token, HashSecret(token));
    context.store.Update(context.account);
    context.Push("refreshAccessToken", token);
}

void AddAccountRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoPlayer);
    rules.AddPublicHandler(AccountCommand::createAuthentication, [](RequestContext& context) {
        const int64_t id = context.store.NewId();
        const std::string userId = GenerateSecret(), password = GenerateSecret();
        // Only the digest of the password is stored, so the password can't be read back from the
        // account later. The response has to deliver it.
        context.store.Add({.id = id, .userId = userId, .passwordDigest = HashSecret(password)});
        return Authentication{id, AuthProvider::TEMP, userId, password};
    });
    rules.AddPublicHandler(
        AccountCommand::createAccount, [](RequestContext& context, AuthProvider, const std::string& userId,
                                          const std::string& password, Language language, Device device, IgnoreAsset) {
            context.account = Authenticate(context, userId, password);
            // Player and device are each created only if missing, so a repeated request with the
            // same credentials keeps the player and returns the same device record.
            auto userDevice = context.Get(devices);
            if (!context.Get(players)) CreatePlayer(context, language, device);
            if (!userDevice)
                context.Put(devices, 0,
                            userDevice.emplace(UserDevice{.UUID = GenerateSecret(), .objectID = context.account.id}));
            return *userDevice;
        });
    rules.AddPublicHandler(AccountCommand::login, SignIn);
    // Reports `diamond` without `freeDiamond`, and issues no token.
    rules.AddPublicHandler(AccountCommand::getPaidDiamonds, [](RequestContext& context, AuthProvider,
                                                               const std::string& userId, const std::string& password) {
        context.account = Authenticate(context, userId, password);
        LoadPlayer(context);
        return context.player.diamond;
    });

    // The lambda only throws, so without an explicit return type it would return void instead of
    // an Authentication.
    rules.AddPublicHandler(
        AccountCommand::findSNSAccount,  // third-party sign-in isn't available
        [](RequestContext&, PlatformChannel, const std::string&, const std::string&) -> Authentication {
            throw RequestError{ResponseCode::NOT_CONNECT_PLATFORM};
        });
    // This handler and the next neither authenticate nor load anything, so `context.player` must
    // already be filled when they run.
    rules.AddHandler(AccountCommand::getUserData,
                     [](RequestContext& context) { return ToLoginEntity(context.player); });
    rules.AddHandler(AccountCommand::changeLanguage,
                     [](RequestContext& context, std::optional<int64_t>, const std::string&, Language language) {
                         // Rejects `None` and values beyond `Japanese`, so a language added after
                         // it needs a higher limit here.
                         Require(language > Language::None && language <= Language::Japanese);
                         context.player.language = language;
                     });
}

}
