/*
 * Plays through the reveal of card packs, from the opening animation to the last card, and checks
 * what touches, the Escape key and the skip button do at each stage. Packs are built from short
 * strings of grades and shown either through the presenter, which reports when the whole reveal is
 * over, or by opening a popup directly. The tests depend on simulated time: many steps wait a
 * fixed number of seconds, because input is ignored or handled differently while something is
 * still appearing.
 */
#include "app/game_test.h"
#include "engine_ext/coroutine_task_manager.h"
#include "engine_ext/remote/cache_file.h"
#include "host/canvas/list.h"
#include "masterdata/tables/extra_resources.h"
#include "native/sound/bgm_player.h"
#include "screens/store/reveal/card_pack_presenter.h"
#include "screens/store/reveal/gacha_popup.h"

#include <fstream>

namespace velmorine {

struct RevealTest : GameTest {
    void Start() {
        // The servers are replaced before the game loads, so that the login already meets the new
        // ones.
        servers.reset(), servers.emplace(true);  // new players own many items
        Startup::Load();
        ASSERT_TRUE(ReachesTitle());
        log.lines.clear();
    }
    // Creates one card for each letter. The position in "CBASR" is the grade, so "CSB" gives the
    // grades 0, 3 and 1. Other letters have no position there and must not be used. All cards
    // share the first entry of the card table, and hence one image.
    static ProvideControl::CardRaw MakeCards(std::string_view grades, int sprite = -1) {
        ProvideControl::CardRaw raw{.ItemType = ItemCategory::CardPackNormal, .PackSpriteIndex = sprite};
        for (const char grade : grades) {
            const CardEntity entity{.card = CardDataWrapper::CardList()[0].Code(),
                                    .grade = CardGrade(std::string_view("CBASR").find(grade)),
                                    .level = 1};
            raw.Cards.push_back(std::make_shared<Card>(entity));
        }
        return raw;
    }
    void Open(ProvidePresenter::CardPacks packs, ProvidePresenter::Info info = {}) {
        isRevealDone = false;
        // Runs as a task, because the presenter returns only when the reveal is over. The flag is
        // therefore set after the last popup has closed, and stays false if the reveal is cut off.
        CoroutineTaskManager::AddTask([packs = std::move(packs), info, this]() -> host::Routine {
            co_await ProvidePresenter::OpenCardPacks(packs, info, {});
            isRevealDone = true;
        });
        EXPECT_TRUE(Until([] { return Popup::Focused(); }));
    }
    static std::string FocusedPopupName() { return Popup::Focused() ? Popup::Focused()->object().name : ""; }
    // Ends when "btnOk" appears or a touch finds nothing to press. After each touch it waits until
    // a special scene for S or R has passed, since that scene would take the next touch. The
    // result can exceed the number of cards, because a jackpot needs a touch of its own.
    int TurnAllCards() {  // turns over all cards on the page and returns the number of touches
        int touches = 0;
        for (; !IsVisible("btnOk") && player.Press("body"); ++touches) {
            player.Run(0.1);
            EXPECT_TRUE(Until([this] { return !IsVisible("specialS") && !IsVisible("specialR"); }));
            player.Run(1.2);
        }
        return touches;
    }
    bool isRevealDone = false;
};

TEST_F(RevealTest, PurchasedPackStartsWithSkippableAnimation) {
    Start();
    const int music = BgmPlayer::Count();
    Open({MakeCards("CSB", 3)}, {.isPurchase = true});
    EXPECT_EQ(FocusedPopupName(), "Popup_Gacha");
    ASSERT_EQ(BgmPlayer::Count(), 1);  // only the animation's music plays; the title's music returns later
    EXPECT_NE(BgmPlayer::GetAt(0)->Uri().find("1310"), std::string::npos) << BgmPlayer::GetAt(0)->Uri();
    player.Run(0.5);
    // About 0.5 seconds after opening, both a touch and the key are ignored. The touch after a
    // further 0.4 + 0.3 seconds, at about 1.2, does skip.
    player.Flick({300, 300}, {300, 300}), player.PressKey(host::Key::Escape);
    player.Run(0.4);
    EXPECT_EQ(FocusedPopupName(), "Popup_Gacha") << "the touch that bought the pack must not skip the animation";
    player.Run(0.3);
    player.Flick({300, 300}, {300, 300});
    player.Run(1);
    ASSERT_EQ(FocusedPopupName(), "Popup_Card_Get");
    // The S card is the second of three, so the light can't simply come from the first or last
    // card.
    EXPECT_TRUE(IsVisible("lightS")) << "the pack's light depends on its best card";
    EXPECT_TRUE(player.Press("btnTouch"));
    player.Run(3);
    EXPECT_EQ(TurnAllCards(), 3);
    EXPECT_FALSE(isRevealDone);
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(1);
    EXPECT_TRUE(isRevealDone);
    EXPECT_EQ(Popup::OpenCount(), 0);
    EXPECT_EQ(BgmPlayer::Count(), music);

    Open({MakeCards("R")}, {.isTutorial = true});
    // Nothing is pressed here: 11 seconds are enough for the animation to finish and hand over to
    // the cards.
    player.Run(11);
    EXPECT_EQ(FocusedPopupName(), "Popup_Card_Get") << "the animation ends by itself";
    Popup::CloseAll(true), player.Run(1);
    Open({MakeCards("A")}, {.isPurchase = true});
    // Waits longer than the 11 seconds above, so that an animation still running in the background
    // would have opened its next popup by now.
    Popup::CloseAll(true), player.Run(12);
    EXPECT_FALSE(isRevealDone) << "an aborted popup must not report that the cards were seen";
    EXPECT_EQ(Popup::OpenCount(), 0);
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(RevealTest, AnimationPlaysWithoutItsMusic) {
    Start();
    const auto music = ExtraResourceDataWrapper::GetPath(ExtraResourceCodes::GOCHA_BGM);
    const auto damageFile = [&] { std::ofstream(music.FilePath()) << "no music"; };
    // Tries two kinds of damage: a file that is missing and one that exists but holds no music.
    for (const std::function<void()>& breakMusic :
         {std::function([&] { WWWFile::RemoveFile(music.FilePath()); }), {damageFile}}) {
        breakMusic();
        // Opened without the presenter, because only the animation matters here and no task has to
        // wait for its end.
        Popup::Open(GachaPopup::layout, MakeCardGetParam(MakeCards("C", 3), {.isPurchase = true}));
        player.Run(1);
        EXPECT_EQ(FocusedPopupName(), "Popup_Gacha") << log.lines;
        Popup::CloseAll(true), player.Run(0.5);
    }
}

TEST_F(RevealTest, SeveralPacksAreSkippedTogether) {
    Start();
    Open({MakeCards("C", 0), MakeCards("CB", 0), MakeCards("CBASR", 0), MakeCards("CCCCCCCCCCCC")});
    const std::string imageUrl = CardDataWrapper::CardList()[0].LargeImagePath().Url();
    // All cards use this image, so a count of at least 0 shows that it is cached while the packs
    // are open. Below, -1 stands for an image that has left the cache.
    EXPECT_GE(WWWFile::GetRamCacheRefCount(imageUrl), 0);
    const auto revealPack = [this] { player.Run(1), player.Press("btnTouch"), player.Run(3); };
    revealPack();
    EXPECT_EQ(TurnAllCards(), 1);
    player.Press("btnOk"), revealPack();
    EXPECT_TRUE(player.Press("btnSkip"));
    player.Run(1);
    ASSERT_EQ(FocusedPopupName(), "Popup_Cards_Got");
    // The first pack was already confirmed and is left out. The others hold 2 + 5 + 12 = 19 cards.
    EXPECT_EQ(Popup::Focused()->object().Find("list")->Get<host::List>()->count(), 19)
        << "includes the cards of the current pack";
    player.SaveScreenshot("cards_got");
    player.Press("btnOk"), player.Run(1);
    EXPECT_TRUE(isRevealDone);
    EXPECT_EQ(Popup::OpenCount(), 0);
    EXPECT_EQ(WWWFile::GetRamCacheRefCount(imageUrl), -1)
        << "images aren't kept, because many packs would fill the memory";

    Open({MakeCards("CB", 0)});
    revealPack();
    player.Press("btnSkip"), player.Run(0.5);
    EXPECT_EQ(FocusedPopupName(), "Popup_Card_Get") << "a single pack stays in the same popup";
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(RevealTest, CardsAppearInPagesAndAreTurnedOneByOne) {
    Start();
    // Splits the same 23 cards in two ways: 10 + 10 + 3 normally and 12 + 11 in the tutorial.
    const struct {
        bool isTutorial;
        std::vector<int> pages;
    } cases[] = {{false, {10, 10, 3}}, {true, {12, 11}}};
    for (auto& [isTutorial, pages] : cases) {
        auto param = MakeCardGetParam(MakeCards("CCCCCCCCCCCCCCCCCCCCCCC"), {.isTutorial = isTutorial});
        Popup::Open(CardGetPopup::layout, param);
        for (const int cards : pages) {
            player.Run(3);
            EXPECT_EQ(TurnAllCards(), cards);
            // Recognises the last page by its number of cards, so the last number in a case must
            // differ from those before it.
            EXPECT_EQ(Popup::Focused()->BtnOkString(), cards == pages.back() ? "OK" : "Next");
            player.SaveScreenshot("cards_" + std::to_string(cards));
            player.Press("btnOk");
        }
        player.Run(0.5);
        EXPECT_EQ(Popup::OpenCount(), 0);
    }

    auto param = MakeCardGetParam(MakeCards("CB"), {});
    // The second card has grade B but pretends to have been C before. This rise makes it a
    // jackpot, and two cards then take three touches.
    param.unitParams[1].gradePrev = CardGrade::C;
    Popup::Open(CardGetPopup::layout, param);
    player.Run(2);
    EXPECT_EQ(TurnAllCards(), 3) << "a jackpot takes another touch";
    player.Press("btnOk"), player.Run(0.5);

    const auto isSpecial = [this] { return IsVisible("specialS") || IsVisible("specialR"); };
    Popup::Open(CardGetPopup::layout, MakeCardGetParam(MakeCards("SSSSSSSSSS"), {}));
    // Touches again and again, because it isn't known when the first card can be turned. The comma
    // operator ignores whether a touch succeeded and looks only for the special scene.
    EXPECT_TRUE(Until([&] { return player.Press("body"), isSpecial(); }));  // other cards are still appearing
    EXPECT_TRUE(Until([&] { return !isSpecial(); }));
    player.Run(2);
    EXPECT_TRUE(Popup::Focused()->object().Find("touch")->isActive())
        << "then the other cards appear, with a hint to touch them";
    player.Press("btnSkip"), player.Run(0.5);
    player.Press("btnOk"), player.Run(0.5);

    Popup::Open(CardGetPopup::layout, MakeCardGetParam(MakeCards("CBASR"), {}));
    player.Run(0.5);
    // The first Escape shows and turns all cards, which is why "body" can't be pressed afterwards.
    // The second one closes the popup.
    player.PressKey(host::Key::Escape);  // skips while cards are still appearing
    player.Run(0.5);
    EXPECT_FALSE(player.Press("body"));
    player.PressKey(host::Key::Escape), player.Run(0.5);
    EXPECT_EQ(Popup::OpenCount(), 0);
    EXPECT_EQ(LoggedErrors(), "");
}

}
