/*
 * Supplies the fixture that the drawing tests share. A test adds notes and changes `setup`, calls
 * `Start` to open the chart and create renderer and session, and then alternates touches with
 * `RunTo`. `AddNote` places a note 0.1 s before its tap time, so one to be tapped at 2 s lies at
 * tick 912. `now` is the song time in seconds, which a further `Start` doesn't reset.
 */
#pragma once
#include "host/layout/layout.h"
#include "native/chart/seq.h"
#include "native/chart/seq_context.h"
#include "native/chart_builder.h"
#include "play/drawing/ingame_renderer.h"
#include "play/rules/auto_player.h"
#include "support/player.h"
#include "widgets/register.h"

#include <gtest/gtest.h>

#include <optional>

namespace velmorine {

// Plays and draws a chart: either that of a real song, or one created by the test, with 13 lanes and 480 ticks per
// second.
class IngameRendererTest : public testing::Test {
protected:
    IngameRendererTest() {
        RegisterWidgets(), RegisterPlayDrawing();
        seq::seq_open(1, 1, 1);
        chart.Track(28800).Text("layout 113").Tempo(0, 1'000'000).Track(28800);
        setup.flags.IsLogin = true;
        setup.cards[0] = IngameCard{.Score = 1000, .Energy = 10'000};
    }
    // Closes in reverse order of creation, as the session was built on the context and the context
    // was opened after `seq_open`.
    ~IngameRendererTest() override { session.reset(), context.Close(), seq::seq_close(); }

    // `sec` is the time at which the note should be tapped, in seconds.
    void AddNote(float sec, int lane, int kind = 0) { chart.Note(std::lround((sec - 0.1f) * 480), lane, kind, 0, 1); }
    void Start(const std::string& song = "") {
        ASSERT_TRUE(song.empty() ? context.OpenFromMemory(chart.Bytes())
                                 : context.OpenFromUri("file://" SOURCES "/build/assets/songs/" + song + ".seq"));
        renderer = player.scene.root.AddChild(host::LoadLayout("play/renderer")).Get<IngameRenderer>();
        ASSERT_TRUE(renderer);
        session.emplace(setup, context, renderer->Field, *renderer);
        renderer->Load(*session);
    }

    void RunTo(float end) {
        // Advances in whole frames, so `now` can end up to one frame past `end`. If `end` has
        // already been reached, nothing runs.
        for (; now < end; now += kFrame) {
            const auto clock = PlayClock::At(context, now, kFrame);
            session->Update(clock, autoPlayer ? autoPlayer->Play(clock) : std::span<const PlayTouch>(touches));
            renderer->EndRender(*session, clock);
            player.Run();
            // The session has now seen each touch once in its current phase. An ended touch is
            // removed and a new one becomes stationary, so that a press or release counts in a
            // single frame.
            std::erase_if(touches, [](auto& touch) { return touch.phase == TouchPhase::Ended; });
            for (auto& touch : touches) touch.phase = TouchPhase::Stationary;
        }
    }
    // Needs `renderer` for the position of the lane, so call `Start` first. Replaces any earlier
    // touch.
    void TouchDown(int lane) {
        touches = {{.fingerId = 1, .phase = TouchPhase::Began, .pos = renderer->Field.Lanes.BottomCenPos[lane]}};
    }
    // Only marks the touch, which must exist. The next frame of `RunTo` delivers the release.
    void TouchUp() { touches[0].phase = TouchPhase::Ended; }

    // Returns the number of active objects with this name.
    int CountActive(std::string_view name) { return Count(player.scene.root, name); }
    template <class T> T& Get(std::string_view name) { return *player.scene.root.Find(name)->Get<T>(); }

    static constexpr float kFrame = 1 / 60.f;
    Player player;
    ChartBuilder chart;
    PlaySetup setup;
    SeqContext context;
    IngameRenderer* renderer = nullptr;
    std::optional<PlaySession> session;
    // Once set, its touches are used in place of those in `touches`.
    std::optional<AutoPlayer> autoPlayer;
    std::vector<PlayTouch> touches;
    float now = 0;

private:
    static int Count(host::SceneObject& object, std::string_view name) {
        // Skips the whole subtree, so an active object below an inactive one doesn't count.
        if (!object.isSelfActive()) return 0;
        int count = object.name == name;
        for (auto& child : object.children()) count += Count(*child, name);
        return count;
    }
};

}
