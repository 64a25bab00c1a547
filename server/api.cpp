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

std::optional<std::string> Api::Answer(const Question& question) {
    const auto text = Cipher::decrypt(key_, question.vector, question.body);
    const auto request = text ? wire::ReadRequest(*text) : std::nullopt;
    if (!request) return {};
    std::string answer;
    const auto fail = [&](int code, const std::exception& error) {
        Log("server: {}.{} failed: {}", request->clazz, request->method, error.what());
        answer = wire::WriteResponse({.code = code});
    };
    try {
        const wire::Response response = Decide(question, *request, answer);
        if (answer.empty()) answer = wire::WriteResponse(response);
    } catch (const Database::NoAccess& error) {
        fail(COULD_NOT_OPEN_DB_CONNECTION, error);  // the game offers to retry
    } catch (const std::exception& error) { fail(EXCEPT, error); }
    return Cipher::encrypt(key_, question.vector, answer);
}

// If newer master data comes during a song, perhaps because the machine slept, the player can use the old version until
// an hour after the end of the song. New songs can only start during the first hour. The current time can always be
// requested during a song, which the game does first.
bool Api::MayFinish(int64_t account, const std::string& assetVersion, const wire::Request& request, int64_t now) {
    const auto found = plays_.find(account);
    if (found == plays_.end() || found->second.assetVersion != assetVersion) return false;
    Play& play = found->second;
    play.isOver |= GameCommand::stageComplete.Is(request);
    if (!play.heardAt || GameCommand::stageComplete.Is(request)) play.heardAt = now;
    if (!play.oldSince && !content_.IsKnown(assetVersion, now)) play.oldSince = now;
    const int64_t since = GameCommand::stageStart.Is(request) ? play.oldSince : play.heardAt;
    return (PlatformCommand::getTimestamp.Is(request) && !play.isOver) || std::abs(now - since) < hour;
}

void Api::NoteStage(int64_t account, const std::string& assetVersion, int64_t now) {
    Play& play = plays_[account];
    if (content_.IsKnown(assetVersion, now)) play = {assetVersion};
    play.heardAt = 0, play.isOver = false;
}

wire::Response Api::Decide(const Question& question, const wire::Request& request, std::string& repeated) {
    const auto refuse = [](int code) { return wire::Response{.code = code}; };
    if (question.apiVersion != std::to_string(wire::API_VERSION)) return refuse(REQUIRED_UPDATE_CLIENT);
    const Rules::Rule* rule = rules_.Find(request);
    if (!rule) return Log("server: unknown request {}.{}", request.clazz, request.method), refuse(EXCEPT);
    const int64_t now = clock_();
    content_.MoveTo(now);
    const bool isKnown = question.assetIgnore == "true" || content_.IsKnown(question.assetVersion, now);
    const std::string token = DigestOf(question.token);
    const auto account = rule->isForAll && isKnown ? std::nullopt : store_.FindByToken(token);
    const bool mayFinish = account && MayFinish(account->id, question.assetVersion, request, now);
    if (!isKnown && !mayFinish) return refuse(REQUIRED_UPDATE_ASSET_DATA);

    RequestContext context{.content = content_, .store = store_, .now = now};
    if (isShowcase_) context.gifts = rules_.Gifts();
    if (!rule->isForAll) {
        if (!account) return refuse(ACCESSTOKEN_EXPIRED);
        if (account->token != token) return refuse(ACCESSTOKEN_UNVALIDATE);  // has signed in elsewhere since
        context.account = *account;
    }
    // A retry has the same vector: if the request was handled but its response lost, send that response again.
    const std::string mark = question.vector + request.method;
    if (context.account.id && context.account.question == mark)
        return repeated = context.account.answer, wire::Response();

    store_.Begin();
    try {
        if (context.account.id) LoadPlayer(context);
        wire::Response response{.code = OK, .result = rule->answer(context, request)};
        response.invoke = std::move(context.tells);
        if (context.account.id) SavePlayer(context);
        if (!rule->isForAll && !context.isSecret && store_.HasChanged()) {  // sign-in responses contain secrets
            context.account.question = mark, context.account.answer = wire::WriteResponse(response);
            store_.Change(context.account);
        }
        store_.Commit();
        if (context.isOnStage) NoteStage(context.account.id, question.assetVersion, now);
        if (context.player.objectId && store_.HasChanged() && !context.isOnStage) store_.MayCopy(now);
        return response;
    } catch (const RequestError& refusal) {
        refusal.keepsChanges ? store_.Commit() : store_.Rollback();
        return refuse(refusal.code);
    } catch (...) {
        store_.Rollback();
        throw;
    }
}

}
