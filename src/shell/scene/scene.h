#pragma once
#include "host/canvas/listeners.h"
#include "shell/scene/scene_type.h"
#include "shell/scene/scene_view.h"

#include <set>

namespace velmorine {

class WidgetView;

// Controls a screen, from preloading until the next screen is requested. To add a screen, add it to scene_type.h and
// create its layout, such as "LobbyScene.xml", in any layout folder. The root must be a SceneView or WidgetView. Then
// write a class and register it:
//     class LobbyScene : public Scene { … };
//     SceneControl::Register<LobbyScene>(SCENE_TYPE::Lobby);
class Scene : public Object {
public:
    ~Scene() override;
    void Open(WidgetView* mainView, SceneView* sceneView);
    void Close();
    void Preload(std::function<void()> callback) { OnPreload(std::move(callback)); }
    void Layout() { OnLayout(); }
    void Update();
    void Back() { OnBack(); }
    void AppSuspend() { OnAppSuspend(); }
    void AppResume() { OnAppResume(); }

    int State() const { return state_; }
    bool IsOpened() const { return !isOver_ && (MainViewComponent || SceneViewComponent); }
    const std::set<std::string>& Capabilities() const { return capabilities; }

    // Opens another scene. To go back, use `SetStateOpenScene(SceneControl::PrevSceneId(), true)`.
    void SetStateOpenScene(SCENE_TYPE sceneType, bool isBackButton = false, std::function<void()> callback = {},
                           std::function<void()> changing = {});

protected:
    virtual void OnOpen() {}
    virtual void OnClose() {}
    virtual void OnLayout() {}
    virtual void OnUpdate() {}
    virtual void OnBack() {}
    virtual void OnAppSuspend() {}
    virtual void OnAppResume() {}
    // Loads what the scene needs, then calls `callback`. The previous screen remains visible until then.
    virtual void OnPreload(std::function<void()> callback) { callback(); }

    // Switches to `state`, a value of the scene's own enumeration. This ends the tasks of the previous state, so add
    // new tasks afterwards:
    //     SetState(STATE::Loading), AddStateTask([this] { … }), stateCloseListeners.Add([this] { … });
    template <class S> void SetState(S state) { EnterState(static_cast<int>(state)); }
    // Runs the task every frame until the state changes.
    int AddStateTask(std::function<void()> task) { return stateTasks.Add(std::move(task)); }
    void RemoveStateTask(int id) { stateTasks.Remove(id); }
    void ResetStateTask(std::function<void()> task) { stateTasks.Clear(), stateTasks.Add(std::move(task)); }

    Ref<host::Job> Start(host::Routine routine);  // starts a coroutine that is cancelled when the scene closes

    host::Listeners<> stateTasks, stateCloseListeners;
    Ref<WidgetView> MainViewComponent;
    Ref<SceneView> SceneViewComponent;
    std::set<std::string> capabilities;  // "topView" if the top bar's effects must be hidden together with the scene

private:
    void EnterState(int state);
    void CloseState();
    void StopRoutines();
    int state_ = 0;
    bool isOver_ = false;
};

}
