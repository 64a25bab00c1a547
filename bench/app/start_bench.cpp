#include "app/register.h"
#include "app/servers.h"
#include "engine_ext/remote/www_file.h"
#include "host/object/scene.h"
#include "host/task/waits.h"
#include "masterdata/asset_control.h"
#include "masterdata/player/user_control.h"
#include "native/system/system_bridge.h"
#include "network/network_control.h"
#include "shell/time_control.h"
#include "state/account/login_control.h"

#include <benchmark/benchmark.h>

#include <thread>

namespace velmorine {

static host::Routine ConnectAndSignIn() {
    NetworkControl::Open();
    co_await host::Until([] { return NetworkControl::IsDone; });
    co_await AssetControl::SetBasicStorage();
    AssetControl::Open(false);
    co_await host::Until([] { return AssetControl::State >= AssetControl::STATE::Done; });
    if (!LoginControl::IsAccountExists()) co_await LoginControl::SignUp();
    co_await LoginControl::LoginAuto();
}

// Measures how long startup takes with a filled cache, from starting the server until the player is signed in. Runs at
// 60 fps. Excludes the splash and title screens, but includes stopping the server.
static void StartWithWarmCache(benchmark::State& state) {
    QVNative::Setup(), SystemBridge::Open();
    RegisterGame();
    host::Scene scene;
    const auto startGame = [&] {
        const Servers servers;
        const Ref<host::Job> job = scene.routines.Start(ConnectAndSignIn());
        for (auto nextFrameTime = std::chrono::steady_clock::now(); job;) {
            std::this_thread::sleep_until(nextFrameTime += std::chrono::microseconds(16'667));
            TimeControl::Update(), WWWFile::Update(), scene.RunFrame(1 / 60.);
        }
    };
    const auto closeGame = [] { UserControl::Close(), AssetControl::Close(), NetworkControl::Close(); };
    startGame(), closeGame();  // fills the cache
    for (auto _ : state) {
        startGame();
        state.PauseTiming();
        closeGame();
        state.ResumeTiming();
    }
}
BENCHMARK(StartWithWarmCache)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(10);

}

BENCHMARK_MAIN();
