/*
 * Opens the master data through AssetControl from start to end: version check, table list, tables,
 * contents and media. Each test publishes data on the local server, opens it, and then breaks or
 * changes something on the server or on disk before opening again. The recorded requests show what
 * was loaded from disk, since an opening with nothing to fetch asks only for the version. The
 * second fixture adds icons, whose download the player must confirm in a popup.
 */
#include "basic/asset_path_control.h"
#include "basic/urls_control.h"
#include "basic/version_control.h"
#include "engine_ext/remote/cache_file.h"
#include "host/device/device.h"
#include "masterdata/content_server.h"
#include "masterdata/opening/open_rows.h"
#include "masterdata/tables/extra_resources.h"
#include "masterdata/tables/nations.h"
#include "records/asset/offers.h"

namespace velmorine {

namespace fs = std::filesystem;

using enum AssetControl::STATE;
using Configs = network::Storage<int64_t, GameConfigData>;

struct OpeningTest : ContentServer {
    // Replaces the registered contents with just two, so that a test needs to publish few tables.
    OpeningTest() { ContentsRegistry::contents.clear(), ContentsRegistry::Add<URLsControl, NationDataWrapper>(); }

    // Nations(2) returns two rows, with the codes 1 and 2. The number of rows tells the tests
    // which version of the table was loaded.
    static std::string Nations(int count) {
        std::string rows;
        for (int code = 1; code <= count; ++code)
            rows += fmt::format(R"({}{{"code": {}}})", rows.empty() ? "" : ",", code);
        return "[" + rows + "]";
    }
    static size_t CountNations() { return NationDataWrapper::Map().size(); }
    static std::string File(const char* name) { return AssetPathControl::PATH_FOLDER_DATA + name; }
};

TEST_F(OpeningTest, DownloadsTablesOnlyOnce) {
    // Names are case-sensitive: "NationData" with 9 rows must not replace "nationdata" with 2.
    // Neither it nor "later" belongs to registered contents, so they stay in the bundle of four
    // but are not requested.
    Publish(3, {{"nationdata", Nations(2)}, {"urls", "[]"}, {"NationData", Nations(9)}, {"later", "[]"}});
    EXPECT_EQ(Open(), Done) << log.lines;
    EXPECT_EQ(CountNations(), 2);
    EXPECT_EQ(TakeRequests(), "asset/nationdata3.json.gz asset/urls3.json.gz bundle/common.json.gz bundle/common.ver ");
    EXPECT_EQ(AssetControl::InstalledAssetVersion(), 3);
    EXPECT_EQ(AssetControl::Progress(), 1);
    EXPECT_EQ(AssetControl::Bundle.size(), 4);
    EXPECT_EQ(AssetControl::Bundle.at("urls").ToString(),
              fmt::format("{{\n  \"file\": \"{}\",\n  \"version\": 3\n}}", Url("/live/asset/urls3.json.gz")));

    EXPECT_EQ(Open(), Done);
    EXPECT_EQ(CountNations(), 2);
    // The version is unchanged, so both the list and the tables must come from disk.
    EXPECT_EQ(TakeRequests(), "bundle/common.ver ");

    // This list has no "urls" table, and the opening must succeed without it.
    Publish(4, {{"nationdata", Nations(5)}});
    EXPECT_EQ(Open(), Done);
    EXPECT_EQ(CountNations(), 5);

    AssetControl::Close();
    EXPECT_TRUE(AssetControl::State == None && AssetControl::Bundle.empty());
    EXPECT_FALSE((NationDataWrapper::IsOpened() || network::Storage<int16_t, NationData>::IsOpened()));
    // Covers the whole test: none of these openings may log anything.
    EXPECT_EQ(log.lines, "");
}

TEST_F(OpeningTest, WaitsUntilAllContentsAreReady) {
    // A local class can't use automatic variables of the function around it, so the counter is
    // static.
    static int frames;
    struct SlowContents {
        static bool Open() { return --frames <= 0; }
        static void Close() {}
    };
    // Open returns false for 3, 2 and 1, and true for 0, on the fourth call. A further call would
    // make the counter negative, so the check for 0 also shows that contents are not opened again
    // once they are ready.
    frames = 4;
    ContentsRegistry::Add<SlowContents>();
    Publish(3, {{"nationdata", Nations(2)}});
    EXPECT_EQ(Open(), Done);
    EXPECT_EQ(frames, 0);
}

TEST_F(OpeningTest, RecoversIfServerChangesMeanwhile) {
    Publish(3, {{"nationdata", Nations(2)}, {"urls", "[]"}});
    // The list still names this table, as if the server had changed between the two requests.
    Remove("asset/nationdata3.json.gz");
    EXPECT_EQ(Open(), Except);
    EXPECT_TRUE((network::Storage<int64_t, URLs>::IsOpened())) << "must load the other tables";
    // The version must stay 0 after a failure, or the next opening would take the incomplete
    // tables for installed ones.
    EXPECT_EQ(AssetControl::InstalledAssetVersion(), 0);
    Publish(4, {{"nationdata", Nations(4)}, {"urls", "[]"}});
    EXPECT_EQ(Open(), Done);
    EXPECT_EQ(CountNations(), 4);

    Publish(5, {{"nationdata", Nations(5)}});
    // The version file already says 5, but the list that belongs to it is gone.
    Remove("bundle/common.json.gz");
    EXPECT_EQ(Open(), Except);
    Publish(4, {{"nationdata", Nations(4)}});  // back to the previous version
    EXPECT_EQ(Open(), Done);
    EXPECT_EQ(CountNations(), 4);
}

TEST_F(OpeningTest, RestoresDamagedFiles) {
    Publish(3,
            {{"nationdata", Nations(2)}, {"recommendstoredata", R"([{"code": 1}, {"code": 2, "isPayCash": true}])"}});
    // This first opening writes the files that the loop damages one by one.
    EXPECT_EQ(Open(), Done);
    using Offers = network::Storage<int16_t, RecommendStoreData>;
    for (const char* file : {"a.json", "asset/nad.bin", "asset/rcs.bin", "asset/store/ANDROID/rcs.bin"}) {
        ASSERT_TRUE(io::Storage::Exists(File(file))) << file;
        // Each round damages a single file and leaves the others intact, so every one of them has
        // to be detected and restored on its own.
        io::Storage::WriteAllText(File(file), "rubbish");
        EXPECT_EQ(Open(), Done) << file;
        EXPECT_EQ(CountNations(), 2) << file;
        // Offer 2 has isPayCash set and must be left out, also when the rows are restored from
        // another file.
        EXPECT_TRUE(Offers::Count() == 1 && Offers::Contains(1))
            << file << ": must only contain offers for this device";
        EXPECT_EQ(Open(), Done);
        // The first call drops the requests made for the repair. The opening after it must ask
        // only for the version, which shows that the repaired files were saved.
        EXPECT_EQ((TakeRequests(), Open(), TakeRequests()), "bundle/common.ver ") << file;
    }
}

TEST_F(OpeningTest, ToleratesDamagedTablesOnServer) {
    // An object instead of an array counts as a table without rows, so the nations open empty and
    // the opening goes on.
    Publish(3, {{"nationdata", "{}"}, {"urls", "[]"}, {"gameconfigdata", "[]"}});
    Put("asset/gameconfigdata3.json.gz", "rubbish");
    // Counted before the opening, since the damaged table must leave these rows as they are.
    const size_t configs = Configs::Count();
    EXPECT_EQ(Open(), Done);
    EXPECT_TRUE((network::Storage<int16_t, NationData>::IsOpened()));
    EXPECT_EQ(CountNations(), 0);
    EXPECT_EQ(Configs::Count(), configs) << "must keep the rows shipped with the game";

    // Unlike a single damaged table, an unusable list must stop the opening. Two of these lists
    // lack "encryptName" or "sheet", and the last one names sheet "a" twice.
    for (const char* list :
         {"", "[]", "{}", R"([{"sheet": "urls", "version": 3}])", R"([{"version": 3, "encryptName": "b"}])",
          R"([{"sheet": "a", "version": 3, "encryptName": "b"}, {"sheet": "a", "version": 3, "encryptName": "c"}])"}) {
        // The installed version would otherwise equal the server's 3, and the list might not be
        // requested at all.
        AssetControl::SetInstalledAssetVersion(0);
        Put("bundle/common.json.gz", list);
        EXPECT_EQ(Open(), Except) << list;
    }
}

TEST_F(OpeningTest, OpensTablesFromText) {
    using Table = network::Storage<int16_t, NationData>;
    const struct {
        std::string text;
        bool isTable;
        size_t rows;
    } cases[] = {{Nations(3), true, 3}, {"{}", false, 0}, {"[]", true, 0}, {"[{", false, 0}};
    std::string results;
    const auto addResult = [&](opening::OPEN_STORAGE_ASYNC_RESULT result) { results += std::to_string(int(result)); };
    for (const auto& [text, isTable, rows] : cases) {
        // Starts with one row, so that a count of 0 shows that the old row was removed and not
        // that the table was empty anyway.
        Table::Open(std::vector<NationData>(1));
        EXPECT_EQ((opening::OpenStorage<int16_t, NationData>(text)), isTable) << text;
        EXPECT_EQ(Table::Count(), rows) << text;

        Table::Open(std::vector<NationData>(1));
        opening::OpenStorageAsync<int16_t, NationData>(CancellableSignal(), text, addResult);
        // The call returns before the table changes. The new rows and the callback come in a later
        // frame.
        EXPECT_EQ(Table::Count(), 1u);
        player.Run(0.1);
        EXPECT_EQ(Table::Count(), rows) << text;
    }
    // One digit per case: 0 for a text that is a table and 1 for one that isn't. An empty array is
    // a valid table and gives 0.
    EXPECT_EQ(results, "0101");

    const CancellableSignal signal;
    opening::OpenStorageAsync<int16_t, NationData>(signal, cases[0].text, addResult);
    player.Run();
    // Cancelled one frame after the start, so the callback must not run and no fifth digit is
    // added.
    signal.Cancel();
    player.Run(0.1);
    EXPECT_EQ(results, "0101");
    // The tables belong to the tag "Asset", so disposing of that tag closes them.
    EXPECT_TRUE(network::DisposeMap::DisposeAllByTag("Asset"));
    EXPECT_FALSE(Table::IsOpened());
}

TEST_F(OpeningTest, WorksWithFullDisk) {
    Publish(3, {{"nationdata", Nations(2)}});
    // A file now has the name of the folder, so the folder can't be created. The downloaded rows
    // must be used even though they can't be saved there.
    io::Storage::WriteAllText(Folders::persistent + "qv", "no room for a folder");
    EXPECT_EQ(Open(), Done);
    EXPECT_EQ(CountNations(), 2);
}

TEST_F(OpeningTest, StopsForConsentUpdateAndFirstSong) {
    Publish(3, {{"nationdata", Nations(2)}});
    // With true, the opening pauses before the download until TryDownload is called.
    AssetControl::Open(true);
    player.Run(1);
    EXPECT_TRUE(AssetControl::State == OpenStorage && AssetControl::IsDownloading);
    AssetControl::TryDownload();
    EXPECT_EQ(Wait(), Done);

    // An outdated client must stop the opening and leave no table open, although the tables are
    // already on disk.
    VersionControl::IsLessVersion = true;
    EXPECT_EQ(Open(), UpdatedClientVersion);
    EXPECT_FALSE(NationDataWrapper::IsOpened());
    VersionControl::IsLessVersion = false;

    AssetControl::SetInstalledAssetVersion(0);
    AssetControl::IsCalibrationDue = [] { return true; };
    EXPECT_EQ(Open(), Done);
    // While calibration is due, the opening reports Done early, at 3% and without an installed
    // version. Open2nd then does the rest and installs version 3.
    EXPECT_FLOAT_EQ(AssetControl::Progress(), 0.03f);
    EXPECT_EQ(AssetControl::InstalledAssetVersion(), 0);
    AssetControl::Open2nd();
    EXPECT_EQ(Wait(), Done);
    EXPECT_EQ(AssetControl::InstalledAssetVersion(), 3);
}

// Publishes icons as media files, together with the tables that refer to them.
struct MediaTest : ContentServer {
    MediaTest() {
        ContentsRegistry::contents.clear(), ContentsRegistry::Add<URLsControl, ExtraResourceDataWrapper>();
        Put("icon", Picture());
    }
    static std::string Picture() {  // an image with reversed bytes, as the content server stores them
        const auto png = host::EncodePng({3, 2, std::vector<uint32_t>(6, 0xFF0000FF)});
        return {png.rbegin(), png.rend()};
    }
    // PublishIcons({"a", "b"}) makes URL rows 1 and 2, and icons 201 and 202 that refer to them.
    // Icon 900 refers to a URL that doesn't exist and 901 to none, so every opening must cope with
    // both. At least one URL is needed, because the icon list is continued with a comma. Each call
    // raises the version, so the next opening sees an update.
    void PublishIcons(std::vector<std::string> urls, int64_t size = 1 << 21) {
        std::string rows, icons;
        for (size_t i = 0; i < urls.size(); ++i) {
            rows += fmt::format(R"({}{{"code": {}, "url": "{}", "size": {}, "isExist": true}})", i ? "," : "", i + 1,
                                Url("/live/" + urls[i]), size);
            icons += fmt::format(R"({}{{"code": {}, "url": "{}"}})", i ? "," : "", 201 + i, i + 1);
        }
        Publish(++version_,
                {{"urls", "[" + rows + "]"},
                 {"extraresourcedata", "[" + icons + R"(,{"code": 900, "url": "77"}, {"code": 901, "url": ""}])"}});
    }
    bool HasIcon(int code) { return WWWFile::DownloadPathExists(ExtraResourceDataWrapper::GetPath(int16_t(code))); }

private:
    int version_ = 0;
};

TEST_F(MediaTest, DownloadsMediaAfterPlayerAgrees) {
    std::string notifications;
    PublishIcons({"icon?v=1", "icon?v=2"});
    AssetControl::Open(false);
    AssetControl::downloadCancelListener = [&] { notifications += "cancelled "; };
    AssetControl::readyToDownloadListener = [&] { notifications += "ready "; };
    AssetControl::downloadListener = [&] { notifications += "begins "; };
    Wait();

    // Two icons of 2^21 bytes, 2 MB each, add up to 4.0 MB.
    EXPECT_NE(Message().find("4.0 MB"), std::string::npos) << Message();
    Press("btnCancel");
    EXPECT_EQ(AssetControl::State, CancelConfirmDownload);
    // Asks the player again after the refusal, without starting a new opening.
    AssetControl::onViewFileSizeConfirmListener();
    Press("btnOk");
    EXPECT_EQ(Wait(), Done);
    // "ready" doesn't come before "cancelled", so showing the first popup must not notify anyone.
    EXPECT_EQ(notifications, "cancelled ready begins ");
    EXPECT_TRUE(HasIcon(201) && HasIcon(202));

    TakeRequests();
    // Wait would return at a popup in another state, so Done also shows that none appeared.
    EXPECT_EQ(Open(), Done) << "must not ask again";
    EXPECT_EQ(TakeRequests(), "bundle/common.ver ");
}

TEST_F(MediaTest, ResolvesCodesOfFiles) {
    struct FilesByCode {
        // Gives "1" and "2" in place of addresses. They are codes of rows in the URL table, which
        // have to be looked up before the download. Open returns nothing here, so contents without
        // a result count as ready.
        static void Open() {
            for (const char* code : {"1", "2"})
                AssetControl::AddDownloadPath({WWWFile::TYPE::Texture, code, File(code), "1", false});
        }
        static void Close() {}
        static std::string File(const char* code) { return Folders::persistent + "by_code_" + code; }
    };
    ContentsRegistry::Add<FilesByCode>();
    PublishIcons({"icon?v=1", "icon?v=2"});
    EXPECT_EQ((Open(), Press("btnOk"), Wait()), Done);
    EXPECT_TRUE(io::Storage::Exists(FilesByCode::File("1")) && io::Storage::Exists(FilesByCode::File("2")));
}

TEST_F(MediaTest, ReadsAheadWithoutAskingPlayer) {
    // Closing first makes each call start from the beginning and not from the state that the last
    // opening left.
    const auto readAhead = [this] { AssetControl::Close(), AssetControl::ReadAhead(), player.Run(2); };
    PublishIcons({"icon?v=1"});
    readAhead();
    // Nothing is installed yet, so reading ahead stops before the step that needs a download. The
    // normal opening then goes on and asks the player.
    EXPECT_EQ(AssetControl::State, OpenStorage) << "must not download anything yet";
    AssetControl::Open(false), player.Run(2);
    EXPECT_NE(Message(), "");
    Press("btnOk");
    EXPECT_EQ(Wait(), Done);

    TakeRequests();
    readAhead();
    EXPECT_EQ(AssetControl::State, Done);
    AssetControl::Open(false);
    EXPECT_EQ(AssetControl::State, Done) << "must be done at once";
    // Reading ahead and opening together check the version only once.
    EXPECT_EQ(TakeRequests(), "bundle/common.ver ");

    fs::remove(ExtraResourceDataWrapper::GetPath(201).FilePath());
    readAhead();
    // A missing icon stops reading ahead quietly. The question appears only once the player really
    // opens the data.
    EXPECT_EQ(AssetControl::State, OpenContents);
    EXPECT_EQ(Popup::OpenCount(), 0);
    AssetControl::Open(false), player.Run(2);
    EXPECT_NE(Message(), "");
}

TEST_F(MediaTest, RecoversFromMissingAndDamagedMedia) {
    // The comma operator keeps the order: the button is pressed first, and the state is read after
    // waiting.
    const auto confirmDownload = [&] { return Press("btnOk"), Wait(); };
    PublishIcons({"icon?v=1", "lost?v=1"});
    EXPECT_EQ((Open(), confirmDownload()), Done) << "must continue without an image that the server doesn't have";
    EXPECT_TRUE(HasIcon(201));
    // The path is looked up once, while the tables are open, and kept for both calls. A file
    // stands there although the server had no image, and its age decides when the icon is
    // requested again.
    const auto setMarkerAge = [path = ExtraResourceDataWrapper::GetPath(202).FilePath()](int hours) {
        fs::last_write_time(path, fs::file_time_type::clock::now() - std::chrono::hours(hours));
    };
    setMarkerAge(23);
    EXPECT_EQ(Open(), Done) << "must not request it at every start";
    Put("lost", Picture());
    setMarkerAge(25);
    EXPECT_EQ((Open(), confirmDownload()), Done) << "must request it again the next day";
    EXPECT_TRUE(HasIcon(202));

    PublishIcons({"icon?v=2"});
    Open();
    // Changed after the popup has opened, so the list is intact and only the downloaded image is
    // bad. Unlike a missing image, a damaged one must fail the opening.
    Put("icon", "an error page");
    EXPECT_EQ(confirmDownload(), Except);
    EXPECT_NE(AssetControl::ErrorMessage.find("DOWNLOAD_FAILED"), std::string::npos);
    Put("icon", Picture());
    EXPECT_EQ((Open(), confirmDownload()), Done) << "must succeed on the next attempt";

    PublishIcons({"icon?v=3"}, int64_t{1} << 60);
    EXPECT_EQ((Open(), confirmDownload()), NotEnoughDiskSize);

    PublishIcons({"icon?v=2", "icon?v=2", "icon"});
    Open();
    EXPECT_NE(Message(), "");
    Press("btnOk");
    // The exchange also resets the flag, so that the request to quit doesn't reach later tests.
    EXPECT_TRUE(std::exchange(host::Device::mustQuit, false));
}

}
