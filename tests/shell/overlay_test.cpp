/*
 * Checks the parts of the shell that lie over a screen: waits, the loading indicator, fades,
 * toasts, tips and headlines. The tests start them through mostly static calls, run frames for a
 * chosen time and compare what the callbacks have recorded. Listen also records when a lock
 * channel covers or frees the screen, so "10" means that it was locked and released once, however
 * many requests overlapped.
 */
#include "shell/overlay/fade.h"
#include "shell/overlay/headline_view.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/screen_lock.h"
#include "shell/overlay/tip_view.h"
#include "shell/overlay/toast.h"
#include "shell/overlay/wait.h"
#include "shell/shell_test.h"

namespace velmorine {

struct OverlayTest : ShellTest {
    OverlayTest() {
        auto& backdrop = player.scene.root.AddChild(std::make_unique<host::SceneObject>());
        backdrop.Add<host::Image>([](host::Image& image) { image.artName = "backdrop/concert"; });
        backdrop.box = {.size = {1394, 648}};
        backdrop.SetIndex(0);
    }
    Subscription Listen(int channel) {
        return ScreenLock::Add(channel, [this](bool isCovered) { notifications += isCovered ? "1" : "0"; });
    }
    std::string notifications;
};

TEST_F(OverlayTest, WaitLocksScreenAndCallsBackOnce) {
    const auto subscription = Listen(Wait::SCREEN_LOCK);
    std::vector<float> progress;
    int completedCount = 0;
    // Counts a wait only if it ended with full progress, so a stopped wait adds nothing.
    const auto countCompletion = [&](const Wait::Data& wait) { completedCount += wait.Progress == 1; };
    Wait::ActiveWithProgress(0.1f, true, [&](const Wait::Data& wait) { progress.push_back(wait.Progress); });
    Wait::Active(0.2f, true, countCompletion);
    const auto stoppedWait = Wait::Active(0.1f, false, countCompletion);
    EXPECT_TRUE(Wait::Stop(stoppedWait));
    EXPECT_FALSE(Wait::Complete(stoppedWait));
    player.Run(0.15);
    // After 0.15 s the first wait is over, but the one of 0.2 s still runs, so the lock hasn't
    // been released.
    EXPECT_EQ(notifications, "1");
    EXPECT_TRUE(std::ranges::is_sorted(progress));
    EXPECT_EQ(std::ranges::count(progress, 1), 1);
    EXPECT_GT(progress.size(), 4u);
    player.Run(0.1);
    EXPECT_EQ(notifications, "10");
    EXPECT_EQ(completedCount, 1);
    EXPECT_FALSE(Wait::IsActive());

    Wait::Active(9, true, [&](const Wait::Data&) { Wait::Active(0, false, countCompletion); });
    Wait::CompleteAll();
    EXPECT_TRUE(Wait::IsActive());  // the callback has started another wait, which isn't completed
    player.Run();
    EXPECT_EQ(completedCount, 2);

    const auto startAnother = [&](const Wait::Data&) { Wait::Active(0, false, countCompletion); };
    Wait::Active(0, false, startAnother);
    const auto otherWait = Wait::Active(9, false, {});
    player.Run();
    EXPECT_EQ(completedCount, 3) << "ends in the same frame if another wait is running";
    Wait::Stop(otherWait);
    // With no other wait running, the wait started by the callback isn't finished in this frame
    // but in the next one, so the count reaches 4 after the second run.
    Wait::Active(0, false, startAnother);
    player.Run();
    EXPECT_EQ(completedCount, 3);
    player.Run();
    EXPECT_EQ(completedCount, 4);

    int callCount = 0;
    const std::function<void(const Wait::Data&)> restartWait = [&](const Wait::Data&) {
        ++callCount, Wait::Active(0, false, restartWait);
    };
    // The two direct calls already make the count 2, so the limit of 6 leaves room for four
    // restarts within the frame.
    restartWait({}), restartWait({});
    player.Run();
    EXPECT_LE(callCount, 6) << "two waits that restart each other must not block the frame";
    // The waits restart themselves and their callbacks refer to local variables, so they must be
    // stopped before the test returns.
    Wait::StopAll();
}

TEST_F(OverlayTest, LoadingIndicatorStaysWhileNeeded) {
    const auto subscription = Listen(LoadingIndicator::SCREEN_LOCK);
    // Calls to Active aren't counted: one Complete ends both. ActiveTwo is a separate request,
    // which keeps the indicator visible until CompleteTwo.
    LoadingIndicator::Active(), LoadingIndicator::Active(), LoadingIndicator::Complete();
    LoadingIndicator::ActiveTwo();
    player.Run(0.3);
    player.SaveScreenshot("loading_indicator");
    EXPECT_TRUE(LoadingIndicator::IsActive());
    LoadingIndicator::CompleteTwo();
    player.Run(0.1);
    EXPECT_FALSE(LoadingIndicator::IsActive());
    EXPECT_EQ(notifications, "10");

    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        LoadingIndicator::Active();  // other code also requests the indicator
    }
    // Leaving the scope withdraws the request of KeepVisible alone, so the indicator stays until
    // the other request is completed.
    player.Run(0.1);
    EXPECT_TRUE(LoadingIndicator::IsActive());
    LoadingIndicator::Complete();
    player.Run(0.1);
    { const auto loadingIndicator = LoadingIndicator::KeepVisible(); }
    player.Run(0.1);
    EXPECT_FALSE(LoadingIndicator::IsActive());
}

TEST_F(OverlayTest, FadeCoversScreenUntilClosed) {
    std::string events;
    Fade::Out({0, 0, 0, 1}, 0.5f, [&] { events += "out "; });
    player.Run(0.3);
    player.SaveScreenshot("fade");
    player.Run(0.3);
    EXPECT_EQ(events, "out ");
    // A finished Out still covers the screen. It takes an In to remove the cover.
    EXPECT_TRUE(Fade::IsActive() && !Fade::IsRunning());
    Fade::In({0, 0, 0, 1}, 0, [&] {
        events += "in ";
        Fade::Out({1, 1, 1, 1}, 0, [&] { events += "again "; });
    });
    // Fades of length 0 call back at once, without a frame. The Out started inside the callback
    // must survive the end of the In that called it, so the screen is still covered.
    EXPECT_EQ(events, "out in again ");
    EXPECT_TRUE(Fade::IsActive());
    Fade::In({0, 0, 0, 1}, 0.1f);
    player.Run(0.2);
    EXPECT_FALSE(Fade::IsActive());
}

TEST_F(OverlayTest, ToastDisappearsByItselfOrOnTouch) {
    std::string events;
    Toast::Active("첫 번째", true, 1, [&] { events += "first "; });
    // Replaces the first toast, whose callback is never called.
    Toast::Active("코드를 복사했어요", true, 1, [&] { events += "second "; });
    player.Run(0.5);
    player.SaveScreenshot("toast");
    player.Run(0.5);
    EXPECT_EQ(events, "");
    player.Run(0.3);
    EXPECT_EQ(events, "second ");
    for (bool isTouchable : {false, true}) {
        Toast::Active("탭", isTouchable, 9);
        player.Run();
        EXPECT_TRUE(player.Press("Touch"));
        player.Run(0.3);
        EXPECT_EQ(Toast::IsActive(), !isTouchable);
    }
    Toast::Active("끝", false, 9, [&] { events += "third "; });
    // Complete removes the toast and calls back immediately, without waiting for its 9 seconds or
    // for a frame.
    player.scene.root.GetInChildren<Toast>()->Complete();
    EXPECT_FALSE(Toast::IsActive());
    EXPECT_EQ(events, "second third ");
}

TEST_F(OverlayTest, ShowsTipsAndHeadlines) {
    auto& tips = *player.scene.root.AddChild(host::LoadLayout("shell/tip")).Get<TipView>();
    int tipCount = 0;
    const auto getNextTip = [&] { return "tip " + std::to_string(++tipCount); };
    // The second call has no effect.
    tips.Setup(0, 1, getNextTip), tips.Setup(0, 1, getNextTip);
    player.Run(1.5);
    EXPECT_EQ(player.Read("message"), "tip 3");
    // Stop makes Setup take effect again. Each period of 1.5 s asks for three tips, so the count
    // goes from 3 to 6.
    tips.Stop(), tips.Setup(0, 1, getNextTip);
    player.Run(1.5);
    EXPECT_EQ(tipCount, 6);

    auto& headline = *player.scene.root.AddChild(host::LoadLayout("shell/headline")).Get<HeadlineView>();
    headline.object().box.pos = {0, 200};
    headline.SetHeadline("상점", 0);
    headline.SetSubTitle({"추천", "", "카드팩"});
    player.Press("nothing");
    player.Run();
    player.SaveScreenshot("headline");
    EXPECT_EQ(player.Read("subTitle[1]"), "");
    EXPECT_EQ(player.Read("subTitle[2]"), "카드팩");
    EXPECT_TRUE(player.scene.root.Find("separator")->isActive());
    headline.SetSubTitle({});
    EXPECT_FALSE(player.scene.root.Find("separator")->isActive()) << "there is nothing to separate";
}

}
