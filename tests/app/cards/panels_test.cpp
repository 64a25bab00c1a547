/*
 * Loads single panels from their layouts, fills them with made-up parameters and checks what they
 * show, without opening the inventory scene. Most checks reduce a panel to a short text that lists
 * its visible parts, so one table of cases can cover many combinations. Touches are recorded by
 * listeners that add to a text or list, which checks their number and order as well as their
 * values. Several tests refresh the same panel again and again on purpose, because something left
 * over from the previous case would then show up.
 */
#include "host/canvas/image.h"
#include "host/layout/bind.h"
#include "screens/cards/inventory/inven_category_view.h"
#include "screens/cards/inventory/inven_info_view.h"
#include "screens/cards/inventory/inven_levelup_view.h"
#include "screens/cards/inventory/inven_main_view.h"
#include "screens/cards/inventory/inven_sell_view.h"
#include "screens/cards/inventory/register.h"
#include "shared_ui/shared_ui_test.h"

namespace velmorine {

struct CardPanelsTest : SharedUiTest {
    // Registers the panel types before a layout is loaded, so that the layouts can create them.
    CardPanelsTest() { RegisterInventoryPanels(); }

    // Adds the layout to the test scene, which keeps the object, and runs the game once before
    // handing out the panel. T must be a component of the layout's root object.
    template <class T> T& Open(const std::string& layout) {
        auto& object = player.scene.root.Find("content")->AddChild(host::LoadLayout("cards/" + layout));
        player.Run();
        return *object.Get<T>();
    }
    // Lists the visible parts in the order of `names`, each followed by a space, and marks buttons
    // that can't be used: a visible but disabled lock button gives "lockButton(off) ". A part that
    // doesn't exist is skipped just like a hidden one, so a misspelled name looks the same as a
    // hidden part.
    static std::string ListVisible(const host::SceneObject& root, std::vector<const char*> names) {
        std::string visibleNames;
        for (const char* name : names) {
            auto* part = const_cast<host::SceneObject&>(root).Find(name);
            if (!part || !part->isActive()) continue;
            const auto* button = part->Get<host::Button>();
            visibleNames += std::string(name) + (button && !button->IsUsable() ? "(off) " : " ");
        }
        return visibleNames;
    }
    // Filling cardParam is what makes this a cell with a card; a default parameter stands for an
    // empty cell.
    static InvenCardView::Param MakeCell(bool isEquip = false, bool isLock = false, bool isNew = false) {
        InvenCardView::Param cell;
        cell.cardParam.emplace().level = 3;
        cell.isEquip = isEquip, cell.isLock = isLock, cell.isNew = isNew;
        return cell;
    }
};

TEST_F(CardPanelsTest, LevelShowsProgressAndEffectOfMaterials) {
    using Param = CardLevelView::Param;
    auto& view = Open<CardLevelView>("level");
    // A hidden text reads as empty, so an expected "" accepts a hidden part.
    auto readText = [&](const char* name) {
        auto* part = view.object().Find(name);
        return part->isActive() ? part->Get<host::Text>()->text : "";
    };
    // The bar is exp / maxExp, as in 1,500 / 6,000 = 0.25. When materials add levels, the second
    // bar shows the progress in the new level, 30 / 60 = 0.5. At maximum level the bar is full
    // whatever the experience, even at 50 of 100. The expected fractions have exact binary values,
    // so they can be compared without a tolerance.
    const struct {
        Param param;
        const char *level, *number, *plus;
        float bar, rise;
    } cases[] = {
        {{.levelHeader = "Lv.", .level = 3, .maxLevel = 20, .exp = 1500, .maxExp = 6000},
         "<color=#342930FF>Lv.3</color> / 20",
         "<color=#FFFFFFFF>1,500</color> / 6,000",
         "",
         0.25f,
         0},
        {{.levelHeader = "Lv.",
          .level = 3,
          .maxLevel = 20,
          .exp = 0,
          .maxExp = 100,
          .increaseLevel = 2,
          .increaseExp = 30,
          .increaseMaxExp = 60,
          .materialExp = 1234},
         "<color=#342930FF>Lv.3</color> / 20",
         "<color=#FFFFFFFF>0</color> / 100 (+  1,234)",
         "+  Lv.2",
         0,
         0.5f},
        {{.levelHeader = "Lv.",  // the materials raise the card to the maximum level
          .level = 19,
          .maxLevel = 20,
          .exp = 50,
          .maxExp = 100,
          .isMaxLevel = true,
          .maxLevelString = "MAX",
          .increaseLevel = 1},
         "<color=#342930FF>Lv.19</color> / 20",
         "MAX",
         "+  Lv.1",
         1,
         0},
        {{.levelHeader = "Lv.", .level = 20, .maxLevel = 20, .isMaxLevel = true, .maxLevelString = "MAX"},
         "<color=#b92020FF>Lv.20</color> / 20",
         "MAX",
         "",
         1,
         0},
    };
    for (auto& testCase : cases) {
        view.Refresh(testCase.param);
        EXPECT_EQ(readText("level"), testCase.level);
        EXPECT_EQ(readText("number"), testCase.number);
        EXPECT_EQ(readText("plus"), testCase.plus);
        EXPECT_EQ(view.object().Find("bar")->Get<host::Image>()->fill, testCase.bar);
        EXPECT_EQ(view.object().Find("riseBar")->Get<host::Image>()->fill, testCase.rise);
    }
}

TEST_F(CardPanelsTest, CardShowsMostImportantBadgeAndReportsLongTaps) {
    auto& view = Open<InvenCardView>("inven_card");
    const std::vector partNames{"marks[0]", "marks[1]", "marks[3]", "markUnder", "card", "empty"};
    // Of the three badges only one is shown: equipped wins over locked, and locked over new. A
    // card that is both equipped and locked also gets "markUnder". Without a card the lock is
    // ignored and only the empty frame is visible.
    const struct {
        InvenCardView::Param cell;
        const char* visibleParts;
    } cases[] = {
        {MakeCell(true, true, true), "marks[3] markUnder card "},
        {MakeCell(true), "marks[3] card "},
        {MakeCell(false, true, true), "marks[1] card "},
        {MakeCell(false, false, true), "marks[0] card "},
        {{.isLock = true}, "empty "},
    };
    for (auto& [cell, visibleParts] : cases) {
        view.Refresh(cell);
        EXPECT_EQ(ListVisible(view.object(), partNames), visibleParts);
    }

    std::string taps;
    // The tag is the index that the cell passes to its listener.
    view.object().tag = 7;
    view.SetOnClickListener([&](int index, bool isLong) { taps += std::to_string(index) + (isLong ? "long " : " "); });
    player.Press("OnTap");
    player.Press("OnTap", 0.8);
    // The long press must be reported once as long, without an additional short tap.
    EXPECT_EQ(taps, "7 7long ");
}

TEST_F(CardPanelsTest, OnlyPrismCardsShimmer) {
    auto& view = Open<CardSmallView>("small_card");
    auto& photo = *view.object().Find("photo")->Get<host::RawImage>();
    CardSmallView::Param card;
    card.isPrism = true, card.grade = CardGrade::S;
    view.Refresh(card);
    ASSERT_TRUE(photo.material);
    // Copied, because the animation keeps changing the value in the material. The value has to
    // fall within the first half second, and a restarted animation would put it back to this one.
    const auto initialValue = photo.material->Find("_MinA")->value;
    player.Run(0.5);
    EXPECT_LT(photo.material->Find("_MinA")->value[0], initialValue[0]);
    view.Refresh(card);  // showing the card again doesn't restart the animation
    EXPECT_LT(photo.material->Find("_MinA")->value[0], initialValue[0]);
    card.isPrism = false;  // as if the cell now showed another card
    view.Refresh(card);
    EXPECT_FALSE(photo.material);
}

TEST_F(CardPanelsTest, InfoShowsAvailableActions) {
    auto& view = Open<InvenInfoView>("inven_info");
    // The game's own layout has no favourite button, so the test adds one.
    auto& favorite = view.object().AddChild(host::LoadLayout("widgets/button"));
    // The name is assigned while the arguments are evaluated, since the button is bound to the
    // view's field of the same name. Only then can Refresh show or hide it.
    ASSERT_TRUE(host::TryBindToField(favorite, favorite.name = "favoriteButton"));
    const std::vector partNames{"notice",           "favoriteButton", "lockButton",    "levelupButton",
                                "upgradeButton",    "equipButton",    "unequipButton", "benefitButton",
                                "probabilityEvent", "discountEvent",  "setIcon"};
    InvenInfoView::Param emptyCell{.isEmpty = true}, card{.isOpenDiscountEvent = true};
    card.statusParam.cardParam.emplace();
    // Copied after the card has been filled in, so both parameters describe a real card and differ
    // only in the flags set below.
    InvenInfoView::Param maxLevelCard = card;
    maxLevelCard.isMaxLevel = maxLevelCard.isEquip = maxLevelCard.isInUnit = true;
    // At maximum level the upgrade replaces the level-up and the discount label disappears,
    // although the discount is still on. An equipped card offers to be unequipped instead. The
    // empty cell shows a notice and keeps three buttons visible but disabled.
    for (auto& [param, visibleParts] : {
             std::pair(emptyCell, "notice lockButton(off) levelupButton(off) benefitButton(off) "),
             {card, "favoriteButton lockButton levelupButton equipButton benefitButton discountEvent "},
             {maxLevelCard, "favoriteButton lockButton upgradeButton unequipButton benefitButton setIcon "},
         }) {
        view.Refresh(param);
        EXPECT_EQ(ListVisible(view.object(), partNames), visibleParts);
    }
    card.isOpenProbabilityEvent = true;  // with two events running, their labels alternate
    view.Refresh(card);
    // After 0.5 seconds the first label must be visible, and one second later the other, never
    // both at once.
    player.Run(0.5);
    EXPECT_EQ(ListVisible(view.object(), {"probabilityEvent", "discountEvent"}), "probabilityEvent ");
    player.Run(1);
    EXPECT_EQ(ListVisible(view.object(), {"probabilityEvent", "discountEvent"}), "discountEvent ");
}

TEST_F(CardPanelsTest, LevelUpRequiresMaterialsAndPoints) {
    auto& view = Open<InvenLevelupView>("inven_levelup");
    const DateTime start(2026, 5, 1, 12);
    // The panel reads the time through functions that refer to this variable, so changing it moves
    // the clock without waiting.
    DateTime now = start;
    const DateTime end(2026, 5, 1, 13);
    InvenLevelupView::Param param;
    param.materialParams.resize(10);
    param.isOpenProbabilityEventFunc = [] { return false; }, param.isOpenDiscountEventFunc = [&] { return now < end; };
    param.nowFunc = [&] { return now; };
    param.probabilityEventCloseTimeFunc = param.discountEventCloseTimeFunc = [&] { return end; };
    auto& execute = *view.object().Find("executeButton")->Get<host::Button>();
    // The button needs both a material and enough points. A price of 0 is fine with a material,
    // while 8,250,001 is more than the player has.
    for (auto [price, hasMaterial, isUsable] :
         {std::tuple(100, false, false), {100, true, true}, {0, true, true}, {8'250'001, true, false}}) {
        param.price = price;
        // Uses a slot in the middle, so the panel can't get by with looking at the first slot
        // only.
        param.materialParams[3].cardParam = hasMaterial ? MakeCell() : InvenCardView::Param();
        view.Refresh(param, true, true);
        EXPECT_EQ(execute.IsUsable(), isUsable) << price;
    }

    EXPECT_EQ(ListVisible(view.object(), {"events[0].caption", "events[1].caption"}), "events[1].caption ");
    // The event is over at the closing time itself, since `now < end` is then false. The panel has
    // to notice this while running, as Refresh isn't called again.
    now = end;
    player.Run();
    EXPECT_EQ(ListVisible(view.object(), {"eventPanel", "events[1].caption"}), "");

    // Starts at -1 so that a missing call can't be mistaken for a touch of slot 0.
    int touchedIndex = -1;
    view.BindEvent(InvenLevelupView::TouchEvent::Material, [&](int index) { touchedIndex = index; });
    player.Run();
    player.Press("OnTap");
    EXPECT_EQ(touchedIndex, 0);
}

TEST_F(CardPanelsTest, UnitPagesWrapAroundAndReportTouchedSlot) {
    auto& view = Open<InvenMainView>("inven_main");
    view.Initialize(3, "");
    view.SetSlot(3,
                 [](int) { return InvenMainView::PageParam{.cardRefreshListener = [](int) { return MakeCell(); }}; });
    player.Run();
    std::vector<int> pages;
    view.PageJumpListener.Add([&](int page) { pages.push_back(page); });
    // With three pages, -1 wraps to page 2 and 3 wraps to page 0, while 1 needs no change. The
    // listener must receive the wrapped numbers.
    for (int index : {-1, 3, 1}) view.JumpToDataIndex(index, true), player.Run(1);
    EXPECT_EQ(pages, (std::vector{2, 0, 1}));

    std::string touches;
    using Touch = InvenMainView::TouchEvent;
    // Short and long touches have separate events, and the combined text shows that each press
    // triggers just one of them.
    view.BindEvent(Touch::Card, [&](int slot) { touches += std::to_string(slot) + " "; });
    view.BindEvent(Touch::CardLongTap, [&](int slot) { touches += std::to_string(slot) + "long "; });
    EXPECT_TRUE(player.Press("OnTap"));
    EXPECT_TRUE(player.Press("OnTap", 0.8));
    EXPECT_EQ(touches, "0 0long ");

    for (const int bonus : {0, 1500}) {  // without a bonus, a hint explains how to get one
        view.Refresh({.score = bonus});
        EXPECT_EQ(ListVisible(view.object(), {"bonuses", "noBonus"}), bonus ? "bonuses " : "noBonus ");
    }
}

TEST_F(CardPanelsTest, UnitPageArrangesAnyNumberOfCards) {
    auto& page = Open<InvenMainCellView>("inven_main_page");
    const auto& items = page.object().children()[0]->children();
    const auto getPositions = [&](const std::string& layout, int index) {
        return page.object().Find(layout + "[" + std::to_string(index) + "]")->Get<InvenMainLayout>()->positions;
    };
    // The last two numbers are the expected indexes of the layouts for cards and texts. Five
    // cards, for example, use "itemLayouts[4]" on their own but "itemLayouts[0]" next to one text.
    for (auto [cards, texts, itemLayout, textLayout] :
         {std::tuple(5, 0, 4, 0), {2, 0, 0, 0}, {7, 0, 6, 0}, {4, 2, 1, 1}, {5, 1, 0, 0}}) {
        SCOPED_TRACE(std::to_string(cards) + " cards, texts: " + std::to_string(texts));
        page.Refresh({cards, std::vector<std::string>(size_t(texts), "+10%"), [](int) { return MakeCell(); }}, {});
        // Items that aren't needed are inactive, so only the active ones are counted.
        EXPECT_EQ(std::ranges::count_if(items, [](auto& item) { return item->isActive(); }), cards);
        EXPECT_EQ(items[1]->box.pos, getPositions("itemLayouts", itemLayout)[1]);
        // Each name with its space is 11 characters long, so the first 11 * texts characters are
        // the expected list: nothing for 0, one name for 1 and both for 2.
        EXPECT_EQ(ListVisible(page.object(), {"summary[0]", "summary[1]"}),
                  std::string("summary[0] summary[1] ", 11 * texts));
        if (texts) EXPECT_EQ(page.object().Find("summary[0]")->box.pos, getPositions("summaryLayouts", textLayout)[0]);
        player.SaveScreenshot("unit_page_" + std::to_string(cards) + "_" + std::to_string(texts));
    }
}

TEST_F(CardPanelsTest, FiltersCardsByMember) {
    std::vector<ArtistData> members(2);
    members[0].code = 3, members[1].code = 7;
    // The view takes its members from this table, so the two test members must be in place before
    // it is opened.
    network::Storage<int16_t, ArtistData>::Open(members, "Asset");
    ArtistDataWrapper::Open();
    auto& view = Open<InvenCategoryView>("inven_category");
    view.Initialize("", "all");
    std::string selections;
    using Touch = InvenCategoryView::TouchEvent;
    view.BindEvent(Touch::All, [&] { selections += "all "; });
    view.BindEvent(Touch::Artist, [&](int code) { selections += std::to_string(code) + " "; });
    auto& dropDown = *view.object().Find("select")->Get<host::DropDown>();
    // Entry 0 of the drop-down stands for all members, so the codes 3 and 7 are at 1 and 2.
    // Selecting by code moves the drop-down without reporting a choice, which is why no 7 appears
    // in the text below.
    view.SelectArtist(7);
    EXPECT_EQ(dropDown.selectedIndex(), 2);
    for (int value : {1, 0}) dropDown.Set(value);
    EXPECT_EQ(selections, "3 all ");

    // Replaces the recorded text instead of adding to it, so the final check looks only at what
    // happens from here on.
    view.BindEvent(Touch::Expand, [&] { selections = "closed"; });
    dropDown.Open();
    player.Run(0.1);
    const host::Vec2 outsidePosition = player.canvas.ToPixels({-500, -300});
    // A drag that ends where it began is a plain touch, here outside the open list, which must
    // close it.
    player.Drag(outsidePosition, outsidePosition);
    EXPECT_EQ(selections, "closed");
    // Removes the members again, so that they don't stay behind for other tests.
    ArtistDataWrapper::Close();
}

}
