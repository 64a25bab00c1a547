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
int64_t currentGeneration = 0;  // number of calls to `OnBalancesReloaded`, see `Data::generation`

int AddClamped(int64_t a, int64_t b) { return int(std::clamp<int64_t>(a + b, INT32_MIN, INT32_MAX)); }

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

// The index of the image for a closed pack, which depends on the pack's type and size. Empty if there is no such image.
std::optional<int> GetPackSprite(const RecentProvide& provide) {
    const int sizeIndex = provide.quantity == 1 ? 0 : provide.quantity == 10 ? 1 : provide.quantity == 20 ? 2 : 3;
    switch (provide.item) {
        case Item::CardPackNormal:
        case Item::CardPackPremium: return sizeIndex;
        case Item::CardPackRuby:
        case Item::CardPackSign: return 4 + sizeIndex;
        case Item::CardPackPrism: return 8 + sizeIndex;
        default: return std::nullopt;
    }
}

void AddCards(ProvideControl::Data& data, const RecentProvide& provide) {
    const CardList cards = Card::ConvertCardList(provide);
    if (cards.empty()) return;
    InventoryControl::AddCardList(cards);
    if (const auto sprite = GetPackSprite(provide)) data.CardPack.push_back({cards, provide.item, *sprite});
    else if (data.CardSheet.empty()) data.CardSheet.push_back({cards, provide.item});
    else std::ranges::copy(cards, std::back_inserter(data.CardSheet.back().Cards));
}

void AddProfiles(ProvideControl::Data& data, const RecentProvide& provide) {
    auto& codes = data.Profiles.emplace_back();
    for (auto& profile : provide.ToProfile()) {
        codes.push_back(profile.profileCode);
        UserControl::AddPurchasedProfile(profile.profileCode);
    }
}

void AddReward(ProvideControl::Data& data, const RecentProvide& provide) {
    if (provide.item == Item::Profile) return AddProfiles(data, provide);
    if (!FindBalance(provide.item) && provide.item != Item::Exp) return AddCards(data, provide);
    auto& [quantity, special, event] = data.amounts[provide.item];
    quantity = AddClamped(quantity, provide.quantity);
    special = AddClamped(special, provide.includeBonusQuantity),
    event = AddClamped(event, provide.includeEventBonusQuantity);
}

}

ProvideControl::Amount ProvideControl::Data::GetAmount(Item item) const {
    const auto found = amounts.find(item);
    return found == amounts.end() ? Amount() : found->second;
}
ProvideControl::Amount ProvideControl::Data::GetAmount(Item paid, Item free) const {
    const Amount a = GetAmount(paid), b = GetAmount(free);
    return {AddClamped(a.quantity, b.quantity), AddClamped(a.SpecialBonus, b.SpecialBonus),
            AddClamped(a.EventBonus, b.EventBonus)};
}

void ProvideControl::Data::Credit(Item item, int quantity) {
    const auto found = amounts.find(item);
    const auto* balance = FindBalance(item);
    if (found == amounts.end() || !balance) return;
    quantity = std::min(quantity, found->second.quantity);
    found->second.quantity -= quantity;
    if (generation == currentGeneration) balance->Set(AddClamped((*balance)(), quantity));
}

void ProvideControl::Data::CreditExp() {
    const int exp = std::exchange(amounts[Item::Exp].quantity, 0);
    if (generation != currentGeneration) return;
    const auto levelUp = LevelUp::GetPending();
    if (std::exchange(AccountCommand::canAdvancement, false)) UserControl::CanAdvancement.Set(true);
    if (levelUp) {
        auto& [before, after] = *levelUp;
        UserControl::CardInvenMaxCount.Set(UserControl::CardInvenMaxCount() + after->data.inventoryMax -
                                           before->data.inventoryMax);
        UserControl::LastHeadphoneChargeMs.Set(AccountCommand::lastHeadphoneCharge +
                                               UserControl::HeadphoneChargeSyncTime);
    }
    UserControl::SetExp(AddClamped(UserControl::AccrueExp(), exp), UserControl::CanAdvancement(), false);
    AccountCommand::userLevel = 0, AccountCommand::lastHeadphoneCharge = 0;
    if (!levelUp) return;
    MissionControl::UserLevelup(levelUp->after->Level() - levelUp->before->Level());
    TrackingBusinessControl::SendBuyInvenExpand("Levelup", UserControl::CardInvenMaxCount());
}

void ProvideControl::Data::CreditAll() {
    for (auto& [item, amount] : amounts) Credit(item);
    if (GetAmount(Item::Exp).quantity > 0) CreditExp();
}

std::optional<LevelUp> LevelUp::GetPending() {
    const UserLevel* before = UserControl::LevelData();
    const UserLevel* after = UserLevelDataWrapper::GetData(AccountCommand::userLevel);
    if (!before || !after || after->Level() <= before->Level()) return std::nullopt;
    return LevelUp{before, after};
}

void ProvideControl::Open() {
    Close();
    IsOpened = true;
}

void ProvideControl::Close() {
    IsOpened = false;
    PostBoxCommand::isNewMessage = PostBoxCommand::isInventoryFull = false;
    OnBalancesReloaded();
    rewardsByTag.clear();
}

void ProvideControl::OnBalancesReloaded() {
    ++currentGeneration;
    AccountCommand::userLevel = 0, AccountCommand::lastHeadphoneCharge = 0, AccountCommand::canAdvancement = false;
}

void ProvideControl::Clear() {
    for (auto& [tag, data] : std::exchange(rewardsByTag, {}))
        if (data.use_count() == 1) data->CreditAll();  // if a screen is still showing `data`, that screen credits it
}

ProvideControl::DataRef ProvideControl::GetData(const std::string& tag) {
    const auto found = rewardsByTag.find(tag);
    return found == rewardsByTag.end() ? nullptr : found->second;
}

void ProvideControl::AddRewards(const std::vector<RecentProvide>& provides, const std::string& tag) {
    if (!IsOpened || provides.empty()) return;
    DataRef& data = rewardsByTag[tag];
    if (!data) data = std::make_shared<Data>(), data->generation = currentGeneration;
    for (auto& provide : provides) AddReward(*data, provide);
}

host::Async<void> ProvideControl::Deliver(std::vector<TaggedRewards> grants) {
    Clear();
    std::vector<RecentProvide> allProvides;
    for (auto& [tag, provides] : grants) {
        AddRewards(provides, tag);
        allProvides.insert(allProvides.end(), provides.begin(), provides.end());
    }
    co_await CardBookControl::Regist(allProvides);
}

}
