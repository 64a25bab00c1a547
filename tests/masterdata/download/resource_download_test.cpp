/*
 * Runs the popup that downloads all songs and videos against the local content server. The fixture
 * supplies the list of missing songs and a published movie list, and each test opens the
 * presenter, confirms its popups and compares their texts with the files on disk. Because the
 * movie list is cached, the cache must be cleared whenever the list or its address changes.
 */
#include "masterdata/download/resource_download.h"

#include "engine_ext/remote/cache_file.h"
#include "masterdata/content_server.h"
#include "masterdata/download/movie_loader.h"
#include "masterdata/register.h"
#include "records/asset/music.h"
#include "shell/presenter/presenter_factory.h"
#include "support/layouts.h"

namespace velmorine {

// Provides two song files, and a movie shared by two live videos.
struct ResourceDownloadTest : ContentServer {
    ResourceDownloadTest() {
        RegisterMasterdata();
        // Returns only songs that are not on disk yet, so the list becomes empty after a
        // successful download and the popup can report that nothing is left.
        ResourceDownloadPresenter::GetNeedDownloadMusicData = [this] {
            std::vector<WWWFile::DownloadPath> files;
            for (const char* name : {"easy", "hard"}) {
                const WWWFile::DownloadPath file(WWWFile::TYPE::Bytes, Url("/live/") + name, Folders::persistent + name,
                                                 "v=1", false);
                if (!WWWFile::DownloadPathExists(file)) files.push_back(file);
            }
            return files;
        };
        std::vector<LiveVideoData> videos(3);
        // Videos 0 and 1 share the label "concert" and video 2 has none, so together with the two
        // songs there are three files to download, not four.
        for (int i = 0; i < 3; ++i) videos[i].code = i, videos[i].videoLabel = i < 2 ? "concert" : "";
        network::Storage<int16_t, LiveVideoData>::Open(videos, "Asset");
        Put("easy", "1"), Put("hard", "2"), Put("film", "3");
        PublishMovie(3 << 20);
    }
    ~ResourceDownloadTest() override {
        ResourceDownloadPresenter::GetNeedDownloadMusicData = nullptr;
        network::DisposeMap::DisposeAllByTag("Asset");
    }
    void PublishMovie(int64_t size) {
        Put("movies.json",
            fmt::format(R"([{{"label": "concert", "file": "film", "version": "1", "size": {}}}])", size));
        // Without this, a list loaded earlier could hide the new size.
        MovieLoader::ClearCache();
    }
    // Confirms all popups and returns their texts.
    std::string ConfirmAllPopups() {
        std::string messages;
        // The callback may run in any later frame, so the result is kept in a member that the
        // tests read at the end.
        PresenterFactory::Open(PresenterFactory::Type::ResourceDownload, {},
                               [&](auto& result) { isComplete = result.isOk; });
        // Each pass first runs a second, which gives a download time to finish and show the next
        // popup. The check for failures ends the loop if a button can't be pressed and the popup
        // stays open.
        for (player.Run(1); Popup::IsShown() && !HasFailure(); player.Run(1)) {
            messages += Message() + "|";
            Press("btnOk");
        }
        return messages;
    }
    bool isComplete = false;
};

TEST_F(ResourceDownloadTest, DownloadsMissingFiles) {
    EXPECT_EQ(FindLayoutErrors(player, "masterdata"), "");
    EXPECT_EQ(ConfirmAllPopups(), "Download all songs and videos (3.0 MB)?|All done. Enjoy the show!|");
    EXPECT_TRUE(isComplete);
    // The movie is saved under its label, not under the server's file name "film".
    for (auto& [file, text] : {std::pair("easy", "1"), {"hard", "2"}, {"qv/video/concert.w.bytes", "3"}})
        EXPECT_EQ(io::Storage::ReadAllText(Folders::persistent + file), text);
    EXPECT_EQ(ConfirmAllPopups(), "You already have everything!|");
}

TEST_F(ResourceDownloadTest, ReportsWhatPreventsDownload) {
    // 2^60 bytes divided by 2^20 bytes per MB gives the 1099511627776 MB in the message.
    PublishMovie(int64_t{1} << 60);
    EXPECT_EQ(ConfirmAllPopups(), "You need 1099511627776.0 MB of free space. Please make some room.|");
    // The list still announces the movie, but its file now gives 404. The songs must be kept all
    // the same.
    PublishMovie(3 << 20), Remove("film");
    EXPECT_EQ(ConfirmAllPopups(),
              "Download all songs and videos (3.0 MB)?|Some files didn't download. The rest has been saved.|");
    EXPECT_TRUE(io::Storage::Exists(Folders::persistent + "easy"));
    // With the cache cleared, the list must be requested again, and this now fails because the
    // address doesn't lead to the content server.
    MovieLoader::ClearCache(), NetworkControl::ManifestAddress = "http://127.0.0.1:1/";
    EXPECT_EQ(ConfirmAllPopups(), "We couldn't check the download size.|");
    EXPECT_FALSE(isComplete);
}

TEST_F(ResourceDownloadTest, ShowsProgressAndStopsWhenClosed) {
    blockedFile = "film";
    PresenterFactory::Open(PresenterFactory::Type::ResourceDownload);
    player.Run(1);
    host::Web::maxWait = 0;
    Press("btnOk");
    // Both songs arrive while the server holds back the movie, so the count stops at 2 of 3.
    EXPECT_TRUE(WaitForCondition([&] { return player.Read("countProgressText") == "(2/3)"; }, [&] { player.Run(); }));
    player.Run(0.5);
    player.SaveScreenshot("resource_download");
    EXPECT_EQ(WWWFile::GetLoadWaitCount(), 1);
    // During the download the same button closes the popup, which must also drop the load that is
    // still waiting.
    Press("btnOk");
    EXPECT_TRUE(!Popup::IsShown() && WWWFile::GetLoadWaitCount() == 0);
}

}
