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

    // Opens a scene. `changing` is called just before the scene is prepared, and `callback` when it is open. If another
    // scene is already being opened, the request may be delayed or ignored.
    static void OpenScene(SCENE_TYPE sceneId, Callback callback = {}, Callback changing = {},
                          bool isBackButton = false);

    static void Back();  // does what the back key does: closes the topmost web page, popup or menu, or leaves the scene
    static void AppSuspend();
    static void AppResume();

    static SCENE_TYPE CurrentSceneId();
    static SCENE_TYPE PrevSceneId();
    static bool IsCurrentScene(SCENE_TYPE scene) { return CurrentSceneId() == scene; }
    static bool IsOpened();
    static Scene* SceneInstance();  // returns null while a scene is loading
    template <class S> static S* Instance() { return dynamic_cast<S*>(SceneInstance()); }
    static const std::vector<SCENE_TYPE>& SceneStack();  // returns the history for the back button

    // Hides the scene, for example behind a popup. Each call of HideScene must be followed by one of ShowScene; a
    // SceneHide object does this automatically.
    static bool HideScene();  // returns false if the scene can't be hidden, because a song is running
    static void ShowScene();
    static void ReSetHideCount();
    static bool IsHideScene();
    static void ShowSceneLayout();  // shows the scene's contents and the effects of the top bar
    static void HideSceneLayout();

    static void EnabledEventSystem(bool isLock);  // true blocks all touches and the back key; false allows them
    static inline bool IsEnableBackButton = true;
    static inline bool ForceBackgroundLoading = false;  // the lobby sets this while it opens itself again

    // Callbacks for code that this class can't include.
    static inline Callback OpenChangingListener, OpenCompleteListener;
    // Called when another scene opens, so that listeners can free what the old scene needed.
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
class SceneHide {
public:
    SceneHide();
    SceneHide(const SceneHide&) = delete;
    ~SceneHide();

private:
    // Identifies the period in which the scene was hidden; -1 if it couldn't be hidden. ReSetHideCount() starts a new
    // period, and this object must then no longer show the scene.
    int generation_;
};

}
