#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/scene/scene.h"

namespace velmorine {

class TitleView : public SceneView {
public:
    enum class TouchEvent { Start, Setting, Retry };
    Ref<host::Text> status, version, user, trouble;
    Ref<host::Image> gauge;
    Ref<host::SceneObject> loading, ready;  // either shows
    Ref<host::SceneObject> touch, retry;    // and in the second, one of these

    static void Fields(auto& f) {
        using T = TitleView;
        SceneView::Fields(f), f("status", &T::status), f("version", &T::version), f("user", &T::user);
        f("trouble", &T::trouble);
        f("gauge", &T::gauge), f("loading", &T::loading), f("ready", &T::ready), f("retry", &T::retry);
        f("touch", &T::touch);
        f("OnStart", &T::Send<TouchEvent::Start>), f("OnSetting", &T::Send<TouchEvent::Setting>);
        f("OnRetry", &T::Send<TouchEvent::Retry>);
    }

private:
    template <TouchEvent event> void Send() { DoEvent(event); }
};

// A first title, until the game has its whole way in: it opens the game's data, signs the player in by itself, and
// leads to the songs. Who can't be signed in is told why, and may try again.
class TitleScene : public Scene {
    void OnOpen() override;
    void OnBack() override;
    host::Routine Prepare();
    host::Async<bool> SignsIn();
    host::Async<bool> OpenData();
    void Begin();

    Ref<TitleView> view;
    bool isReady = false, isIn = false;
};

}
