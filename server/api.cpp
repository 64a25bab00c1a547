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

Api::Api(Content& content, Store& store, std::string encryptionKey, std::function<int64_t()> clock,
         bool createsDemoAccounts)
    : content_(content),
      store_(store),
      encryptionKey_(std::move(encryptionKey)),
      clock_(std::move(clock)),
      createsDemoAccounts_(createsDemoAccounts) {}

std::optional<std::string> Api::Respond(const EncryptedRequest& encryptedRequest) {
    const auto text = Cipher::decrypt(encryptionKey_, encryptedRequest.initializationVector, encryptedRequest.body);
    const auto request = text ? wire::ReadRequest(*text) : std::nullopt;
    if (!request) return {};
    std::string responseText;
    const auto setErrorResponse = [&](int code, const std::exception& error) {
        Log("server: {}.{} failed: {}", request->clazz, request->method, error.what());
        responseText = wire::WriteResponse({.code = code});
    };
    try {
        const wire::Response response = Handle(encryptedRequest, *request, responseText);
        if (responseText.empty()) responseText = wire::WriteResponse(response);
    } catch (const Database::UnavailableError& error) {
        setErrorResponse(COULD_NOT_OPEN_DB_CONNECTION, error);  // makes the game offer a retry
    } catch (const std::exception& error) { setErrorResponse(EXCEPT, error); }
    return Cipher::encrypt(encryptionKey_, encryptedRequest.initializationVector, responseText);
}

// Returns whether the player can still use master data that has become outdated since they started a song or live
// video. This way, an update doesn't interrupt them. A song's result is accepted however long the song took, and so are
// requests for the current time until then. Other requests are accepted for at least an hour after the start, and for
// another hour after the result. New songs must start within an hour of the first request with outdated data.
bool Api::CheckGracePeriod(int64_t accountId, const std::string& assetVersion, const wire::Request& request,
                           int64_t now) {
    const auto it = latestSongs_.find(accountId);
    if (it == latestSongs_.end() || it->second.assetVersion != assetVersion) return false;
    SongProgress& song = it->second;
    song.isOver |= GameCommand::stageComplete.Matches(request);
    if (!song.gracePeriodStart || GameCommand::stageComplete.Matches(request)) song.gracePeriodStart = now;
    if (!song.outdatedSince && !content_.IsValidVersion(assetVersion, now)) song.outdatedSince = now;
    const int64_t periodStart = GameCommand::stageStart.Matches(request) ? song.outdatedSince : song.gracePeriodStart;
    return (PlatformCommand::getTimestamp.Matches(request) && !song.isOver) || std::abs(now - periodStart) < hour;
}

void Api::StartTrackingSong(int64_t accountId, const std::string& assetVersion, int64_t now) {
    SongProgress& song = latestSongs_[accountId];
    if (content_.IsValidVersion(assetVersion, now)) song = {assetVersion};
    song.gracePeriodStart = 0, song.isOver = false;
}

wire::Response Api::Handle(const EncryptedRequest& encryptedRequest, const wire::Request& request,
                           std::string& repeatedResponse) {
    const auto reject = [](int code) { return wire::Response{.code = code}; };
    if (encryptedRequest.apiVersion != std::to_string(wire::API_VERSION)) return reject(REQUIRED_UPDATE_CLIENT);
    const Rules::Rule* rule = rules_.Find(request);
    if (!rule) return Log("server: unknown request {}.{}", request.clazz, request.method), reject(EXCEPT);
    const int64_t now = clock_();
    content_.UpdateRecurringSheetsIfDue(now);
    const bool isValidVersion =
        encryptedRequest.assetIgnore == "true" || content_.IsValidVersion(encryptedRequest.assetVersion, now);
    const std::string tokenDigest = HashSecret(encryptedRequest.token);
    const auto account = rule->isPublic && isValidVersion ? std::nullopt : store_.FindByToken(tokenDigest);
    const bool isOldVersionAllowed =
        account && CheckGracePeriod(account->id, encryptedRequest.assetVersion, request, now);
    if (!isValidVersion && !isOldVersionAllowed) return reject(REQUIRED_UPDATE_ASSET_DATA);

    RequestContext context{.content = content_, .store = store_, .now = now};
    if (createsDemoAccounts_) context.demoSetups = rules_.DemoSetups();
    if (!rule->isPublic) {
        if (!account) return reject(ACCESSTOKEN_EXPIRED);
        // A newer token has replaced this one.
        if (account->token != tokenDigest) return reject(ACCESSTOKEN_UNVALIDATE);
        context.account = *account;
    }
    // A retry reuses the initialization vector. If the response to the first attempt was stored, send it again instead
    // of repeating the action.
    const std::string retryKey = encryptedRequest.initializationVector + request.method;
    if (context.account.id && context.account.lastRequest == retryKey)
        return repeatedResponse = context.account.lastResponse, wire::Response();

    store_.Begin();
    try {
        if (context.account.id) LoadPlayer(context);
        wire::Response response{.code = OK, .result = rule->handler(context, request)};
        response.invoke = std::move(context.pushMessages);
        if (context.account.id) SavePlayer(context);
        // Store the response for retries, unless nothing has changed or the response may contain login data.
        if (!rule->isPublic && !context.isResponseSecret && store_.HasChanged()) {
            context.account.lastRequest = retryKey, context.account.lastResponse = wire::WriteResponse(response);
            store_.Update(context.account);
        }
        store_.Commit();
        if (context.isOnStage) StartTrackingSong(context.account.id, encryptedRequest.assetVersion, now);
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
