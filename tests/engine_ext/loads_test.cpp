/*
 * Runs web loads through a batch and through an image helper, and checks when and how often their
 * callbacks arrive. A batch takes loads with Add and is armed with Start; running the scene then
 * moves it forward until Callback fires, which the test counts in `calls`. SetCdnTexture instead
 * ties a load to one image, so that a newer request replaces an older one. The count and the
 * `results` text carry over from step to step, so the steps can't be reordered without new
 * expected values.
 */
#include "engine_ext/content_server.h"
#include "engine_ext/remote/www_file_waiting.h"
#include "engine_ext/remote/www_managed.h"
#include "support/log_listener.h"

namespace velmorine {

using WWWFile::Location, WWWFile::TYPE;

class LoadsTest : public ContentTest {
protected:
    const LogListener log;
};

TEST_F(LoadsTest, BatchReportsItsProgressAndEnd) {
    host::Web::maxWait = 0;
    WWWFileWaiting batch;
    int calls = 0;
    batch.Callback = [&](WWWFileWaiting&) { ++calls; };
    batch.Start();
    EXPECT_EQ(calls, 1);  // called immediately, since there are no loads to wait for

    const auto load = [&](const char* path, uint32_t options) {
        return WWWFile::LoadFrom_Location(TYPE::Bytes, Location::CreateNet(Url(path)), options, WWWFile::ORDER::Solo);
    };
    batch.Add(WWWFile::LoadFrom_Ram("nothing"));  // fails immediately, which counts as done
    batch.Add(load("/half", WWWFile::OPTION_PROGRESS));
    batch.Add(load("/silent", 0));
    // An empty handle is ignored, so three of the four additions are counted.
    batch.Add({});
    batch.Start();
    EXPECT_EQ(batch.Count(), 3);
    // The bound lies just below the expected end value of about 0.498, so the wait ends only once
    // the running load has reported its data.
    ASSERT_TRUE(WaitForCondition([&] { return batch.Progress() > 0.49f; }, [&] { scene.RunFrame(0); }));
    // The failed load counts as 1, the half-finished one as 0.495 and the silent one as 0, which
    // makes 1.495 for three loads.
    EXPECT_NEAR(batch.Progress(), 1.495f / 3, 0.001f);  // the progress of a running load stays below 1

    batch.IsPaused = true;
    // Cancelling doesn't call back by itself. The next frame does, even though the batch is
    // paused.
    batch.Cancel();
    EXPECT_EQ(calls, 1);
    scene.RunFrame(0.1);
    EXPECT_EQ(calls, 2);
    EXPECT_TRUE(batch.IsDone() && batch.IsCanceled());

    batch.IsPaused = false, host::Web::maxWait = timeoutSeconds;
    for (const char* path : {"/text/a", "/error"}) batch.Add(load(path, 0));
    batch.Start();
    batch.Clear();  // clearing and restarting in the same frame must trigger only one callback
    batch.Add(load("/text/a", 0));
    batch.Start();
    Run();
    EXPECT_EQ(calls, 3);
    EXPECT_FALSE(batch.IsCanceled());
    batch.Start();  // no new loads, so the callback runs immediately
    EXPECT_EQ(calls, 4);
    EXPECT_FALSE(batch.IsUpdating());
    batch.Callback = [&](WWWFileWaiting& finishedBatch) {  // restarts the batch once
        // The first end raises the count from 4 to 5 and restarts the batch. The second raises it
        // to 6 and fails the comparison, which prevents an endless chain.
        if (++calls == 5) finishedBatch.Add(load("/text/b", 0)), finishedBatch.Start();
    };
    batch.Add(load("/text/a", 0));
    batch.Start();
    Run();
    EXPECT_EQ(calls, 6);
    EXPECT_TRUE(batch.IsDone() && !batch.IsUpdating());
}

TEST_F(LoadsTest, ImageShowsLastRequestedFile) {
    auto& image = scene.root.AddChild(std::make_unique<host::SceneObject>()).Add<host::RawImage>();
    std::string results;
    const auto show = [&](const std::string& path, std::shared_ptr<host::Texture> emptyTexture = {}) {
        const WWWFile::DownloadPath downloadPath(TYPE::Texture, Url(path));
        return WWWManaged::SetCdnTexture(
            &image, downloadPath,
            {.emptyTexture = std::move(emptyTexture),
             .handleResult = [&results, path](bool isLoaded) { results += path + (isLoaded ? "+" : "-"); },
             .autoSize = true});
    };
    // Both requests are superseded before a frame runs, so neither may report a result, not even
    // the one that fails.
    show("/error"), show("/picture?1");
    const auto lastResult = show("/picture?2");
    EXPECT_FALSE(image.enabled);
    Run();
    EXPECT_EQ(results, "/picture?2+");
    EXPECT_EQ(image.texture, lastResult->Texture);
    EXPECT_TRUE(image.enabled);
    EXPECT_EQ(image.object().box.size, (host::Vec2{3, 2}));

    show("/error");
    Run();
    EXPECT_FALSE(image.enabled);
    const auto emptyTexture = host::Texture::CreateRenderTarget(1, 1);
    show("/error", emptyTexture);  // has already failed, so `emptyTexture` is shown immediately
    EXPECT_EQ(image.texture, emptyTexture);
    // Showing the given empty texture is reported as success, hence the plus behind a path that
    // failed.
    EXPECT_EQ(results, "/picture?2+/error-/error+");

    // An empty path leaves nothing to load, so the handler runs before the call returns.
    WWWManaged::SetCdnTexture(&image, {},
                              {.handleResult = [&](bool isLoaded) { results = isLoaded ? "shown" : "none"; }});
    EXPECT_EQ(results, "none");

    show("/picture?3");
    image.object().DestroyNow();  // the image is destroyed before its file has been loaded
    Run();
    // The text would have grown if the handler had still run for the destroyed image.
    EXPECT_EQ(results, "none");
    EXPECT_FALSE(WWWManaged::SetCdnTexture(nullptr, {}));
}

}
