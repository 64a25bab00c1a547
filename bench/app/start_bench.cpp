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

static host::Routine StartToPlayer() {
    NetworkControl::Open();
    co_await host::Until([] { return NetworkControl::IsDone; });
    co_await AssetControl::SetBasicStorage();
    AssetControl::Open(false);
    co_await host::Until([] { return AssetControl::State >= AssetControl::STATE::Done; });
    if (!LoginControl::IsAccountExists()) co_await LoginControl::SignUp();
    co_await LoginControl::LoginAuto();
}

// Measures startup with a filled cache: from starting the server until the player is signed in, at 60 fps. Excludes the
// splash and title screens, but includes stopping the server.
static void StartWithWarmCache(benchmark::State& state) {
    QVNative::Setup(), SystemBridge::Open();
    RegisterGame();
    host::Scene scene;
    const auto start = [&] {
        const Servers servers;
        const Ref<host::Job> job = scene.routines.Start(StartToPlayer());
        for (auto next = std::chrono::steady_clock::now(); job;) {
            std::this_thread::sleep_until(next += std::chrono::microseconds(16'667));
            TimeControl::Update(), WWWFile::Update(), scene.RunFrame(1 / 60.);
        }
    };
    const auto end = [] { UserControl::Close(), AssetControl::Close(), NetworkControl::Close(); };
    start(), end();  // fills the cache
    for (auto _ : state) {
        start();
        state.PauseTiming();
        end();
        state.ResumeTiming();
    }
}
BENCHMARK(StartWithWarmCache)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(10);

}

BENCHMARK_MAIN();
