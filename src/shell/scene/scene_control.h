#pragma once
#include "shell/scene/scene.h"

#include <optional>

namespace velmorine {

// Changes the screens, one at a time, and drives the one that is open.
class SceneControl {
public:
    using SCENE_TYPE = velmorine::SCENE_TYPE;
    using Callback = std::function<void()>;
    static constexpr int SCREEN_LOCK = 7775;

    template <class S> static void Register(SCENE_TYPE type) {
        Register(type, [] { return std::unique_ptr<Scene>(std::make_unique<S>()); });
    }
    static bool IsRegistered(SCENE_TYPE type);

    static void Open();
    static void Close();
    static void Update();  // each frame

    // While a scene loads, one further request waits for its turn, and others are dropped. `callback` runs once the new
    // scene is open, `changing` right before it is prepared.
    static void OpenScene(SCENE_TYPE sceneId, Callback callback = {}, Callback changing = {},
                          bool isBackButton = false);

    static void Back();  // the back key: to the popup on top, or the scene
    static void AppSuspend();
    static void AppResume();

    static SCENE_TYPE CurrentSceneId();
    static SCENE_TYPE PrevSceneId();
    static bool IsCurrentScene(SCENE_TYPE scene) { return CurrentSceneId() == scene; }
    static bool IsOpened();
    static Scene* SceneInstance();  // null while a scene loads
    template <class S> static S* Instance() { return dynamic_cast<S*>(SceneInstance()); }
    static const std::vector<SCENE_TYPE>& SceneStack();  // the way back

    // While something covers the whole scene, it need not be drawn. Each HideScene wants its ShowScene: use a
    // SceneHide.
    static bool HideScene();  // whether it counts: a play is never hidden
    static void ShowScene();
    static void ReSetHideCount();
    static bool IsHideScene();
    static void ShowSceneLayout();  // what else belongs to the scene, such as the top bar
    static void HideSceneLayout();

    static void EnabledEventSystem(bool isLock);  // true: nothing can be touched. A routine holds a TouchLock instead
    static inline bool IsEnableBackButton = true;
    static inline bool ForceBackgroundLoading = false;  // the lobby's note to itself, while it opens itself anew

    // For those who stand higher. Open() and Close() clear the first two.
    static inline Callback OpenChangingListener, OpenCompleteListener;
    static inline host::Listeners<> OnSceneChange;  // what only the old scene needed can go
    static inline std::function<void(bool isShown)> OnSceneLayout;
    static inline std::function<bool()> TakeBackKey;  // true if a page of the web took it: it lies above all else
    static inline std::function<bool()> CloseMenu;    // of the bar above the scenes. True if one was open

private:
    using Factory = std::function<std::unique_ptr<Scene>()>;
    static void Register(SCENE_TYPE type, Factory factory);
};

// Hides the scene for as long as it exists.
class SceneHide {
public:
    SceneHide();
    SceneHide(const SceneHide&) = delete;
    ~SceneHide();

private:
    int generation_;  // it is worthless once the count was set to zero
};

}
