/*
 * Provides the fixture for download tests: a local HTTP server with good, failing and stalling
 * answers, and empty folders in place of a device's storage. Tests build a path with PicturePath
 * or Url, start a load, call Run to advance the game, and inspect the stored files and
 * TakeRequests. Server threads and the test share the request list, so a mutex guards it.
 */
#pragma once
#include "engine_ext/remote/www_file.h"
#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "host/object/scene.h"
#include "support/loopback_server.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace velmorine {

// Runs a local content server and simulates a device with empty folders.
class ContentTest : public testing::Test, protected LoopbackServer {
protected:
    ContentTest() {
        // The process ID keeps test processes that run at the same time apart.
        const std::string device = testing::TempDir() + "velmorine-" + std::to_string(getpid()) + "/";
        std::filesystem::remove_all(device);
        Folders::persistent = device + "files/", Folders::cache = device + "cache/", Folders::assets = device + "game/";
        // Runs before the routes and notes every request, including its query. Unhandled lets the
        // normal routes answer.
        server.set_pre_routing_handler([this](const httplib::Request& request, httplib::Response&) {
            std::lock_guard lock(requestMutex);
            requests.push_back(request.target);
            return httplib::Server::HandlerResponse::Unhandled;
        });
        server.Get("/picture(.*)", [](const httplib::Request&, httplib::Response& response) {
            response.set_content(PictureBytes(), "image/png");
        });
        server.Get("/text/(.*)", [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(request.matches[1], "text/plain");
        });
        server.Get("/error", [](const httplib::Request&, httplib::Response& response) { response.status = 500; });
        // Announces 1000 bytes but breaks off after four, as a lost connection would.
        server.Get("/cut", [](const httplib::Request&, httplib::Response& response) {
            response.set_content_provider(1000, "image/png", [](size_t, size_t, httplib::DataSink& sink) {
                return sink.write("half", 4), false;
            });
        });
        for (const std::string path : {"/silent", "/half"})  // sends a tenth or half of the file, then stalls
            server.Get(path, [this, part = path == "/half" ? 500 : 100](const auto&, httplib::Response& response) {
                // Waits without finishing until the server stops; without the isStopping check,
                // Stop would wait for this handler.
                response.set_content_provider(1000, "image/png", [=, this](size_t, size_t, httplib::DataSink& sink) {
                    sink.write(std::string(part, 'x').data(), part);
                    while (!isStopping) std::this_thread::yield();
                    return false;
                });
            });
        // Comes last, so that the routes are complete before requests arrive.
        Start();
    }
    // Downloads end first, then the server, whose handlers use members of this object, and then
    // the folder above files/ is removed.
    ~ContentTest() {
        WWWFile::Terminate();
        Stop();
        std::filesystem::remove_all(Folders::persistent + "..");
    }

    static std::string PictureBytes() {  // 3 × 2 pixels; the bytes are reversed, as on the real server
        const auto png = host::EncodePng({3, 2, std::vector<uint32_t>(6, 0xFF0000FF)});
        return {png.rbegin(), png.rend()};
    }
    static std::string FilePath(const std::string& name) { return Folders::persistent + name; }
    // The target is always the file "kept", so a test can follow what successive loads do to it.
    WWWFile::DownloadPath PicturePath(const std::string& path, const WWWFile::Version& version = "1") const {
        return {WWWFile::TYPE::Texture, Url(path), FilePath("kept"), version, false};
    }
    // One frame lets the downloads progress and then moves the scene on by 0.1 s. The default of 5
    // frames suffices for a simple load.
    void Run(int frames = 5) {
        while (frames-- > 0) WWWFile::Update(), scene.RunFrame(0.1);
    }
    // Empties the list as well, so each call returns only the requests since the last one.
    std::vector<std::string> TakeRequests() {
        std::lock_guard lock(requestMutex);
        return std::exchange(requests, {});
    }

    std::mutex requestMutex;
    std::vector<std::string> requests;
    host::Scene scene;
};

}
