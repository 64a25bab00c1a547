/*
 * Runs coroutine routines on a scene frame by frame and checks when they resume, end and free
 * their locals. Worker offers sample routines that write to its output string, and their Guard
 * objects show the moment at which a coroutine's frame is destroyed. Start() runs a routine at
 * once up to its first real wait, and RunFrame() then carries it on. The tests compare the order
 * of the words in the output, so a release that comes too early, too late or not at all is
 * noticed.
 */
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
    static Async<int> ReturnOne() { co_return 1; }
    static Async<std::string> RepeatText(std::string text) {
        co_await Seconds(1);
        co_return text + text;
    }
    // ReturnOne() completes without waiting. If each of these awaits resumed the caller in a
    // nested call, the stack would grow a million levels deep. No frame is needed either, so the
    // sum is there as soon as Start() returns.
    Routine Count() {
        int sum = 0;
        for (int i = 0; i < 1000000; ++i) sum += co_await ReturnOne();
        output = std::to_string(sum);
    }
    Routine Talk() {
        Guard guard{output};
        output += co_await RepeatText("a text that is too long to be kept in place ");
    }
    // The error thrown in FailInside() passes through the co_await into this routine and ends it
    // too. Both guards are therefore released and "never" isn't written.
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
        // Deactivating the object doesn't interrupt the running code. The routine goes on to its
        // next co_await, where it ends.
        object().SetActive(false);
        output += "last words ";
        co_await NextFrame();
        output += "never ";
    }
};

class RoutineTest : public testing::Test {
protected:
    void RunFrames(int count) {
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
    // Nine frames of 0.1 seconds stay below the one second of RepeatText(), and eleven are clearly
    // beyond it. Testing at exactly ten would depend on rounding.
    RunFrames(9);
    EXPECT_EQ(worker.output, "");
    RunFrames(2);
    EXPECT_EQ(worker.output,
              "a text that is too long to be kept in place a text that is too long to be kept in place released ");
}

TEST_F(RoutineTest, ErrorEndsWholeJob) {
    worker.Start(worker.Fail());
    RunFrames(5);
    EXPECT_EQ(worker.output, "released released ");
    EXPECT_EQ(log.lines, "a routine was stopped by an error: no luck\n");
}

TEST_F(RoutineTest, StopsManuallyOrByItsCondition) {
    auto job = worker.Start(worker.Talk());
    RunFrames(1);
    job->Stop();
    // The handle turns false as soon as its routine is gone, and the guard has already been
    // released inside Stop().
    EXPECT_FALSE(job);
    EXPECT_EQ(worker.output, "released ");
    bool mustStop = false;
    job = scene.routines.Start(worker.Talk(), [&] { return mustStop; });
    RunFrames(1);
    EXPECT_TRUE(job);
    mustStop = true;
    RunFrames(1);
    EXPECT_FALSE(job);
}

TEST_F(RoutineTest, EndsWhenItsObjectIsDeactivated) {
    worker.Start(worker.Sleep());
    RunFrames(3);
    EXPECT_EQ(worker.output, "last words released ");
    // Start() on an inactive object returns an empty handle.
    EXPECT_FALSE(worker.Start(worker.Talk()));
}

TEST_F(RoutineTest, ContinuesWhenAwaitedRoutineIsStopped) {
    const auto child = worker.Start(worker.Talk());
    bool isOver = false;
    worker.Start([&]() -> Routine {
        // The wait must also end if the child is stopped before it finishes, or this routine would
        // hang forever.
        co_await UntilEnded(child);
        isOver = true;
    });
    RunFrames(2);
    EXPECT_FALSE(isOver);
    child->Stop();
    RunFrames(1);
    EXPECT_TRUE(isOver);
}

TEST_F(RoutineTest, StopAllCancelsEveryRoutine) {
    // Starts another routine while StopAll() is destroying the one that holds this guard. The new
    // routine must be cancelled as well, otherwise its FAIL() would run.
    struct RoutineStarter {
        Runner& runner;
        ~RoutineStarter() {
            runner.Start(CallEvery(0, [] { FAIL(); }));
        }
    };
    std::string output;
    bool isReady = false;
    // isReady becomes true after StopAll(), so a "1" in the output would mean that this routine
    // survived.
    scene.routines.Start([&]() -> Routine { co_await Until([&] { return isReady; }), output += "1"; });
    scene.routines.Start([&]() -> Routine {
        RoutineStarter guard{scene.routines};
        co_await Seconds(9);
    });
    scene.routines.Start([&]() -> Routine {
        co_await NextFrame();
        scene.routines.StopAll();  // also stops this routine, at its next co_await
        output += "last words";
        co_await NextFrame();
        output += "never";
    });
    RunFrames(1);
    isReady = true;
    RunFrames(2);
    EXPECT_EQ(output, "last words");
    EXPECT_TRUE(worker.Start(worker.Talk()));  // the runner still accepts new routines
}

TEST_F(RoutineTest, CanBeAdvancedManually) {
    std::string steps;
    bool isPaused = false;
    worker.Start([&]() -> Routine {
        // The inner job isn't started on the scene and moves only when Advance() is called.
        // Starting gives "a" and the first frame "b". During the five paused frames || skips
        // Advance(). The next frame adds "c", and in the one after it Advance() returns false, so
        // the dot follows.
        Job innerJob([&]() -> Routine {
            for (char step : {'a', 'b', 'c'}) {
                steps += step;
                co_await NextFrame();
            }
        });
        while (isPaused || innerJob.Advance()) co_await NextFrame();
        steps += '.';
    });
    RunFrames(1);
    isPaused = true;
    RunFrames(5);
    EXPECT_EQ(steps, "ab");
    isPaused = false;
    RunFrames(2);
    EXPECT_EQ(steps, "abc.");
}

TEST_F(RoutineTest, LambdaKeepsItsCaptures) {
    std::string result;
    {
        const std::string text = "a text that is too long to be kept in place";
        // A coroutine lambda reads its captures from the lambda object, not from its own frame.
        // This temporary is destroyed at the end of the statement, so Start() has to keep the
        // lambda alive until the routine ends.
        worker.Start([&result, text]() -> Routine {
            co_await NextFrame();
            result = text;
        });
    }
    RunFrames(1);
    EXPECT_EQ(result, "a text that is too long to be kept in place");
}

}
