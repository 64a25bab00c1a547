/*
 * Queues images under a key and checks when a coroutine gets past its wait for them: with nothing
 * queued, with a broken image among good ones, and after a clear.
 */
#include "masterdata/preload_control.h"

#include "engine_ext/content_server.h"

namespace velmorine {

using PreloadControlTest = ContentTest;

TEST_F(PreloadControlTest, LoadsImagesBeforeScreenAppears) {
    const auto image = PicturePath("/picture?v=1"), brokenImage = PicturePath("/error?v=1");
    const auto isReady = [&] {
        bool isReady = false;
        scene.routines.Start(
            [&]() -> host::Routine { co_await PreloadControl::PreloadTexture("Card"), isReady = true; });
        Run(30);
        return isReady;
    };
    EXPECT_TRUE(isReady()) << "no images were requested";
    for (auto& path : {image, WWWFile::DownloadPath(), brokenImage}) PreloadControl::AddDownloadPath("Card", path);
    EXPECT_TRUE(isReady());
    EXPECT_TRUE(WWWFile::LoadFrom_Ram(image.Url())->IsSucceed);

    PreloadControl::RemoveTexture("Card");
    EXPECT_FALSE(WWWFile::LoadFrom_Ram(image.Url())->IsSucceed);
    // The first TakeRequests() discards what was requested so far, so the next one sees only
    // requests made after Clear().
    PreloadControl::Clear(), TakeRequests();
    EXPECT_TRUE(isReady() && TakeRequests().empty());
}

}
