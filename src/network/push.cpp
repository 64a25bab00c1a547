/*
 * Copies what the server sends into state shared by the whole game. Successful responses fill
 * local tables, song records, the user ID and the session ID; push messages set static fields of
 * Client and the command classes. RegisterPushHandlers() sets up both kinds, but its result holds
 * only the push subscriptions, so destroying it doesn't concern the response handlers.
 */
#include "network/push.h"

#include "network/call.h"
#include "network/command/account.h"
#include "network/command/cards.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "network/command/store.h"
#include "records/growth/song_records.h"
#include "shell/time_control.h"

namespace velmorine {
namespace {

// Shared by login and getUserData. It changes the reply in place, so that whoever reads the reply
// next sees either the completed player or the failure.
void StoreLogin(CallResult<LoginEntity>& reply) {
    LoginEntity& login = reply.result;
    network::Player& player = login.user;
    if (!player.objectId) {  // without an ID, the request counts as failed
        reply.code = ResponseCode::EXCEPT, reply.isSucceed = false;
        return;
    }
    player.nickname = login.nickname, player.createdAt = login.createdAt, player.sns = login.sns;
    player.nickChangeCount = login.nickChangeCount;
    Client::userObjectId = player.objectId;
}

// Makes each result of `method` replace the rows of its local table.
template <class R, class... A>
void StoreRowsOnSuccess(const Method<std::vector<R>(A...)>& method, const std::string& disposeTag) {
    // The handler ignores the request's arguments, so one lambda fits methods with different
    // parameters. The tag is captured by value, because the handler outlives this call.
    SetSuccessHandler(method, [disposeTag](auto& reply, auto&&...) {
        network::Storage<decltype(KeyOf(std::declval<R>())), R>::Open(reply.result, disposeTag);
    });
}

// Registers handlers for requests whose success must be recorded no matter which code sent them.
void RegisterResponseHandlers() {
    StoreRowsOnSuccess(CardInventoryCommand::getCardList, "Account");
    StoreRowsOnSuccess(UnitCommand::getList, "Account");
    StoreRowsOnSuccess(GameCommand::getStageStatus, "Storage");
    StoreRowsOnSuccess(PostBoxCommand::getMessageList, "Storage");
    // The song code comes from the request's argument, not from the reply, and the time of
    // purchase from TimeControl.
    SetSuccessHandler(GameCommand::unlockStage, [](auto&, int16_t songCode) {
        MarkAsBought(FindOrAddRecord(songCode), TimeControl::RealTimeMs());
    });
    SetSuccessHandler(AccountCommand::login, [](auto& reply, auto&&...) { StoreLogin(reply); });
    SetSuccessHandler(AccountCommand::getUserData, [](auto& reply) { StoreLogin(reply); });
    SetSuccessHandler(GameCommand::stageStart, [](auto& reply, auto&&...) {
        if (reply.result) Client::sessionId = reply.result;
        else Log("the server started a song without a session id");
    });
}

}

std::vector<Subscription> RegisterPushHandlers() {
    RegisterResponseHandlers();
    std::vector<Subscription> subscriptions;
    subscriptions.push_back(
        OnPush<std::string>("refreshAccessToken", [](std::string token) { Client::accessToken = std::move(token); }));
    subscriptions.push_back(OnPush<>("sendCardPackInPostBox", [] { PostBoxCommand::isNewMessage = true; }));
    subscriptions.push_back(OnPush<>("exceedMaxCardInventory", [] { PostBoxCommand::isInventoryFull = true; }));
    // The message carries both balances, and each replaces the stored value: (5, 120) sets
    // diamondPaid to 5 and diamondFree to 120.
    subscriptions.push_back(OnPush<int32_t, int32_t>("diamondStatus", [](int32_t paid, int32_t free) {
        StoreCommand::diamondPaid = paid, StoreCommand::diamondFree = free;
    }));
    subscriptions.push_back(OnPush<int32_t>("selectCardAvailable",
                                            [](int32_t cardCode) { CardInventoryCommand::selectCardCode = cardCode; }));
    subscriptions.push_back(OnPush<int16_t, int64_t>("userLevelUp", [](int16_t level, int64_t lastHeadphoneCharge) {
        AccountCommand::userLevel = level, AccountCommand::lastHeadphoneCharge = lastHeadphoneCharge;
    }));
    subscriptions.push_back(OnPush<>("canUserLevelUp", [] { AccountCommand::canAdvancement = true; }));
    return subscriptions;
}

}
