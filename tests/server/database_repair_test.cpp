/*
 * Damages, empties or removes the account database on disk, restarts the server and checks through
 * ordinary requests which accounts came back. The fixture holds the two paths involved, the
 * database and the backup beside it. Tests stop the server with server.reset() before they read or
 * replace either file, and need Start() before the next request. The last test also calls the
 * backup and repair functions directly, with a limit on the file size.
 */
#include "server/database_repair.h"

#include "foundation/file/storage.h"
#include "network/command/cards.h"
#include "network/command/game.h"
#include "server_test.h"
#include "support/log_listener.h"

#include <sys/resource.h>

#include <csignal>
#include <fstream>

// Tests the recovery of accounts from a damaged or lost database.
namespace velmorine::server {

struct AccountRecoveryTest : ServerTest {
    const std::string file = accounts + "/accounts.db", backupFile = file + ".backup";
};

// Damages one page of the database at a time, as a failing disk would. The account must survive, whatever the page
// contained.
TEST_F(AccountRecoveryTest, RecoversAccountsFromADamagedFile) {
    SignIn();
    Ask(AccountCommand::entryNickname, "Star");
    Start();
    const int diamonds = SignIn().freeDiamond;  // signing in also makes a backup
    Ask(AccountCommand::changeNickname, "Moon");
    server.reset();
    const std::string intactDatabase = *io::Storage::ReadAllBytes(file);
    // The loop replaces whole pages of 4096 bytes. With a shorter last page, replace() would
    // lengthen the file instead of only damaging it.
    ASSERT_EQ(intactDatabase.size() % 4096, 0);
    int keptChangeCount = 0;
    for (size_t page = 0; page < intactDatabase.size(); page += 4096) {
        SCOPED_TRACE(page / 4096);
        std::string damagedDatabase = intactDatabase;
        damagedDatabase.replace(page, 4096, 4096, 'x');
        // Signing in below can update the backup, so its bytes are put back at the end of each
        // round. Otherwise a later round could find "Moon" in the backup, and the count of kept
        // changes would prove nothing.
        const std::string backup = *io::Storage::ReadAllBytes(backupFile);
        io::Storage::WriteAllBytes(file, damagedDatabase);
        const LogListener log;
        Start();
        EXPECT_NE(log.lines.find("damaged"), std::string::npos);
        const network::Player player = SignIn();
        EXPECT_TRUE(player.nickname == "Moon" || player.nickname == "Star") << player.nickname;
        // The database already held "Moon" when it was damaged, so "Star" can only come from the
        // older backup.
        keptChangeCount += player.nickname == "Moon";
        EXPECT_EQ(player.freeDiamond, diamonds);
        EXPECT_EQ(Ask(CardInventoryCommand::getCardList).result.size(), 5);
        server.reset();
        io::Storage::WriteAllBytes(backupFile, backup);
    }
    EXPECT_GT(keptChangeCount, 2) << "readable rows must replace those of the backup";
    EXPECT_TRUE(std::filesystem::exists(file + ".damaged2"));
}

TEST_F(AccountRecoveryTest, StartsWithoutAccountsIfNothingIsReadable) {
    SignIn();
    server.reset();
    // Neither file keeps a single original byte, so there is nothing to restore.
    for (auto& name : {file, backupFile}) std::ofstream(name) << std::string(5000, 'x');
    const LogListener log;
    Start();
    me = {};
    EXPECT_EQ(SignIn().level, 1);
    // The unreadable file must be kept byte for byte under another name, not deleted.
    EXPECT_EQ(io::Storage::ReadAllBytes(file + ".damaged"), std::string(5000, 'x'));
}

TEST_F(AccountRecoveryTest, RestoresAccountsFromTheBackupAlone) {
    const int64_t player = SignIn().objectId;
    Ask(AccountCommand::entryNickname, "Star");
    // The keys are compared as pointers, so the order of the cases is not fixed. Each must work
    // after any other. Setting the journal mode gives the file a valid header but no tables.
    const std::map<const char*, std::function<void()>> losses = {
        {"missing", [] {}},
        {"empty", [this] { std::ofstream(file).flush(); }},
        {"truncated", [this] { std::ofstream(file) << "SQLite"; }},
        {"without tables", [this] { Database(file).Run("PRAGMA journal_mode = WAL"); }},
        {"without accounts", [this] { Store empty(accounts); }}};
    for (auto& [lossDescription, causeLoss] : losses) {
        SCOPED_TRACE(lossDescription);
        Start();
        SignIn();  // also updates the backup
        server.reset();
        // Without the removal, the last two cases would open the existing database with its tables
        // and accounts, and nothing would be lost.
        std::filesystem::remove(file), causeLoss();
        const LogListener log;
        Start();
        EXPECT_EQ(SignIn().objectId, player);
        EXPECT_EQ(Me().nickname, "Star");
    }
    const auto count = [this] { return std::distance(std::filesystem::directory_iterator(accounts), {}); };
    server.reset();
    const auto files = count();
    // A restart without new damage must not set another file aside, so the number of files stays
    // the same.
    Start(), server.reset();
    EXPECT_EQ(count(), files) << "must be repaired only once";
}

TEST_F(AccountRecoveryTest, MakesBackupsExceptDuringSongs) {
    EXPECT_FALSE(std::filesystem::exists(backupFile)) << "there is no account yet";
    SignIn();
    const auto readBackup = [this] { return server.reset(), *io::Storage::ReadAllBytes(backupFile); };
    const std::string firstBackup = readBackup();
    Start();
    // The song is started but not finished, so the server is stopped in the middle of it.
    Ask(GameCommand::stageStart, 1, Difficult::EASY, -1);
    EXPECT_EQ(readBackup(), firstBackup);
    Start();
    Ask(AccountCommand::entryNickname, "Star");
    EXPECT_NE(readBackup(), firstBackup);
}

TEST_F(AccountRecoveryTest, ChangesNothingIfTheDiskIsFull) {
    SignIn(), server.reset();
    const auto listFiles = [this] {
        std::map<std::string, size_t> sizes;
        for (auto& entry : std::filesystem::directory_iterator(accounts))
            sizes[entry.path().filename()] = entry.file_size();
        return sizes;
    };
    const auto withFullDisk = [](auto action) {  // limits files to 32 KB, as if the disk were full
        rlimit originalLimit{};
        getrlimit(RLIMIT_FSIZE, &originalLimit);
        const rlimit reducedLimit{1 << 15, originalLimit.rlim_max};
        // Exceeding the limit raises SIGXFSZ, which ends the process by default. While the signal
        // is ignored, the write fails with an error instead, as on a full disk. The previous
        // handler returns only after the limit is lifted.
        const auto signal = std::signal(SIGXFSZ, SIG_IGN);
        setrlimit(RLIMIT_FSIZE, &reducedLimit), action(), setrlimit(RLIMIT_FSIZE, &originalLimit);
        std::signal(SIGXFSZ, signal);
    };
    const LogListener log;
    const auto originalFiles = listFiles();
    // A database of up to 32 KB could be copied despite the limit, and the test would prove
    // nothing.
    ASSERT_GT(originalFiles.at("accounts.db"), 1 << 15);
    withFullDisk([this] { BackUpDatabase(file); });
    EXPECT_EQ(listFiles(), originalFiles);

    std::string damagedDatabase = *io::Storage::ReadAllBytes(file);
    // Overwrites bytes 8192 to 16383 and keeps the file size, so the sizes can still be compared
    // with the original ones.
    damagedDatabase.replace(1 << 13, 1 << 13, 1 << 13, 'x');
    io::Storage::WriteAllBytes(file, damagedDatabase);
    withFullDisk([this] { EXPECT_THROW(OpenOrRepair(file, ""), std::runtime_error); });
    // A partly written copy would show up here as an additional name.
    EXPECT_EQ(listFiles(), originalFiles);
    Start();
    SignIn();
}

}
