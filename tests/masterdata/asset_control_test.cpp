#include "masterdata/asset_control.h"

#include "engine_ext/content_server.h"
#include "engine_ext/remote/cache_file.h"
#include "masterdata/basic/asset_path_control.h"
#include "masterdata/basic/fresh_device.h"
#include "masterdata/basic/locale_control.h"
#include "masterdata/basic/version_control.h"
#include "network/model/asset/offers.h"
#include "network/model/asset/texts.h"
#include "support/log_listener.h"

namespace velmorine {

struct AssetControlTest : ContentTest {
    AssetControlTest() { Preferences::Load(); }
    ~AssetControlTest() override {
        network::DisposeMap::DisposeAllByTag("Asset");
        VersionControl::BuiltInAddress.clear();
        AssetControl::TitleBackgoundUrl.clear(), AssetControl::loadMovie = nullptr;
    }
    template <class T> T Finish(host::Async<T> routine) {
        std::optional<T> result;
        scene.routines.Start([&]() -> host::Routine { result = co_await std::move(routine); });
        for (int frame = 0; !result && frame < 1000; ++frame) Run(1);
        return result.value();
    }
    LogListener log;
};

constexpr const char* goodTexts = R"({"config": [{"code": 103, "stringValue": "2"}],
    "locale": [{"code": 7, "koKR": "안녕"}], "popupLocale": [{"code": 20, "title": 7}], "more": 1})";

TEST_F(AssetControlTest, OpensTheFirstTextsAndThenTheMovie) {
    std::string movie;
    AssetControl::loadMovie = [&](std::string label) -> host::Routine {
        EXPECT_EQ(LocaleControl::GetString(20, LocaleType::Title, 0), "안녕");
        movie = label;
        co_return;
    };
    server.Get("/b.json", [](auto&, httplib::Response& response) { response.set_content(goodTexts, "text/plain"); });
    VersionControl::BuiltInAddress = Url("/b.json?v=3");
    EXPECT_TRUE(Finish(AssetControl::SetBasicStorage()));
    EXPECT_TRUE(LocaleControl::IsOpenLanguage(Language::Spanish));
    EXPECT_EQ(movie, "title_movie");
    EXPECT_FALSE(AssetControl::isUseManifestMovie);

    AssetControl::TitleBackgoundUrl = {"summer"};
    EXPECT_TRUE(Finish(AssetControl::SetBasicStorage()));
    EXPECT_EQ(movie, "summer");
    EXPECT_TRUE(AssetControl::isUseManifestMovie);
    EXPECT_EQ(Asked().size(), 1) << "then it is on the device";

    // A damaged copy there is replaced.
    const std::string copy = AssetPathControl::PATH_FILE_ASSET_BUILT_IN;
    WWWFile::WriteFile(copy, "{\"config\": [", "v=3");
    EXPECT_TRUE(Finish(AssetControl::SetBasicStorage()));
    EXPECT_EQ(io::Storage::ReadAllText(copy), goodTexts);

    VersionControl::BuiltInAddress = Url("/text/broken?v=4");
    EXPECT_FALSE(Finish(AssetControl::SetBasicStorage()));
    VersionControl::BuiltInAddress = Url("/nowhere?v=5");
    EXPECT_FALSE(Finish(AssetControl::SetBasicStorage()));
    EXPECT_EQ(LocaleControl::GetString(7), "안녕") << "what is open stays";
}

TEST_F(AssetControlTest, ShipsTextsWithTheGame) {
    Folders::assets = Folders::OfProgram() + "assets/";
    EXPECT_TRUE(Finish(AssetControl::SetBasicStorage()));
    EXPECT_EQ(LocaleControl::GetString(20404001, Language::Korean), "확인");
    EXPECT_EQ(LocaleControl::GetString(23, Language::English, LocaleType::Button, 1), "Cancel");
    EXPECT_EQ(log.lines, "");
}

TEST_F(AssetControlTest, LoadsEachKnownSheetOnceInTheOrderOfTheList) {
    std::string loaded;
    std::vector<float> steps;
    const auto load = [&](const Sheet* sheet, AssetContext context,
                          AssetControl::Progress progress) -> host::Async<bool> {
        loaded += fmt::format("{}:{} ", sheet->name, context.version);
        progress(0.5f);
        co_return context.version != 2;
    };
    const std::vector<AssetContext> bundle = {{"urls", "", 1},       {"MusicData", "", 9}, {"musicdata", "", 2},
                                              {"unknown", "", 9},    {"carddata", "", 3},  {"urls", "", 9},
                                              {"nationdata", "", 4}, {"", "", 9}};
    EXPECT_FALSE(Finish(AssetControl::OnOpenStorage(bundle, load, [&](float at) { steps.push_back(at); })));
    EXPECT_EQ(loaded, "urls:1 musicdata:2 carddata:3 nationdata:4 ");
    EXPECT_EQ(steps, (std::vector{0.0625f, 0.1875f, 0.3125f, 0.4375f, 1.f}));
}

TEST_F(AssetControlTest, KeepsTheOffersOfTheDevice) {
    const Sheet* sheet = FindSheet("recommendstoredata");
    ASSERT_TRUE(sheet && sheet->isOfDevice);
    auto rows = sheet->rows();
    EXPECT_FALSE(rows->Read("{}"));
    ASSERT_TRUE(rows->Read(R"([{"code": 1, "targetDevice": 2, "isPayCash": true},
        {"code": 2, "targetDevice": 1, "isPayCash": true}, {"code": 3, "targetDevice": 1, "isPayCash": false}])"));
    rows->KeepThoseOfDevice();
    auto again = sheet->rows();
    ASSERT_TRUE(again->Read(rows->Write()));
    again->Open();
    using Table = network::Storage<int16_t, RecommendStoreData>;
    EXPECT_TRUE(Table::Contains(1) && !Table::Contains(2) && Table::Contains(3));
}

}
