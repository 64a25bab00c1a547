/*
 * Changes screens in steps spread over several frames. OpenScene() closes the current scene,
 * creates the next one and starts its preloading. Once that has finished, Update() swaps the
 * layouts, opens the scene and runs the callbacks of the request. These steps share `state`, while
 * `requestCount` tells current callbacks from outdated ones. Hiding is counted separately, so it
 * can be nested and outlasts a scene change.
 */
#include "shell/scene/scene_control.h"

#include "engine_ext/hide.h"
#include "engine_ext/remote/www_file.h"
#include "foundation/log.h"
#include "foundation/preferences.h"
#include "host/canvas/group.h"
#include "host/draw/art.h"
#include "host/layout/layout.h"
#include "shell/find_layout.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/screen_lock.h"
#include "shell/overlay/wait.h"
#include "shell/popup/popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_root.h"
#include "shell/scene/touch_lock.h"
#include "shell/showcase.h"
#include "widgets/widget_view.h"

#include <map>

namespace velmorine {
namespace {

using host::SceneObject;

struct WaitData {
    SCENE_TYPE SceneId;
    SceneControl::Callback Callback, Changing;
};

struct State {
    bool isOpened = false;
    SCENE_TYPE previousScene = SCENE_TYPE::None, currentScene = SCENE_TYPE::None;
    Ref<SceneObject> object;
    std::unique_ptr<Scene> instance, next;  // the current scene, and the next one while it is loading
    OneShot<> onOpened;
    // Remains Idle during preloading, so a request at that time replaces the scene being loaded.
    // Preloaded and Loaded make new requests wait until Update() has completed the current one.
    enum { Idle, Preloaded, Loaded } loadState = Idle;
    std::optional<WaitData> queuedRequest;
    bool isNew = false, isSuspended = false, mustResume = false;
    int hideCount = 0;
} state;

std::vector<SCENE_TYPE> sceneStack;
std::map<SCENE_TYPE, std::function<std::unique_ptr<Scene>()>> factories;
// Closed scenes, kept until the next one is open, because their functions may still be running.
std::vector<std::unique_ptr<Scene>> closedScenes;
// These numbers only grow, so a saved copy that no longer matches belongs to something outdated.
int requestCount = 0, hideGeneration = 0;
std::optional<TouchLock> touchLock;

// Moves the scene out of `state` first, so SceneInstance() already returns null while Close()
// runs.
void CloseCurrentScene() {
    if (!state.instance) return;
    closedScenes.push_back(std::move(state.instance));
    closedScenes.back()->Close();
}

// Determines which scene to open, and updates `backStack`, the history for the back button.
SCENE_TYPE ResolveTargetScene(SCENE_TYPE requestedScene, bool isBackButton, std::vector<SCENE_TYPE>& backStack) {
    constexpr SCENE_TYPE lobby = SCENE_TYPE::Lobby;
    const auto resetToLobby = [&] { return backStack = {lobby}, lobby; };
    if (requestedScene < lobby) return requestedScene;
    if (requestedScene == lobby) return resetToLobby();
    // A song starts with an empty history, so going back from the first screen after it leads to
    // the lobby.
    if (requestedScene == SCENE_TYPE::Ingame) return backStack.clear(), requestedScene;
    if (!isBackButton) {  // the loading screen isn't added to the history
        // A scene that is already in the history keeps its place: with Lobby, SelectMusic, Store,
        // opening SelectMusic changes nothing.
        if (requestedScene != SCENE_TYPE::IngameLoading && !std::ranges::count(backStack, requestedScene))
            backStack.push_back(requestedScene);
        return requestedScene;
    }
    if (std::ranges::count(backStack, requestedScene))
        while (backStack.back() == requestedScene) backStack.pop_back();
    // With the history Lobby, SelectMusic, Store and Store open, going back to SelectMusic drops
    // Store and returns SelectMusic.
    if (!backStack.empty()) backStack.pop_back();
    // Skips the current scene, because going back must lead to a different one.
    while (!backStack.empty() && backStack.back() == state.currentScene) backStack.pop_back();
    // Going back never leads to the results: leaving Store with the history Result, Store leaves
    // only Result, which is replaced by Lobby.
    return backStack.empty() || backStack.back() == SCENE_TYPE::Result ? resetToLobby() : backStack.back();
}

// Replaces the old screen with the layout of the current scene. Returns null if the layout has no view.
SceneObject* LoadSceneObject() {
    const std::string name = SceneName[int(state.currentScene)];
    auto layoutRoot = host::LoadLayout(FindLayout(name));
    layoutRoot->name = name;
    if (SceneObject* oldObject = state.object) oldObject->SetActive(false), oldObject->Destroy();
    state.object = {};
    if (!layoutRoot->Get<SceneView>() && !layoutRoot->Get<WidgetView>())
        return Log("the layout {} has no SceneView or WidgetView", name), Showcase::hasLoadFailed = true, nullptr;
    SceneObject& object = SceneRoot::Parent().AddChild(std::move(layoutRoot));
    host::Scene::Get().StartNewComponents();
    return &object;
}

void OpenNextScene() {
    SceneObject* object = LoadSceneObject();
    LoadingIndicator::TranditionComplete();
    if (!object) return state.next.reset();
    state.object = object;
    // A screen that was loaded while the scene is hidden must start hidden too.
    if (state.hideCount > 0) EngineExtension::HideTransform(object);
    state.instance = std::move(state.next), state.isNew = true;
    state.instance->Open(object->Get<WidgetView>(), object->Get<SceneView>());
}

}

void SceneControl::Register(SCENE_TYPE type, Factory factory) { factories[type] = std::move(factory); }
bool SceneControl::IsRegistered(SCENE_TYPE type) { return factories.contains(type); }

void SceneControl::Open() {
    Close();
    state = {.isOpened = true};
    OpenChangingListener = OpenCompleteListener = {};
    ForceBackgroundLoading = false, IsEnableBackButton = true;
    EnabledEventSystem(false);
}

void SceneControl::Close() {
    if (!state.isOpened) return;
    state.isOpened = false;
    if (SceneObject* object = state.object) object->SetActive(false), object->Destroy();
    state.object = {};
    state.previousScene = state.currentScene = SCENE_TYPE::None;
    CloseCurrentScene();
    // This scene was never opened, so it is kept alive without a call to its Close().
    if (state.next) closedScenes.push_back(std::move(state.next));
    state = {};
    OpenChangingListener = OpenCompleteListener = {};
    ForceBackgroundLoading = false;
    // Makes the callback of an unfinished preload and the destructors of existing SceneHider
    // objects do nothing.
    ++requestCount, ++hideGeneration;
}

void SceneControl::EnabledEventSystem(bool isLock) {
    if (!isLock) touchLock.reset();
    else if (!touchLock) touchLock.emplace();
}

void SceneControl::OpenScene(SCENE_TYPE sceneId, Callback callback, Callback changing, bool isBackButton) {
    // Only one request can wait. Further ones are dropped together with their callbacks.
    if (state.queuedRequest) return;
    if (state.loadState != State::Idle) {
        state.queuedRequest = {sceneId, std::move(callback), std::move(changing)};
        return;
    }
    // Works on a copy, so that a request for an unregistered scene leaves the history unchanged.
    std::vector<SCENE_TYPE> backStack = sceneStack;
    const SCENE_TYPE target = ResolveTargetScene(sceneId, isBackButton, backStack);
    const auto foundFactory = factories.find(target);
    if (foundFactory == factories.end()) {
        Log("the screen {} isn't registered", SceneName[int(target)]);
        return LoadingIndicator::Complete();  // hides the indicator that the caller may have shown
    }
    sceneStack = std::move(backStack);
    // Reloading the current scene keeps the previous one, so PrevSceneId() still names a different
    // screen.
    if (target != state.currentScene) state.previousScene = state.currentScene;
    state.currentScene = target;
    CloseCurrentScene();
    if (state.next) closedScenes.push_back(std::move(state.next));
    if (state.object) state.object->Add<host::Group>([](host::Group& group) { group.touches = false; });
    state.onOpened = std::move(callback);

    // Saved before the callbacks run, because they may call OpenScene() themselves. If this is
    // request 5 and a listener makes request 6, the check below ends request 5 before it creates a
    // scene.
    const int requestNumber = ++requestCount;
    if (changing) changing();
    if (OpenChangingListener) OpenChangingListener();
    Preferences::Save();
    WWWFile::RemoveUnusedRamCacheAll();
    PresenterFactory::Clear();
    OnSceneChange();
    if (requestNumber != requestCount) return;  // a callback has requested another scene in the meantime
    state.next = foundFactory->second();
    // The callback may run immediately, as in the default OnPreload(), so it only sets a flag and
    // leaves the opening to Update().
    state.next->Preload([requestNumber] {
        if (requestNumber == requestCount) state.loadState = State::Preloaded;
    });
}

void SceneControl::Update() {
    // `instance` is null while the next scene is loading, so closed scenes are kept throughout
    // that time.
    if (state.loadState == State::Idle && state.instance) {
        closedScenes.clear();
        // Frees images that are no longer used, such as those of the old screen.
        if (std::exchange(state.isNew, false)) host::FreeUnusedArt();
    }
    if (state.loadState == State::Preloaded) {
        state.loadState = State::Loaded;
        OpenNextScene();
    }
    if (std::exchange(state.mustResume, false)) {
        state.isSuspended = false;
        if (state.instance) state.instance->AppResume();
    }
    // A scene can still be loaded while the app is suspended, but its callbacks and updates wait
    // until the app has resumed.
    if (state.isSuspended) return;
    const bool isCompleted = state.loadState == State::Loaded;
    if (isCompleted) {
        state.onOpened();
        if (OpenCompleteListener) OpenCompleteListener();
        // Set after the callbacks, so that a request made by them is queued and starts at the end
        // of this Update().
        state.loadState = State::Idle;
    }
    if (state.instance) state.instance->Update();
    if (!isCompleted || !state.queuedRequest) return;
    // The queue is emptied first, because OpenScene() ignores calls while a request is waiting.
    const WaitData nextRequest = *std::exchange(state.queuedRequest, {});
    OpenScene(nextRequest.SceneId, nextRequest.Callback, nextRequest.Changing);
}

// Offers the key to one handler after another until one takes it. The web page comes before the
// locks, so it can react even while they are held.
void SceneControl::Back() {
    if (HandleBackKey && HandleBackKey()) return;
    if (!IsEnableBackButton || TouchLock::IsHeld() || Wait::IsActive() || Fade::IsActive() ||
        LoadingIndicator::IsActive())
        return;
    if (Popup* popup = Popup::Focused()) return popup->OnBack();
    if (CloseMenu && CloseMenu()) return;
    if (state.instance) state.instance->Back();
}

void SceneControl::AppSuspend() {
    if (std::exchange(state.isSuspended, true)) return;
    if (state.instance) state.instance->AppSuspend();
}
void SceneControl::AppResume() { state.mustResume |= state.isSuspended; }

SCENE_TYPE SceneControl::CurrentSceneId() { return state.currentScene; }
SCENE_TYPE SceneControl::PrevSceneId() { return state.previousScene; }
bool SceneControl::IsOpened() { return state.isOpened; }
Scene* SceneControl::SceneInstance() { return state.instance.get(); }
const std::vector<SCENE_TYPE>& SceneControl::SceneStack() { return sceneStack; }

// Only the first of several nested calls hides the screen. After two calls the count is 2, so one
// ShowScene() lowers it to 1 and changes nothing else, and the second shows the screen.
bool SceneControl::HideScene() {
    if (IsCurrentScene(SCENE_TYPE::Ingame)) return false;
    if (++state.hideCount > 1) return true;
    if (SceneObject* object = state.object) EngineExtension::HideTransform(object);
    HideSceneLayout();
    return true;
}

void SceneControl::ShowScene() {
    if (state.hideCount > 0) --state.hideCount;
    if (state.hideCount > 0) return;
    if (SceneObject* object = state.object) EngineExtension::ShowTransform(object);
    ShowSceneLayout();
}

void SceneControl::ReSetHideCount() { state.hideCount = 0, ++hideGeneration; }
bool SceneControl::IsHideScene() { return state.hideCount > 0; }

// A screen without a SceneView has no canvases to switch, but the screen lock and the listener are
// still notified.
static void SetSceneLayoutVisible(bool isVisible) {
    ScreenLock::Notify(SceneControl::SCREEN_LOCK, !isVisible);
    SceneView* view = state.object ? state.object->Get<SceneView>() : nullptr;
    if (view) isVisible ? view->ShowCanvases() : view->HideCanvases();
    if (SceneControl::OnSceneLayout) SceneControl::OnSceneLayout(isVisible);
}
void SceneControl::ShowSceneLayout() { SetSceneLayoutVisible(true); }
void SceneControl::HideSceneLayout() { SetSceneLayoutVisible(false); }

// -1 never matches, because `hideGeneration` starts at 0. If it was 3 here and a reset has made it
// 4, the destructor leaves the count alone, since it may now belong to newer objects.
SceneHider::SceneHider() : generation_(SceneControl::HideScene() ? hideGeneration : -1) {}
SceneHider::~SceneHider() {
    if (generation_ == hideGeneration) SceneControl::ShowScene();
}

}
