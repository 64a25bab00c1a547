/*
 * Plays through two kinds of server trouble during a purchase: an answer that comes late and an
 * error whose popup names the save folder. Each test starts the purchase as a coroutine, lets the
 * player run until a popup is up, retries with btnOk, and checks the code that the coroutine has
 * stored in `heard`.
 */
#include "foundation/folders.h"
#include "network/call.h"
#include "network/command/store.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/message_popup.h"
#include "support/served_ui.h"

namespace velmorine {

TEST_F(ServedUiTest, RetryShowsLoadingIndicatorUntilResponse) {
    const struct {
        const char* answer;
        int heard;
    } cases[] = {{R"({"code":1000})", 1000}, {"[1]", 0}};
    // "[1]" is valid JSON but holds no code, so 0 is expected for it.
    for (auto& [answer, expected] : cases) {
        std::atomic<bool> mayAnswer = false;
        Answer([&, answer](auto& request, auto& response) {
            while (!mayAnswer && !ends) std::this_thread::yield();
            response.set_content(Body(request, answer), "");
        });
        host::Web::maxWait = 0;
        int heard = -1;
        player.scene.routines.Start([](int* heard) -> host::Routine {
            *heard = (co_await StoreCommand::buyHeadphone(3).setTimer(5, 60)).code;
        }(&heard));
        player.Run(6);
        Press("btnOk", 1);
        EXPECT_TRUE(LoadingIndicator::IsActive()) << answer;
        // From here on the player may wait for the server, so one second of play is enough to
        // receive the answer.
        mayAnswer = true, host::Web::maxWait = longEnough;
        player.Run(1);
        EXPECT_EQ(heard, expected);
        EXPECT_FALSE(LoadingIndicator::IsActive()) << answer;
    }
}

TEST_F(ServedUiTest, SaveErrorNamesFolderAndAllowsRetry) {
    // This error is given once, so the retry ends with OK.
    Answer(ResponseCode::COULD_NOT_OPEN_DB_CONNECTION);
    // Linux lets nobody create a folder below /proc, so nothing can be saved there.
    const std::string folder = std::exchange(Folders::persistent, "/proc/nowhere/");
    int heard = 0;
    player.scene.routines.Start(
        [](int* heard) -> host::Routine { *heard = (co_await StoreCommand::buyHeadphone(3)).code; }(&heard));
    player.Run(0.5);
    const auto* told = dynamic_cast<MessagePopup*>(Popup::Focused());
    Folders::persistent = folder;
    ASSERT_TRUE(told);
    EXPECT_NE(told->MessageString().find("/proc/nowhere/"), std::string::npos) << told->MessageString();
    Press("btnOk");
    EXPECT_EQ(heard, ResponseCode::OK);
    EXPECT_EQ(Methods(), "buyHeadphone buyHeadphone ");
}

}
