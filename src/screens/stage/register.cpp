/*
 * Registers the views and scenes for loading, playing and results, so that they can be created by
 * name or scene type; run it before opening one of these scenes.
 */
#include "screens/register.h"

#include "host/layout/layout.h"
#include "screens/stage/ingame_scene.h"
#include "screens/stage/loading_scene.h"
#include "screens/stage/result/register.h"
#include "shell/scene/scene_control.h"

namespace velmorine {

void RegisterStageScreens() {
    using host::Register;
    Register<IngameLoadingView>("IngameLoadingView");
    SceneControl::Register<IngameLoadingScene>(SCENE_TYPE::IngameLoading);
    SceneControl::Register<IngameScene>(SCENE_TYPE::Ingame);
    RegisterResult();
}

}
