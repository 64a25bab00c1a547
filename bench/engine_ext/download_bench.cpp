/*
 * Times the remote file layer against a local HTTP server and the disk. One benchmark only fetches
 * over HTTP, one only writes files, one does both through WWWFile, and the last shows pictures
 * that are already loaded. The first three handle kFileCount files of 10,000 bytes per iteration,
 * so their times can be set side by side. Folders and WWWFile hold static state that outlives a
 * benchmark, so setup has to come before the first file access.
 */
#include "engine_ext/remote/cache_file.h"
#include "engine_ext/remote/www_managed.h"
#include "foundation/folders.h"
#include "host/object/scene.h"

#include <benchmark/benchmark.h>
#include <httplib.h>

#include <filesystem>
#include <thread>

namespace velmorine {
namespace {

// Runs a server on a background thread for as long as the object lives. The constructor returns
// only once the server is running, and the thread uses `this`, so the object must stay where it
// was created.
struct ContentServer {
    ContentServer() {
        // The pattern matches any path. The file number therefore only makes the URLs differ, and
        // the content is the same for all of them.
        server.Get("/.*", [](const httplib::Request&, httplib::Response& response) {
            response.set_content(std::string(10'000, 'x'), "application/octet-stream");
        });
        // With a limit of one request per connection, each download also pays for opening a new
        // connection.
        server.set_tcp_nodelay(true), server.set_keep_alive_max_count(1);  // like the game's own server
        // Binding before the thread starts makes the port known at once. The system picks a free
        // one, so no fixed port can be taken already.
        port = server.bind_to_any_port("127.0.0.1");
        // listen_after_bind() blocks until stop() is called, so it needs its own thread.
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    ~ContentServer() {
        // The order matters: join() would wait forever if the server were still listening.
        server.stop();
        thread.join();
    }
    std::string Url(int fileNumber) const {
        return "http://127.0.0.1:" + std::to_string(port) + "/" + std::to_string(fileNumber);
    }

    httplib::Server server;
    std::thread thread;
    int port;
};

constexpr int kFileCount = 200;

// For comparison with DownloadSmallFiles: downloads the same number of files, four at a time, without saving them.
void FetchSmallFiles(benchmark::State& state) {
    ContentServer server;
    host::Scene scene;
    for (auto _ : state) {
        std::vector<host::WebRequest> runningRequests;
        for (int nextFileIndex = 0, finishedCount = 0; finishedCount < kFileCount; scene.RunFrame(0)) {
            // std::erase_if returns how many requests it removed, so each finished request is
            // counted exactly once and its slot becomes free for the next file.
            finishedCount += std::erase_if(runningRequests, [](auto& request) { return request.isFinished(); });
            while (runningRequests.size() < 4 && nextFileIndex < kFileCount)
                runningRequests.emplace_back(host::WebCall{.url = server.Url(nextFileIndex++)});
        }
    }
}
BENCHMARK(FetchSmallFiles)->Unit(benchmark::kMillisecond)->UseRealTime();

void WriteSmallFiles(benchmark::State& state) {
    // The trailing slash is needed because file names are appended as plain text, such as
    // "velmorine-bench/" + "7".
    Folders::persistent = std::filesystem::temp_directory_path() / "velmorine-bench/";
    int version = 0;
    for (auto _ : state) {
        ++version;
        for (int i = 0; i < kFileCount; ++i) {
            const std::string path = Folders::persistent + std::to_string(i);
            // From the second iteration on, the file of the previous one exists, so its removal is
            // part of the measured time.
            WWWFile::RemoveFile(path);
            WWWFile::WriteFile(path, std::string(10'000, 'x'), std::to_string(version));
        }
    }
    std::filesystem::remove_all(Folders::persistent);
}
BENCHMARK(WriteSmallFiles)->Unit(benchmark::kMillisecond)->UseRealTime();

// Downloads and saves small files, both without pauses between frames and with pauses of 12 ms.
void DownloadSmallFiles(benchmark::State& state) {
    Folders::persistent = std::filesystem::temp_directory_path() / "velmorine-bench/";
    ContentServer server;
    host::Scene scene;
    int version = 0;
    for (auto _ : state) {
        ++version;
        int finishedCount = 0;
        for (int i = 0; i < kFileCount; ++i)
            WWWFile::LoadFrom_File_or_Location(
                {WWWFile::TYPE::Bytes, server.Url(i), Folders::persistent + std::to_string(i), std::to_string(version),
                 false},
                WWWFile::OPTION_SAVE_ONLY, WWWFile::ORDER::Default,
                [&](const WWWFile::Result& result) { finishedCount += result->IsSucceed; });
        // The callbacks hold a reference to finishedCount, which is local to the iteration.
        // Waiting for all 200 files keeps it alive until the last callback has run.
        while (finishedCount < kFileCount) {
            WWWFile::Update(), scene.RunFrame(1 / 60.0);
            if (state.range(0)) std::this_thread::sleep_for(std::chrono::milliseconds(state.range(0)));
        }
    }
    std::filesystem::remove_all(Folders::persistent);
}
BENCHMARK(DownloadSmallFiles)->ArgName("pause")->Arg(0)->Arg(12)->Unit(benchmark::kMillisecond)->UseRealTime();

// Shows 1,000 images from the memory cache.
void ShowCachedPictures(benchmark::State& state) {
    Folders::assets = std::filesystem::temp_directory_path() / "velmorine-bench-game/";
    host::Scene scene;
    const auto png = host::EncodePng({1, 1, {0xFFFFFFFF}});
    std::filesystem::create_directories(Folders::assets);
    std::ofstream(Folders::assets + "picture") << std::string(png.rbegin(), png.rend());
    WWWFile::Capacity = 1024;
    std::vector<WWWFile::DownloadPath> paths;
    std::vector<host::RawImage*> images;
    std::vector<WWWFile::Result> loadedPictures;
    for (int i = 0; i < 1000; ++i) {
        // Each picture gets its own URL, but all of them share one local path.
        paths.emplace_back(WWWFile::TYPE::Texture,
                           "https://content.example/image/card/" + std::to_string(i) + ".png?b=1",
                           Folders::persistent + "picture", "b=1", false);
        images.push_back(&scene.root.AddChild(std::make_unique<host::SceneObject>()).Add<host::RawImage>());
        // Keeping the results holds on to the handles from this first pass until the measurement
        // is over.
        loadedPictures.push_back(WWWManaged::SetCdnTexture(images.back(), paths.back()));
    }
    while (WWWFile::GetLoadWaitCount() > 0) scene.RunFrame(0);
    // One iteration covers 1,000 pictures and one update, so divide the reported time by 1,000 for
    // a single picture.
    for (auto _ : state) {
        for (int i = 0; i < 1000; ++i) WWWManaged::SetCdnTexture(images[i], paths[i]);
        WWWFile::Update();
    }
    if (!images.back()->texture) state.SkipWithError("no picture is shown");
    loadedPictures.clear();
    WWWFile::Terminate();
    std::filesystem::remove_all(Folders::assets);
}
BENCHMARK(ShowCachedPictures)->Unit(benchmark::kMicrosecond);

}
}

BENCHMARK_MAIN();
