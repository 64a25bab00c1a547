/*
 * Tests what the lobby shows at a given time: news, notice pictures, memberships and backgrounds.
 * The platform clock stands still at 0 and SetTime plays the server, so the current time is
 * exactly what a test sets, and limits can be checked to the millisecond. The destructor puts the
 * real clock back for the tests that follow.
 */
#include "basic/fresh_device.h"
#include "basic/locale_control.h"
#include "engine_ext/remote/cache_file.h"
#include "engine_ext/remote/www_file.h"
#include "host/draw/picture.h"
#include "host/object/scene.h"
#include "host/web/web_request.h"
#include "masterdata/asset_control.h"
#include "native/platform_clock.h"
#include "records/read_rows.h"
#include "shell/time_control.h"
#include "state/lobby/backgrounds.h"
#include "state/lobby/membership_control.h"
#include "state/lobby/news_control.h"
#include "state/lobby/notice_control.h"
#include "state/store/recommended.h"
#include "support/patience.h"

namespace velmorine {

constexpr int64_t now = 1'900'000'000'000;  // in milliseconds since the Unix epoch

struct NewsTest : FreshDevice {
    NewsTest() {
        PlatformClock::now = [] { return 0; };
        SetTime(now);
        NewsControl::Open();
    }
    ~NewsTest() override {
        NewsControl::SetData({}), NewsControl::Close(), BackgroundDataWrapper::Close();
        TimeControl::Close(), TimeControl::RequestServerTime = nullptr;
        PlatformClock::now = realClock;
    }
    static void SetTime(int64_t ms) {
        // Replies inside the call, so no network is needed and the time has arrived when Refresh
        // returns.
        TimeControl::RequestServerTime = [=](bool, TimeControl::Reply reply) { reply(ms); };
        TimeControl::Refresh({}, false), TimeControl::Update();
    }
    static News Item(int64_t code, Language language, int16_t index, std::optional<int64_t> end = {}) {
        News news;
        news.objectID = code, news.targetLanguage = language, news.index = index, news.timeEndAt = end;
        return news;
    }
    static std::string NewsIds(Language language) {
        // GetList filters by the current language, so it is set first.
        LocaleControl::SetLanguageBuiltInType(language);
        std::string codes;
        for (auto& item : NewsControl::GetList()) codes += std::to_string(item.data.objectID);
        return codes;
    }
    // Members are initialized before the constructor's body runs, so this still gets the real
    // clock although the body replaces it and stands further up.
    const std::function<double()> realClock = PlatformClock::now;
};

TEST_F(NewsTest, ShowsCurrentNewsInPlayersLanguage) {
    using enum Language;
    // 4 ended a millisecond ago, while 5 ends right now and still counts. The Japanese item
    // replaces the Korean one of the same number. English and Spanish players see both languages,
    // ordered by index: 5, 3, 1.
    NewsControl::SetData({Item(1, English, 2), Item(2, Korean, 1), Item(3, Spanish, 1), Item(4, English, 3, now - 1),
                          Item(5, English, 0, now), Item(2, Japanese, 1)});
    EXPECT_EQ(NewsIds(English), "531");
    EXPECT_EQ(NewsIds(Spanish), "531");
    EXPECT_EQ(NewsIds(Japanese), "2") << "of two items with the same number, the later one counts";
    EXPECT_EQ(NewsIds(Korean), "");
    NewsControl::SetData({Item(7, English, 0)});
    EXPECT_EQ(NewsIds(English), "7");
    EXPECT_EQ(NewsControl::LastGetNewsList[0].Uri(), "qv://") << "this item has no link";
}

TEST_F(NewsTest, DownloadsNoticeImageOnce) {
    host::Scene scene;
    host::Web::maxWait = timeoutSeconds;
    AssetControl::IsOpened = true;
    const NoticeControl::Data notice(Notice{.code = 3, .imageUrl = "http://localhost:1/notice?v=1"});
    std::string results;
    const auto download = [&](NoticeControl::Data data) {
        scene.routines.Start(
            [&, data]() -> host::Routine { results += co_await NoticeControl::DownloadNotice(data) ? "yes " : "no "; });
        const size_t previousSize = results.size();
        // At most 100 steps, so a download that hangs fails the test instead of blocking it.
        for (int i = 0; i < 100 && results.size() == previousSize; ++i) scene.RunFrame(0.01);
    };
    // Without an image address the answer is no.
    download(NoticeControl::Data(Notice{.code = 4}));
    EXPECT_FALSE(notice.IsDownload());
    const auto png = host::EncodePng({1, 1, {0xFFFFFFFF}});
    const auto picture = notice.ImageUrlPath();
    // The file holds the picture's bytes in reverse order and is written with the version from the
    // address. Once it is there, the notice counts as downloaded, and the download succeeds with
    // this stored copy.
    WWWFile::WriteFile(picture.FilePath(), std::string(png.rbegin(), png.rend()), picture.Version());
    EXPECT_TRUE(notice.IsDownload());
    download(notice);
    EXPECT_EQ(results, "no yes ");
    AssetControl::IsOpened = false, host::Web::maxWait = 0;
    WWWFile::Terminate();
}

TEST_F(NewsTest, FindsMembershipOfProduct) {
    Open(*ReadRows<RecommendStoreData>("a test", R"([{"code":7,"productGroup":4},{"code":8,"productGroup":5}])"));
    RecommendStoreDataWrapper::Open();
    MembershipControl::MembershipList = {{.raw = {.productGroup = 4}}, {.raw = {.productGroup = 5}}};
    const RecommendStoreData& product = RecommendStoreDataWrapper::GetDataWithGroup(5)->data;
    EXPECT_FALSE(MembershipControl::MembershipList[0].IsEqual(product));
    EXPECT_TRUE(MembershipControl::MembershipList[1].IsEqual(product));
    // GetMembership returns a pointer into the list, not a copy.
    EXPECT_EQ(MembershipControl::GetMembership(product), &MembershipControl::MembershipList[1]);
    MembershipControl::MembershipList.clear(), RecommendStoreDataWrapper::Close();
}

TEST_F(NewsTest, BackgroundsHaveStartAndEndTimes) {
    // Both limits are now + 10000. 3 is still there at now + 5000 and 1 appears at now + 15000, so
    // these moments themselves are included. The order is that of the rows, not of the codes, and
    // 4 belongs to another artist.
    Open(*ReadRows<BackgroundData>("a test", R"([{"code":5,"artistID":1},{"code":3,"artistID":1,"endAt":1900000010000},
        {"code":4,"artistID":2},{"code":1,"artistID":1,"startAt":1900000010000}])"));
    BackgroundDataWrapper::Open();
    const auto backgroundsAt = [](int64_t ms) {
        SetTime(ms);
        std::string codes;
        for (auto* background : BackgroundDataWrapper::GetDataList(1)) codes += std::to_string(background->Code());
        return codes;
    };
    EXPECT_EQ(backgroundsAt(now), "53");
    EXPECT_EQ(backgroundsAt(now + 5000), "53");
    EXPECT_EQ(backgroundsAt(now + 6000), "5") << "backgrounds end five seconds early";
    EXPECT_EQ(backgroundsAt(now + 14000), "5");
    EXPECT_EQ(backgroundsAt(now + 15000), "51") << "backgrounds start five seconds late";
}

}
