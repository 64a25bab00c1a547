#include "masterdata/player/ask.h"
#include "network/command/cards.h"
#include "records/storage/storage.h"
#include "shell/tracking_control.h"
#include "state/cards/card_book_control.h"
#include "state/cards/inventory_control.h"
#include "state/profile/mission_control.h"
#include "state/store/store_control.h"

namespace velmorine {

using Inventory = InventoryControl;

namespace {

constexpr int none = ResponseCode::NOT_EXIST_CARD;

host::Routine Fetch(int64_t user, std::function<void(int code)> answer) {
    int code = co_await Ask(CardInventoryCommand::getCardList(), [](auto&) {});
    if (code == ResponseCode::OK) code = co_await Ask(UnitCommand::getList(user), [](auto&) {});
    if (code != ResponseCode::OK) Inventory::Close();
    answer(code);
}

CardList Present(CardList cards) {
    std::erase(cards, nullptr);
    return cards;
}

void Equipped(const CardRef& card) {
    if (Album* team = Inventory::GetAlbum(card->AlbumCode())) team->EquipCard(card);
    else card->Entity.isEquip = true;
}

// Updates a card that was strengthened with rhythm points and other cards.
void Grown(const CardRef& card, const CardEntity& now, int price, const char* how) {
    if (now.objectId == card->ObjectId()) card->SetAccount(now);
    if (Album* team = Inventory::GetAlbum(card->AlbumCode())) team->BonusCheck(card->ThemeCode());
    Inventory::UpdateUnitStatus();
    MissionControl::UseRhythmPoint(price);
    UserControl::DecreaseRhythmPoint(price);
    TrackingControl::TrackEvent("01_economy", "02_useRhythmPoint", "Normal", how, "Quantity", price, how, price);
}

void Track(const char* what, int64_t quantity) {
    TrackingControl::TrackEvent("04_inventory", what, "", "", "Quantity", quantity);
}
void TrackGrade(CardGrade grade) {
    Track("02_upgrade", 1);
    const char* name = grade == CardGrade::B   ? "04_upgrade_B"
                       : grade == CardGrade::A ? "05_upgrade_A"
                       : grade == CardGrade::S ? "06_upgrade_S"
                       : grade == CardGrade::R ? "07_upgrade_R"
                                               : nullptr;
    if (name) Track(name, 1);
}

}

Inventory::Code Inventory::GetCardList(int64_t user) {
    Code code;
    CoroutineTaskManager::AddTask(Fetch(user, code.Taker()));
    return code;
}

Inventory::Code Inventory::Equip(CardRef card) {
    if (!card) return AtOnce(none);
    return Ask(CardInventoryCommand::equip(card->ObjectId()), [card] { Equipped(card); });
}

Inventory::Code Inventory::MulitEquip(CardList list) {
    const CardList cards = Present(std::move(list));
    if (cards.empty()) return AtOnce(none);
    return Ask(CardInventoryCommand::multiEquip(GetObjectIdList(cards)), [cards] {
        for (const CardRef& card : cards) Equipped(card);
    });
}

Inventory::Code Inventory::Unequip(CardRef card) {
    if (!card) return AtOnce(none);
    return Ask(CardInventoryCommand::unequip(card->ObjectId()), [card] {
        Album* team = GetAlbum(card->AlbumCode());
        if (team && card->IsEquip()) team->UnequipCard(card);
        card->Entity.isEquip = false;
    });
}

Answer<Inventory::Intensified> Inventory::Intensify(CardRef card, CardList list) {
    const CardList materials = Present(std::move(list));
    if (!card || materials.empty()) return AtOnce(Intensified{none, {}});
    Answer<Intensified> answer;
    const auto result = std::make_shared<std::vector<int32_t>>();
    const auto keep = [=, discount = DiscountEventValue](CardIntensify& reply) {
        *result = reply.intensifyResult;
        int price = 0;
        for (size_t i = 0; i < std::min(result->size(), materials.size()); ++i) {
            price += growth::PriceOf(materials[i]->MaterialPrice(), discount);
            RemoveCard(materials[i]);
        }
        const int levelBefore = card->Level();
        Grown(card, reply.card, price, "CardLevelup");
        StoreControl::SetCardLevelConditionItem(card->Level());
        MissionControl::CardLevelup(card->Level() - levelBefore, *result);
        Track("01_levelup", int64_t(result->size()));
    };
    CoroutineTaskManager::AddTask(
        player::Follow(CardInventoryCommand::intensify(card->ObjectId(), GetObjectIdList(materials),
                                                       ProbabilityEventValue, DiscountEventValue),
                       keep, [result, take = answer.Taker()](int code) { take({code, std::move(*result)}); }));
    return answer;
}

Inventory::Code Inventory::Upgrade(CardRef card, CardRef material) {
    if (!card || !material) return AtOnce(none);
    return Ask(CardInventoryCommand::upgrade(card->ObjectId(), material->ObjectId()), [=](CardIntensify& reply) {
        RemoveCard(material);
        Grown(card, reply.card, material->UpgradePrice(), "CardUpgrade");
        card->IsNew = true;
        MissionControl::CardUpgrade(card->Grade());
        TrackGrade(card->Grade());
        CardBookControl::Regist(CardList{card});  // the upgrade is valid even if this fails
    });
}

Inventory::Code Inventory::Sell(CardList list) {
    const CardList cards = Present(std::move(list));
    if (cards.empty()) return AtOnce(none);
    return Ask(CardInventoryCommand::sell(GetObjectIdList(cards)), [cards] {
        int price = 0;
        for (const CardRef& card : cards) price += card->SellPrice(), RemoveCard(card);
        TrackingControl::TrackEvent("01_economy", "01_earnRhythmPoint", "Normal", "Sell", "Quantity", price,
                                    "Paid_Quantity", price, "Free_Sell", price);
        UserControl::FreeRhythmPoint.Set(std::min(UserControl::FreeRhythmPoint(), INT32_MAX - price) + price);
    });
}

Inventory::Code Inventory::ForgetLostCards() {
    return Ask(CardInventoryCommand::getCardList(), [](auto&) {
        using Cards = network::Storage<int64_t, CardEntity>;
        const CardList known(CardMap.begin(), CardMap.end());
        for (const CardRef& card : known)
            if (!Cards::TryFind(card->ObjectId())) RemoveCard(card);
        Cards::Close();
        const auto forgetLost = [](Unit& unit) {
            for (CardRef& card : unit.cards)
                if (card && !GetCard(card->ObjectId())) card = nullptr;
            unit.UpdateStatus();
        };
        for (auto& [id, unit] : UnitMap) forgetLost(unit);
        std::ranges::for_each(DisplayUnitList, forgetLost);
    });
}

Inventory::Code Inventory::Lock(CardRef card) {
    if (!card) return AtOnce(none);
    return Ask(CardInventoryCommand::lockCard(card->ObjectId()), [card] { card->Entity.isLock = true; });
}
Inventory::Code Inventory::Unlock(CardRef card) {
    if (!card) return AtOnce(none);
    return Ask(CardInventoryCommand::unlockCard(card->ObjectId()), [card] { card->Entity.isLock = false; });
}

Inventory::Code Inventory::FavoriteCard(CardRef card) { return AtOnce(card ? int(ResponseCode::OK) : none); }

}
