/*
 * Runs the life cycle of a scene and of the states within it. Open() connects view events to the
 * scene's handlers, Update() runs the current state's tasks each time it is called, and Close()
 * undoes the connections. Routines begun with Start() belong to the scene and stop with it.
 */
#include "shell/scene/scene.h"

#include "basic/asset_path_control.h"
#include "basic/local_config.h"
#include "host/canvas/canvas.h"
#include "host/object/scene.h"
#include "shell/scene/scene_control.h"
#include "widgets/widget_view.h"

namespace velmorine {

// Open() adds handlers under these keys and Close() removes them by the same keys, leaving the
// main view's other events alone.
static constexpr int mainBackEventKey = 10001, mainSuspendEventKey = 10002, mainResumeEventKey = 10003;

static void RemoveEventsInTree(host::SceneObject& object) {
    for (auto& component : object.components())
        if (auto* view = dynamic_cast<View*>(component.get())) view->RemoveEvents();
    for (auto& child : object.children()) RemoveEventsInTree(*child);
}

Scene::~Scene() { StopRoutines(); }
void Scene::StopRoutines() {
    // The host scene may already be gone when the destructor calls this.
    if (host::Scene::Exists()) host::Scene::Get().routines.StopOwnedBy(*this);
}

void Scene::Open(WidgetView* mainView, SceneView* sceneView) {
    MainViewComponent = mainView, SceneViewComponent = sceneView;
    if (mainView) {
        mainView->AddEvent(mainBackEventKey, [this](int, host::SceneObject*) { OnBack(); });
        mainView->AddEvent(mainSuspendEventKey, [this](int, host::SceneObject*) { OnAppSuspend(); });
        mainView->AddEvent(mainResumeEventKey, [this](int, host::SceneObject*) { OnAppResume(); });
    }
    if (sceneView) {
        sceneView->BindEvent(SceneView::SystemEvent::Layout, [this] { OnLayout(); });
        sceneView->BindEvent(SceneView::SystemEvent::Back, [this] {
            host::Canvas::Get().IgnoreSecondPress();  // the second click of a double click must not go back again
            OnBack();
        });
        sceneView->BindEvent(SceneView::SystemEvent::AppSuspend, [this] { OnAppSuspend(); });
        sceneView->BindEvent(SceneView::SystemEvent::AppResume, [this] { OnAppResume(); });
    }
    // OnOpen() runs before the first OnLayout(), so layout code can rely on what OnOpen() has set
    // up.
    OnOpen();
    OnLayout();
}

// Ends the scene. During a scene change, its screen remains until the next one opens, so its views still exist.
void Scene::Close() {
    // Set first, because close listeners or OnClose() may call Start(), which would otherwise
    // begin a routine after StopRoutines() has run.
    isOver_ = true;
    StopRoutines();
    CloseState();
    OnClose();
    if (SceneViewComponent) RemoveEventsInTree(SceneViewComponent->object());
    for (int key : {mainBackEventKey, mainSuspendEventKey, mainResumeEventKey})
        if (MainViewComponent) MainViewComponent->RemoveEvent(key);
}

void Scene::Update() {
    OnUpdate();
    stateTasks();
}

void Scene::EnterState(int state) {
    // Changed before CloseState(), so the old state's close listeners already see the new number.
    state_ = state;
    CloseState();
}

void Scene::CloseState() {
    stateTasks.Clear();
    // Moved out before the call, so a listener added while these run is kept for the next close.
    auto closeListeners = std::exchange(stateCloseListeners, {});
    closeListeners();
}

void Scene::SetStateOpenScene(SCENE_TYPE sceneType, bool isBackButton, std::function<void()> callback,
                              std::function<void()> changing) {
    if (LocalConfig::ENABLE_STREAMING_MODE) AssetPathControl::EmptySoundDirectory();
    // Ends the current state, including its tasks and close listeners, before the scene change is
    // requested.
    EnterState(-1);
    SceneControl::OpenScene(sceneType, std::move(callback), std::move(changing), isBackButton);
}

// Returns an empty Ref once the scene is over. Passing `this` as the owner lets StopRoutines()
// find the routine.
Ref<host::Job> Scene::Start(host::Routine routine) {
    return isOver_ ? Ref<host::Job>() : host::Scene::Get().routines.Start(std::move(routine), {}, this);
}

}
