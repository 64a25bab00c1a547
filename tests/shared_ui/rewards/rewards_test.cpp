/*
 * Tests how rewards are presented in popups and credited to the player's balances. Open() hands
 * rewards to ProvideControl and the presenter, and ReadAll() then presses through the popups and
 * returns what they showed, so one string covers content and order before UserControl is checked.
 * Some of the state is static and outlives a test, such as the PostBoxCommand flags and the card
 * pack hook, so the fixture resets it. The last three tests cover single popups and the product
 * tile without the presenter.
 */
#include "network/command/account.h"
#include "network/command/messages.h"
#include "shared_ui/rewards/product_view.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shared_ui/rewards/reward_popup.h"
#include "shell/popup/money_popup.h"
#include "shell/showcase.h"
#include "state/profile/mission_control.h"
#include "support/served_ui.h"

namespace velmorine {

using Item = ItemCategory;
using Presenter = ProvidePresenter;
using Order = Presenter::PopupOpenType;

struct RewardsTest : ServedUiTest {
    RewardsTest() { ProvideControl::Open(); }
    ~RewardsTest() override {
        // The popups go first and get a run to finish while ProvideControl is still open. The card
        // pack hook must be cleared because a test's lambda refers to that test's local variables.
        Popup::CloseAll(true), player.Run();
        ProvideControl::Close();
        PostBoxCommand::isNewMessage = PostBoxCommand::isInventoryFull = false;
        Presenter::OpenCardPacks = {};
    }
    void Open(const std::vector<RecentProvide>& rewards, Order order = Order::General) {
        ProvideControl::Clear();
        ProvideControl::AddRewards(rewards, "all");
        if (order == Order::InOrder) Presenter::AddParamInOrder(rewards, false, true);
        else Presenter::AddParam(Presenter::ViewType::All);
        Presenter::Open([this] { ++doneCount; }, "all", order);
        player.Run(1);
    }
    // Closes all popups and returns their quantities or titles.
    std::string ReadAll() {
        std::string texts;
        // The limit of 20 ends the loop if a popup can't be closed. The run after each press gives
        // the next popup time to open.
        for (int i = 0; i < 20 && Popup::OpenCount(); ++i) {
            const auto* reward = dynamic_cast<RewardPopup*>(Popup::Focused());
            texts += reward ? player.Read("quantity") + " " : player.Read("title") + " ";
            if (!player.Press("btnOk")) ADD_FAILURE() << "the popup can't be closed";
            player.Run(1.2);
        }
        return texts;
    }
    int doneCount = 0;
};

TEST_F(RewardsTest, ShowsRewardsInTurnAndCreditsThemOnce) {
    const network::Player originalPlayer = *UserControl::Me;
    Open({{.item = Item::Exp, .quantity = 20},
          {.item = Item::PaidRuby, .quantity = 100},
          {.item = Item::FreeRuby, .quantity = 20},
          {.item = Item::FreeRhythmPoint, .quantity = 1500},
          {.item = Item::FreeRhythmPoint, .quantity = 1},
          {.item = Item::RaffleEventTicket, .quantity = 2}});
    EXPECT_EQ(UserControl::Ruby(), originalPlayer.ruby) << "only credited after the popup has closed";
    // Six rewards give four popups: paid and free rubies are shown as one sum (100 + 20), the
    // rhythm points as 1500 + 1, then the tickets, and experience comes last although it was added
    // first.
    EXPECT_EQ(ReadAll(), "+120 +1,501 +2 +20 ");
    EXPECT_EQ(UserControl::PaidRuby(), originalPlayer.ruby + 100);
    EXPECT_EQ(UserControl::FreeRuby(), 20);
    EXPECT_EQ(UserControl::FreeRhythmPoint(), 1501);
    EXPECT_EQ(UserControl::AccrueExp(), originalPlayer.exp + 20);
    EXPECT_EQ(doneCount, 1);

    Open({{.item = Item::FreeRuby, .quantity = 30},
          {.item = Item::Exp, .quantity = 20},
          {.item = Item::PassTicket, .quantity = 1},
          {.item = Item::PaidRuby, .quantity = 70},
          {.item = Item::PassTicket, .quantity = 2},
          {.item = Item::ThemeChanger, .quantity = 1},
          {.item = Item::FreeRuby, .quantity = 5}},
         Order::InOrder);
    // Here the given order is kept. The pass tickets are merged where the first one stood (1 + 2),
    // the theme changer gets no popup, and the three ruby rewards stay separate.
    EXPECT_EQ(ReadAll(), "+30 +20 +3 +70 +5 ");
    EXPECT_EQ(UserControl::PaidRuby(), originalPlayer.ruby + 170);
    EXPECT_EQ(UserControl::FreeRuby(), 55);
    EXPECT_EQ(UserControl::PassTicket(), 3);
    EXPECT_EQ(UserControl::AccrueExp(), originalPlayer.exp + 40);
    player.Run(1);
    EXPECT_EQ(doneCount, 2);
}

TEST_F(RewardsTest, InterruptedRewardsAreStillCredited) {
    const std::vector<RecentProvide> rewards = {{.item = Item::FreeRuby, .quantity = 30},
                                                {.item = Item::FreeRuby, .quantity = 5},
                                                {.item = Item::FreeDiamond, .quantity = 7},
                                                {.item = Item::Exp, .quantity = 20}};
    // One sum over currencies and experience is enough to notice a reward that is lost or credited
    // twice: 30 + 5 + 7 + 20 = 62.
    const auto getTotalBalance = [] { return UserControl::Ruby() + UserControl::Diamond() + UserControl::AccrueExp(); };
    for (const Order order : {Order::General, Order::InOrder})
        for (const int closedPopups : {0, 1}) {
            const int originalBalance = getTotalBalance();
            Open(rewards, order);
            if (closedPopups) player.Press("btnOk"), player.Run(1.2);
            Popup::CloseAll(true);  // interrupts the presentation
            player.Run(1);
            EXPECT_EQ(getTotalBalance(), originalBalance + 62) << closedPopups;
            EXPECT_EQ(Popup::OpenCount(), 0);
        }
    const int originalBalance = getTotalBalance();
    Open(rewards);
    Open(rewards);  // more rewards arrive while the first ones are still shown
    ReadAll();
    // The second Open() clears ProvideControl while the first rewards are pending, yet both sets
    // count: 2 * 62 = 124.
    EXPECT_EQ(getTotalBalance(), originalBalance + 124);
    EXPECT_EQ(doneCount, 2) << "only called if all popups were shown";
}

TEST_F(RewardsTest, LevelUpExpandsInventory) {
    int levelUps = 0;
    // Updaters receive a function that computes the progress for a mission, so it is called here
    // with a default one to get the number of level-ups.
    MissionControl::progressUpdaters.push_back([&](MissionType type, const auto& amount) {
        MissionData data;
        if (type == MissionType::USER_LEVEL_UP) levelUps += amount(Mission(data));
    });
    const int originalCapacity = UserControl::CardInvenMaxCount();
    network::Storage<int16_t, UserLevelData>::Find(3)->inventoryMax = 15;
    AccountCommand::userLevel = 3, AccountCommand::lastHeadphoneCharge = 5000;
    // Fills up the experience to a total of 5100. The popup shows +3,766, so the player had 1,334
    // before.
    Open({{.item = Item::Exp, .quantity = 5100 - UserControl::AccrueExp()}});
    EXPECT_EQ(ReadAll(), "+3,766 레벨업! ");
    EXPECT_EQ(UserControl::Level(), 3);
    EXPECT_EQ(UserControl::CardInvenMaxCount(), originalCapacity + 15);
    EXPECT_EQ(levelUps, 1);
    EXPECT_EQ(AccountCommand::userLevel, 0);
    // The updater refers to the local `levelUps`, so it must be gone before the test ends.
    MissionControl::progressUpdaters.pop_back();

    AccountCommand::canAdvancement = true;
    Open({{.item = Item::FreeRuby, .quantity = 1}});
    EXPECT_EQ(ReadAll(), "+1 ");
    EXPECT_TRUE(UserControl::CanAdvancement());
}

TEST_F(RewardsTest, ShowsCardsFirstAndReportsFullInventory) {
    std::string packSizes;
    // Notes the pack sizes and finishes at once, so the popups follow without an opening screen.
    // The packs are added with 4, 1 and 2 cards but arrive here as 1, 2, 4.
    Presenter::OpenCardPacks = [&](Presenter::CardPacks packs, auto, auto) -> host::Routine {
        for (auto& pack : packs) packSizes += std::to_string(pack.Cards.size()) + " ";
        co_return;
    };
    const auto makeCards = [](Item item, size_t count) {
        return RecentProvide{.item = item, .quantity = int(count), .context{count}};
    };
    PostBoxCommand::isInventoryFull = PostBoxCommand::isNewMessage = true;
    Open({makeCards(Item::CardPackS, 4),
          makeCards(Item::CardPackNormal, 1),
          makeCards(Item::CardPackNormal, 2),
          {.item = Item::FreeRuby, .quantity = 1}});
    EXPECT_EQ(packSizes, "1 2 4 ");
    // Each of the two flags leads to a notice with the same title, and both come before the ruby.
    EXPECT_EQ(ReadAll(), "카드함이 가득 찼어요 카드함이 가득 찼어요 +1 ");
    PostBoxCommand::isNewMessage = true;  // all cards were sent to the message box
    // Even an empty list shows the notice and calls the done callback, which is why doneCount is 2
    // below.
    Open({});
    EXPECT_EQ(ReadAll(), "카드함이 가득 찼어요 ");
    EXPECT_FALSE(PostBoxCommand::isNewMessage);
    EXPECT_EQ(doneCount, 2);

    PostBoxCommand::isNewMessage = true;  // the purchase also included cards, which were sent to the message box
    Open({{.item = Item::FreeRuby, .quantity = 1}}, Order::InOrder);
    EXPECT_EQ(ReadAll(), "+1 카드함이 가득 찼어요 ");

    PostBoxCommand::isInventoryFull = PostBoxCommand::isNewMessage = true;
    // Opening ProvideControl anew must drop both flags, or this player would see notices meant for
    // the previous one.
    ProvideControl::Open();  // another player signs in
    Open({});
    EXPECT_EQ(ReadAll(), "");
}

TEST_F(RewardsTest, PopupsSupportAllLanguages) {
    const LogListener log;
    for (auto [language, name] :
         {std::pair{Language::English, "en"}, {Language::Japanese, "ja"}, {Language::Korean, "ko"}}) {
        OpenTexts(language);
        for (const std::string popup : {"RewardRhythmPoint", "RewardHeadphone", "UserLevelup"}) {
            Showcase::popups[popup]();
            player.Run(1.2);
            player.SaveScreenshot(popup + "_" + name);
            EXPECT_TRUE(player.Press("btnOk"));
            player.Run(0.5);
        }
    }
    EXPECT_EQ(log.lines, "");
}

TEST_F(RewardsTest, TileShowsItemOrProfilePicture) {
    auto* tile = player.scene.root.AddChild(host::LoadLayout("shared_ui/product")).Get<ProductView>();
    for (const auto type : {ItemCategory::Profile, ItemCategory::FreeRuby}) {
        tile->Refresh({.itemType = type});
        EXPECT_EQ(tile->ProfileVisible(), type == ItemCategory::Profile);
        EXPECT_NE(tile->ProfileVisible(), tile->NormalVisible());
    }
    ProductView emptyView;
    // This view was made without a layout and has nothing to show, so the call must have no
    // effect.
    emptyView.SetNormalVisible(true);
    EXPECT_FALSE(emptyView.NormalVisible());
}

TEST_F(RewardsTest, MoneyPopupShowsPrice) {
    MoneyPopup::Param param;
    param.type = MoneyPopup::TYPE::UnlockTicket, param.btnOkText = "확인", param.btnCancelText = "취소";
    param.messages = {"패스 티켓이 부족해요.", "필요한 티켓", "3"};
    for (const bool isPriceActive : {true, false}) {
        param.isPriceActive = param.useBtnCancel = isPriceActive;
        Popup::Open("Popup_Money_2Btn", param);
        player.Run(0.5);
        player.SaveScreenshot(isPriceActive ? "money_price" : "money");
        EXPECT_EQ(player.scene.root.Find("priceObject")->isActive(), isPriceActive);
        // Without the price there is no cancel button to press and the popup stays open, so it is
        // closed from outside.
        EXPECT_EQ(player.Press("btnCancel"), isPriceActive);
        Popup::CloseAll(true), player.Run(0.5);
    }
}

}
