#include "api.h"

#include "foundation/json.h"
#include "foundation/log.h"
#include "network/command/game.h"
#include "network/command/profile.h"
#include "rules/player.h"
#include "secrets.h"
#include "wire/cipher.h"

#include <nlohmann/json.hpp>

namespace velmorine::server {

using namespace ResponseCode;

Api::Api(Content& content, Store& store, std::string key, std::function<int64_t()> clock, bool isShowcase)
    : content_(content), store_(store), key_(std::move(key)), clock_(std::move(clock)), isShowcase_(isShowcase) {}

std::optional<std::string> Api::Respond(const EncryptedRequest& encrypted) {
    const auto text = Cipher::decrypt(key_, encrypted.vector, encrypted.body);
    const auto request = text ? wire::ReadRequest(*text) : std::nullopt;
    if (!request) return {};
    std::string responseText;
    const auto setFailure = [&](int code, const std::exception& error) {
        Log("server: {}.{} failed: {}", request->clazz, request->method, error.what());
        responseText = wire::WriteResponse({.code = code});
    };
    try {
        const wire::Response response = Handle(encrypted, *request, responseText);
        if (responseText.empty()) responseText = wire::WriteResponse(response);
    } catch (const Database::Unavailable& error) {
        setFailure(COULD_NOT_OPEN_DB_CONNECTION, error);  // makes the game offer a retry
    } catch (const std::exception& error) { setFailure(EXCEPT, error); }
    return Cipher::encrypt(key_, encrypted.vector, responseText);
}

// Players whose master data becomes outdated during a song can use the old version until an hour after the song. They
// can only start new songs within an hour of their first request with the outdated version. Until a song is over,
// requests for the current time are always accepted, because the game may send one before it reports the result.
bool Api::AcceptsOldVersion(int64_t account, const std::string& assetVersion, const wire::Request& request,
                            int64_t now) {
    const auto found = latestSongs_.find(account);
    if (found == latestSongs_.end() || found->second.assetVersion != assetVersion) return false;
    SongProgress& song = found->second;
    song.isOver |= GameCommand::stageComplete.Is(request);
    if (!song.graceStart || GameCommand::stageComplete.Is(request)) song.graceStart = now;
    if (!song.outdatedSince && !content_.IsValidVersion(assetVersion, now)) song.outdatedSince = now;
    const int64_t since = GameCommand::stageStart.Is(request) ? song.outdatedSince : song.graceStart;
    return (PlatformCommand::getTimestamp.Is(request) && !song.isOver) || std::abs(now - since) < hour;
}

void Api::TrackSong(int64_t account, const std::string& assetVersion, int64_t now) {
    SongProgress& song = latestSongs_[account];
    if (content_.IsValidVersion(assetVersion, now)) song = {assetVersion};
    song.graceStart = 0, song.isOver = false;
}

wire::Response Api::Handle(const EncryptedRequest& encrypted, const wire::Request& request,
                           std::string& repeatedResponse) {
    const auto reject = [](int code) { return wire::Response{.code = code}; };
    if (encrypted.apiVersion != std::to_string(wire::API_VERSION)) return reject(REQUIRED_UPDATE_CLIENT);
    const Rules::Rule* rule = rules_.Find(request);
    if (!rule) return Log("server: unknown request {}.{}", request.clazz, request.method), reject(EXCEPT);
    const int64_t now = clock_();
    content_.UpdateEvents(now);
    const bool isValidVersion = encrypted.assetIgnore == "true" || content_.IsValidVersion(encrypted.assetVersion, now);
    const std::string token = DigestOf(encrypted.token);
    const auto account = rule->isPublic && isValidVersion ? std::nullopt : store_.FindByToken(token);
    const bool acceptsOldVersion = account && AcceptsOldVersion(account->id, encrypted.assetVersion, request, now);
    if (!isValidVersion && !acceptsOldVersion) return reject(REQUIRED_UPDATE_ASSET_DATA);

    RequestContext context{.content = content_, .store = store_, .now = now};
    if (isShowcase_) context.showcaseSeeds = rules_.ShowcaseSeeds();
    if (!rule->isPublic) {
        if (!account) return reject(ACCESSTOKEN_EXPIRED);
        // Outdated: the player has signed in again since.
        if (account->token != token) return reject(ACCESSTOKEN_UNVALIDATE);
        context.account = *account;
    }
    // Retries reuse the initialization vector. If the first attempt has changed something and only its response was
    // lost, sends that response again.
    const std::string retryKey = encrypted.vector + request.method;
    if (context.account.id && context.account.lastRequest == retryKey)
        return repeatedResponse = context.account.lastResponse, wire::Response();

    store_.Begin();
    try {
        if (context.account.id) LoadPlayer(context);
        wire::Response response{.code = OK, .result = rule->handler(context, request)};
        response.invoke = std::move(context.pushMessages);
        if (context.account.id) SavePlayer(context);
        // Stores the response for retries, unless it may contain login data.
        if (!rule->isPublic && !context.isResponseSecret && store_.HasChanged()) {
            context.account.lastRequest = retryKey, context.account.lastResponse = wire::WriteResponse(response);
            store_.Update(context.account);
        }
        store_.Commit();
        if (context.isOnStage) TrackSong(context.account.id, encrypted.assetVersion, now);
        if (context.player.objectId && store_.HasChanged() && !context.isOnStage) store_.BackUpIfDue(now);
        return response;
    } catch (const RequestError& error) {
        error.keepsChanges ? store_.Commit() : store_.Rollback();
        return reject(error.code);
    } catch (...) {
        store_.Rollback();
        throw;
    }
}

}
