/*
 * Checks how the basic texts and the title movie are downloaded, stored and replaced, and which
 * shop offers are kept for a device. The tests set the static addresses and manifest, run
 * AssetControl::SetBasicStorage() through Finish() and then read back the texts and files. Most of
 * the state involved is static, so the fixture's destructor clears it for the next test. The
 * offers are checked without a server, by passing rows through a Sheet.
 */
#include "masterdata/asset_control.h"

#include "basic/asset_path_control.h"
#include "basic/fresh_device.h"
#include "basic/locale_control.h"
#include "basic/version_control.h"
#include "engine_ext/content_server.h"
#include "engine_ext/remote/cache_file.h"
#include "masterdata/download/movie_loader.h"
#include "masterdata/sheets/sheet.h"
#include "network/network_control.h"
#include "records/asset/offers.h"
#include "records/asset/texts.h"
#include "records/storage/storage.h"
#include "support/log_listener.h"

namespace velmorine {

struct AssetControlTest : ContentTest {
    AssetControlTest() { Preferences::Load(); }
    ~AssetControlTest() override {
        network::DisposeMap::DisposeAllByTag("Asset");
        VersionControl::BuiltInAddress.clear();
        AssetControl::LoadedVideoPath.clear(), NetworkControl::manifest = {}, NetworkControl::ManifestAddress.clear();
        MovieLoader::ClearCache();
    }
    // Runs the scene frame by frame until the routine has returned its value. After 1000 frames
    // without a result, value() throws, so a hanging routine fails the test instead of blocking
    // it.
    template <class T> T Finish(host::Async<T> routine) {
        std::optional<T> result;
        scene.routines.Start([&]() -> host::Routine { result = co_await std::move(routine); });
        for (int frame = 0; !result && frame < 1000; ++frame) Run(1);
        return result.value();
    }
    LogListener log;
};

// Popup row 20 refers to locale row 7 for its title, so asking for that title gives the text of
// row 7. The extra member "more" isn't a table and must not make the load fail.
constexpr const char* goodTexts = R"({"config": [{"code": 103, "stringValue": "2"}],
    "locale": [{"code": 7, "koKR": "안녕"}], "popupLocale": [{"code": 20, "title": 7}], "more": 1})";

TEST_F(AssetControlTest, LoadsBasicTextsAndTitleMovie) {
    NetworkControl::ManifestAddress = Url("/");
    server.Get("/live/movies.json", [](auto&, httplib::Response& response) {
        // The label title_movie selects the default movie. The size of "huge" is 2 to the power of
        // 60 bytes, more than a device can hold.
        response.set_content(R"([{"label": "title_movie", "file": "ours", "version": "1", "size": 5},
            {"label": "summer", "file": "summer", "version": "1", "size": 5},
            {"label": "huge", "file": "huge", "version": "1", "size": 1152921504606846976}])",
                             "text/plain");
    });
    server.Get("/live/(ours|summer)", [](const httplib::Request& request, httplib::Response& response) {
        // The path serves as the content, so the stored file tells which movie was loaded.
        response.set_content(request.path, "text/plain");
    });
    server.Get("/b.json", [](auto&, httplib::Response& response) { response.set_content(goodTexts, "text/plain"); });
    VersionControl::BuiltInAddress = Url("/b.json?v=3");
    EXPECT_TRUE(Finish(AssetControl::SetBasicStorage()));
    EXPECT_TRUE(LocaleControl::IsOpenLanguage(Language::Spanish));
    EXPECT_EQ(LocaleControl::GetString(20, LocaleType::Title, 0), "안녕");
    EXPECT_EQ(io::Storage::ReadAllText(AssetControl::LoadedVideoPath), "/live/ours");
    EXPECT_FALSE(AssetControl::isUseManifestMovie);

    // Discards the requests made so far, so that the check below sees just those of the second
    // load.
    TakeRequests();
    // A movie named in the manifest takes precedence over the one labelled title_movie.
    NetworkControl::manifest.TitleBackgoundUrl = {"summer"};
    EXPECT_TRUE(Finish(AssetControl::SetBasicStorage()));
    EXPECT_EQ(io::Storage::ReadAllText(AssetControl::LoadedVideoPath), "/live/summer");
    EXPECT_TRUE(AssetControl::isUseManifestMovie);
    EXPECT_EQ(TakeRequests(), std::vector<std::string>{"/live/summer"}) << "everything else is already on the device";

    NetworkControl::manifest.TitleBackgoundUrl = {"huge"};
    EXPECT_TRUE(Finish(AssetControl::SetBasicStorage())) << "the movie is optional";
    EXPECT_EQ(AssetControl::LoadedVideoPath, "");

    // A corrupt copy on the device is replaced.
    const std::string copy = AssetPathControl::PATH_FILE_ASSET_BUILT_IN;
    // The broken copy carries the same version as the address, v=3. The version alone would make
    // it look current, so it is the failed parsing that must lead to a new download.
    WWWFile::WriteFile(copy, "{\"config\": [", "v=3");
    EXPECT_TRUE(Finish(AssetControl::SetBasicStorage()));
    EXPECT_EQ(io::Storage::ReadAllText(copy), goodTexts);

    // The new version keeps the good copy on the device from being used in place of this broken
    // one.
    VersionControl::BuiltInAddress = Url("/text/broken?v=4");
    EXPECT_FALSE(Finish(AssetControl::SetBasicStorage()));
    VersionControl::BuiltInAddress = Url("/nowhere?v=5");
    EXPECT_FALSE(Finish(AssetControl::SetBasicStorage()));
    EXPECT_EQ(LocaleControl::GetString(7), "안녕") << "must keep the texts that are open";
}

TEST_F(AssetControlTest, ShipsTextsWithGame) {
    // No address is set here, so the texts come from the game's own assets folder. The codes below
    // are rows of those assets and must change along with them.
    Folders::assets = Folders::ProgramFolder() + "assets/";
    EXPECT_TRUE(Finish(AssetControl::SetBasicStorage()));
    EXPECT_EQ(LocaleControl::GetString(20404001, Language::Korean), "확인");
    EXPECT_EQ(LocaleControl::GetString(23, Language::English, LocaleType::Button, 1), "Cancel");
    EXPECT_EQ(log.lines, "");
}

TEST_F(AssetControlTest, KeepsOnlyOffersForDevice) {
    const Sheet* sheet = FindSheet("recommendstoredata");
    ASSERT_TRUE(sheet && sheet->hasDeviceRows);
    auto rows = sheet->createRows();
    std::string faults;
    // The rows must be an array; an object is refused.
    EXPECT_FALSE(rows->Read("{}", faults));
    ASSERT_TRUE(rows->Read(R"([{"code": 1, "targetDevice": 2, "isPayCash": true},
        {"code": 2, "targetDevice": 1, "isPayCash": true}, {"code": 3, "targetDevice": 1, "isPayCash": false}])",
                           faults));
    // Row 2 goes, because it is for device 1 and paid in cash. Row 3 is for the same device but
    // stays, as it isn't paid in cash, and row 1 is for device 2.
    rows->RemoveRowsForOtherDevices();
    auto reloadedRows = sheet->createRows();
    // Writing and reading the rows again shows that the removal also holds for the stored form,
    // not just in memory.
    ASSERT_TRUE(reloadedRows->Read(rows->Write(), faults));
    reloadedRows->Open();
    using Table = network::Storage<int16_t, RecommendStoreData>;
    EXPECT_TRUE(Table::Contains(1) && !Table::Contains(2) && Table::Contains(3));
}

}
