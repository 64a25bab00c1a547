/*
 * Drives the profile screen through touches and keys: turning and enlarging the card, buying and
 * choosing pictures and a nation, and showing rewards and name cards. The fixture's constructor
 * opens the screen and waits until it rests in MainFront, so that the tests start from the same
 * state. Some tests bypass the buttons: they call the views directly or give them small layouts of
 * their own, which lets them check single parameters. Others look at player data, such as markup
 * in names or what is kept after a change of player, and one sends random input.
 */
#include "screens/profile/card/profile_scene.h"

#include "app/events/events_test.h"
#include "engine_ext/coroutine_task_manager.h"
#include "host/draw/palette.h"
#include "masterdata/player/user_control.h"
#include "network/call.h"
#include "network/command/game.h"
#include "shared_ui/name_card/name_card_popup.h"
#include "shared_ui/profile/profile_get_popup.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "state/music/songs.h"
#include "state/profile/profile_control.h"
#include "support/own_layouts.h"

#include <cstdlib>

namespace velmorine {

using State = ProfileScene::StateType;

// A player who owns many items. Profile picture 28 is owned, 29 is for sale, and 38 is a reward that the player hasn't
// received.
struct ProfileSceneTest : EventsTest {
    explicit ProfileSceneTest(int64_t start = friday) : EventsTest(true, start) {
        SceneControl::OpenScene(SCENE_TYPE::Profile);
        // Reaches comes first because CurrentState dereferences the scene instance. EXPECT is used
        // since ASSERT returns from its function, which a constructor doesn't allow.
        EXPECT_TRUE(Reaches(SCENE_TYPE::Profile) && Until([] { return CurrentState() == State::MainFront; }))
            << log.lines;
        player.Run(0.3);
    }
    static ProfileScene& Scene() { return *SceneControl::Instance<ProfileScene>(); }
    static State CurrentState() { return State(Scene().State()); }
    void Back() { GoBack(), player.Run(0.6); }
    void Choose(int64_t picture) {
        auto& pictures = ProfileDataWrapper::DisplayList();
        const auto index = std::ranges::find(pictures, picture, &Profile::Code) - pictures.begin();
        auto& list = *player.scene.root.Find("selectProfileScrollView")->Get<host::List>();
        list.JumpTo(int(index)), player.Run(0.2);
        host::SceneObject* cell = list.FindCell(int(index));
        ASSERT_TRUE(cell) << picture;
        host::SceneObject* tile = cell->Find("toggle");
        // Tiles share the name "toggle", so this one is renamed for the press. The old name is put
        // back afterwards, since the next call looks for "toggle" again and may meet the same
        // cell.
        const std::string name = std::exchange(tile->name, "touched");
        EXPECT_TRUE(player.Press("touched"));
        tile->name = name;
        player.Run(0.2);
    }
};

TEST_F(ProfileSceneTest, CardCanBeTurnedAndEnlarged) {
    const auto getCardCentre = [this] {
        return player.canvas.ToPixels(player.scene.root.Find("sheet")->worldPosition());
    };
    player.Drag(getCardCentre(), getCardCentre() + host::Vec2{-120, 0});
    player.Run(0.6);
    EXPECT_TRUE(IsVisible("back") && !IsVisible("front"));
    EXPECT_TRUE(Press("OnExpand"));
    EXPECT_EQ(CurrentState(), State::MainFrontExpand);
    player.SaveScreenshot("profile_near");
    EXPECT_TRUE(Press("OnReverse"));
    EXPECT_TRUE(CurrentState() == State::MainFrontExpand && IsVisible("front"));
    Back();
    EXPECT_EQ(CurrentState(), State::MainFront) << "the back key first ends the enlarged view";
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(ProfileSceneTest, PictureCanBeBoughtAndSelected) {
    const int diamonds = UserControl::Diamond();
    EXPECT_TRUE(Press("OnProfileChange"));
    ASSERT_TRUE(Until([] { return CurrentState() == State::Profile; }));
    Choose(38);
    player.SaveScreenshot("profile_pictures");
    // The reward hasn't been received, so the press brings up a popup. It has to be closed before
    // the next picture can be touched.
    EXPECT_TRUE(Press("btnProfileSelect"));
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    EXPECT_TRUE(Press("btnOk"));

    Choose(29);
    EXPECT_FALSE(ProfileDataWrapper::GetData(29)->IsNew()) << "the player has seen this picture";
    EXPECT_TRUE(Press("btnBuy"));
    // The purchase asks twice. Both popups have an OK button, so the loop waits for the name of
    // the expected one and doesn't confirm the first twice.
    for (const char* popup : {"Popup_Profile_Buy", "Popup_Profile_Buy_Confirm"}) {
        ASSERT_TRUE(Until([&] { return Popup::Focused() && Popup::Focused()->object().name == popup; })) << popup;
        player.Run(0.5);
        EXPECT_TRUE(player.Press("btnOk"));
    }
    EXPECT_TRUE(Until([] { return UserControl::ProfileCode() == 29; }));
    EXPECT_EQ(UserControl::Diamond(), diamonds - ProfileDataWrapper::GetData(29)->data.price);
    player.Run(1);  // gives the list time to update
    Choose(28);
    EXPECT_TRUE(Press("btnProfileSelect"));
    auto& clips = *Scene().view().picker().object().Find("shown")->Get<host::Clips>();
    EXPECT_TRUE(Until([&] { return UserControl::ProfileCode() == 28 && clips.currentState(); }));

    EXPECT_TRUE(Press("btnNation"));
    ASSERT_TRUE(Until([] { return CurrentState() == State::Nation; }));
    // Sends the flag's event directly. Its number is 1 while the resulting code is 392, so the
    // number isn't the nation code itself.
    Scene().view().picker().DoEvent(ProfileSelectView::TouchEvent::Flag, {.number = 1});
    EXPECT_TRUE(Press("btnNationSelect"));
    EXPECT_TRUE(Until([] { return UserControl::NationCode() == 392; }));
    Back();
    EXPECT_EQ(CurrentState(), State::Main);
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(ProfileSceneTest, RewardShowsNewPictures) {
    RecentProvide reward{.item = ItemCategory::Profile, .quantity = 1};
    reward.context.emplace_back().profileCode = 38;
    ProvideControl::AddRewards({reward}, "all");
    // The result isn't awaited yet, as it's due only after the popup has been closed. Waiting here
    // would stop the test before it could press OK.
    const auto popupResult = ProvidePresenter::ShowAll("all");
    const auto* popup = WaitForPopup<ProfileGetPopup>();
    ASSERT_TRUE(popup) << log.lines;
    EXPECT_EQ(player.Read("soloProfileDesc"), "A new profile picture of Odile!");
    EXPECT_TRUE(Press("btnOk") && ValueOf(popupResult) && UserControl::IsPurchasedProfile(38));
}

TEST_F(ProfileSceneTest, TilesFollowLayoutAndParameters) {
    const Profile& profile = *ProfileDataWrapper::GetData(28);
    auto& tile = host::Show(player, R"(<ProfileItemView size="100,100"><Image bind="border" art="white" color="pink"/>
        <RawImage bind="profileImage" anchor="0,0,1,1"/><Image bind="emptyTexture" art="icon/user"/></ProfileItemView>)");
    const auto& border = *tile.Find("border")->Get<host::Image>();
    // No path is passed, so the placeholder has to stay. With isSetBorder off the border keeps the
    // layout's pink, and the given size replaces the one that the anchors would yield.
    tile.Get<ProfileItemView>()->UpdateProfile({.isStencilGray = true, .isSetBorder = false, .size = {40, 30}}, true);
    player.Run(0.5);
    EXPECT_TRUE(tile.Find("emptyTexture")->isActive()) << "no image was given";
    EXPECT_EQ(border.color, host::Palette("pink"));
    EXPECT_EQ(host::SizeOf(*tile.Find("profileImage")), host::Vec2(40, 30));
    // Now isSetBorder is left at its default, and the border must lose its pink. The end of the
    // placeholder is awaited, as the image may take a while to load.
    tile.Get<ProfileItemView>()->UpdateProfile({.imagePath = profile.IconImagePath(), .isStencilGray = true});
    EXPECT_TRUE(Until([&] { return !tile.Find("emptyTexture")->isActive(); }));
    EXPECT_NE(border.color, host::Palette("pink"));

    auto& flag = host::Show(player, R"(<NationItemView><RawImage bind="nationImage" size="8,8"/></NationItemView>)");
    const auto& image = *flag.Find("nationImage")->Get<host::RawImage>();
    flag.Get<NationItemView>()->UpdateNation(NationDataWrapper::GetDisplayData(0)->IconImagePath(), true);
    // The texture is tested first, since its size can be read only once it exists. The image must
    // then give up the layout's 8 by 8 for the size of the texture.
    EXPECT_TRUE(Until([&] { return image.texture && host::SizeOf(image.object()) == image.texture->size(); }));

    Scene().view().picker().RefreshProfile({.buttonState = ProfileSelectView::ButtonState::SelectDisable});
    const auto& select = *player.scene.root.Find("btnProfileSelect");
    // The button stays in place but can't be used. The picker hasn't been opened in this test, so
    // the objects' own flags are checked rather than what is visible on the screen.
    EXPECT_TRUE(select.isSelfActive() && !select.Get<ExpandButton>()->usable);
    EXPECT_TRUE(player.scene.root.Find("profileItem")->Find("lockImage")->isSelfActive());
}

TEST_F(ProfileSceneTest, NameCardPopupShowsGivenData) {
    host::OwnLayouts layouts;
    layouts.Write(NameCardPopup::layout, R"(<NameCardPopup><NameCardView bind="nameCard">
        <RawImage bind="profileImage"/><RawImage bind="nameImage"/><RawImage bind="signatureImage"/>
        <RawImage bind="nationImage"/><Image bind="artistImage"/><Text bind="artistName"/><Text bind="rank"/>
        <Text bind="nickname"/><Text bind="userTitle"/><Text bind="condition"/><Text bind="nation"/>
        <RawImage bind="bestScore.image"/><Text bind="bestScore.title"/><Text bind="bestScore.number"/>
        </NameCardView><Text bind="nicknameText"/><Text bind="commentText"/></NameCardPopup>)");
    NameCardParam param;
    param.player = User(*UserControl::Me);
    param.statistics = {{.Type = StatisticsType::BestScore, .Count = 12'345, .music = 1}};
    auto* popup = dynamic_cast<NameCardPopup*>(Popup::Open(NameCardPopup::layout, param));
    ASSERT_TRUE(popup) << log.lines;
    player.Run(0.1);
    const auto readText = [=](const char* name) { return popup->object().Find(name)->Get<host::Text>()->text; };
    EXPECT_EQ(readText("bestScore.number"), "12,345");
    EXPECT_EQ(readText("bestScore.title"), MusicDataWrapper::GetData(1)->MusicName());
    // An empty parameter must clear the texts left from the previous player. Joining the three
    // texts checks them at once, as the sum is empty only if each part is.
    popup->SetNamecard({});
    EXPECT_EQ(readText("nickname") + readText("bestScore.number") + readText("bestScore.title"), "");
    popup->Abort();
}

TEST_F(ProfileSceneTest, HeadlineAndFilterCanBeChanged) {
    ProfileView& view = Scene().view();
    view.SetHeadline("Who I am");
    EXPECT_EQ(view.object().Find("headlineView")->Find("label")->Get<host::Text>()->text, "Who I am");
    auto& filter = *view.picker().object().Find("dropDownList")->Get<host::DropDown>();
    filter.options.clear();
    // Only "Odile" is added as selected, which moves the selection to index 1, with "ALL" at 0 and
    // "Mina" at 2.
    for (const char* item : {"ALL", "Odile", "Mina"}) view.picker().AddItemToDropdown(item, item[0] == 'O');
    EXPECT_EQ(filter.selectedIndex(), 1);
    view.picker().SelectOption("nobody");
    EXPECT_EQ(filter.selectedIndex(), 1);
    view.picker().SelectOption("Mina");
    EXPECT_EQ(filter.selectedIndex(), 2);
    view.AllHideView();
    EXPECT_FALSE(view.mainView().object().isSelfActive() || view.picker().object().isSelfActive());
    view.ShowMainView();

    EXPECT_EQ(ProfileControl::GetCacheNewMark(999'999), 0);
    ProfileControl::SetCacheNewMark(999'999);
    EXPECT_EQ(ProfileControl::GetCacheNewMark(999'999), 1);
}

// Returns the texts in which tags or line breaks entered by the player took effect.
static std::string FindActiveMarkup(const host::SceneObject& object) {
    std::string texts;
    const auto* text = object.Get<host::Text>();
    // A tag counts only in a rich text and only in its exact form. The escaped form has an
    // invisible character after "<" and so isn't found.
    const bool hasMarkup = text && text->rich && text->text.find("<size=9>") != std::string::npos;
    // A line break counts even in a text that isn't rich. Hidden objects aren't reported, though
    // their children are still visited.
    if (object.isActive() && (hasMarkup || (text && text->text.find("Mi\nna") != std::string::npos)))
        texts = object.name + ": " + text->text + "\n";
    for (auto& child : object.children()) texts += FindActiveMarkup(*child);
    return texts;
}

TEST_F(ProfileSceneTest, MarkupInPlayersTextsHasNoEffect) {
    UserControl::Nickname.Set("<size=9>Mi\nna"), UserControl::ConditionMessage.Set("<size=9>Mi\nna");
    int escapedNameCount = 0;
    const auto checkTexts = [&](const std::string& screen) {
        player.Run(1);
        EXPECT_EQ(FindActiveMarkup(player.scene.root), "") << screen;
        // Adds 1 if the name is shown in its escaped form: a word joiner follows "<", and the line
        // break has become a space.
        escapedNameCount += player.Read("nicknameText") == "<\u2060size=9>Mi na";
    };
    for (const auto scene : {SCENE_TYPE::Lobby, SCENE_TYPE::MyRoom, SCENE_TYPE::Profile}) {
        SceneControl::OpenScene(scene);
        ASSERT_TRUE(Reaches(scene)) << log.lines;
        checkTexts("scene " + std::to_string(int(scene)));
    }
    EXPECT_TRUE(Press("OnChangeNickname") && Until([] { return Popup::Focused(); }));
    checkTexts("the popup");
    player.SaveScreenshot("profile_orders");
    // Without this the test would also pass if the name had never appeared on a screen.
    EXPECT_GT(escapedNameCount, 0);
}

TEST_F(ProfileSceneTest, ForgetsPreviousPlayer) {
    ASSERT_TRUE(UserControl::IsPurchasedProfile(28) && !ProfileControl::statisticsList.empty());
    network::Player otherPlayer = *UserControl::Me;
    otherPlayer.objectId += 1, otherPlayer.profileCode = {};
    UserControl::Open(otherPlayer);
    EXPECT_TRUE(!UserControl::IsPurchasedProfile(28) && ProfileControl::statisticsList.empty());
    EXPECT_EQ(ValueOf(ProfileControl::GetPurchasedProfiles()), 1000);
    EXPECT_TRUE(UserControl::IsPurchasedProfile(28)) << "loaded from the server again";
}

// Random input must not cause errors.
TEST_F(ProfileSceneTest, SurvivesRandomTouches) {
    // A fixed seed repeats the same random numbers on each run with the same library, which helps
    // to reproduce a failure.
    std::srand(7);
    const char* names[] = {
        "OnProfileChange",  "OnReverse",         "OnExpand", "btnBack",      "btnNation", "btnProfile",
        "btnProfileSelect", "btnNationSelect",   "btnBuy",   "btnOk",        "btnCancel", "btnClose",
        "OnChangeNickname", "OnChangeCondition", "toggle",   "dropDownList", "picture",   "nation"};
    for (int i = 0; i < 600; ++i) {
        const int choice = std::rand() % 22;
        // Choices 0 to 17 are the 18 names, 18 is Escape, 19 a horizontal drag, and 20 and 21
        // touch a random point. The result of a press is ignored, as many of the named controls
        // aren't on the current screen.
        if (choice < 18) player.Press(names[choice]);
        else if (choice == 18) player.PressKey(host::Key::Escape);
        else if (choice == 19) player.Drag({400.f + std::rand() % 300, 300}, {float(std::rand() % 900), 300});
        else {
            const host::Vec2 position{float(std::rand() % 1136), float(std::rand() % 560)};
            player.Drag(position, position);
        }
        player.Run((std::rand() % 4) * 0.1);
        if (SceneControl::IsCurrentScene(SCENE_TYPE::Profile)) continue;
        // The touch has led away from the profile. The change gets time to finish before popups
        // are closed and the scene is opened again, so that the remaining touches go to the right
        // screen.
        player.Run(2);
        Popup::CloseAll(true);
        SceneControl::OpenScene(SCENE_TYPE::Profile);
        ASSERT_TRUE(Reaches(SCENE_TYPE::Profile)) << "after touch " << i << "\n" << log.lines;
        player.Run(1);
    }
    EXPECT_EQ(LoggedErrors(), "");
}

// Starts during a member race, an event that can prevent players from changing their favourite member.
struct MemberRaceProfileTest : ProfileSceneTest {
    MemberRaceProfileTest() : ProfileSceneTest(friday - 3 * day) {}
};

TEST_F(MemberRaceProfileTest, CannotSwitchToOtherMemberAfterSong) {
    const int64_t previousCode = UserControl::ProfileCode();
    Play({.SPerfectCount = 400, .TotalScore = 200'000, .StarCount = 3});
    SceneControl::OpenScene(SCENE_TYPE::Profile);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Profile) && Until([] { return CurrentState() == State::MainFront; }));
    Popup::CloseAll(true), player.Run(1);
    EXPECT_TRUE(Press("OnProfileChange"));
    ASSERT_TRUE(Until([] { return CurrentState() == State::Profile; }));
    Choose(2);
    EXPECT_TRUE(Press("btnProfileSelect"));
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    player.Run(0.5), player.SaveScreenshot("profile_fan");
    EXPECT_TRUE(Press("btnOk"));
    // Even confirming the popup must leave the picture unchanged.
    EXPECT_EQ(UserControl::ProfileCode(), previousCode);
}

}
