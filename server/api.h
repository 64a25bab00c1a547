#pragma once
#include "rules/rules.h"

namespace velmorine::server {

// Handles the game's requests, each in a database transaction. Not thread-safe.
class Api {
public:
    struct EncryptedRequest {
        std::string initializationVector, apiVersion, assetVersion, assetIgnore, token, body;
    };

    Api(Content& content, Store& store, std::string encryptionKey, std::function<int64_t()> clock,
        bool isShowcase = false);
    std::optional<std::string> Respond(const EncryptedRequest& encryptedRequest);  // empty if the request is unreadable

private:
    wire::Response Handle(const EncryptedRequest& encryptedRequest, const wire::Request& request,
                          std::string& repeatedResponse);
    bool CheckGracePeriod(int64_t accountId, const std::string& assetVersion, const wire::Request& request,
                          int64_t now);
    void StartTrackingSong(int64_t accountId, const std::string& assetVersion, int64_t now);

    Content& content_;
    Store& store_;
    const std::string encryptionKey_;
    const std::function<int64_t()> clock_;
    const bool isShowcase_;
    const Rules rules_ = AllRules();

    struct SongProgress {
        std::string assetVersion;      // version of the player's master data when the song started
        int64_t gracePeriodStart = 0;  // end of the song; until then, the first request after its start; 0: none yet
        bool isOver = false;
        int64_t outdatedSince = 0;  // first request after this version became invalid; 0 if none
    };
    std::map<int64_t, SongProgress> latestSongs_;  // key: account id
};

}
