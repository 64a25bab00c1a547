/*
 * Checks file access, JSON records, folder lookup, path confinement and compression, mostly on
 * real files in a temporary folder. Failures are provoked with real obstacles: a regular file
 * where a directory is needed, a size limit, cut data. `Storage` returns a code or an empty
 * optional and passes the reason to the static `Storage::Logger`, which several tests replace to
 * collect these reasons.
 */
#include "foundation/file/file_control.h"
#include "foundation/file/gzip_compressor.h"
#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/text/encoding.h"
#include "support/log_listener.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <algorithm>
#include <csignal>
#include <filesystem>
#include <future>
#include <sstream>
#include <thread>

namespace velmorine {

using io::Storage;

// Each test starts without the folder, so the first write has to create it. The logger is cleared
// afterwards because it is shared by all tests and may hold references to local variables of the
// finished one.
struct FileTest : testing::Test {
    const std::string folder = testing::TempDir() + "files/";
    void SetUp() override { std::filesystem::remove_all(folder); }
    void TearDown() override { Storage::Logger = {}; }
};

TEST_F(FileTest, WritesCopiesAndMovesFiles) {
    const std::string a = folder + "new/a", b = folder + "b";
    // The length is given because the text contains a zero byte, at which a plain C string would
    // end.
    EXPECT_EQ(Storage::WriteAllBytes(a, {"x\0y", 3}), Storage::OK);
    EXPECT_EQ(Storage::WriteAllLines(b, {"1", "", "3"}), Storage::OK);
    EXPECT_EQ(Storage::ReadAllLines(b), (std::vector<std::string>{"1", "", "3"}));
    // An existing target is only overwritten when the third argument is true. `Move` below refuses
    // it as well, so `b` has to be deleted first.
    EXPECT_EQ(Storage::Copy(a, b), Storage::ERROR_UNKNOWN);
    EXPECT_EQ(Storage::Copy(a, b, true), Storage::OK);
    EXPECT_EQ(Storage::ReadAllBytes(b), std::string("x\0y", 3));
    EXPECT_EQ(Storage::Move(a, b), Storage::ERROR_UNKNOWN);
    EXPECT_EQ(Storage::Delete(b), Storage::OK);
    // Deleting a file that is already gone counts as success.
    EXPECT_EQ(Storage::Delete(b), Storage::OK);
    EXPECT_EQ(Storage::Move(a, b), Storage::OK);
    // `Exists` is about files: it is false for the folder, although that still exists.
    EXPECT_TRUE(Storage::Exists(b) && !Storage::Exists(a) && !Storage::Exists(folder));
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 2);  // only new/ and b are left

    std::promise<std::pair<std::optional<std::string>, std::thread::id>> read;
    Storage::Async([=] { return Storage::ReadAllBytes(b); },
                   [&](auto bytes) { read.set_value({bytes, std::this_thread::get_id()}); });
    // `get` blocks until the callback has delivered its result. The callback runs on another
    // thread than the test.
    const auto [bytes, thread] = read.get_future().get();
    EXPECT_EQ(bytes->size(), 3u);
    EXPECT_NE(thread, std::this_thread::get_id());
}

TEST_F(FileTest, ReportsReasonsForFailures) {
    std::string reasons;
    Storage::Logger = [&](const std::string& reason) { reasons += reason + "\n"; };
    Storage::WriteAllText(folder + "file", "x");
    EXPECT_EQ(Storage::WriteAllText(folder + "file/inside", "y"), Storage::ERROR_UNKNOWN);
    EXPECT_EQ(Storage::WriteAllText(folder, "y"), Storage::ERROR_UNKNOWN);
    // Both reads run, because the first one gives no value. That makes five failures with the two
    // writes above and the deletion below, one logged line each.
    EXPECT_FALSE(Storage::ReadAllText(folder + "none") || Storage::ReadAllText(folder));
    EXPECT_EQ(Storage::Delete(folder), Storage::ERROR_UNKNOWN);
    const std::string path = folder + "file/inside";
    EXPECT_NE(reasons.find("RET:-1, COMMENT:WriteAllText(__internal__checkDir), PATH_1:" + path + ", PATH_2:null\n"),
              std::string::npos)
        << reasons;
    EXPECT_EQ(std::count(reasons.begin(), reasons.end(), '\n'), 5);

    // `CheckDirectory` returns an error code, which is false on success. It creates the parent
    // folder of a path, and a bare file name needs none.
    EXPECT_FALSE(Storage::CheckDirectory(folder + "new/file") || Storage::CheckDirectory("file"));
    EXPECT_TRUE(std::filesystem::is_directory(folder + "new"));
    reasons.clear();
    const std::system_error error(Storage::CheckDirectory(path));
    EXPECT_EQ(Storage::GetReason(error, "Check", path), Storage::ERROR_UNKNOWN);
    EXPECT_EQ(reasons, std::string("STORAGE_EXCEPTION:") + error.what() + ", RET:-1, COMMENT:Check, PATH_1:" + path +
                           ", PATH_2:null\n");
}

TEST_F(FileTest, DetectsEncodingByByteOrderMark) {
    // The emoji lies outside the 16-bit range, so UTF-16 needs two units for it.
    const std::string path = folder + "a", text = "노\n😀\n";
    for (int code = int(Encoding::Utf8); code <= int(Encoding::Utf32BigEndian); ++code) {
        EXPECT_EQ(Storage::WriteAllLines(path, {"노", "😀"}, Encoding(code)), Storage::OK);
        EXPECT_TRUE(Storage::ReadAllBytes(path)->starts_with(ByteOrderMarkOf(Encoding(code))));
        EXPECT_EQ(Storage::ReadAllText(path), text) << code;
        // The byte order mark wins over the encoding that the caller asks for.
        EXPECT_EQ(Storage::ReadAllText(path, Encoding::Ascii), text) << code;
    }
    Storage::WriteAllBytes(path, EncodeText(text, Encoding::Utf16));
    EXPECT_EQ(Storage::ReadAllLines(path, Encoding::Utf16), (std::vector<std::string>{"노", "😀"}));

    std::string reason;
    Storage::Logger = [&](const std::string& message) { reason = message; };
    // `path` is a regular file, so no folder can be made there. The logged comment also names the
    // encoding.
    EXPECT_EQ(Storage::WriteAllText(path + "/b", text, Encoding::Utf16), Storage::ERROR_UNKNOWN);
    EXPECT_NE(reason.find("COMMENT:WriteAllText(__internal__checkDir)_enc:utf-16, PATH_1:"), std::string::npos);
}

TEST_F(FileTest, KeepsOldFileWhenDiskIsFull) {
    const std::string path = folder + "file";
    Storage::WriteAllText(path, "old");
    rlimit originalLimit;
    getrlimit(RLIMIT_FSIZE, &originalLimit);
    const rlimit smallLimit{1000, originalLimit.rlim_max};
    // Exceeding the limit raises SIGXFSZ, which would end the process. When it is ignored, the
    // write fails with an error instead. Only the soft limit is lowered, so it can be raised again
    // afterwards.
    const auto signal = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &smallLimit);
    EXPECT_EQ(Storage::WriteAllBytes(path, std::string(1500, 'x')), Storage::ERROR_UNKNOWN);
    EXPECT_EQ(Storage::WriteDurably(path, std::string(1500, 'x')), Storage::ERROR_UNKNOWN);
    setrlimit(RLIMIT_FSIZE, &originalLimit), std::signal(SIGXFSZ, signal);
    EXPECT_EQ(Storage::ReadAllText(path), "old");
    // One entry means that the failed writes left no partial file beside the old one.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
}

TEST_F(FileTest, DeletesTemporaryFilesOfEndedProcesses) {
    // Linux process IDs stay below 4194305, so 99999999 can't be running. The second number
    // doesn't even fit into 32 bits.
    for (auto name : {"a.png.99999999-20.new", "b/c.99999999999-1.new"}) Storage::WriteAllText(folder + name, "half");
    // The last two names contain the IDs of running processes.
    const std::string remainingFiles[] = {"b/c", "what is.new", "a.png." + std::to_string(getpid()) + "-9.new",
                                          "d." + std::to_string(getppid()) + "-1.new"};
    for (auto& name : remainingFiles) Storage::WriteDurably(folder + name, "whole");
    Storage::DeleteLeftoverFiles(folder), Storage::DeleteLeftoverFiles(folder + "nowhere");
    for (auto& name : remainingFiles) EXPECT_EQ(Storage::ReadAllText(folder + name), "whole");
    // The five entries are the four remaining files and the folder `b`.
    EXPECT_EQ(std::distance(std::filesystem::recursive_directory_iterator(folder), {}), 5);
}

struct SampleRecord {
    std::vector<int> cards;
    std::string name;
    // Pairs each JSON key with a member pointer, so saving and loading can share one list of
    // fields.
    static void VisitFields(auto& visit) { visit("cards", &SampleRecord::cards), visit("name", &SampleRecord::name); }
};

TEST_F(FileTest, SavesAndLoadsRecordsAsJson) {
    const std::string path = folder + "ni.json";
    LogListener log;
    // A missing file gives no value but isn't logged as an error.
    EXPECT_FALSE(FileControl::Load<SampleRecord>(path));
    EXPECT_EQ(log.lines, "");
    // \xFF is never valid in UTF-8, yet saving must still succeed.
    EXPECT_TRUE(FileControl::Save(path, SampleRecord{{1, 2}, "유진\xFF"}));
    EXPECT_TRUE(Storage::ReadAllBytes(path)->starts_with("\xEF\xBB\xBF{"));
    EXPECT_EQ(FileControl::Load<SampleRecord>(path)->cards, (std::vector{1, 2}));
    // Nothing, a cut object, an array and a number: none is a complete JSON object, so none gives
    // a record.
    for (auto text : {"", "{\"cards\":[1,", "[]", "7"}) {
        FileControl::WriteAllText(path, text);
        EXPECT_FALSE(FileControl::Load<SampleRecord>(path)) << text;
    }
    EXPECT_FALSE(FileControl::Save(path + "/x", SampleRecord()));
    EXPECT_NE(log.lines.find("ni.json/x"), std::string::npos);
}

TEST_F(FileTest, FindsDownloadsFolderOfDesktop) {
    const std::string home = std::getenv("HOME");
    setenv("XDG_CONFIG_HOME", folder.c_str(), 1);
    // The configuration folder has no user-dirs.dirs yet, so the default below the home folder is
    // used.
    EXPECT_EQ(Folders::PublicDownloadsPath(), home + "/Downloads/");
    for (auto& [setting, path] : {std::pair{"$HOME/내려받기", home + "/내려받기/"}, {"/data/in/", "/data/in/"}}) {
        // The commented-out first line must be ignored. The result ends with exactly one slash,
        // whether the setting has one or not.
        Storage::WriteAllText(folder + "user-dirs.dirs",
                              fmt::format("# XDG_DOWNLOAD_DIR=\"no\"\nXDG_DOWNLOAD_DIR=\"{}\"\n", setting));
        EXPECT_EQ(Folders::PublicDownloadsPath(), path);
    }
    unsetenv("XDG_CONFIG_HOME");
}

TEST(PathInside, NeverLeavesFolder) {
    const std::pair<const char*, const char*> allowedPaths[] = {{"a/b.png", "/c/a/b.png"},
                                                                {"a/../b", "/c/b"},
                                                                {"/etc/passwd", "/c/etc/passwd"},
                                                                {"a//./b", "/c/a/b"},
                                                                {"..a", "/c/..a"}};
    for (auto [path, expected] : allowedPaths) EXPECT_EQ(PathInside("/c/", path), expected);
    // These paths name the folder itself or climb above it at some point: "a/../../b" goes one
    // level down and two up. "..a" above is an ordinary name.
    for (auto path : {"", ".", "..", "../c", "a/../../b", "/../x", "/", "a/.."})
        EXPECT_FALSE(PathInside("/c/", path)) << path;
    EXPECT_FALSE(PathInside("/c/", {"a\0b", 3}));
}

TEST(GZip, RejectsDamagedData) {
    const std::string text(100'000, 'x'), compressedText = GZipCompressor::Compress(text);
    EXPECT_LT(compressedText.size(), 1000u);
    EXPECT_EQ(GZipCompressor::Decompress(compressedText), text);
    EXPECT_EQ(GZipCompressor::Decompress(GZipCompressor::Compress("")), "");
    // The cases are an incomplete trailer, a broken header, no data and text that was never
    // compressed.
    for (auto damagedData :
         {compressedText.substr(0, compressedText.size() - 1), compressedText.substr(1), std::string(), text})
        EXPECT_FALSE(GZipCompressor::Decompress(damagedData));
    std::ostringstream in, out;
    GZipCompressor::Compress(in, text);
    EXPECT_TRUE(GZipCompressor::Decompress(out, in.str()));
    EXPECT_EQ(out.str(), text);
    EXPECT_FALSE(GZipCompressor::Decompress(out, compressedText.substr(0, compressedText.size() - 1)));
}

}
