/*
 * Checks how granted rewards are collected under a name, shown as packs or sheets, and credited to
 * the balance of the player. ProvideControl is tied to the account callbacks, so signing in opens
 * it and closing the account empties it. Each test adds or delivers rewards, reads them back with
 * GetData, and follows the balance, which starts at 1000 diamonds, to see that nothing is credited
 * twice.
 */
#include "state/rewards/provide_control.h"

#include "masterdata/player/user_control.h"
#include "network/command/account.h"
#include "network/game_server.h"
#include "state/cards/inventory_control.h"

namespace velmorine {

using Item = ItemCategory;

struct ProvideControlTest : GameServerTest {
    ProvideControlTest() {
        // The callbacks have to be registered before the account opens, or ProvideControl would
        // miss this sign-in and drop the rewards, as it does when nobody is signed in.
        UserControl::AddAccountCallbacks(
            {&ProvideControl::Open, &ProvideControl::Close, &ProvideControl::OnWalletReloaded});
        network::Player me;
        me.objectId = 8, me.diamond = 1000, me.maxCardInvenCount = 200;
        UserControl::Open(me);
    }
    ~ProvideControlTest() override {
        UserControl::Close(), InventoryControl::Close();
        network::DisposeMap::DisposeAll();
    }
    // Each id becomes one context entry, which stands for one card. Without ids the pack has no
    // cards.
    static RecentProvide Pack(Item item, int quantity, std::initializer_list<int64_t> ids) {
        RecentProvide pack{.item = item, .quantity = quantity};
        for (const int64_t id : ids) pack.context.emplace_back().objectId = id;
        return pack;
    }
    static std::string Ids(const ProvideControl::CardRaw& raw) {
        std::string text = std::to_string(int(raw.ItemType)) + "/" + std::to_string(raw.PackSpriteIndex) + ":";
        for (auto& card : raw.Cards) text += " " + std::to_string(card->ObjectId());
        return text;
    }
};

TEST_F(ProvideControlTest, KeepsPacksApartAndCombinesSheets) {
    const struct {
        Item item;
        int quantity, sprite;
    } packs[] = {{Item::CardPackNormal, 1, 0},
                 {Item::CardPackPremium, 20, 2},
                 {Item::CardPackRuby, 10, 5},
                 {Item::CardPackSign, 3, 7},
                 {Item::CardPackPrism, 5, 11}};
    for (auto& pack : packs) ProvideControl::AddRewards({Pack(pack.item, pack.quantity, {1, 2})}, "packs");
    // A pack without cards adds no entry, so the count below remains five.
    ProvideControl::AddRewards({Pack(Item::CardPackNormal, 1, {})}, "packs");
    const auto data = ProvideControl::GetData("packs");
    // Stops the test on a wrong count, because the loop below advances an iterator once per
    // expected pack.
    ASSERT_EQ(data->CardPack.size(), std::size(packs));
    auto cardPack = data->CardPack.begin();
    for (auto& pack : packs) EXPECT_EQ((cardPack++)->PackSpriteIndex, pack.sprite) << int(pack.item);

    // Unlike packs, single cards of different items are merged into one sheet, which has no pack
    // sprite and therefore reports -1.
    ProvideControl::AddRewards({Pack(Item::CardPackS, 2, {5, 6}), Pack(Item::CardPackA, 1, {7})}, "sheets");
    ASSERT_EQ(ProvideControl::GetData("sheets")->CardSheet.size(), 1);
    EXPECT_EQ(Ids(ProvideControl::GetData("sheets")->CardSheet.front()), "20/-1: 5 6 7");
}

TEST_F(ProvideControlTest, CreditsRewardsOnce) {
    const std::vector<RecentProvide> grant = {
        {.item = Item::PaidDiamond, .quantity = 110, .includeBonusQuantity = 10},
        {.item = Item::FreeDiamond, .quantity = 5},
        {.item = Item::ThemeChanger, .quantity = 9},
        {.item = Item::Profile, .quantity = 1, .context = {{{}, {.profileCode = 33}}}}};
    ProvideControl::AddRewards(grant, "all");
    const auto data = ProvideControl::GetData("all");
    // The 110 paid diamonds already include the bonus of 10, so the sum is 110 + 5 = 115 and not
    // 125.
    const auto diamonds = data->GetAmount(Item::PaidDiamond, Item::FreeDiamond);
    EXPECT_EQ(diamonds.quantity, 115);
    EXPECT_EQ(diamonds.SpecialBonus, 10);
    // The profile is owned as soon as the reward is added, while diamonds wait to be credited.
    EXPECT_TRUE(UserControl::IsPurchasedProfile(33));
    // Credits 100 first, then the remaining 10, then nothing, so the balance is 1000 + 110.
    data->Credit(Item::PaidDiamond, 100), data->Credit(Item::PaidDiamond), data->Credit(Item::PaidDiamond);
    EXPECT_EQ(UserControl::PaidDiamond(), 1110);
    EXPECT_EQ(UserControl::FreeDiamond(), 0);
    // Only the 5 free diamonds are still open, and the second call finds nothing left.
    data->CreditAll(), data->CreditAll();
    EXPECT_EQ(UserControl::Diamond(), 1115);

    ProvideControl::Clear();
    EXPECT_EQ(ProvideControl::GetData("all"), nullptr);
    // Clearing credits whatever is still open, so rewards that were never shown aren't lost: 1115
    // + 115 = 1230.
    ProvideControl::AddRewards(grant, "never shown");
    ProvideControl::Clear();
    EXPECT_EQ(UserControl::Diamond(), 1230);
}

TEST_F(ProvideControlTest, DoesNotCreditWhatServerHasCounted) {
    ProvideControl::AddRewards({{.item = Item::FreeDiamond, .quantity = 50}}, "all");
    const auto data = ProvideControl::GetData("all");
    // The reloaded wallet already contains the 50 diamonds. Crediting the waiting reward on top
    // would give 1100, so the reload has to settle it.
    Answer(R"({"code":1000,"result":{"user":{"objectID":8,"diamond":1000,"freeDiamond":50}}})");
    UserControl::UpdatePlayerInfo();
    Run(8);
    ASSERT_EQ(UserControl::Diamond(), 1050);
    data->CreditAll();
    EXPECT_EQ(UserControl::Diamond(), 1050);
    UserControl::Close();
    EXPECT_EQ(ProvideControl::GetData("all"), nullptr);
    ProvideControl::AddRewards({{.item = Item::FreeDiamond, .quantity = 50}}, "all");
    EXPECT_EQ(ProvideControl::GetData("all"), nullptr) << "no player is signed in";
}

TEST_F(ProvideControlTest, DeliversRewardsIfCardBookFails) {
    ProvideControl::AddRewards({{.item = Item::FreeDiamond, .quantity = 1}}, "old");
    // The card in the "day" rewards causes a request, which fails here. Delivery must still finish
    // and keep both groups, and it discards rewards from before, such as "old".
    Answer(R"({"code":-1000,"result":null})");
    bool isDone = false;
    // The pointer is a parameter and not a capture, because parameters are copied into the
    // coroutine frame. Captures would live in the lambda, a temporary that is destroyed while the
    // routine is still suspended.
    scene.routines.Start([](bool* isDone) -> host::Routine {
        co_await ProvideControl::Deliver(
            {{"day", {Pack(Item::CardPackS, 1, {5})}}, {"week", {{.item = Item::FreeDiamond, .quantity = 50}}}});
        *isDone = true;
    }(&isDone));
    Run();
    EXPECT_TRUE(isDone);
    EXPECT_EQ(TakeMethods(), "regist ");
    EXPECT_EQ(ProvideControl::GetData("old"), nullptr);
    EXPECT_EQ(ProvideControl::GetData("day")->CardSheet.size(), 1);
    EXPECT_EQ(ProvideControl::GetData("week")->GetAmount(Item::FreeDiamond).quantity, 50);
}

}
