#pragma once
#include "shell/scene/scene.h"

#include <optional>

namespace velmorine {

// Opens scenes, one at a time, and updates the current one.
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
    static void Update();  // call every frame

    // While a scene is being preloaded, a new request replaces it. After that, one further request is queued until the
    // scene is open, and others are ignored. `changing` is called just before the new scene is prepared, and `callback`
    // once it is open.
    static void OpenScene(SCENE_TYPE sceneId, Callback callback = {}, Callback changing = {},
                          bool isBackButton = false);

    static void Back();  // sends the back key to the topmost web page, popup, menu or scene
    static void AppSuspend();
    static void AppResume();

    static SCENE_TYPE CurrentSceneId();
    static SCENE_TYPE PrevSceneId();
    static bool IsCurrentScene(SCENE_TYPE scene) { return CurrentSceneId() == scene; }
    static bool IsOpened();
    static Scene* SceneInstance();  // null while a scene is loading
    template <class S> static S* Instance() { return dynamic_cast<S*>(SceneInstance()); }
    static const std::vector<SCENE_TYPE>& SceneStack();  // history for the back button

    // Hides the scene while something covers it completely, to save drawing time. Each HideScene call needs a matching
    // ShowScene, so prefer a SceneHide object.
    static bool HideScene();  // false during a song, when the scene can't be hidden
    static void ShowScene();
    static void ReSetHideCount();
    static bool IsHideScene();
    static void ShowSceneLayout();  // shows the scene's canvases and the top bar's effects
    static void HideSceneLayout();

    static void EnabledEventSystem(bool isLock);  // true blocks all touches; in routines, use TouchLock instead
    static inline bool IsEnableBackButton = true;
    static inline bool ForceBackgroundLoading = false;  // set by the lobby while it reopens itself

    // Hooks for higher layers. Open() and Close() reset OpenChangingListener and OpenCompleteListener.
    static inline Callback OpenChangingListener, OpenCompleteListener;
    static inline host::Listeners<> OnSceneChange;  // listeners release resources that only the old scene needed
    static inline std::function<void(bool isShown)> OnSceneLayout;
    static inline std::function<bool()> HandleBackKey;  // lets an open web page handle the back key; true if handled
    static inline std::function<bool()> CloseMenu;      // closes the top bar's menu and details; true if any were open

private:
    using Factory = std::function<std::unique_ptr<Scene>()>;
    static void Register(SCENE_TYPE type, Factory factory);
};

// Hides the scene while this object exists.
class SceneHide {
public:
    SceneHide();
    SceneHide(const SceneHide&) = delete;
    ~SceneHide();

private:
    int generation_;  // detects whether ReSetHideCount has been called since
};

}
