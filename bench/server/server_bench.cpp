/*
 * Measures complete requests to a running server, from encoding the command to reading the answer,
 * and also how long the server takes to start. Game starts a server on an empty accounts folder,
 * creates an account and signs in. Its Ask() then encrypts each command, posts it over HTTP and
 * decrypts the response. Marathon extends this with a large leaderboard, which it writes straight
 * into the store while the server is stopped. The setup happens before the timed loops.
 */
#include "foundation/folders.h"
#include "network/command/account.h"
#include "network/command/cards.h"
#include "network/command/events.h"
#include "network/command/game.h"
#include "server/leaderboard.h"
#include "server/rules/player.h"
#include "server/server.h"
#include "wire/cipher.h"

#include <benchmark/benchmark.h>
#include <httplib.h>

#include <filesystem>

namespace velmorine::server {
namespace {

// A player signed in to a server with the game's own content.
struct Game {
    Game() {
        // Has to happen before Start(), so that the server doesn't open the accounts of an earlier
        // Game. All Games use the same folder.
        std::filesystem::remove_all(AccountsFolder());
        Start();
        const auto credentials = Ask(AccountCommand::createAuthentication);
        Ask(AccountCommand::createAccount, credentials.provider, credentials.userID, credentials.localPassword,
            Language::English, Device::ANDROID, true);
        Ask(AccountCommand::login, credentials.provider, credentials.userID, credentials.localPassword, Device::ANDROID,
            true, "");
    }
    // Also called by Marathon to restart the server on the existing folder. The client is created
    // anew each time, because it needs the address of the new server.
    void Start() {
        server.emplace(Options{.assetsFolder = Folders::assets, .accountsFolder = AccountsFolder()});
        // httplib expects the address without a path, so its last character is cut off.
        http.emplace(server->address().substr(0, server->address().size() - 1));
        http->set_keep_alive(true), http->set_tcp_nodelay(true);
    }
    // The argument types are deduced from `method` alone. Because of std::type_identity_t, the
    // values are converted to them, so callers can pass literals such as 1 or "".
    template <class R, class... A> R Ask(const Method<R(A...)>& method, std::type_identity_t<A>... values) {
        // Counts up the IV like a number whose first character is the lowest digit, so that
        // successive requests use different IVs. "AAA..." becomes "BAA...", and "ZAA..." becomes
        // "ABA...", because a character beyond Z returns to A and carries over to the next one.
        for (char& character : iv)
            if (++character <= 'Z') break;
            else character = 'A';
        // Read for each request, because Start() can replace the server.
        const std::string& key = server->key();
        const auto httpResponse =
            http->Post("/api",
                       {{wire::HEADER_IV, iv},
                        {wire::HEADER_API_VERSION, "8"},
                        {wire::HEADER_ASSET_IGNORE, "true"},
                        {wire::HEADER_ACCESS_TOKEN, token}},
                       *Cipher::encrypt(key, iv, wire::WriteRequest(method.CreateRequest(values...))), "");
        const auto response = wire::ReadResponse(*Cipher::decrypt(key, iv, httpResponse->body));
        // The server can send a new access token along with any response. It is stored here and
        // goes out with the next request. The token is empty until the first one arrives.
        for (auto& push : response->invoke)
            if (push.method == "refreshAccessToken") wire::ReadValues(push.paramz, {ValueOf(token)});
        R result{};
        // Stops the program on an error code or an unreadable result, so that failed requests are
        // never timed as if they had worked.
        if (response->code < 0 || !wire::Read(ValueOf(result), response->result, method.member)) std::abort();
        return result;
    }

    static std::string AccountsFolder() { return std::filesystem::temp_directory_path() / "accounts"; }
    std::optional<Server> server;
    std::optional<httplib::Client> http;
    std::string iv = "AAAAAAAAAAAAAAAA", token;
};

void RequestCards(benchmark::State& state) {
    Game game;
    for (auto _ : state) benchmark::DoNotOptimize(game.Ask(CardInventoryCommand::getCardList));
}
// Real time is measured because the server does its work in other threads while this one waits for
// the response.
BENCHMARK(RequestCards)->Unit(benchmark::kMillisecond)->UseRealTime();

void RequestLeague(benchmark::State& state) {
    Game game;
    for (auto _ : state) benchmark::DoNotOptimize(game.Ask(LeagueWeeklyCommand::getRank));
}
BENCHMARK(RequestLeague)->Unit(benchmark::kMillisecond)->UseRealTime();

// A marathon event with 100,000 other players. The signed-in player ranks near the bottom.
struct Marathon : Game {
    Marathon() {
        constexpr int playerCount = 100'000;
        const auto event = Ask(MarathonEventCommand::getEventInfo);
        // Plays one song, so that the signed-in player has a result in the event. The inner
        // request returns the session number that the outer one needs.
        Ask(GameCommand::stageComplete, Ask(GameCommand::stageStart, 1, Difficult::EASY, -1), 1000, 0, 0, 0, 100, 100,
            {}, 0, 0, {}, "[]");
        // The server has to be gone before the store is opened directly. The block below closes
        // the store again before Start() opens the folder for the new server.
        http.reset(), server.reset();
        {
            Store store(AccountsFolder());
            // The name has to match the one the server uses for this event, so it is put together
            // from the event's own data.
            Leaderboard leaderboard(
                store, "marathon/" + std::to_string(event.eventCode) + "/" + std::to_string(event.startAt));
            network::Player player;
            store.Begin();
            for (int i = 0; i < playerCount; ++i) {
                player.objectId = store.NewId(), player.nickname = "runner" + std::to_string(i);
                store.Put(player.objectId, players, 0, player);
                // Scores range from 100 to 50,099, and each occurs twice: runners 0 and 50,000
                // both get 100.
                leaderboard.Put(player.objectId, 100 + int64_t{i} * 7919 % 50'000, 0);
            }
            store.Commit();
        }
        Start();
    }
};
void RequestMarathonRanking(benchmark::State& state) {
    // Static, because the setup is expensive: both arguments and repeated runs use the same event.
    static Marathon marathon;
    const auto& command = state.range(0) ? MarathonEventCommand::getTopRanking : MarathonEventCommand::getNearRanking;
    // A rank below 90,000 would mean that the prepared runners aren't in the ranking, so the
    // measurement would be worthless.
    for (auto _ : state)
        if (marathon.Ask(command).rank < 90'000) std::abort();
}
BENCHMARK(RequestMarathonRanking)->ArgName("top")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();

void RequestRankingEvent(benchmark::State& state) {  // the server simulates the scores of all NPCs
    Game game;
    for (auto _ : state) benchmark::DoNotOptimize(game.Ask(RankingEventCommand::getTop100Rank, Difficult::NORMAL));
}
BENCHMARK(RequestRankingEvent)->Unit(benchmark::kMillisecond)->UseRealTime();

void StartAndCompleteSong(benchmark::State& state) {  // two requests that change the account
    Game game;
    for (auto _ : state) {
        const int64_t sessionId = game.Ask(GameCommand::stageStart, 1, Difficult::EASY, -1);
        game.Ask(GameCommand::stageComplete, sessionId, 1000, 0, 0, 0, 100, 100, {}, 0, 0, {}, "[]");
    }
}
BENCHMARK(StartAndCompleteSong)->Unit(benchmark::kMillisecond)->UseRealTime();

// For comparison: a request with a very short response.
void RequestVersion(benchmark::State& state) {
    Game game;
    // Bypasses Ask(), so neither encryption nor a command is involved.
    for (auto _ : state) benchmark::DoNotOptimize(game.http->Get("/live/bundle/common.ver"));
}
BENCHMARK(RequestVersion)->Unit(benchmark::kMillisecond)->UseRealTime();

void StartServer(benchmark::State& state) {
    // The server is destroyed at the end of each iteration, so shutting it down is part of the
    // measured time.
    for (auto _ : state)
        if (const Server server({.assetsFolder = Folders::assets, .accountsFolder = Game::AccountsFolder()});
            !server.error().empty())
            return state.SkipWithError(server.error().c_str());
}
BENCHMARK(StartServer)->Unit(benchmark::kMillisecond)->UseRealTime();

}
}

BENCHMARK_MAIN();
