/*
 * Checks that no data of one player remains on the screens of the next when the account changes
 * within one run of the game. Each sign-in restarts the server, creates an account and logs in,
 * and then many scenes and popups are turned into text, line by line for each visible object. The
 * texts of two new players are compared with each other and with those of a wealthy demo player
 * who signs in between them. Values that change with time or with other players are left out,
 * since they would differ anyway.
 */
#include "app/events/events_test.h"
#include "engine_ext/coroutine_task_manager.h"
#include "host/canvas/image.h"
#include "host/canvas/list.h"
#include "host/canvas/text.h"
#include "state/account/tutorial_control.h"

namespace velmorine {

// Several players sign in one after another, without restarting the game.
struct ChangeOfPlayerTest : EventsTest {
    // The callback is taken by value, so the coroutine keeps its own copy while it waits for the
    // server. The code of the login is passed on even if it is an error, and the caller checks it.
    static host::Routine SignUpNewPlayer(std::function<void(int)> onResult) {
        LoginControl::ClearAccount();
        co_await LoginControl::SignUp();
        onResult((co_await LoginControl::LoginAuto()).code);
    }
    void SignInNewPlayer(bool isShowcase) {
        // Both servers use the same port, so the old one must be gone before the new one starts.
        eventServer.reset();
        eventServer.emplace(server::Options{.assetsFolder = Folders::assets,
                                            .accountsFolder = Folders::persistent + "events",
                                            .port = Servers::port,
                                            .clock = [this] { return now.load(); },
                                            .createsDemoAccounts = isShowcase});
        ASSERT_EQ(eventServer->error(), "");
        Answer<int> code;
        CoroutineTaskManager::AddTask(SignUpNewPlayer(code.MakeCallback()));
        ASSERT_EQ(ValueOf(code), 1000) << log.lines;
        if (!isShowcase) SkipTutorial();
    }
    void SkipTutorial() {
        for (auto step : {TutorialStep::ProfileSetting, TutorialStep::AutoSync, TutorialStep::Reward})
            ASSERT_EQ(ValueOf(TutorialControl::TutorialStepComplete(step)), 1000);
    }

    // Lists all visible objects with their texts and images.
    static void Describe(const host::SceneObject& object, const std::string& path, std::string& description) {
        // Hidden objects are skipped together with their children, so remains of the previous
        // player that can't be seen don't count.
        if (!object.isActive() || !object.visible) return;
        std::string line = path + "/" + object.name;
        const auto* text = object.Get<host::Text>();
        const auto* image = object.Get<host::Image>();
        // Both "4:05" and "12:04:05" become "time", so only the presence of a countdown is
        // compared.
        static const std::regex time(R"(\d+:\d\d(:\d\d)?)");  // countdowns differ each time
        // The league rank also depends on the other players, so it can differ each time.
        const bool isLeagueRank = object.name == "rank" && line.find("eague") != std::string::npos;
        if (text && !isLeagueRank) line += " " + std::regex_replace(text->text, time, "time");
        description += line + (image ? " " + image->artName : "") + "\n";
        for (auto& child : object.children()) Describe(*child, path + "/" + object.name, description);
    }
    std::map<std::string, std::string> DescribeAllScreens() {
        std::map<std::string, std::string> screens;
        const auto addScreen = [&](const std::string& name, const host::SceneObject& root) {
            // Gives the screen time to load its data and finish its animations before it is
            // described.
            player.Run(2);
            Describe(root, "", screens[name]);
            auto* list = root.GetInChildren<host::List>();
            // Scrolls on in steps of 4 and adds the rows seen at each position: a list of 10
            // entries is also described at 4 and 8. Rows may appear repeatedly, which does no harm
            // as long as the steps are the same for each player.
            for (int index = 4; list && index < list->count(); index += 4)
                list->JumpTo(index), player.Run(0.05), Describe(list->object(), "", screens[name]);
        };
        for (auto scene : {SCENE_TYPE::Lobby, SCENE_TYPE::MyRoom, SCENE_TYPE::Profile, SCENE_TYPE::CardBook,
                           SCENE_TYPE::Inventory, SCENE_TYPE::Store, SCENE_TYPE::SelectMusic}) {
            SceneControl::OpenScene(scene);
            EXPECT_TRUE(Reaches(scene)) << log.lines;
            addScreen("scene " + std::to_string(int(scene)), player.scene.root);
            if (scene == SCENE_TYPE::Profile && player.Press("OnProfileChange"))
                addScreen("pictures", player.scene.root);
        }
        using enum PresenterFactory::Type;
        for (auto popup : {Schedule, Achievement, BeginnerMission, Statistics, UserAdvancement}) {
            PresenterFactory::Open(popup);
            // Not each popup opens for each player. One that doesn't appear gets no entry in the
            // map.
            if (!WaitForPopup<Popup>()) continue;
            addScreen("popup " + std::to_string(int(popup)), Popup::Focused()->object());
            Popup::CloseAll(true), player.Run(0.5);
        }
        return screens;
    }
};

TEST_F(ChangeOfPlayerTest, ScreensShowNothingOfPreviousPlayer) {
    SkipTutorial();
    DescribeAllScreens();  // opens all screens once, because the device remembers what has been seen
    SignInNewPlayer(false);
    const auto newPlayerScreens = DescribeAllScreens();
    // The wealthy player comes between the two new ones, so anything left over from this account
    // would show up in the last round.
    SignInNewPlayer(true);
    const auto wealthyPlayerScreens = DescribeAllScreens();
    SignInNewPlayer(false);
    for (auto& [name, description] : DescribeAllScreens()) {
        // If a screen was missing in the first round, at() throws and the test fails.
        EXPECT_EQ(description, newPlayerScreens.at(name)) << name;
        // The screens must differ from those of the wealthy player. Otherwise, the description
        // would contain nothing personal, and the equality above would be meaningless.
        EXPECT_NE(description, wealthyPlayerScreens.at(name)) << name;
    }
}

}
