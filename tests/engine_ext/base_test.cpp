/*
 * Checks how coroutine tasks, hideable views and singleton components behave within the lifetime
 * of a scene. The tests create a Scene, add a task or component and step time with RunFrame. Where
 * a scene ends inside a test, the global access points must be empty again.
 */
#include "engine_ext/coroutine_task_manager.h"
#include "engine_ext/hide.h"
#include "engine_ext/managed_component.h"
#include "engine_ext/singleton_component.h"
#include "support/log_listener.h"

#include <gtest/gtest.h>

#include <optional>

namespace velmorine {
namespace {

using host::NextFrame, host::Routine, host::Scene;

// Never ends by itself; it counts one step at the start and one for every frame it is resumed in.
// The counter must outlive the task.
Routine Count(int* steps) {
    for (;; co_await NextFrame()) ++*steps;
}

TEST(CoroutineTaskManager, RunsTasksOnlyWhileSceneExists) {
    int steps = 0;
    // Without a scene, the task is refused before its first step. Removing an empty reference and
    // clearing must also work then.
    EXPECT_FALSE(CoroutineTaskManager::AddTask(Count(&steps)));
    EXPECT_EQ(steps, 0);
    CoroutineTaskManager::RemoveTask({});
    CoroutineTaskManager::ClearTasks();

    Scene scene;
    const Ref<host::Job> task = CoroutineTaskManager::AddTask(Count(&steps));
    EXPECT_EQ(steps, 1);  // the routine runs its first step immediately
    scene.RunFrame(0.1);
    EXPECT_EQ(steps, 2);
    CoroutineTaskManager::RemoveTask(task);
    scene.RunFrame(0.1);
    EXPECT_EQ(steps, 2);

    const LogListener log;
    // An exception in the first step is logged, and the caller gets no task. The unreachable
    // co_return is what makes the lambda a coroutine.
    EXPECT_FALSE(CoroutineTaskManager::AddTask([]() -> Routine {
        throw std::runtime_error("first step");
        co_return;
    }));
    EXPECT_NE(log.lines.find("first step"), std::string::npos);
}

struct View : ManagedComponent {
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }
};

TEST(ManagedComponent, HidesAboveScreenAndReturnsExactly) {
    Scene scene;
    host::SceneObject& object = scene.root.AddChild(std::make_unique<host::SceneObject>());
    auto& view = object.Add<View>();
    float& y = object.box.pos.y;
    // Repeated calls must not shift the view twice. The value 12.34 shows that the position is
    // really restored: floats near a million are 1/16 apart, so adding and subtracting such an
    // offset would lose digits.
    for (float position : {250.f, 12.34f, -640.f}) {
        y = position;
        view.Hide(), view.Hide();
        EXPECT_GE(y, 1'000'000);
        EXPECT_FALSE(view.IsShown());
        EXPECT_TRUE(view.IsActivate());
        view.Show(), view.Show();
        EXPECT_EQ(y, position);
        EXPECT_TRUE(view.IsShown());
    }
    view.Hide();
    y += 100;  // moves the view while it is hidden
    view.Show();
    // The move made while hidden is kept: -640 + 100.
    EXPECT_EQ(y, -540);

    EXPECT_TRUE(EngineExtension::IsHideTransform(nullptr));
    EngineExtension::HideTransformVer2(&object);
    EXPECT_TRUE(EngineExtension::IsHideTransformVer2(&object));
    EXPECT_TRUE(view.IsShown());  // hidden along x, but IsShown() checks y
}

struct Receiver : SingletonComponent<Receiver> {
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }
};

TEST(SingletonComponent, KeepsFirstInstance) {
    EXPECT_FALSE(Receiver::Instance());
    {
        Scene scene;
        EXPECT_FALSE(Receiver::Instance());
        auto addReceiver = [&]() -> Receiver& {
            return scene.root.AddChild(std::make_unique<host::SceneObject>()).Add<Receiver>();
        };
        Receiver& firstReceiver = addReceiver();
        // A second instance exists for the moment but never becomes Instance(). After one frame it
        // is destroyed, which empties this reference.
        const Ref<Receiver> secondReceiver = addReceiver();
        EXPECT_EQ(Receiver::Instance(), &firstReceiver);
        scene.RunFrame(0.1);
        EXPECT_FALSE(secondReceiver);
        EXPECT_EQ(Receiver::Instance(), &firstReceiver);
    }
    // The end of the scene also clears the instance, so no dangling pointer remains.
    EXPECT_FALSE(Receiver::Instance());
}

}
}
