/*
 * Starts the local HTTP server and answers its requests. The constructor reads the key, opens the
 * accounts, binds the port, builds the content and then registers the handlers, because later
 * steps need the results of earlier ones. A request first passes the host check, then goes to a
 * generated file, a mounted folder, a JSON page or the API. Handlers run on several threads, so
 * they lock one mutex before they use the content, the store or the API.
 */
#include "server.h"

#include "api.h"
#include "foundation/file/storage.h"
#include "foundation/text/uri.h"
#include "local_server.h"
#include "rules/chances.h"
#include "rules/news.h"

#include <chrono>
#include <set>

namespace velmorine::server {
namespace {

// 1,048,576 bytes; the HTTP library refuses larger request bodies.
constexpr size_t maxRequestSize = 1 << 20;
constexpr size_t threadCount = 32;  // each handles one request at a time

int64_t SystemTime() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

std::string ReadEncryptionKey(const std::string& assetsFolder) {
    const auto encryptionKey = io::Storage::ReadAllText(assetsFolder + "server.key");
    if (!encryptionKey) throw std::runtime_error("no content found in " + assetsFolder);
    return *encryptionKey;
}

// Codes other than "ko" and "ja" give English, so adding a language means changing both this and
// the route pattern in Serve().
Language LanguageOf(std::string_view languageCode) {
    return languageCode == "ko" ? Language::Korean : languageCode == "ja" ? Language::Japanese : Language::English;
}

}

// Members are destroyed in reverse order, so the API goes before the store and the content that it
// was constructed with.
struct Server::Components {
    std::unique_ptr<Content> content;
    std::unique_ptr<Store> store;
    std::unique_ptr<Api> api;
    std::set<std::string> generatedPaths;  // paths of the generated files, readable without locking the mutex
    std::mutex mutex;                      // guards content, store and api
    LocalServer http{threadCount};         // last, so it stops before the other members are destroyed

    // Needs `content`, `store` and `api` to be set, because the handlers dereference them without
    // checking.
    void Serve(const std::string& assetsFolder, const std::string& encryptionKey, std::function<int64_t()> clock) {
        http.set_payload_max_length(maxRequestSize);
        http.set_read_timeout(5), http.set_write_timeout(5);
        // Mount points are tried in the order in which they were added, so the specific folders
        // come before "/".
        http.set_mount_point("/songs", assetsFolder + "songs"),
            http.set_mount_point("/new_bgm", assetsFolder + "new_bgm");
        http.set_mount_point("/", assetsFolder + "server");
        // Filled before the server runs and not changed afterwards, which is why handlers can
        // search it without the mutex.
        for (auto& [path, bytes] : content->generatedFiles) generatedPaths.insert(path);
        // Runs before mounted folders and routes. That way the host check covers them too, and a
        // generated file wins over a file on disk with the same path.
        http.set_pre_routing_handler([this, clock](const httplib::Request& request, httplib::Response& response) {
            // Prevents DNS rebinding: the domain of a malicious website may resolve to this address.
            if (!CheckUri::IsOnThisDevice(request.get_header_value("Host")))
                return response.status = 421, httplib::Server::HandlerResponse::Handled;
            if (!generatedPaths.contains(request.path)) return httplib::Server::HandlerResponse::Unhandled;
            const std::lock_guard lock(mutex);
            content->UpdateRecurringSheetsIfDue(clock());
            response.set_content(content->generatedFiles.at(request.path), "application/octet-stream");
            return httplib::Server::HandlerResponse::Handled;
        });
        // The route handler outlives this function's local variables, so it copies `createJson`
        // and the clock instead of referring to them.
        const auto servePage = [this, clock](const std::string& pathPrefix, auto createJson) {
            http.Get(pathPrefix + "/(ko|ja|en)",
                     [=, this](const httplib::Request& request, httplib::Response& response) {
                         const std::lock_guard lock(mutex);
                         // Read once, so that the content update and the page use the same time.
                         const int64_t now = clock();
                         content->UpdateRecurringSheetsIfDue(now);
                         response.set_content(createJson(LanguageOf(request.matches[1].str()), now, request),
                                              "application/json");
                     });
        };
        servePage("/chances",
                  [this](Language language, int64_t now, auto&) { return WriteChancesJson(*content, language, now); });
        servePage("/news", [this, encryptionKey](Language language, int64_t now, const httplib::Request& request) {
            if (request.has_param("req"))
                MarkNewsAsRead(*content, *store, encryptionKey, request.get_param_value("req"), now);
            return WriteNewsJson(*content, language, encryptionKey, now);
        });
        // Holding the mutex for the whole call means that API requests run one after another, and
        // their transactions in the shared store can't mix.
        http.Post("/api", [this](const httplib::Request& request, httplib::Response& response) {
            const auto getHeader = [&](const char* headerName) { return request.get_header_value(headerName); };
            const std::lock_guard lock(mutex);
            const auto responseText = api->Respond(
                {getHeader(wire::HEADER_IV), getHeader(wire::HEADER_API_VERSION), getHeader(wire::HEADER_ASSET_VERSION),
                 getHeader(wire::HEADER_ASSET_IGNORE), getHeader(wire::HEADER_ACCESS_TOKEN), request.body});
            if (responseText) response.set_content(*responseText, "text/plain");
            else response.status = 400;
        });
        http.Run();
    }
};

// Exceptions end up in `error_` and leave `components_` null, so a failed start doesn't throw. The
// parts built until then are destroyed with the local pointer.
Server::Server(const Options& options) {
    try {
        key_ = ReadEncryptionKey(options.assetsFolder);
        auto components = std::make_unique<Components>();
        components->store = std::make_unique<Store>(options.accountsFolder);
        // Binding comes before the content is built, because the content needs the address, and
        // with port 0 the port is known only now.
        const std::string hostAndPort = components->http.Bind(options.port);
        if (hostAndPort.empty())
            throw std::runtime_error("port " + std::to_string(options.port) + " is already in use");
        address_ = "http://" + hostAndPort + "/";
        const auto clock = options.clock ? options.clock : SystemTime;
        components->content = std::make_unique<Content>(options.assetsFolder, key_, address_, clock());
        components->api =
            std::make_unique<Api>(*components->content, *components->store, key_, clock, options.createsDemoAccounts);
        components->Serve(options.assetsFolder, key_, clock);
        // Moves only the pointer. The handlers' captured `this` stays valid, because the
        // components keep their place in memory.
        components_ = std::move(components);
    } catch (const std::exception& error) { error_ = error.what(); }
}

// Defined here because the unique_ptr can only delete `Components` where the type is complete.
Server::~Server() = default;

bool Server::AreAccountsReplaced() const {
    if (!components_) return false;
    // Doesn't wait for a running request; if the mutex is taken, the lock is empty and the answer
    // is false.
    const std::unique_lock lock(components_->mutex, std::try_to_lock);
    return lock && components_->store->IsReplaced();
}

}
