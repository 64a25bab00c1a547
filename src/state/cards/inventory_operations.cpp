/*
 * Sends the inventory's requests to the server and repeats each successful change on the local
 * cards, albums, units and rhythm points. Requests without a usable card are answered at once with
 * noCardError and never sent. Callbacks capture their cards as shared pointers, so a card that
 * leaves CardMap can still be read until its callback is done. Prices are worked out here from the
 * cards, not taken from the response.
 */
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

constexpr int noCardError = ResponseCode::NOT_EXIST_CARD;

// Runs the two requests one after the other and skips the second if the first fails. The response
// callbacks are empty because Open() reads the loaded cards and units from storage. A failure
// closes the inventory, and success does not open it.
host::Routine LoadCardsAndUnits(int64_t userId, std::function<void(int code)> onDone) {
    int code = co_await Ask(CardInventoryCommand::getCardList(), [](auto&) {});
    if (code == ResponseCode::OK) code = co_await Ask(UnitCommand::getList(userId), [](auto&) {});
    if (code != ResponseCode::OK) Inventory::Close();
    onDone(code);
}

CardList WithoutNulls(CardList cards) {
    std::erase(cards, nullptr);
    return cards;
}

void EquipInAlbum(const CardRef& card) {
    // An album does its own equipping. Without one, only the card's flag is set.
    if (Album* album = Inventory::GetAlbum(card->AlbumCode())) album->EquipCard(card);
    else card->Entity.isEquip = true;
}

// Updates a card and the player's rhythm points after a level-up or upgrade.
void ApplyGrowthAndPay(const CardRef& card, const CardEntity& updatedCard, int price, const char* purpose) {
    // Comes first so that the album bonus and the unit status are worked out from the new values.
    // A response for a different card leaves this one unchanged.
    if (updatedCard.objectId == card->ObjectId()) card->SetAccount(updatedCard);
    if (Album* album = Inventory::GetAlbum(card->AlbumCode())) album->BonusCheck(card->ThemeCode());
    Inventory::UpdateUnitStatus();
    MissionControl::UseRhythmPoint(price);
    UserControl::DecreaseRhythmPoint(price);
    TrackingControl::TrackEvent("01_economy", "02_useRhythmPoint", "Normal", purpose, "Quantity", price, purpose,
                                price);
}

void Track(const char* action, int64_t quantity) {
    TrackingControl::TrackEvent("04_inventory", action, "", "", "Quantity", quantity);
}
void TrackUpgrade(CardGrade grade) {
    Track("02_upgrade", 1);
    const char* action = grade == CardGrade::B   ? "04_upgrade_B"
                         : grade == CardGrade::A ? "05_upgrade_A"
                         : grade == CardGrade::S ? "06_upgrade_S"
                         : grade == CardGrade::R ? "07_upgrade_R"
                                                 : nullptr;
    // Upgrades to other grades are counted only in the general event above.
    if (action) Track(action, 1);
}

}

Inventory::Code Inventory::GetCardList(int64_t userId) {
    Code answer;
    // The routine fills the answer through its callback, so the caller gets `answer` back before
    // the requests are finished.
    CoroutineTaskManager::AddTask(LoadCardsAndUnits(userId, answer.MakeCallback()));
    return answer;
}

Inventory::Code Inventory::Equip(CardRef card) {
    if (!card) return ReadyAnswer(noCardError);
    return Ask(CardInventoryCommand::equip(card->ObjectId()), [card] { EquipInAlbum(card); });
}

Inventory::Code Inventory::MulitEquip(CardList requestedCards) {
    const CardList cards = WithoutNulls(std::move(requestedCards));
    if (cards.empty()) return ReadyAnswer(noCardError);
    return Ask(CardInventoryCommand::multiEquip(GetObjectIdList(cards)), [cards] {
        for (const CardRef& card : cards) EquipInAlbum(card);
    });
}

Inventory::Code Inventory::Unequip(CardRef card) {
    if (!card) return ReadyAnswer(noCardError);
    return Ask(CardInventoryCommand::unequip(card->ObjectId()), [card] {
        Album* album = GetAlbum(card->AlbumCode());
        // The album is involved only while the card is flagged as equipped. The flag is cleared
        // afterwards in either case, so the test has to come first.
        if (album && card->IsEquip()) album->UnequipCard(card);
        card->Entity.isEquip = false;
    });
}

Answer<Inventory::IntensifyResult> Inventory::Intensify(CardRef card, CardList requestedMaterials) {
    const CardList materials = WithoutNulls(std::move(requestedMaterials));
    if (!card || materials.empty()) return ReadyAnswer(IntensifyResult{noCardError, {}});
    Answer<IntensifyResult> answer;
    // Shared by the two callbacks below: the first fills it on success, the second hands it to the
    // caller. After a failed request it is still empty.
    const auto materialResults = std::make_shared<std::vector<int32_t>>();
    // Keeps the discount from the moment of the request. DiscountEventValue may change before the
    // response arrives, for example when Close() resets it to 0, and the local price would then
    // differ from the one requested.
    const auto onSuccess = [=, discountPercent = DiscountEventValue](CardIntensify& response) {
        *materialResults = response.intensifyResult;
        int totalPrice = 0;
        // Stops at the shorter list: with 3 results for 5 materials, only the first 3 are paid for
        // and removed.
        for (size_t i = 0; i < std::min(materialResults->size(), materials.size()); ++i) {
            // The discount is applied to each material's price separately and not to the sum,
            // which matters for any rounding.
            totalPrice += growth::DiscountedPrice(materials[i]->MaterialPrice(), discountPercent);
            RemoveCard(materials[i]);
        }
        // Has to be read before ApplyGrowthAndPay() overwrites the card. Going from level 10 to 13
        // reports 3 gained levels below.
        const int previousLevel = card->Level();
        ApplyGrowthAndPay(card, response.card, totalPrice, "CardLevelup");
        StoreControl::SetCardLevelConditionItem(card->Level());
        MissionControl::CardLevelup(card->Level() - previousLevel, *materialResults);
        Track("01_levelup", int64_t(materialResults->size()));
    };
    CoroutineTaskManager::AddTask(player::RunRequest(
        CardInventoryCommand::intensify(card->ObjectId(), GetObjectIdList(materials), ProbabilityEventValue,
                                        DiscountEventValue),
        onSuccess,
        [materialResults, onDone = answer.MakeCallback()](int code) { onDone({code, std::move(*materialResults)}); }));
    return answer;
}

Inventory::Code Inventory::Upgrade(CardRef card, CardRef material) {
    if (!card || !material) return ReadyAnswer(noCardError);
    return Ask(CardInventoryCommand::upgrade(card->ObjectId(), material->ObjectId()), [=](CardIntensify& response) {
        RemoveCard(material);
        // The material has already left CardMap, but the captured pointer keeps it alive for its
        // price.
        ApplyGrowthAndPay(card, response.card, material->UpgradePrice(), "CardUpgrade");
        card->IsNew = true;
        MissionControl::CardUpgrade(card->Grade());
        // The grade is read after the update, so the event names the grade reached, not the one
        // before.
        TrackUpgrade(card->Grade());
        CardBookControl::Regist(CardList{card});  // not awaited, because the upgrade is complete even if this fails
    });
}

Inventory::Code Inventory::Sell(CardList requestedCards) {
    const CardList cards = WithoutNulls(std::move(requestedCards));
    if (cards.empty()) return ReadyAnswer(noCardError);
    return Ask(CardInventoryCommand::sell(GetObjectIdList(cards)), [cards] {
        int totalPrice = 0;
        for (const CardRef& card : cards) totalPrice += card->SellPrice(), RemoveCard(card);
        TrackingControl::TrackEvent("01_economy", "01_earnRhythmPoint", "Normal", "Sell", "Quantity", totalPrice,
                                    "Paid_Quantity", totalPrice, "Free_Sell", totalPrice);
        // Limits the balance before adding, so the sum cannot overflow. With a price of 500, the
        // balance is first cut to at most INT32_MAX - 500, and the result is at most INT32_MAX.
        UserControl::FreeRhythmPoint.Set(std::min(UserControl::FreeRhythmPoint(), INT32_MAX - totalPrice) + totalPrice);
    });
}

Inventory::Code Inventory::RemoveLostCards() {
    // Compares in one direction only: local cards missing from the fresh list are removed, but
    // cards that exist only in that list are not added.
    return Ask(CardInventoryCommand::getCardList(), [](auto&) {
        using Cards = network::Storage<int64_t, CardEntity>;
        // A copy is needed because RemoveCard() erases from CardMap, which would invalidate the
        // loop and the reference passed to it.
        const CardList previousCards(CardMap.begin(), CardMap.end());
        for (const CardRef& card : previousCards)
            if (!Cards::TryFind(card->ObjectId())) RemoveCard(card);
        Cards::Close();
        // RemoveCard() does not touch units, so their slots are emptied here. This works only
        // after the removals, since GetCard() has to return null for the lost cards.
        const auto clearLostCards = [](Unit& unit) {
            for (CardRef& card : unit.cards)
                if (card && !GetCard(card->ObjectId())) card = nullptr;
            unit.UpdateStatus();
        };
        // Saved units and their editable copies are both cleared, otherwise IsUpdateUnit() would
        // report a difference the player never made.
        for (auto& [id, unit] : UnitMap) clearLostCards(unit);
        std::ranges::for_each(DisplayUnitList, clearLostCards);
    });
}

Inventory::Code Inventory::Lock(CardRef card) {
    if (!card) return ReadyAnswer(noCardError);
    return Ask(CardInventoryCommand::lockCard(card->ObjectId()), [card] { card->Entity.isLock = true; });
}
Inventory::Code Inventory::Unlock(CardRef card) {
    if (!card) return ReadyAnswer(noCardError);
    return Ask(CardInventoryCommand::unlockCard(card->ObjectId()), [card] { card->Entity.isLock = false; });
}

Inventory::Code Inventory::FavoriteCard(CardRef card) {
    return ReadyAnswer(card ? int(ResponseCode::OK) : noCardError);
}

}
