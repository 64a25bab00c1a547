/*
 * Declares the demo's result scene and its view, whose texts are bound by name through Fields.
 */
#pragma once
#include "host/canvas/text.h"
#include "shell/scene/scene.h"

namespace velmorine {

// How the last play went.
class DemoResultView : public SceneView {
public:
    Ref<host::Text> title, score, combo, praise;
    // The order has to match the array in Started, which runs from MissCount to SPerfectCount.
    std::vector<Ref<host::Text>> counts;  // by JUDGEMENT
    void Started() override;
    void PlayAgain();
    static void Fields(auto& f) {
        using T = DemoResultView;
        SceneView::Fields(f), f("title", &T::title), f("score", &T::score), f("combo", &T::combo);
        f("praise", &T::praise), f("counts", &T::counts), f("PlayAgain", &T::PlayAgain);
    }
};

class DemoResultScene : public Scene {
    void OnOpen() override;
    void OnBack() override;
};

}
