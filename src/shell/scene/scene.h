#pragma once
#include "host/canvas/listeners.h"
#include "shell/scene/scene_type.h"
#include "shell/scene/scene_view.h"

#include <set>

namespace velmorine {

class WidgetView;

// What governs one screen, from its preload until another one opens. A new screen is a layout "LobbyScene.xml" in
// any folder, with a SceneView (or a WidgetView) as its root, a class, and a line that registers it:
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

    // A scene that leaves its states, and asks for another one. Back is `SetStateOpenScene(PrevSceneId, true)`.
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
    // Before its layout is read, while the old screen still shows: fetches what it needs, and then calls back.
    virtual void OnPreload(std::function<void()> callback) { callback(); }

    // A number of an enumeration of its own. Ends the tasks of the state before; those of the new one come after it:
    //     SetState(STATE::Loading), AddStateTask([this] { … }), stateClose.Add([this] { … });
    template <class S> void SetState(S state) { EnterState(static_cast<int>(state)); }
    int AddStateTask(std::function<void()> task) { return stateTask.Add(std::move(task)); }  // runs each frame
    void RemoveStateTask(int id) { stateTask.Remove(id); }
    void ResetStateTask(std::function<void()> task) { stateTask.Clear(), stateTask.Add(std::move(task)); }

    Ref<host::Job> Start(host::Routine routine);  // ends with the scene, and does not begin after it

    host::Listeners<> stateTask, stateClose;
    Ref<WidgetView> MainViewComponent;
    Ref<SceneView> SceneViewComponent;
    std::set<std::string> capabilities;  // "topView": it stands under the top bar

private:
    void EnterState(int state);
    void CloseState();
    void StopRoutines();
    int state_ = 0;
    bool isOver_ = false;
};

}
