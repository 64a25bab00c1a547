/*
 * Builds combinations of accounts.db and its log that don't belong together, or that a killed game
 * would leave, and then opens them to see which state wins. For this, the bytes of the files are
 * read at a chosen moment and written back later. Closing the database is the dividing line:
 * SQLite then writes the log to it and removes the log, so a database read after `server.reset()`
 * is complete by itself.
 */
#include "foundation/file/storage.h"
#include "server/foreign_log.h"
#include "server_test.h"
#include "support/another_user.h"
#include "support/log_listener.h"

#include <fmt/format.h>

#include <fstream>

// Tests accounts that were copied to a folder where the game may have left a write-ahead log.
namespace velmorine::server {

namespace fs = std::filesystem;

struct CopiedAccountsTest : ServerTest {
    void SetMessage(const char* message) { SignIn(), Ask(AccountCommand::changeConditionMessage, message); }
    // Both files must be read before `server.reset()`, because closing the database empties the
    // log into it. The final check ensures that there was a log left, without which the tests
    // would show nothing.
    void Kill() {  // leaves the database and its log as a killed game would
        const std::string database = Read(file), databaseLog = Read(log);
        server.reset();
        io::Storage::WriteAllBytes(file, database), io::Storage::WriteAllBytes(log, databaseLog);
        ASSERT_FALSE(databaseLog.empty());
    }
    static std::string Read(const std::string& path) { return io::Storage::ReadAllBytes(path).value(); }

    const std::string file = accounts + "/accounts.db", log = file + "-wal";
};

TEST_F(CopiedAccountsTest, AreNotOverwrittenByTheLogOfAnEarlierGame) {
    const int64_t song = (SignIn(), Ask(GameCommand::stageStart, 1, Difficult::EASY, -1).result);
    Ask(GameCommand::stageComplete, song, 5000, 0, 0, 0, 100, 100, {}, 0, 0, {}, "[]");
    server.reset();
    const std::string originalDatabase = Read(file);
    changes.push_back([](Store& store) {
        for (int player = 1; player <= 100; ++player) store.Put(player, players, 0, {});
    });
    Start(), SetMessage("I was elsewhere"), server.reset();
    const std::string copiedDatabase = Read(file);
    // Some sessions below replace `me`, but the copy must be opened as the player it contains.
    const Authentication copiedAccount = me;

    const std::pair<const char*, std::function<void()>> sessions[] = {
        {"same player", [this] { SetMessage("I was here"); }},
        {"another player", [this] { me = {}, SetMessage("I live here"); }},
        {"no player", [] {}}};
    const std::pair<const char*, std::function<void()>> waysToCopy[] = {
        {"after the game was killed", [&] { Kill(), io::Storage::WriteAllBytes(file, copiedDatabase); }},
        {"replacing the file during the game", [&] { io::Storage::WriteAllBytes(file, copiedDatabase); }},
        {"overwriting the file during the game", [&] { std::ofstream(file) << copiedDatabase; }}};
    for (auto& [playerDescription, playSession] : sessions)
        for (auto& [copyDescription, copy] : waysToCopy) {
            SCOPED_TRACE(fmt::format("{}, {}", playerDescription, copyDescription));
            // Each of the nine combinations starts from the same database, without the copy's
            // later changes.
            io::Storage::WriteAllBytes(file, originalDatabase);
            Start(), playSession();
            EXPECT_FALSE(server->AreAccountsReplaced());
            copy();
            if (server) EXPECT_TRUE(server->AreAccountsReplaced());
            // Closing the game is another chance for it to write to the copy, which must stay
            // intact.
            server.reset();
            const LogListener listener;
            Start(), me = copiedAccount;
            EXPECT_EQ(SignIn().conditionMessage, "I was elsewhere");
            EXPECT_EQ(listener.lines.find("damaged"), std::string::npos) << listener.lines;
            server.reset();
        }
}

TEST_F(CopiedAccountsTest, AreNotOverwrittenWhileTheGameGoesOn) {
    server.reset();
    const std::string copiedDatabase = Read(file);
    Store store(accounts);
    store.database().Run("PRAGMA wal_autocheckpoint = 1");  // otherwise, only a long log is written to the database
    const auto change = [&] { store.Begin(), store.Put(store.NewId(), players, 0, {}), store.Commit(); };
    change();
    // Shows that a change reaches the file at once. Otherwise the equality at the end would hold
    // even without protection.
    EXPECT_NE(Read(file), copiedDatabase);
    EXPECT_FALSE(store.IsReplaced());
    std::ofstream(file) << copiedDatabase;
    change();
    EXPECT_EQ(Read(file), copiedDatabase);
}

// If the game is killed while the log is being written to the database, the log is still needed.
TEST_F(CopiedAccountsTest, KeepTheirOwnLog) {
    const std::string copy = file + ".backup";
    // The old backup is removed so that its reappearance proves that a new one has been made.
    SetMessage("Before"), server.reset(), fs::remove(copy), Start(), SignIn();
    ASSERT_TRUE(WaitForCondition([&] { return fs::exists(copy); }));  // signing in has started a backup
    SetMessage("After"), me = {}, SetMessage("Somebody else"), Kill();
    const std::string oldDatabase = Read(file), remainingLog = Read(log);
    Database(file).CheckIntegrity();  // closing the database writes the log to it
    const std::string newDatabase = Read(file);
    ASSERT_FALSE(fs::exists(log));
    ASSERT_NE(newDatabase, oldDatabase);
    // Simulates a kill after each 512 bytes. At 1024, the first 1024 bytes are new and the rest is
    // old; 0 and the full size are the cases in which nothing or everything was written.
    for (size_t writtenSize = 0; writtenSize <= newDatabase.size(); writtenSize += 512) {
        std::string partlyWrittenDatabase = newDatabase.substr(0, writtenSize);
        if (writtenSize < oldDatabase.size()) partlyWrittenDatabase += oldDatabase.substr(writtenSize);
        io::Storage::WriteAllBytes(file, partlyWrittenDatabase), io::Storage::WriteAllBytes(log, remainingLog);
        MoveForeignLogAside(file);
        ASSERT_TRUE(fs::exists(log)) << writtenSize;
    }
}

// Restoring an older copy must result in either its state or the latest one, never a mixture of both.
TEST_F(CopiedAccountsTest, AreNotMixedWithLaterChanges) {
    SetMessage("Before"), server.reset();
    const std::string copiedDatabase = Read(file);
    std::string remainingLog;
    constexpr int count = 7000;
    {
        Store store(accounts);
        for (int evening = 0; evening < 2; ++evening) {
            store.Begin();
            for (int player = 1; player <= count; ++player) store.Put(player + evening * count, players, 0, {});
            store.Commit();
        }
        // Read inside the block, as the end of `store` would write the log to the database and
        // remove it.
        remainingLog = Read(log);
    }
    io::Storage::WriteAllBytes(file, copiedDatabase), io::Storage::WriteAllBytes(log, remainingLog);
    const LogListener listener;
    Store store(accounts);
    EXPECT_EQ(listener.lines, "");
    // These are the last players of the two transactions. If the log had been restarted between
    // them, it would hold only the second one, and player 7000 would be missing.
    for (int player : {count, 2 * count}) EXPECT_TRUE(store.Get(player, players)) << player;
}

TEST(AccountsFolder, MayBelongToAnotherUser) {
    SKIP_UNLESS_ROOT();
    const std::string folder = testing::TempDir() + "/of_root";
    fs::create_directory(folder);
    // The other user needs access to the parent folder as well to reach the one owned by root.
    for (auto& path : {testing::TempDir(), folder}) fs::permissions(path, fs::perms::all);
    AsAnotherUser([&] { EXPECT_NO_THROW(Store{folder}); });
}

}
