/*
 * Connects the title jack event's scene callbacks to its ranking view.
 */
#pragma once
#include "screens/events/title_jack/title_jack_event_view.h"
#include "shell/scene/scene.h"

namespace velmorine {

class TitleJackEventScene : public Scene {
    void OnPreload(std::function<void()> callback) override;
    void OnOpen() override;
    void OnLayout() override;
    void OnBack() override;

    /* The cast is unchecked, so the scene's view must be a TitleJackEventView. */
    TitleJackEventView& view() const { return static_cast<TitleJackEventView&>(*SceneViewComponent); }
    host::Routine UpdateRanking();
};

}
