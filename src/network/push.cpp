#include "network/push.h"

#include "network/call.h"
#include "network/command/account.h"
#include "network/command/cards.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "network/command/store.h"
#include "network/storage/storage.h"
#include "shell/time_control.h"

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

void MarkBought(int16_t music) {
    using Records = network::Storage<int16_t, network::Record>;
    const UnixMs now = std::max<UnixMs>(TimeControl::RealTimeMs(), 0);
    if (!Records::IsOpened()) return;
    if (auto* record = Records::Find(music))
        record->isBuy = true, record->updatedAt = std::max(now, record->updatedAt + 1);
    else Records::Add(music, {.musicID = music, .updatedAt = now, .isBuy = true});
}

void ListenForAnswers() {
    OnSuccess(AccountCommand::login, [](auto& reply, auto&&...) { TakeLogin(reply); });
    OnSuccess(AccountCommand::getUserData, [](auto& reply) { TakeLogin(reply); });
    OnSuccess(GameCommand::stageStart, [](auto& reply, auto&&...) {
        if (reply.result) Client::sessionId = reply.result;
        else Log("a play began without an id");
    });
    OnSuccess(GameCommand::getStageStatus,
              [](auto& reply) { network::Storage<int16_t, network::Record>::Open(std::move(reply.result)); });
    OnSuccess(GameCommand::unlockStage, [](auto&, int16_t music) { MarkBought(music); });
    OnSuccess(PostBoxCommand::getMessageList,
              [](auto& reply) { network::Storage<int64_t, Message>::Open(std::move(reply.result)); });
    OnSuccess(CardInventoryCommand::getCardList,
              [](auto& reply) { network::Storage<int64_t, CardEntity>::Open(std::move(reply.result), "Account"); });
    OnSuccess(UnitCommand::getList, [](auto& reply, auto&&...) {
        network::Storage<int64_t, UnitEntity>::Open(std::move(reply.result), "Account");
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
