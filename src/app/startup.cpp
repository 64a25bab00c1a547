/*
 * Ties the life of the game to a component in the loaded layout, which opens, updates and closes
 * SystemControl. `instance_` marks the component in charge, and only that one updates the systems
 * or closes them when destroyed. For a restart, Restarter counts frames: it closes the game,
 * destroys the Startup object, later loads the layout again and finally reports completion.
 */
#include "app/startup.h"

#include "host/canvas/canvas.h"
#include "host/layout/layout.h"
#include "masterdata/asset_control.h"
#include "network/network_control.h"
#include "shared_ui/view_control.h"
#include "shell/answer.h"
#include "shell/scene/scene_control.h"
#include "shell/system_control.h"

namespace velmorine {

void Startup::Load() { host::Scene::Get().root.AddChild(host::LoadLayout("app/Application")); }

void Startup::OnCreated() {
    if (enabled) instance_ = this;
}

void Startup::OnStarted() {
    if (!enabled || StartSceneType == SCENE_TYPE::None) return;
    SystemControl::Open();
    SystemControl::Start(StartSceneType);
}

void Startup::Update() {
    if (instance_ == this) SystemControl::Update();
    if (background) background->visible = SceneControl::IsHideScene();
}

void Startup::OnDestroyed() {
    // During a restart, Restarter has already closed the systems before it destroys this object.
    if (Restart::IsRestarting || instance_ != this) return;
    instance_ = {};
    SystemControl::Close();
}

void Startup::Close() {
    SceneControl::Close();
    AssetControl::Close();
    ViewControl::Close();
    NetworkControl::Close();
    SystemControl::Close();
}

void Startup::SetDragThreshold(bool isSelectMusicScene) {
    auto& canvas = host::Canvas::Get();
    // Dividing by the scale keeps the distance on the screen the same: at scale 2, a threshold of
    // 20 becomes 10.
    canvas.dragThreshold = float(isSelectMusicScene ? SelectMusicDragVal : DragVal) / canvas.scale;
}

// Restarts the game from its own Update() instead of immediately, because the code that requested the restart is still
// running.
void Restarter::Update() {
    // The count is increased after it is read, so the first call runs case 0 and the tenth runs
    // case 9.
    switch (FrameCount++) {
        case 0: {
            // Presenters and dropped callbacks must not return results while the game closes.
            const CancelDroppedCallbacks guard;
            host::Scene::Get().routines.StopAll();
            SystemControl::Close();
            if (Startup* startup = Startup::Instance()) startup->object().DestroyNow();
            break;
        }
        case 9: Startup::Load(); break;
        case 29:
            Restart::Complete();
            object().Destroy();
            break;
        default: break;
    }
}

}
