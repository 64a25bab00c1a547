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
    static void Update();  // must be called every frame

    // Opens a scene. Calls `changing` just before the scene starts loading, and `callback` when it is open. While
    // another scene is opening, the request may replace the earlier one, be delayed or be ignored.
    static void OpenScene(SCENE_TYPE sceneId, Callback callback = {}, Callback changing = {},
                          bool isBackButton = false);

    static void Back();  // lets the open web page, popup or menu handle the back key, or else the scene
    static void AppSuspend();
    static void AppResume();

    static SCENE_TYPE CurrentSceneId();
    static SCENE_TYPE PrevSceneId();
    static bool IsCurrentScene(SCENE_TYPE scene) { return CurrentSceneId() == scene; }
    static bool IsOpened();
    static Scene* SceneInstance();  // returns null while a scene is loading
    template <class S> static S* Instance() { return dynamic_cast<S*>(SceneInstance()); }
    static const std::vector<SCENE_TYPE>& SceneStack();  // returns the history for the back button

    // Hides the scene, for example behind a popup. Each successful call to HideScene needs a matching call to
    // ShowScene; a SceneHider object takes care of this.
    static bool HideScene();  // returns false during a song, when the scene can't be hidden
    static void ShowScene();
    static void ReSetHideCount();
    static bool IsHideScene();
    static void ShowSceneLayout();  // shows the scene's canvases and, in some scenes, the top bar's effects
    static void HideSceneLayout();

    static void EnabledEventSystem(bool isLock);  // true blocks touches and the back key; false removes this lock
    static inline bool IsEnableBackButton = true;
    static inline bool ForceBackgroundLoading = false;  // true while the lobby reloads, so that it keeps its background

    // Set by higher layers, which this class can't include.
    static inline Callback OpenChangingListener, OpenCompleteListener;
    // Called when a scene change begins, so that listeners can free what the old scene used.
    static inline host::Listeners<> OnSceneChange;
    static inline std::function<void(bool isShown)> OnSceneLayout;
    // Lets an open web page handle the back key; returns false if there is none.
    static inline std::function<bool()> HandleBackKey;
    // Closes the menus of the top bar; returns false if none was open.
    static inline std::function<bool()> CloseMenu;

private:
    using Factory = std::function<std::unique_ptr<Scene>()>;
    static void Register(SCENE_TYPE type, Factory factory);
};

// Hides the scene while this object exists.
class SceneHider {
public:
    SceneHider();
    SceneHider(const SceneHider&) = delete;
    ~SceneHider();

private:
    // Used to detect whether the hide count has been reset since this object hid the scene. In that case, the
    // destructor must not show the scene. -1 if the scene couldn't be hidden.
    int generation_;
};

}
