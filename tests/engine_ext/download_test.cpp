/*
 * Exercises the download module against the local server: stored versions, fallback locations,
 * queue order, the shared memory cache, cancelling and failures. A test typically starts loads,
 * runs some frames and then checks the result, the files on disk and the number of requests. Some
 * tests set host::Web::maxWait to 0, so that frames no longer wait for requests and a load is
 * still under way when it is examined. Cache and queue are global, which is why several tests
 * restore settings at the end.
 */
#include "engine_ext/content_server.h"
#include "engine_ext/remote/cache_file.h"
#include "engine_ext/remote/load_file.h"
#include "support/log_listener.h"

#include <sys/wait.h>

namespace velmorine::WWWFile {

using io::Storage;

class DownloadTest : public ContentTest {
protected:
    // Returns a callback that appends the name, with an exclamation mark on failure, so that a
    // single string shows the order and outcome of loads. It keeps a reference to order, which
    // must outlive the load.
    OnResultCallback RecordResult(std::string& order, const std::string& name) {
        return [&order, name](const Result& result) { order += name + (result->IsSucceed ? " " : "! "); };
    }
    const LogListener log;
};

TEST_F(DownloadTest, DownloadsEachVersionOnce) {
    Result firstResult = LoadFrom_File_or_Location(PicturePath("/picture"));
    Run();
    ASSERT_TRUE(firstResult->IsSucceed) << firstResult->Error;
    ASSERT_TRUE(firstResult->Texture);
    EXPECT_EQ(firstResult->Texture->width(), 3);
    EXPECT_EQ(firstResult->SucceedLocation, 0);
    EXPECT_EQ(Storage::ReadAllBytes(FilePath("kept")), PictureBytes());
    // Versions are compared as text, so "01" is not "1".
    EXPECT_TRUE(VersionExists(FilePath("kept.ver"), "1") && !VersionExists(FilePath("kept.ver"), "01"));

    Result secondResult = LoadFrom_File_or_Location(PicturePath("/picture"), OPTION_GET_FILE_SIZE);
    Run();
    EXPECT_TRUE(secondResult->Texture && secondResult->IsLoaded());
    // -1 means that the result came from the stored file, so there is no location to return.
    EXPECT_EQ(secondResult->SucceedLocation, -1);
    EXPECT_EQ(secondResult->Location(), nullptr);
    EXPECT_EQ(secondResult->FileSize, std::ssize(PictureBytes()));
    // One request for both loads: the second one didn't need the server.
    EXPECT_EQ(TakeRequests().size(), 1);

    // A new version replaces the file, but with OPTION_SAVE_ONLY the result carries no content.
    Result newerResult = LoadFrom_File_or_Location(PicturePath("/picture", "2"), OPTION_SAVE_ONLY);
    Run();
    EXPECT_TRUE(newerResult->IsSucceed);
    EXPECT_FALSE(newerResult->Texture || newerResult->IsLoaded());
    EXPECT_EQ(Storage::ReadAllText(FilePath("kept.ver")), "2");
    EXPECT_EQ(TakeRequests().size(), 1);
    bool isStored = false;  // set to true during the call, because the file exists
    LoadFrom_File_or_Location(PicturePath("/picture", "2"), OPTION_SAVE_ONLY, ORDER::Default,
                              [&](const Result& result) { isStored = result->IsSucceed; });
    EXPECT_TRUE(isStored);

    LoadFrom_File_or_Location(PicturePath("/error", "3"));  // the old file is deleted even if the download fails
    Run();
    EXPECT_FALSE(Storage::Exists(FilePath("kept")) || Storage::Exists(FilePath("kept.ver")));
    LoadFrom_File_or_Location(PicturePath("/picture", {}));  // without a version, the file isn't stored
    Run();
    EXPECT_FALSE(Storage::Exists(FilePath("kept")) || Storage::Exists(FilePath("kept.ver")));
}

TEST_F(DownloadTest, KeepsOnlyCompleteFiles) {
    // Each path leads to a different kind of failure, with a word that its message must contain.
    // The text arrives completely but isn't a picture, so it must be refused as well, even if the
    // load only saves.
    const struct {
        std::string path, error;
    } cases[] = {
        {"/nowhere", "404"}, {"/error", "500"}, {"/cut", "bytes"}, {"/text/not a picture", "damaged"}, {"", "connect"},
    };
    for (uint32_t options : {0u, uint32_t(OPTION_SAVE_ONLY)}) {
        for (auto& [path, error] : cases) {
            DownloadPath downloadPath = PicturePath(path);
            // Nothing is expected to listen on port 1, so the connection itself fails.
            if (path.empty()) downloadPath.SetUrl("http://127.0.0.1:1/", "1");
            Result result = LoadFrom_File_or_Location(downloadPath, options);
            Run();
            EXPECT_TRUE(result->IsDone && !result->IsSucceed) << path;
            EXPECT_NE(result->Error.find(error), std::string::npos) << path << ": " << result->Error;
            EXPECT_EQ(LastError, result->Error);
            EXPECT_FALSE(Storage::Exists(FilePath("kept")) || Storage::Exists(FilePath("kept.ver"))) << path;
        }
    }
}

TEST_F(DownloadTest, GivesUpIfServerStalls) {
    host::Web::maxWait = 0;
    Result result = LoadFrom_File_or_Location(PicturePath("/silent"), OPTION_PROGRESS);
    ASSERT_TRUE(WaitForCondition([&] { return result->Progress > 0; }, [&] { scene.RunFrame(0); }))
        << "the first bytes haven't arrived";
    // A tenth of the bytes has arrived, and the expected progress is 0.1 × 0.99.
    EXPECT_FLOAT_EQ(result->Progress, 0.099f);
    scene.RunFrame(1000);  // a long pause in the game counts as only one second
    EXPECT_FALSE(result->IsDone);
    // 310 frames of 0.1 s are 31 s, long enough for the time limit to pass.
    Run(310);
    EXPECT_TRUE(result->IsDone && !result->IsSucceed);
}

TEST_F(DownloadTest, TriesLocationsInTurn) {
    // No version is requested here, so the first location that answers wins and the others aren't
    // tried.
    auto locations = Location::CreateSimple({Url("/text/old"), Url("/nowhere"), Url("/text/new"), Url("/error")});
    Result result = LoadFrom_File_or_Location(TYPE::Bytes, FilePath("a text"), {}, locations);
    Run();
    EXPECT_EQ(result->Utf8(), "old");

    // If a version is requested, all locations except the last must confirm that they have it.
    server.Get("/versioned", [](auto&, httplib::Response& response) { response.set_content("new", "text/plain"); });
    server.Get("/versioned.ver", [](auto&, httplib::Response& response) { response.set_content("7", "text/plain"); });
    // Drops the requests made so far, so that the list below holds only those of the versioned
    // load.
    TakeRequests();
    locations = Location::CreateSimple({Url("/text/old"), Url("/versioned"), Url("/error")});
    locations[1].validChecker = [](const host::WebRequest& request) { return request.status() == 200; };
    result = LoadFrom_File_or_Location(TYPE::Bytes, FilePath("a text"), "7", locations);
    Run();
    EXPECT_EQ(result->Utf8(), "new");
    EXPECT_EQ(result->SucceedLocation, 1);
    EXPECT_EQ(result->Location()->url, Url("/versioned"));
    // The first location answers "old.ver" instead of 7 and is passed over without fetching its
    // file. The second confirms the version and is then downloaded, so the third is never asked.
    EXPECT_EQ(TakeRequests(), (std::vector<std::string>{"/text/old.ver", "/versioned.ver", "/versioned"}));
    EXPECT_EQ(Storage::ReadAllBytes(FilePath("a text")), "new");

    // The download itself works, but the checker rejects the response.
    result = LoadFrom_Location(TYPE::Bytes, Location::CreateNet(Url("/text/a"), true, [](auto&) { return false; }));
    Run();
    EXPECT_EQ(result->Error, "WWWFILE_INVALID_WWW");
}

TEST_F(DownloadTest, DecodesTextsInOtherEncodings) {
    Data data;
    // An empty text and one that is cut off within its byte order mark must both give an empty
    // string.
    for (const std::string bytes : {"", "\xFF"}) {
        data.Bytes = bytes;
        EXPECT_EQ(data.Utf16WithoutBom() + data.Utf8WithoutBom(), "");
    }
    // A little-endian byte order mark, then the bytes 78 B1 for U+B178. Utf16 keeps the mark and
    // Utf16WithoutBom drops it, so the mark appears only once in the joined text.
    data.Bytes = std::string("\xFF\xFE\x78\xB1", 4);
    EXPECT_EQ(data.Utf16() + data.Utf16WithoutBom(), "\uFEFF노노");
    data.Bytes = "\uFEFF노";
    EXPECT_EQ(data.Utf8WithoutBom(), "노");
    // A byte outside ASCII becomes the replacement character.
    data.Bytes = "a\xFF";
    EXPECT_EQ(data.Ascii(), "a\uFFFD");
}

TEST_F(DownloadTest, ReadsFilesThatShipWithGame) {
    Storage::WriteAllBytes(Folders::assets + "kept", PictureBytes());
    // A version of the form b= and a whole number refers to a file in the assets folder. It is
    // read from there, without a request and without a copy among the stored files.
    const DownloadPath path = PicturePath("/picture", "b=1");
    EXPECT_EQ(DownloadPath::GetFileInstalledUri(path), "file://" + Folders::assets + "kept");
    Result result = LoadFrom_File_or_Location(path);
    Run();
    EXPECT_TRUE(result->Texture) << result->Error;
    EXPECT_TRUE(TakeRequests().empty());
    EXPECT_FALSE(Storage::Exists(FilePath("kept")));
    // The prefix is case-sensitive, and only a whole number may follow it directly. Zero and
    // negative numbers are accepted.
    for (const char* version : {"b=2", "b=", "b=1.5", "b= 1", "B=1", "1"}) EXPECT_FALSE(Location::IsBuiltIn(version));
    for (const char* version : {"b=0", "b=-3"}) EXPECT_TRUE(Location::IsBuiltIn(version));
}

TEST_F(DownloadTest, NeverAccessesFilesOutsideGameFolders) {
    const std::string outsideFile = Folders::persistent + "../outside";
    Storage::WriteAllBytes(outsideFile, "the player's");
    // Several spellings of a file URL, including one that starts in an allowed folder and leaves
    // it with "..".
    for (const std::string& url : {"file://" + outsideFile, "FILE://" + outsideFile, "file:" + outsideFile,
                                   "file://" + Folders::assets + "../outside"}) {  // a server could send such URLs
        Result result = LoadFrom_File_or_Location({TYPE::Bytes, url, FilePath("kept"), "1", false});
        Run();
        EXPECT_TRUE(result->IsDone && !result->IsSucceed) << url;
        EXPECT_FALSE(Storage::Exists(FilePath("kept"))) << url;
    }
    // Covers paths outside the folders, one that climbs out of them, a relative one and one with a
    // zero byte. The last needs an explicit length, because a plain literal would end at the zero.
    for (const std::string& file : {outsideFile, testing::TempDir() + "outside", FilePath("image/../../outside"),
                                    std::string("outside"), FilePath(std::string("a\0b", 3))}) {
        // A load can still deliver the content even though it may not store it. Saving alone has
        // nothing else to offer, so it must fail.
        Result loadResult = LoadFrom_File_or_Location(TYPE::Bytes, file, "1", Location::CreateNet(Url("/text/evil")));
        Result saveResult =
            LoadFrom_File_or_Location(TYPE::Bytes, file, "1", Location::CreateNet(Url("/text/evil")), OPTION_SAVE_ONLY);
        Run();
        EXPECT_EQ(loadResult->Utf8(), "evil");
        EXPECT_FALSE(saveResult->IsSucceed);
        // The file outside exists from the start, and the path with ".." leads to that same file.
        // Both are left out here and covered by the comparison of its content below.
        EXPECT_FALSE(Storage::Exists(file) && file != outsideFile && file.find("..") == file.npos) << file;
        EXPECT_EQ(Storage::ReadAllBytes(outsideFile), "the player's") << file;
        EXPECT_FALSE(Storage::Exists(outsideFile + ".ver")) << file;
    }
}

TEST_F(DownloadTest, KilledGameLeavesNoIncompleteFiles) {
    const std::string file = FilePath("kept");
    int completeCount = 0;
    // Every round kills a process that keeps rewriting the file, then checks that the version on
    // disk and the content belong together.
    for (int round = 0; round < 15; ++round) {
        RemoveFile(file);
        const pid_t writer = fork();
        // The child never leaves this loop. Its content follows from the version: version 27 is
        // written as 200,000 times the letter b, as 27 % 26 is 1.
        if (writer == 0)
            for (int version = 1;; ++version, usleep(500))
                WriteFile(file, std::string(200'000, 'a' + version % 26), std::to_string(version));
        ASSERT_TRUE(WaitForCondition([&] { return Storage::Exists(file); }));
        // Waits from 0 to 2.8 ms, depending on the round, so that the kill hits different stages
        // of writing.
        usleep(round * 200);
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        const Version version = ReadVersion(MakeVersionPath(file));
        if (!version || version->empty() || !FileExists(file, version)) continue;  // such a file counts as missing
        ++completeCount;
        EXPECT_EQ(Storage::ReadAllBytes(file), std::string(200'000, 'a' + std::stoi(*version) % 26));
    }
    // At least one round must find a complete file, or the comparison above would never have run.
    EXPECT_GT(completeCount, 0);
    RemoveFile(file);
    EXPECT_FALSE(Storage::Exists(file) || Storage::Exists(file + ".ver"));
}

TEST_F(DownloadTest, LoadsFourFilesAtATimeInOrder) {
    std::string order;
    // Equal names within a group make the result independent of which of the four finishes first.
    const auto enqueue = [&](const char* name, ORDER priority) {  // queues four loads, one for each worker
        for (int i = 0; i < 4; ++i)
            LoadFrom_Location(TYPE::Bytes, Location::CreateNet(Url("/text/a")), 0, priority, RecordResult(order, name));
    };
    // The first four loads occupy the workers at once, so later ones can't overtake them, whatever
    // their priority.
    for (auto name : {"first", "A", "B"}) enqueue(name, ORDER::Default);
    for (auto name : {"C", "D"}) enqueue(name, ORDER::Foremost);
    LoadFrom_Location(TYPE::Bytes, Location::CreateNet(Url("/text/a")), 0, ORDER::Solo, RecordResult(order, "solo"));
    // Five groups of four, plus the solo load.
    EXPECT_EQ(GetLoadWaitCount(), 21);
    Run(20);
    // Foremost loads go to the front of the queue, so D, added later, runs before C. The solo load
    // runs by itself ahead of the waiting groups, and the default ones keep their order.
    EXPECT_EQ(order, "first first first first solo D D D D C C C C A A A A B B B B ");
    EXPECT_EQ(GetLoadWaitCount(), 0);
}

TEST_F(DownloadTest, DownloadsManySmallFiles) {
    host::Web::maxWait = 0;  // frames don't wait for requests, as in the game
    int successCount = 0;
    for (int i = 0; i < 100; ++i)
        LoadFrom_File_or_Location(
            {TYPE::Bytes, Url("/text/" + std::to_string(i)), FilePath(std::to_string(i)), "1", false},
            i % 2 ? OPTION_SAVE_ONLY : 0, ORDER::Default,
            [&](const Result& result) { successCount += result->IsSucceed; });
    ASSERT_TRUE(WaitForCondition([] { return GetLoadWaitCount() == 0; }, [&] { scene.RunFrame(0.01); }));
    EXPECT_EQ(successCount, 100);
    for (int i = 0; i < 100; ++i) EXPECT_EQ(Storage::ReadAllBytes(FilePath(std::to_string(i))), std::to_string(i));
}

TEST_F(DownloadTest, SharesFilesInMemory) {
    std::string order;
    const DownloadPath path = PicturePath("/picture", {});
    const auto load = [&](const char* name) {
        return LoadFrom_Ram_or_File_or_Location(path, 0, ORDER::Default, RecordResult(order, name));
    };
    // Four requests for one URL share one download and count as four references.
    Result a = load("a"), b = load("b"), c = load("c"), d = load("d");
    EXPECT_EQ(GetRamCacheRefCount(path.Url()), 4);
    // Cancelling the request that began the load must not stop it for b and d. The cancelled ones
    // get no callback, though a can still see the shared texture.
    a.Cancel(), c.Cancel();  // the request that started the load, and a waiting one
    Run();
    EXPECT_EQ(order, "b d ");
    EXPECT_EQ(a->Texture, b->Texture);
    Result e = load("e");  // already in memory, so the callback runs during the call
    EXPECT_EQ(order, "b d e ");
    EXPECT_EQ(TakeRequests().size(), 1);

    // Loading the same URL as another type must leave the texture that b holds intact.
    const Result text = Load(TYPE::Bytes, path.Url(), "", {}, path.Locations());  // the same file, but as bytes
    Run();
    EXPECT_EQ(text->Bytes, PictureBytes());
    EXPECT_TRUE(b->Texture);

    RemoveRamCacheAll();
    // Looks only in memory and never asks the server, so it fails at once after the cache has been
    // emptied.
    const Result missingResult = LoadFrom_Ram(path.Url(), RecordResult(order, "f"));
    EXPECT_EQ(missingResult->Error, "WWWFILE_RAMCACHE_NOT_FOUND");
    b = load("g");  // the earlier failure doesn't prevent a new load
    Run();
    EXPECT_EQ(order, "b d e f! g ");
    RemoveUnusedRamCacheAll();
    // Only b still refers to the new entry, so it survives the removal of unused ones.
    EXPECT_EQ(GetRamCacheRefCount(path.Url()), 1);
    b = {};
    Run();
    // 0 means in memory but unused, and -1 means not in memory. Dropping the last reference alone
    // doesn't remove the entry.
    EXPECT_EQ(GetRamCacheRefCount(path.Url()), 0);
    RemoveUnusedRamCacheAll();
    EXPECT_EQ(GetRamCacheRefCount(path.Url()), -1);
}

TEST_F(DownloadTest, RemembersFailuresUntilSceneChanges) {
    const DownloadPath path = PicturePath("/error");
    LoadFrom_Ram_or_File_or_Location(path);
    Run();
    // The failed entry is still in memory, so this load is finished at once and sends no request.
    EXPECT_TRUE(LoadFrom_Ram_or_File_or_Location(path)->IsDone);
    Run();
    RemoveUnusedRamCacheAll();
    // With the failure removed, a new load really starts. That makes two requests in total.
    EXPECT_FALSE(LoadFrom_Ram_or_File_or_Location(path)->IsDone);
    Run();
    EXPECT_EQ(TakeRequests().size(), 2);
}

TEST_F(DownloadTest, CancelledLoadsEndSilently) {
    host::Web::maxWait = 0;
    std::string order;
    std::vector<Result> loads;
    // Uses three URLs, /silent with zero to two question marks, so that every URL is requested
    // four times. The mix of solo and default loads leaves some running and others waiting when
    // they are stopped.
    for (int i = 0; i < 12; ++i)
        loads.push_back(LoadFrom_Ram_or_File_or_Location(PicturePath("/silent" + std::string(i % 3, '?')), 0,
                                                         i % 2 ? ORDER::Solo : ORDER::Default,
                                                         RecordResult(order, "x")));
    Run(2);
    StopTasks();
    EXPECT_EQ(GetLoadWaitCount(), 0);
    Run(2);
    EXPECT_EQ(order, "");
    for (auto& load : loads) EXPECT_EQ(load->Error, "Canceled");

    // New loads must still work.
    host::Web::maxWait = timeoutSeconds;
    // Shows that the stopped loads left no worker or cache entry blocked.
    LoadFrom_File_or_Location(PicturePath("/picture"), 0, ORDER::Default, RecordResult(order, "y"));
    Run();
    EXPECT_EQ(order, "y ");
}

TEST_F(DownloadTest, StopCancelsWaitingLoadsForAllRequests) {
    std::string order;
    const DownloadPath path = PicturePath("/picture", {});
    // The shared load must be cancelled for the second request too, whether or not the request
    // that began it has already gone.
    for (const bool isFirstCancelled : {false, true}) {
        for (int i = 0; i < 4; ++i)
            LoadFrom_Location(TYPE::Bytes, Location::CreateNet(Url("/text/a")));  // keeps the four workers busy
        const Result firstResult = LoadFrom_Ram_or_File_or_Location(path, 0, ORDER::Default, RecordResult(order, "x"));
        const Result secondResult = LoadFrom_Ram_or_File_or_Location(path);
        if (isFirstCancelled) firstResult.Cancel();
        StopTasks();
        EXPECT_EQ(secondResult->Error, "Canceled");
    }
    LoadFrom_Ram_or_File_or_Location(path, 0, ORDER::Default, RecordResult(order, "y"));
    Run();
    // None of the stopped loads called back with x.
    EXPECT_EQ(order, "y ");
    Clear();
    EXPECT_EQ(GetRamCacheRefCount(path.Url()), -1);
}

TEST_F(DownloadTest, ConvertsResponsesToObjects) {
    const host::WebRequest request({.url = Url("/picture")});
    // The request must have finished before its response can be converted.
    scene.RunFrame(0.1);
    EXPECT_EQ(LoadObject(request, TYPE::Texture, true)->texture->width(), 3);
    EXPECT_EQ(LoadObject(request, TYPE::Bytes, true)->bytes, PictureBytes());
    // There is no object if the third argument is false or the type is Ignore.
    EXPECT_FALSE(LoadObject(request, TYPE::Texture, false) || LoadObject(request, TYPE::Ignore, true));
}

TEST_F(DownloadTest, FailingCallbacksDoNotBlockOtherLoads) {
    std::string order;
    // Eight loads are two for each of the four workers. If an exception kept a worker busy, the
    // second half would never run.
    for (int i = 0; i < 8; ++i)
        LoadFrom_Location(TYPE::Bytes, Location::CreateNet(Url("/text/a")), 0, ORDER::Default, [&](auto&) {
            order += "x";
            throw std::runtime_error("of a view");
        });
    Run(10);
    EXPECT_EQ(order, "xxxxxxxx");
}

TEST_F(DownloadTest, LoadsFilesEvenIfCacheIsFull) {
    Capacity = 2;
    std::vector<Result> results;
    // The queries make three different URLs, one more than the cache may hold.
    for (const char* query : {"?1", "?2", "?3"})
        results.push_back(LoadFrom_Ram_or_File_or_Location(PicturePath(std::string("/picture") + query, {})));
    Run(10);
    // Restored before the checks, because the setting is shared with other tests.
    Capacity = 256;
    for (auto& result : results) EXPECT_TRUE(result->Texture);
}

TEST_F(DownloadTest, ChecksEachListedFileOnce) {
    using Status = DownloadPath::Status;
    std::set<std::string> checkedUrls;
    // Checks one entry as if it were part of a list. The callback decides which URLs are valid,
    // and checkedUrls carries over from call to call.
    const auto check = [&](const std::string& url, const std::string& file, bool isShared) {
        const DownloadPath path(TYPE::Bytes, url, FilePath(file), "1", isShared);
        return path.CheckStatus([](auto& url) { return url != "bad"; }, &checkedUrls);
    };
    WriteFile(FilePath("there"), "x", "1");
    WriteFile(FilePath("old"), "x", "0");
    EXPECT_EQ(check("a", "there", true), Status::AlreadyExists);
    EXPECT_EQ(check("a", "other", true), Status::Linked);  // the same URL, so it shares the file "there"
    // The file exists, but with version 0 instead of 1, so it counts as not installed.
    EXPECT_EQ(check("b", "old", false), Status::NotInstalled);
    // The URL b has just been checked, so it isn't reported as missing a second time.
    EXPECT_EQ(check("b", "OLD", false), Status::Duplicated);
    EXPECT_EQ(check("bad", "new", false), Status::InvalidUrl);
    DownloadPath::ClearShared();
    // Without the remembered link to "there", the file "other" is judged on its own, and it
    // doesn't exist.
    EXPECT_EQ(check("a", "other", true), Status::NotInstalled);
    DownloadPath::ClearShared();
}

}
