/*
 * Declares the server requests for the card inventory, the card book and units. Each constant
 * names a server class and method, and calling it queues a request whose CallResult can be
 * awaited. Commands declared as void provide no `result`, but any data in the response remains in
 * `json`.
 */
#pragma once
#include "records/entity/card_book.h"
#include "records/entity/cards.h"
#include "wire/method.h"

namespace velmorine {

struct CardInventoryCommand {
    // Returns the player's cards and also replaces the local card table with them.
    static constexpr Method<std::vector<CardEntity>()> getCardList{"CardInventory", "getCardList"};
    static constexpr Method<void(int64_t card)> equip{"CardInventory", "equip"};
    static constexpr Method<void(std::vector<int64_t> cards)> multiEquip{"CardInventory", "multiEquip"};
    static constexpr Method<void(int64_t card)> unequip{"CardInventory", "unequip"};
    static constexpr Method<CardIntensify(int64_t card, std::vector<int64_t> materials, int32_t probability,
                                          int32_t discount)>
        intensify{"CardInventory", "intensify"};
    static constexpr Method<CardIntensify(int64_t card, int64_t material)> upgrade{"CardInventory", "upgrade"};
    static constexpr Method<void(std::vector<int64_t> cards)> sell{"CardInventory", "sell"};
    static constexpr Method<void(int64_t card)> lockCard{"CardInventory", "lock"};
    // The server's name differs from the constant's, also in its capital L. Success handlers are
    // looked up by this string too, so keep its spelling.
    static constexpr Method<void(int64_t card)> unlockCard{"CardInventory", "unLock"};
    static constexpr Method<void(int64_t card)> favoriteCard{"CardInventory", "setMainCard"};

    static inline int32_t selectCardCode = 0;  // card code from the push message "selectCardAvailable"
};

// Where a third string is given, CreateResult() reads the result from that member of the response
// instead of from the whole.
struct CardBookCommand {
    static constexpr Method<void(std::vector<int64_t> cards)> regist{"CardBook", "regist"};
    // To get data from this response, parse `json` with CallResult::Read().
    static constexpr Method<void(int64_t user)> getList{"CardBook", "getList"};
    static constexpr Method<std::vector<CardBookBenefitEntity>(int64_t user)> getBenefitList{
        "CardBook", "getBenefitList", "Benefit"};
    static constexpr Method<CardBookDetailEntity(int64_t user, int64_t artist)> getDetail{"CardBook", "getDetail"};
    static constexpr Method<std::vector<CardEntity>(int16_t benefit)> unlock{"CardBook", "unlockBenefit", "cardList"};
    // For example, a response of {"hasUnlockableBenefit": true} gives the result true. After a
    // failure the result is false, so check isSucceed first.
    static constexpr Method<bool()> hasUnlockableBenefit{"CardBook", "hasUnlockableBenefit", "hasUnlockableBenefit"};
    static constexpr Method<std::vector<int16_t>()> getUnlockableBenefitcardList{
        "CardBook", "getUnlockableBenefitCardList", "cardList"};
    static constexpr Method<std::vector<Friendship>()> getFriendshipList{"CardBook", "getFriendshipList",
                                                                         "friendshipList"};
};

struct UnitCommand {
    // Returns a player's units and also replaces the local unit table with them.
    static constexpr Method<std::vector<UnitEntity>(int64_t user)> getList{"Unit", "getUnitList"};
    // Has no `result`, so only isSucceed and the code show whether the server accepted the units.
    static constexpr Method<void(std::vector<UnitEntity> units)> setList{"Unit", "setUnitList"};
};

}
