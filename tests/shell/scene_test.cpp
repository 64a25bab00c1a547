/*
 * Drives SceneControl through opening, replacing, hiding, suspending and going back, with one test
 * class standing in for the scenes. The scenes append their callbacks to a global journal, and the
 * tests compare it as text, so the order of events counts as well as their number. A request takes
 * effect over the following frames, which is why the tests run the player before they look at the
 * outcome. Preloading can be held open to examine the time between a request and its scene.
 */
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/message_popup.h"
#include "shell/scene/touch_lock.h"
#include "shell/shell_test.h"
#include "support/own_layouts.h"

namespace velmorine {
namespace {

// Shared by all scenes of a test, including those already closed, so it shows how the callbacks of
// two scenes interleave.
std::string journal;
std::function<void()> finishPreload;  // ends the preloading of a scene, if `TestScene::waits` is set

struct TestScene : Scene {
    void OnOpen() override { journal += "open "; }
    void OnClose() override { journal += "close "; }
    void OnUpdate() override { ++updates; }
    void OnBack() override { journal += "back "; }
    void OnAppSuspend() override { journal += "suspend "; }
    void OnAppResume() override { journal += "resume "; }
    // With `waits` set, the scene can't open until a test calls the stored callback. Each preload
    // overwrites the previous callback, so a test that needs an older one must copy it first.
    void OnPreload(std::function<void()> callback) override {
        if (waits) finishPreload = callback;
        else callback();
    }
    static inline bool waits = false;
    int updates = 0;

    using Scene::AddStateTask, Scene::SetState, Scene::stateCloseListeners, Scene::Start;
};

}

struct SceneTest : ShellTest {
    SceneTest() {
        // Starts at 1, so this fixture gives type 0 neither a class nor a layout.
        // KeepsSceneIfNextOneIsUnregistered needs such a gap.
        for (int type = 1; type < int(std::size(SceneName)); ++type) {
            SceneControl::Register<TestScene>(SCENE_TYPE(type));
            layouts.Write(SceneName[type], R"(<SceneView size="10,10"/>)");
        }
        // Both are globals and would otherwise carry over from the preceding test.
        journal.clear(), TestScene::waits = false;
    }
    void Go(SCENE_TYPE scene, bool isBack = false) {
        SceneControl::OpenScene(scene, {}, {}, isBack);
        player.Run(0.05);
    }
    using enum SCENE_TYPE;
    const host::OwnLayouts layouts;
};

TEST_F(SceneTest, BackLeadsToPreviousScene) {
    struct {
        std::vector<SCENE_TYPE> scenes;
        // With isBack set, the requested scene is only a wish. In the sixth case IngameLoading is
        // requested, but SelectMusic opens.
        SCENE_TYPE requestedScene, expectedScene;
    } cases[] = {
        {{Lobby, Inventory, SelectMusic}, Inventory, Inventory},
        {{Lobby, Store, Profile, Store}, Profile, Lobby},  // not back to Store, which the player is leaving
        {{Lobby, SelectMusic, Ingame, Result}, SelectMusic, Lobby},
        {{Lobby, Inventory, Title}, Inventory, Lobby},
        // If a song couldn't start, going back skips its loading screen.
        {{Lobby, Ingame, Result, IngameLoading, SelectMusic}, IngameLoading, Lobby},
        {{Lobby, SelectMusic, IngameLoading, Store}, IngameLoading, SelectMusic},
        {{Lobby, SelectMusic}, Ingame, Ingame},
    };
    for (auto& [scenes, requestedScene, expectedScene] : cases) {
        // The cases share one SceneControl. Each starts with Lobby, which empties the history of
        // the case before, as the last check of this test confirms.
        for (SCENE_TYPE scene : scenes) Go(scene);
        Go(requestedScene, true);
        EXPECT_EQ(SceneControl::CurrentSceneId(), expectedScene) << SceneName[int(requestedScene)];
        EXPECT_TRUE(player.scene.root.Find(SceneName[int(expectedScene)]));
    }
    Go(Lobby);
    EXPECT_EQ(SceneControl::SceneStack(), std::vector{Lobby});
}

TEST_F(SceneTest, QueuesOneRequestWhileLoading) {
    std::string openedScenes;
    SceneControl::OpenScene(Lobby, [&] { openedScenes += "lobby "; });
    // Lobby is still loading, so Store takes the single place in the queue. The two later requests
    // are dropped and their callbacks never run.
    SceneControl::OpenScene(Store, [&] { openedScenes += "store "; });
    SceneControl::OpenScene(Profile, [&] { openedScenes += "profile "; });
    SceneControl::OpenScene(Inventory, [&] { openedScenes += "inventory "; });
    player.Run(0.1);
    EXPECT_EQ(openedScenes, "lobby store ");
    EXPECT_EQ(SceneControl::CurrentSceneId(), Store);
    // Lobby opens fully before the queued Store closes it: open (Lobby), close (Lobby), open
    // (Store).
    EXPECT_EQ(journal, "open close open ");
    EXPECT_FALSE(player.scene.root.Find("LobbyScene"));
}

TEST_F(SceneTest, NewRequestReplacesPreloadingScene) {
    TestScene::waits = true;
    Go(Lobby);
    // Copied because the preload of Store overwrites finishPreload.
    const auto finishOldPreload = finishPreload;
    Go(Store);
    finishOldPreload();  // ignored, because a newer request has replaced this scene
    player.Run(0.05);
    EXPECT_FALSE(SceneControl::SceneInstance());
    finishPreload();
    player.Run(0.05);
    EXPECT_TRUE(player.scene.root.Find("StoreScene"));
    // A single "open " belongs to Store. The replaced Lobby got neither OnOpen nor OnClose.
    EXPECT_EQ(journal, "open ");
}

TEST_F(SceneTest, OpensSceneAfterRestart) {
    SceneControl::OpenScene(Lobby);
    SceneControl::OpenScene(Store);
    // Called with one request loading and another queued. If they survived the restart, Splash
    // would find the queue occupied.
    SceneControl::Open();
    Go(Splash);
    EXPECT_TRUE(player.scene.root.Find("SplashScene"));
}

TEST_F(SceneTest, KeepsSceneIfNextOneIsUnregistered) {
    Go(Lobby);
    const LogListener log;
    LoadingIndicator::Active();
    Go(None);
    // No "close " follows, so the lobby wasn't closed for a scene that can't open. The failed
    // request still has to end the loading indicator, or it would stay on screen.
    EXPECT_EQ(journal, "open ");
    EXPECT_FALSE(LoadingIndicator::IsActive());
    EXPECT_EQ(log.lines, "the screen Application isn't registered\n");
}

TEST_F(SceneTest, PausesWhileSuspended) {
    bool isDone = false;
    SceneControl::OpenScene(Lobby, [&] { isDone = true; });
    // Comes before the scene exists, so the journal gets "resume " later but no "suspend ". The
    // scene is created meanwhile, yet its updates and the callback wait for AppResume.
    SceneControl::AppSuspend();
    player.Run(0.1);
    auto* scene = SceneControl::Instance<TestScene>();
    ASSERT_TRUE(scene);
    EXPECT_FALSE(isDone);
    EXPECT_EQ(scene->updates, 0);
    SceneControl::AppResume();
    player.Run();
    EXPECT_TRUE(isDone);
    EXPECT_EQ(scene->updates, 1);
    EXPECT_EQ(journal, "open resume ");
}

// A closed scene may still raise events, for example if a list is scrolling to a stop.
TEST_F(SceneTest, IgnoresEventsOfClosedScene) {
    layouts.Write(SceneName[int(Lobby)], R"(<SceneView size="10,10"><SceneView name="list"/></SceneView>)");
    Go(Lobby);
    auto* list = player.scene.root.Find("list")->Get<SceneView>();
    list->BindEvent(SceneView::SystemEvent::Back, [] { journal += "event "; });
    list->DoEvent(SceneView::SystemEvent::Back);
    // The reference keeps the scene object alive after it closes, so that Start can be called on
    // it below.
    const Ref scene = SceneControl::Instance<TestScene>();
    // Holds Store in preloading, so the journal ends with "close " and no second "open ".
    TestScene::waits = true;
    SceneControl::OpenScene(Store);
    // No frame has run since OpenScene, so the lobby is closed within that call and its view still
    // exists. The bound handler must stay silent from then on.
    list->DoEvent(SceneView::SystemEvent::Back);
    EXPECT_EQ(journal, "open event close ");
    EXPECT_FALSE(scene->Start([]() -> host::Routine { co_await host::NextFrame(); }()));
}

TEST_F(SceneTest, TasksAndRoutinesEndWithTheirState) {
    Go(Lobby);
    auto* scene = SceneControl::Instance<TestScene>();
    int stepCount = 0;
    scene->SetState(1);
    scene->AddStateTask([&] { ++stepCount; });
    scene->stateCloseListeners.Add([] { journal += "left "; });
    scene->Start([](int* stepCount) -> host::Routine {
        for (;; co_await host::NextFrame()) *stepCount += 100;
    }(&stepCount));
    player.Run();
    // The routine adds 100 as soon as it starts. The next frame adds another 100 from the routine
    // and 1 from the task: 201.
    EXPECT_EQ(stepCount, 201);
    // Opening a scene this way also ends the state, so the count stays at 201 and "left " is
    // written before "close ".
    scene->SetStateOpenScene(Store);
    player.Run(0.1);
    EXPECT_EQ(stepCount, 201);
    EXPECT_EQ(journal, "open left close open ");
}

TEST_F(SceneTest, EachHideNeedsShow) {
    Go(Lobby);
    auto& view = *player.scene.root.Find("LobbyScene")->Get<SceneView>();
    // Hides are counted: two hides less one show leave 1, so the view stays hidden.
    SceneControl::HideScene(), SceneControl::HideScene(), SceneControl::ShowScene();
    EXPECT_FALSE(view.IsShown());
    Go(Store);  // the next scene is hidden, too
    auto& nextView = *player.scene.root.Find("StoreScene")->Get<SceneView>();
    EXPECT_FALSE(nextView.IsShown());
    SceneControl::ShowScene(), SceneControl::ShowScene();
    EXPECT_TRUE(nextView.IsShown());
    {
        // The hider counts one hide, the reset clears it and HideScene counts a new one. The end
        // of the hider's scope must not cancel that newer hide, so the scene is still hidden after
        // the block.
        const SceneHider hider;
        SceneControl::ReSetHideCount();
        SceneControl::HideScene();
    }
    EXPECT_TRUE(SceneControl::IsHideScene());
    SceneControl::ShowScene();
    Go(Ingame);
    // Hiding is refused in Ingame, and the return value tells the caller so.
    EXPECT_FALSE(SceneControl::HideScene());
}

TEST_F(SceneTest, BackKeyReachesOnlyTopElement) {
    Go(Lobby);
    SceneControl::Back();
    EXPECT_EQ(journal, "open back ");
    // Presses back and reports whether the journal stayed the same. The comparison is with a fixed
    // text, so once a press gets through, later calls return false too; that is why the successful
    // press comes last.
    const auto isRefused = [] {
        SceneControl::Back();
        return journal == "open back ";
    };
    SceneControl::IsEnableBackButton = false;
    EXPECT_TRUE(isRefused());
    SceneControl::IsEnableBackButton = true;
    {
        const TouchLock lock;
        EXPECT_TRUE(isRefused());
    }
    // Here `true` blocks input and `false` releases it. The calls aren't counted, so one `false`
    // undoes both.
    SceneControl::EnabledEventSystem(true), SceneControl::EnabledEventSystem(true);
    EXPECT_TRUE(isRefused());
    SceneControl::EnabledEventSystem(false);
    EXPECT_FALSE(TouchLock::IsHeld());
    LoadingIndicator::Active();
    EXPECT_TRUE(isRefused());
    LoadingIndicator::Complete();
    Fade::Out({0, 0, 0, 1}, 0);
    // The fade needs frames to take effect, and again after Close before the back key works.
    player.Run(0.1);
    EXPECT_TRUE(isRefused());
    Fade::Close();
    player.Run(0.1);
    EXPECT_FALSE(isRefused());
}

}
