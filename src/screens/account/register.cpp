#include "host/layout/layout.h"
#include "screens/account/title_scene.h"
#include "screens/register.h"
#include "shell/scene/scene_control.h"

namespace velmorine {

void RegisterAccountScreens() {
    host::Register<TitleView>("TitleView");
    SceneControl::Register<TitleScene>(SCENE_TYPE::Title);
}

}
