/*
 * Measures a complete card request, from calling the command to having the decoded list, and a
 * plain HTTP request for comparison. GameServer runs in the same process on its own thread, and
 * its decrypting, encoding and encrypting count towards the measured time. The benchmarks run
 * short scene frames until the response has arrived.
 */
#include "host/object/scene.h"
#include "native/system/system_bridge.h"
#include "network/call.h"
#include "network/command/cards.h"
#include "wire/cipher.h"

#include <benchmark/benchmark.h>
#include <httplib.h>

#include <thread>

namespace velmorine {
namespace {

// The server and the system bridge must use the same key, or neither side could read the other's
// messages.
const std::string key(32, 'k');

// A server that responds to POST requests with an encrypted list of `cardCount` cards.
struct GameServer {
    GameServer(size_t cardCount = 0) {
        server.Post("/", [cardCount](const httplib::Request& request, httplib::Response& response) {
            // The response is encrypted with the IV that came with the request, so the client can
            // decrypt it with the value it sent.
            const std::string iv = request.get_header_value(wire::HEADER_IV);
            const auto parsedRequest = wire::ReadRequest(*Cipher::decrypt(key, iv, request.body));
            const std::string responseText =
                wire::WriteResponse({ResponseCode::OK,
                                     CardInventoryCommand::getCardList.WriteResult(std::vector<CardEntity>(cardCount)),
                                     {}});
            // Parsing the request adds a realistic cost on the server. The body is filled in only
            // if the parsing succeeds.
            if (parsedRequest) response.set_content(*Cipher::encrypt(key, iv, responseText), "text/plain");
        });
        // Used by SendPlainHttpRequest, which needs neither encryption nor cards.
        server.Get("/", [](auto&, httplib::Response& response) { response.set_content("ok", "text/plain"); });
        server.set_tcp_nodelay(true), server.set_keep_alive_max_count(1);  // like the game's own server
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
        host::Web::maxWait = 1;
    }
    ~GameServer() {
        // stop() ends the listening loop. Only then can join() return, and the thread must be
        // joined before it is destroyed.
        server.stop();
        thread.join();
    }
    std::string Url() const { return "http://127.0.0.1:" + std::to_string(port) + "/"; }

    httplib::Server server;
    std::thread thread;
    int port;
};

void RequestCards(benchmark::State& state) {
    const size_t cardCount = state.range();
    GameServer server(cardCount);
    host::Scene scene;
    QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, key), QVNative::Setup(), SystemBridge::Open();
    // The client's settings are static and each server gets a new port, so the endpoint must be
    // set again whenever this function runs.
    Client::endpoint = server.Url(), Client::isCryption = true;
    for (auto _ : state) {
        // -1 becomes the largest size_t, which stands for "no response yet". Starting at 0
        // wouldn't work, because with Arg(0) an empty list is the expected result and the loop
        // below would end at once.
        size_t receivedCount = -1;
        // The pointer is a parameter rather than a capture because a coroutine copies its
        // parameters into its own frame. Captures would stay in the lambda object, which is gone
        // after this statement while the coroutine is still waiting.
        scene.routines.Start([](size_t* receivedCount) -> host::Routine {
            *receivedCount = (co_await CardInventoryCommand::getCardList()).result.size();
        }(&receivedCount));
        while (receivedCount != cardCount) scene.RunFrame(0.001);
    }
}
BENCHMARK(RequestCards)->Arg(0)->Arg(200)->Unit(benchmark::kMillisecond)->UseRealTime();

// For comparison: a plain HTTP request with a two-character response.
void SendPlainHttpRequest(benchmark::State& state) {
    GameServer server;
    host::Scene scene;
    for (auto _ : state)
        for (host::WebRequest request({.url = server.Url()}); !request.isFinished();) scene.RunFrame(0.001);
}
BENCHMARK(SendPlainHttpRequest)->Unit(benchmark::kMillisecond)->UseRealTime();

}
}

BENCHMARK_MAIN();
