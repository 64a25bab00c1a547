/*
 * Registers the components of the demo screens by name and assigns a demo scene to each step of a
 * play, from song selection through loading and the song to the result.
 */
#include "host/layout/layout.h"
#include "play/demo/ingame_scene.h"
#include "play/demo/loading_scene.h"
#include "play/demo/result_scene.h"
#include "play/demo/songs_scene.h"
#include "shell/scene/scene_control.h"

namespace velmorine {

void RegisterPlay() {
    using host::Register;
    RegisterPlayScreen();
    Register<DemoSongsView>("DemoSongsView"), Register<DemoSongRow>("DemoSongRow");
    Register<DemoLoadingView>("DemoLoadingView"), Register<DemoResultView>("DemoResultView");
    SceneControl::Register<DemoSongsScene>(SCENE_TYPE::SelectMusic);
    SceneControl::Register<DemoLoadingScene>(SCENE_TYPE::IngameLoading);
    SceneControl::Register<DemoIngameScene>(SCENE_TYPE::Ingame);
    SceneControl::Register<DemoResultScene>(SCENE_TYPE::Result);
}

}
