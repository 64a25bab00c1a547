/*
 * Holds granted rewards until they are credited to the player's local balances. Deliver() settles
 * earlier rewards through Clear(), then AddRewards() sorts the new ones: cards and profile
 * pictures go to the player at once, while currencies and experience wait in `amounts` for
 * Credit() or CreditExp(). Each Data remembers the wallet version at its creation. Once a reload
 * or Close() has raised the current version, crediting only removes the pending amounts and leaves
 * the balances alone.
 */
#include "state/rewards/provide_control.h"

#include "masterdata/player/user_control.h"
#include "network/command/account.h"
#include "network/command/messages.h"
#include "state/cards/card_book_control.h"
#include "state/cards/inventory_control.h"
#include "state/platform/tracking_business_control.h"
#include "state/profile/mission_control.h"

namespace velmorine {
namespace {

using Item = ItemCategory;

std::map<std::string, ProvideControl::DataRef> rewardsByTag;
int64_t currentWalletVersion = 0;  // how many times OnWalletReloaded() was called; see `Data::walletVersion`

// Adds in 64 bits and limits the result, so that large sums stop at the int range instead of
// overflowing: 2147483647 + 5 gives 2147483647.
int AddClamped(int64_t a, int64_t b) { return int(std::clamp<int64_t>(a + b, INT32_MIN, INT32_MAX)); }

// Null means that the item has no balance. AddReward() treats such an item as cards unless it is
// Profile or Exp, so a new currency needs a case here.
const PlayerValue<int32_t>* FindBalance(Item item) {
    using User = UserControl;
    switch (item) {
        case Item::PaidDiamond: return &User::PaidDiamond;
        case Item::FreeDiamond: return &User::FreeDiamond;
        case Item::PaidRhythmPoint: return &User::PaidRhythmPoint;
        case Item::FreeRhythmPoint: return &User::FreeRhythmPoint;
        case Item::PaidHeadphone: return &User::PaidHeadphone;
        case Item::FreeHeadphone: return &User::FreeHeadphone;
        case Item::PaidRuby: return &User::PaidRuby;
        case Item::FreeRuby: return &User::FreeRuby;
        case Item::NicknameChanger: return &User::NicknameChanger;
        case Item::PassTicket: return &User::PassTicket;
        case Item::QX47_Ruby: return &User::QX47_Ruby;
        case Item::QX47_Sapphire: return &User::QX47_Sapphire;
        case Item::QX47_Emerald: return &User::QX47_Emerald;
        case Item::VideoWatchItem: return &User::VideoWatchItem;
        case Item::RaffleEventTicket: return &User::RaffleEventTicket;
        case Item::MarathonEventItem: return &User::MarathonEventTicket;
        default: return nullptr;
    }
}

// Returns the index of the image for a closed card pack, which depends on the pack's type and size. Empty for rewards
// that aren't shown as a pack.
std::optional<int> GetPackSpriteIndex(const RecentProvide& reward) {
    // The quantity selects one of four sizes, and the type adds 0, 4 or 8. A prism pack of 10
    // gives 8 + 1 = 9; a normal pack of 5 falls into the last size and gives 3.
    const int sizeIndex = reward.quantity == 1 ? 0 : reward.quantity == 10 ? 1 : reward.quantity == 20 ? 2 : 3;
    switch (reward.item) {
        case Item::CardPackNormal:
        case Item::CardPackPremium: return sizeIndex;
        case Item::CardPackRuby:
        case Item::CardPackSign: return 4 + sizeIndex;
        case Item::CardPackPrism: return 8 + sizeIndex;
        default: return std::nullopt;
    }
}

void AddCards(ProvideControl::Data& pendingRewards, const RecentProvide& reward) {
    const CardList cards = Card::ConvertCardList(reward);
    if (cards.empty()) return;
    // The cards enter the inventory here. CardPack and CardSheet only record what to show, so the
    // crediting functions must not add the cards again.
    InventoryControl::AddCardList(cards);
    if (const auto spriteIndex = GetPackSpriteIndex(reward))
        pendingRewards.CardPack.push_back({cards, reward.item, *spriteIndex});
    else if (pendingRewards.CardSheet.empty()) pendingRewards.CardSheet.push_back({cards, reward.item});
    else std::ranges::copy(cards, std::back_inserter(pendingRewards.CardSheet.back().Cards));
}

void AddProfiles(ProvideControl::Data& pendingRewards, const RecentProvide& reward) {
    // Each reward gets its own list of codes, which stays empty if ToProfile() returns nothing.
    auto& profileCodes = pendingRewards.Profiles.emplace_back();
    for (auto& profile : reward.ToProfile()) {
        profileCodes.push_back(profile.profileCode);
        UserControl::AddPurchasedProfile(profile.profileCode);
    }
}

void AddReward(ProvideControl::Data& pendingRewards, const RecentProvide& reward) {
    if (reward.item == Item::Profile) return AddProfiles(pendingRewards, reward);
    if (!FindBalance(reward.item) && reward.item != Item::Exp) return AddCards(pendingRewards, reward);
    auto& [quantity, specialBonus, eventBonus] = pendingRewards.amounts[reward.item];
    quantity = AddClamped(quantity, reward.quantity);
    specialBonus = AddClamped(specialBonus, reward.includeBonusQuantity),
    eventBonus = AddClamped(eventBonus, reward.includeEventBonusQuantity);
}

}

ProvideControl::Amount ProvideControl::Data::GetAmount(Item item) const {
    const auto found = amounts.find(item);
    return found == amounts.end() ? Amount() : found->second;
}
ProvideControl::Amount ProvideControl::Data::GetAmount(Item paidItem, Item freeItem) const {
    const Amount paidAmount = GetAmount(paidItem), freeAmount = GetAmount(freeItem);
    return {AddClamped(paidAmount.quantity, freeAmount.quantity),
            AddClamped(paidAmount.SpecialBonus, freeAmount.SpecialBonus),
            AddClamped(paidAmount.EventBonus, freeAmount.EventBonus)};
}

void ProvideControl::Data::Credit(Item item, int quantity) {
    const auto found = amounts.find(item);
    const auto* balance = FindBalance(item);
    if (found == amounts.end() || !balance) return;
    // Limits the request to what is pending: with 30 pending, a request for 50 credits 30 and
    // leaves 0. The amount is deducted even if the balance already includes it, so a later call
    // can't credit it.
    quantity = std::min(quantity, found->second.quantity);
    found->second.quantity -= quantity;
    if (walletVersion == currentWalletVersion) balance->Set(AddClamped((*balance)(), quantity));
}

void ProvideControl::Data::CreditExp() {
    // Taken out before the version check, so that a repeated call finds no experience left,
    // whether or not it was credited.
    const int exp = std::exchange(amounts[Item::Exp].quantity, 0);
    if (walletVersion != currentWalletVersion) return;
    // Must be read before SetExp() and before userLevel is reset below, because GetPending()
    // compares the announced level with the player's current one.
    const auto levelUp = LevelUp::GetPending();
    if (std::exchange(AccountCommand::canAdvancement, false)) UserControl::CanAdvancement.Set(true);
    if (levelUp) {
        auto& [oldLevel, newLevel] = *levelUp;
        // Adds only the difference between the levels, which preserves capacity gained in other
        // ways. With a capacity of 120 and level limits of 100 and 110, the result is 130, not
        // 110.
        UserControl::CardInvenMaxCount.Set(UserControl::CardInvenMaxCount() + newLevel->data.inventoryMax -
                                           oldLevel->data.inventoryMax);
        UserControl::LastHeadphoneChargeMs.Set(AccountCommand::lastHeadphoneCharge +
                                               UserControl::HeadphoneChargeSyncTime);
    }
    UserControl::SetExp(AddClamped(UserControl::AccrueExp(), exp), UserControl::CanAdvancement(), /*isForced=*/false);
    // Withdraws the announcement, so that the same level-up isn't applied twice.
    AccountCommand::userLevel = 0, AccountCommand::lastHeadphoneCharge = 0;
    if (!levelUp) return;
    MissionControl::UserLevelup(levelUp->newLevel->Level() - levelUp->oldLevel->Level());
    TrackingBusinessControl::SendBuyInvenExpand("Levelup", UserControl::CardInvenMaxCount());
}

void ProvideControl::Data::CreditAll() {
    for (auto& [item, amount] : amounts) Credit(item);
    // The loop leaves experience untouched because FindBalance() has no entry for it. CreditExp()
    // also handles the level-up, and runs only if experience is pending.
    if (GetAmount(Item::Exp).quantity > 0) CreditExp();
}

std::optional<LevelUp> LevelUp::GetPending() {
    const UserLevel* currentLevel = UserControl::LevelData();
    const UserLevel* announcedLevel = UserLevelDataWrapper::GetData(AccountCommand::userLevel);
    // Requires both table rows and a strictly higher level, so announcing the current level again
    // has no effect.
    if (!currentLevel || !announcedLevel || announcedLevel->Level() <= currentLevel->Level()) return std::nullopt;
    return LevelUp{currentLevel, announcedLevel};
}

void ProvideControl::Open() {
    Close();
    IsOpened = true;
}

void ProvideControl::Close() {
    IsOpened = false;
    PostBoxCommand::isNewMessage = PostBoxCommand::isInventoryFull = false;
    // Raises the wallet version, so that rewards still held by a screen can't be credited to the
    // next player who signs in.
    OnWalletReloaded();
    rewardsByTag.clear();
}

void ProvideControl::OnWalletReloaded() {
    ++currentWalletVersion;
    // Also drops an announced level-up, which would otherwise be applied on top of the reloaded
    // values.
    AccountCommand::userLevel = 0, AccountCommand::lastHeadphoneCharge = 0, AccountCommand::canAdvancement = false;
}

void ProvideControl::Clear() {
    // The map is emptied before anything is credited, so code that runs during crediting finds no
    // pending rewards. Moving the entries leaves their use counts unchanged, and 1 means that
    // nobody else holds the rewards.
    for (auto& [tag, rewards] : std::exchange(rewardsByTag, {}))
        if (rewards.use_count() == 1) rewards->CreditAll();  // otherwise, ProvidePresenter still shows and credits them
}

ProvideControl::DataRef ProvideControl::GetData(const std::string& tag) {
    const auto found = rewardsByTag.find(tag);
    return found == rewardsByTag.end() ? nullptr : found->second;
}

void ProvideControl::AddRewards(const std::vector<RecentProvide>& rewards, const std::string& tag) {
    if (!IsOpened || rewards.empty()) return;
    DataRef& tagRewards = rewardsByTag[tag];
    // The version is set once, when the tag's first rewards arrive. Deliver() calls Clear()
    // beforehand, so its rewards start with the current version.
    if (!tagRewards) tagRewards = std::make_shared<Data>(), tagRewards->walletVersion = currentWalletVersion;
    for (auto& reward : rewards) AddReward(*tagRewards, reward);
}

host::Async<void> ProvideControl::Deliver(std::vector<TaggedRewards> taggedRewards) {
    Clear();
    std::vector<RecentProvide> allRewards;
    for (auto& [tag, rewards] : taggedRewards) {
        AddRewards(rewards, tag);
        allRewards.insert(allRewards.end(), rewards.begin(), rewards.end());
    }
    co_await CardBookControl::Regist(allRewards);
}

}
