#pragma once
#include "foundation/json.h"
#include "foundation/log.h"
#include "network/command/account.h"
#include "network/command/game.h"
#include "server/rules/player.h"
#include "server/server.h"
#include "server/store.h"
#include "support/patient_client.h"
#include "wire/cipher.h"
#include "wire/response_code.h"

#include <gtest/gtest.h>
#include <httplib.h>
#include <nlohmann/json.hpp>

#include <filesystem>

namespace velmorine::server {

template <class R> struct Reply {
    int code = 0;
    std::conditional_t<std::is_void_v<R>, int, R> result{};
    wire::Json json;  // the result as JSON
    std::vector<wire::Invoke> pushMessages;
    std::string pushText() const {
        std::string text;
        for (auto& push : pushMessages) text += push.method + (push.paramz ? push.paramz->dump() : "") + " ";
        return text;
    }
};

// A server with the game's own content, and a client that sends requests as the game does.
class ServerTest : public testing::Test {
protected:
    ServerTest() { Start(); }
    ~ServerTest() override { http.reset(), server.reset(), std::filesystem::remove_all(accounts); }

    void Start() {  // applies `changes`, then starts or restarts the server
        http.reset(), server.reset();
        if (!changes.empty()) {
            Store store(accounts);
            for (auto& change : std::exchange(changes, {})) change(store);
        }
        server.emplace(Options{
            .assetsFolder = SOURCES "/build/assets/", .accountsFolder = accounts, .clock = [this] { return now; }});
        ASSERT_EQ(server->error(), "");
        http.emplace(server->address().substr(0, server->address().size() - 1));
        http->set_keep_alive(true), http->set_tcp_nodelay(true);
        ReadVersion();
    }

    template <class R, class... A> Reply<R> Ask(const Method<R(A...)>& method, std::type_identity_t<A>... values) {
        for (char& character : iv)
            if (++character <= 'Z') break;
            else character = 'A';
        return Retry(method, values...);
    }
    // Reuses the previous request's initialization vector, as the game does if a response was lost.
    template <class R, class... A> Reply<R> Retry(const Method<R(A...)>& method, std::type_identity_t<A>... values) {
        if (!changes.empty()) Start();  // changes are only applied when the server starts
        const std::string request = wire::WriteRequest(method.CreateRequest(values...));
        const auto httpResponse = Post(*Cipher::encrypt(server->key(), iv, request), method.ignoreAsset);
        const auto text = httpResponse ? Cipher::decrypt(server->key(), iv, httpResponse->body) : std::nullopt;
        const auto response = text ? wire::ReadResponse(*text) : std::nullopt;
        if (!response) return ADD_FAILURE() << "no response to " << request, Reply<R>();
        if (response->code == ResponseCode::REQUIRED_UPDATE_ASSET_DATA && std::exchange(acceptsNewVersion, false)) {
            ReadVersion();
            const auto reply = Retry(method, values...);
            return acceptsNewVersion = true, reply;
        }
        Reply<R> reply{.code = response->code, .json = response->result, .pushMessages = response->invoke};
        if constexpr (!std::is_void_v<R>)
            if (reply.code > 0) EXPECT_TRUE(wire::Read(ValueOf(reply.result), reply.json, method.member)) << *text;
        for (auto& push : reply.pushMessages)
            if (push.method == "refreshAccessToken") wire::ReadValues(push.paramz, {ValueOf(token)});
        return reply;
    }
    // Switches to the current version of the master data, as the game does when the server rejects an outdated one.
    void ReadVersion() { assetVersion = http->Get("/live/bundle/common.ver")->body; }

    httplib::Result Post(const std::string& body, bool ignoresAsset = false) {
        return http->Post("/api",
                          {{wire::HEADER_IV, iv},
                           {wire::HEADER_API_VERSION, std::to_string(wire::API_VERSION)},
                           {wire::HEADER_ASSET_VERSION, assetVersion},
                           {wire::HEADER_ASSET_IGNORE, ignoresAsset ? "true" : "false"},
                           {wire::HEADER_ACCESS_TOKEN, token}},
                          body, "text/plain");
    }

    network::Player SignIn() {
        if (me.userID.empty()) {
            me = Ask(AccountCommand::createAuthentication).result;
            Ask(AccountCommand::createAccount, me.provider, me.userID, me.localPassword, Language::Korean,
                Device::ANDROID, true);
        }
        return Ask(AccountCommand::login, me.provider, me.userID, me.localPassword, Device::ANDROID, false, "")
            .result.user;
    }
    network::Player Me() { return Ask(AccountCommand::getUserData).result.user; }

    void FinishTutorial() {
        for (const int16_t step : {0, 1, 2}) Ask(GameCommand::tutorialStepComplete, step);
    }

    // Returns a row of the master data, so that tests needn't hard-code its values.
    template <class T> T Row(const char* sheet, int64_t code) {
        return *Content(SOURCES "/build/assets/", server->key(), server->address(), now).Find(Sheet<T>{sheet}, code);
    }

    // Stores a record for an account. This happens before the next request, while the server restarts.
    template <class T> void Put(int64_t account, Shelf<T> shelf, int64_t key, T record) {
        changes.push_back([=](Store& store) { store.Put(account, shelf, key, record); });
    }
    void ChangeMe(const std::function<void(network::Player&)>& change) {
        network::Player player = Me();
        change(player);
        Put(player.objectId, players, 0, player);
    }

    std::vector<std::function<void(Store&)>> changes;
    const std::string accounts = testing::TempDir() + "/accounts";
    int64_t now = 1'800'000'000'000;
    std::optional<Server> server;
    std::optional<PatientClient> http;
    Authentication me;
    bool acceptsNewVersion = true;  // if the server rejects the old master data, switch to the new version
    std::string iv = "AAAAAAAAAAAAAAAA", token, assetVersion;
};

}
