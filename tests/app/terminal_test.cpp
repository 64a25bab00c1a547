/*
 * Runs the built game as a child process and checks how it reacts to a closed terminal, to nohup
 * and to a second game on the same data. Start forks the game onto a pseudo-terminal and returns
 * once the write-ahead log exists, so the tests act on a game whose database is open. The
 * destructor kills the child still recorded in pid before it deletes the data folder.
 */
#include "foundation/folders.h"
#include "support/patience.h"

#include <gtest/gtest.h>
#include <pty.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

namespace velmorine {
namespace {

struct TerminalTest : testing::Test {
    // Starts the real game in a new terminal and waits until its server has opened the accounts.
    void Start(bool hasNohup) {
        const std::string game = Folders::ProgramFolder() + "velmorine", dataHome = "XDG_DATA_HOME=" + data,
                          cacheHome = "XDG_CACHE_HOME=" + data + "/cache";
        ASSERT_TRUE(std::filesystem::exists(game)) << "this test also needs the build target velmorine";
        pid = forkpty(&terminal, nullptr, nullptr, nullptr);
        if (pid == 0) {
            // An ignored signal stays ignored across exec, so setting it here reaches the game
            // through env just as nohup would.
            std::signal(SIGHUP, hasNohup ? SIG_IGN : SIG_DFL);
            execlp("env", "env", "-u", "SDL_NO_SIGNAL_HANDLERS", dataHome.c_str(), cacheHome.c_str(), game.c_str(),
                   "--headless", nullptr);
            _exit(1);
        }
        ASSERT_TRUE(WaitForCondition([this] { return std::filesystem::exists(writeAheadLog); }));
    }
    ~TerminalTest() override {
        if (pid > 0) kill(pid, SIGKILL), waitpid(pid, nullptr, 0);
        std::filesystem::remove_all(data);
    }
    const std::string data = testing::TempDir() + "/terminal",
                      writeAheadLog = data + "/velmorine/server/accounts.db-wal";
    int terminal = -1;
    pid_t pid = 0;
};

}

TEST_F(TerminalTest, ClosingItQuitsTheGameProperly) {
    Start(false);
    close(terminal);
    int status = -1;
    // Clearing pid keeps the destructor from killing a process id that has been reaped and may be
    // in use again.
    waitpid(std::exchange(pid, 0), &status, 0);
    EXPECT_EQ(status, 0);
    // SQLite deletes this log when the last connection closes cleanly, so a leftover would mean an
    // abrupt end.
    EXPECT_FALSE(std::filesystem::exists(writeAheadLog));
}

TEST_F(TerminalTest, ClosingItIsIgnoredWithNohup) {
    Start(true);
    std::ifstream file("/proc/" + std::to_string(pid) + "/status");
    std::string field;
    while (file >> field && field != "SigIgn:") {}
    uint64_t ignoredSignals = 0;
    file >> std::hex >> ignoredSignals;
    // In this hexadecimal mask signal n has bit n - 1, so SIGHUP, which is 1, has the lowest bit.
    EXPECT_TRUE(ignoredSignals & 1 << (SIGHUP - 1));
}

TEST_F(TerminalTest, SecondGameWithSameDataIsRefused) {
    Start(false);
    const std::string command =
        "XDG_DATA_HOME='" + data + "' '" + Folders::ProgramFolder() + "velmorine' --headless --seconds 1 2>&1";
    FILE* secondGame = popen(command.c_str(), "r");
    char message[200] = "";
    std::ignore = fgets(message, sizeof message, secondGame);
    EXPECT_EQ(WEXITSTATUS(pclose(secondGame)), 1);
    EXPECT_NE(std::string(message).find("already running"), std::string::npos) << message;
}

}
