/*
 * Checks what the player sees when a purchase request is slow or fails. The server answers with
 * what a test has set up, while a coroutine on the scene awaits the purchase and writes the code
 * it gets into a local variable. The tests run the player, press btnOk in the popup to retry, and
 * then compare that code.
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
        const char* responseText;
        int expectedCode;
    } cases[] = {{R"({"code":1000})", 1000}, {"[1]", 0}};
    for (auto& [responseText, expectedCode] : cases) {
        std::atomic<bool> canRespond = false;
        // The handler holds the response back until canRespond is set; isStopping lets it leave
        // the loop if that never happens.
        Answer([&, responseText](auto& request, auto& response) {
            while (!canRespond && !isStopping) std::this_thread::yield();
            response.set_content(EncryptBody(request, responseText), "");
        });
        // With no waiting for the server, the player's clock can pass the 5 given to setTimer
        // while the response is still held back.
        host::Web::maxWait = 0;
        int receivedCode = -1;
        // The pointer is a parameter because a coroutine keeps its own copy of those, whereas a
        // capture would die with the temporary lambda.
        player.scene.routines.Start([](int* receivedCode) -> host::Routine {
            *receivedCode = (co_await StoreCommand::buyHeadphone(3).setTimer(5, 60)).code;
        }(&receivedCode));
        player.Run(6);
        Press("btnOk", 1);
        EXPECT_TRUE(LoadingIndicator::IsActive()) << responseText;
        canRespond = true, host::Web::maxWait = timeoutSeconds;
        player.Run(1);
        EXPECT_EQ(receivedCode, expectedCode);
        EXPECT_FALSE(LoadingIndicator::IsActive()) << responseText;
    }
}

TEST_F(ServedUiTest, SaveErrorNamesFolderAndAllowsRetry) {
    Answer(ResponseCode::COULD_NOT_OPEN_DB_CONNECTION);
    const std::string folder = std::exchange(Folders::persistent, "/proc/nowhere/");
    int receivedCode = 0;
    player.scene.routines.Start([](int* receivedCode) -> host::Routine {
        *receivedCode = (co_await StoreCommand::buyHeadphone(3)).code;
    }(&receivedCode));
    player.Run(0.5);
    const auto* popup = dynamic_cast<MessagePopup*>(Popup::Focused());
    // Restored before ASSERT_TRUE can leave the test, and before the retry.
    Folders::persistent = folder;
    ASSERT_TRUE(popup);
    EXPECT_NE(popup->MessageString().find("/proc/nowhere/"), std::string::npos) << popup->MessageString();
    Press("btnOk");
    EXPECT_EQ(receivedCode, ResponseCode::OK);
    EXPECT_EQ(TakeMethods(), "buyHeadphone buyHeadphone ");
}

}
