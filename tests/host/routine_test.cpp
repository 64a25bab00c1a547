#include "host/object/scene.h"
#include "support/log_listener.h"
#include "support/player.h"

#include <gtest/gtest.h>

namespace velmorine::host {

struct Worker : Component {
    std::string output;
    struct Guard {
        std::string& output;
        ~Guard() { output += "released "; }
    };
    static Async<int> One() { co_return 1; }
    static Async<std::string> Twice(std::string text) {
        co_await Seconds(1);
        co_return text + text;
    }
    Routine Count() {
        int sum = 0;
        for (int i = 0; i < 1000000; ++i) sum += co_await One();
        output = std::to_string(sum);
    }
    Routine Talk() {
        Guard guard{output};
        output += co_await Twice("a text that is too long to be kept in place ");
    }
    Routine Fail() {
        Guard guard{output};
        co_await NextFrame();
        co_await FailInside();
        output += "never ";
    }
    Routine FailInside() {
        Guard guard{output};
        co_await NextFrame();
        throw std::runtime_error("no luck");
    }
    Routine Sleep() {
        Guard guard{output};
        co_await NextFrame();
        object().SetActive(false);
        output += "last words ";
        co_await NextFrame();
        output += "never ";
    }
};

class RoutineTest : public testing::Test {
protected:
    void Frames(int count) {
        while (count--) scene.RunFrame(0.1);
    }
    Scene scene;
    Worker& worker = scene.root.AddChild(std::make_unique<SceneObject>()).Add<Worker>();
    LogListener log;
};

TEST_F(RoutineTest, ManyAwaitsDoNotOverflowStack) {
    worker.Start(worker.Count());
    EXPECT_EQ(worker.output, "1000000");
}

TEST_F(RoutineTest, ReturnsValuesAcrossFrames) {
    worker.Start(worker.Talk());
    Frames(9);
    EXPECT_EQ(worker.output, "");
    Frames(2);
    EXPECT_EQ(worker.output,
              "a text that is too long to be kept in place a text that is too long to be kept in place released ");
}

TEST_F(RoutineTest, ErrorEndsWholeJob) {
    worker.Start(worker.Fail());
    Frames(5);
    EXPECT_EQ(worker.output, "released released ");
    EXPECT_EQ(log.lines, "a routine was stopped by an error: no luck\n");
}

TEST_F(RoutineTest, StopsManuallyOrByItsCondition) {
    auto job = worker.Start(worker.Talk());
    Frames(1);
    job->Stop();
    EXPECT_FALSE(job);
    EXPECT_EQ(worker.output, "released ");
    bool gone = false;
    job = scene.routines.Start(worker.Talk(), [&] { return gone; });
    Frames(1);
    EXPECT_TRUE(job);
    gone = true;
    Frames(1);
    EXPECT_FALSE(job);
}

TEST_F(RoutineTest, EndsWhenItsObjectIsDeactivated) {
    worker.Start(worker.Sleep());
    Frames(3);
    EXPECT_EQ(worker.output, "last words released ");
    EXPECT_FALSE(worker.Start(worker.Talk()));
}

TEST_F(RoutineTest, ContinuesWhenAwaitedRoutineIsStopped) {
    const auto child = worker.Start(worker.Talk());
    bool over = false;
    worker.Start([&]() -> Routine {
        co_await UntilEnded(child);
        over = true;
    });
    Frames(2);
    EXPECT_FALSE(over);
    child->Stop();
    Frames(1);
    EXPECT_TRUE(over);
}

TEST_F(RoutineTest, StopAllCancelsEveryRoutine) {
    struct StartsMore {
        Runner& runner;
        ~StartsMore() {
            runner.Start(Every(0, [] { FAIL(); }));
        }
    };
    std::string answers;
    bool isReady = false;
    scene.routines.Start([&]() -> Routine { co_await Until([&] { return isReady; }), answers += "1"; });
    scene.routines.Start([&]() -> Routine {
        StartsMore guard{scene.routines};
        co_await Seconds(9);
    });
    scene.routines.Start([&]() -> Routine {
        co_await NextFrame();
        scene.routines.StopAll();  // also stops this routine, at its next co_await
        answers += "last words";
        co_await NextFrame();
        answers += "never";
    });
    Frames(1);
    isReady = true;
    Frames(2);
    EXPECT_EQ(answers, "last words");
    EXPECT_TRUE(worker.Start(worker.Talk()));  // the runner still accepts new routines
}

TEST_F(RoutineTest, CanBeAdvancedManually) {
    std::string steps;
    bool paused = false;
    worker.Start([&]() -> Routine {
        Job inner([&]() -> Routine {
            for (char step : {'a', 'b', 'c'}) {
                steps += step;
                co_await NextFrame();
            }
        });
        while (paused || inner.Advance()) co_await NextFrame();
        steps += '.';
    });
    Frames(1);
    paused = true;
    Frames(5);
    EXPECT_EQ(steps, "ab");
    paused = false;
    Frames(2);
    EXPECT_EQ(steps, "abc.");
}

TEST_F(RoutineTest, LambdaKeepsItsCaptures) {
    std::string heard;
    {
        const std::string text = "a text that is too long to be kept in place";
        worker.Start([&heard, text]() -> Routine {
            co_await NextFrame();
            heard = text;
        });
    }
    Frames(1);
    EXPECT_EQ(heard, "a text that is too long to be kept in place");
}

}
