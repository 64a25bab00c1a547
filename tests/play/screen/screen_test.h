#pragma once
#include "host/device/device.h"
#include "native/chart/seq.h"
#include "native/chart_builder.h"
#include "native/platform_clock.h"
#include "native/vorbis_writer.h"
#include "play/loading/game_control.h"
#include "play/screen/ingame_view.h"
#include "shell/shell_test.h"

namespace velmorine {

struct SoundLoop : host::Component {
    void Update() override { MinaAudio::Update(); }
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }
};

struct ChartsOnGameClock {  // charts and sounds follow the game's clock, which tests can advance
    ChartsOnGameClock() {
        PlatformClock::now = [] { return host::Clock::realTime; };
    }
    ~ChartsOnGameClock() { PlatformClock::now = originalClock; }
    decltype(PlatformClock::now) originalClock = PlatformClock::now;
};

// Plays a small chart on the real play screen.
struct ScreenTest : ChartsOnGameClock, ShellTest {
    ScreenTest() {
        seq::seq_open(2, 2, 2);
        player.scene.root.Add<SoundLoop>();
        host::Device::hasLocalServer = host::Device::multiTouch = true;
        chart.Track(4320).Text("layout 113").Note(96, 13, 0, 1);  // the chart lasts 4.5 s at 120 BPM
        setup.song = {.title = "Song", .sound = Write("song", WriteVorbis(4, [](double) { return 0.1f; }))};
        setup.flags.IsLogin = true;
        setup.cards[0] = IngameCard{.Score = 1000, .Energy = 40};
    }
    ~ScreenTest() override {
        if (view) view->object().DestroyNow();
        host::Device::hasLocalServer = host::Device::multiTouch = false;
        seq::seq_close();
    }
    static std::string Write(const std::string& name, const std::string& bytes) {
        std::ofstream(testing::TempDir() + name) << bytes;
        return testing::TempDir() + name;
    }

    // `sec` is the time at which the note should be touched, in seconds.
    void AddNote(float sec, int lane, int kind = 0) { chart.Note(std::lround((sec - 0.1f) * 960), lane, kind); }
    void Open() {
        setup.song.chart = Write("song.seq", chart.Bytes());
        IngameLoading loading(setup);
        isLoaded = false;
        player.scene.routines.Start([&]() -> host::Routine { isLoaded = co_await loading.Load(); });
        while (!isLoaded) player.Run();
        loading.Datas.LoadedBG = background;
        auto& object = player.scene.root.AddChild(host::LoadLayout("play/control/IngameScene"));
        object.SetIndex(0);  // draws the play screen below the shell's layers
        view = object.Get<IngameView>();
        for (int i = 0; i <= int(IngameView::EVENT::EXIT); ++i)
            view->AddEvent(i, [this](int key, host::SceneObject*) { events.push_back(IngameView::EVENT(key)); });
        view->Load(std::move(loading.Datas));
    }
    bool RunUntil(IngameView::STATE state) {
        for (int frame = 0; frame < 1000 && view->State() != state; ++frame) player.Run();
        start = host::Clock::now;
        return view->State() == state;
    }
    void RunTo(double sec) {  // runs until `sec` in the chart, which started at `start`
        player.Run(start + sec - host::Clock::now);
    }
    // Runs a frame with one touch at the bottom of a lane. The touch happened `secondsAgo` seconds before the frame.
    void Touch(host::Touch::Phase phase, int lane, float secondsAgo = 0) {
        const Point2f laneBottom = view->Session().Field().Lanes.BottomCenPos[lane];
        host::Input input;
        const int64_t time = host::Clock::monotonicTime() - std::lround(secondsAgo * 1000);
        input.touches = {{phase, 7, player.canvas.ToPixels({laneBottom.x, laneBottom.y}), time}};
        host::Input::now = input;
        player.engine.RunFrame(input, 1 / 60.0, false);
    }
    void Tap(double sec, int lane) { RunTo(sec), Touch(host::Touch::Began, lane); }

    using STATE = IngameView::STATE;
    using EVENT = IngameView::EVENT;
    const bool isRegistered = (RegisterPlayScreen(), true);
    ChartBuilder chart;
    PlaySetup setup;
    std::shared_ptr<const host::Texture> background;  // the song's image; null for the usual stage
    Ref<IngameView> view;
    std::vector<EVENT> events;
    bool isLoaded = false;
    double start = 0;
};

}
