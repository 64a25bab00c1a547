/*
 * Declares the demo's song selection: a scene, its view with the song list, and the component for
 * one row.
 */
#pragma once
#include "host/canvas/button.h"
#include "host/canvas/list.h"
#include "host/canvas/text.h"
#include "screens/stage/demo_play.h"
#include "shell/scene/scene.h"

namespace velmorine {

struct DemoSongRow : host::Component {
    // Points to the song instead of copying it. Play dereferences it, so the list has to fill the
    // row before a button can be pressed.
    const DemoPlay::Song* song = nullptr;
    Ref<host::Text> title, mood;
    void Play(host::Button& difficulty);
    static void Fields(auto& f) {
        f("title", &DemoSongRow::title), f("mood", &DemoSongRow::mood), f("Play", &DemoSongRow::Play);
    }
};

// Offers the songs in their three difficulties.
class DemoSongsView : public SceneView {
public:
    Ref<host::List> songs;
    void Started() override;
    void OpenOptions();
    static void Fields(auto& f) {
        SceneView::Fields(f), f("songs", &DemoSongsView::songs), f("OpenOptions", &DemoSongsView::OpenOptions);
    }
};

class DemoSongsScene : public Scene {
    void OnOpen() override;
    void OnBack() override;
};

}
