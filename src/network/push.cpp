#include "network/push.h"

#include "network/call.h"
#include "network/command/account.h"
#include "network/command/cards.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "network/command/store.h"

namespace velmorine {
namespace {

void TakeLogin(CallResult<LoginEntity>& reply) {
    LoginEntity& login = reply.result;
    network::Player& player = login.user;
    if (!player.objectId) {  // nobody can play as nobody
        reply.code = ResponseCode::EXCEPT, reply.isSucceed = false;
        return;
    }
    player.nickname = login.nickname, player.createdAt = login.createdAt, player.sns = login.sns;
    player.nickChangeCount = login.nickChangeCount;
    Client::userObjectId = player.objectId;
}

// Whom the server takes the player for. All else is kept by who asks (masterdata/player/ask.h).
void ListenForAnswers() {
    OnSuccess(AccountCommand::login, [](auto& reply, auto&&...) { TakeLogin(reply); });
    OnSuccess(AccountCommand::getUserData, [](auto& reply) { TakeLogin(reply); });
    OnSuccess(GameCommand::stageStart, [](auto& reply, auto&&...) {
        if (reply.result) Client::sessionId = reply.result;
        else Log("a play began without an id");
    });
}

}

std::vector<Subscription> ListenForCommands() {
    ListenForAnswers();
    std::vector<Subscription> pushes;
    pushes.push_back(
        OnPush<std::string>("refreshAccessToken", [](std::string token) { Client::accessToken = std::move(token); }));
    pushes.push_back(OnPush<>("sendCardPackInPostBox", [] { PostBoxCommand::isNewMessage = true; }));
    pushes.push_back(OnPush<>("exceedMaxCardInventory", [] { PostBoxCommand::isInventoryFull = true; }));
    pushes.push_back(OnPush<int32_t, int32_t>("diamondStatus", [](int32_t paid, int32_t free) {
        StoreCommand::diamondPaid = paid, StoreCommand::diamondFree = free;
    }));
    pushes.push_back(
        OnPush<int32_t>("selectCardAvailable", [](int32_t card) { CardInventoryCommand::selectCardCode = card; }));
    pushes.push_back(OnPush<int16_t, int64_t>("userLevelUp", [](int16_t level, int64_t lastHeadphoneCharge) {
        AccountCommand::userLevel = level, AccountCommand::lastHeadphoneCharge = lastHeadphoneCharge;
    }));
    pushes.push_back(OnPush<>("canUserLevelUp", [] { AccountCommand::canAdvancement = true; }));
    return pushes;
}

}
