#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "screens/stage/demo_play.h"
#include "shell/scene/scene.h"

namespace velmorine {

class DemoLoadingView : public SceneView {
public:
    Ref<host::Text> title;
    Ref<host::Image> gauge;
    static void Fields(auto& f) {
        SceneView::Fields(f), f("title", &DemoLoadingView::title);
        f("gauge", &DemoLoadingView::gauge);
    }
};

// Loads what is chosen, and then opens the play.
class DemoLoadingScene : public Scene {
    void OnOpen() override;
    host::Routine Load();
};

}
