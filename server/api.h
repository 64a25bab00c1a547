#pragma once
#include "rules/rules.h"

namespace velmorine::server {

// Handles the game's requests. Each handler runs in a database transaction. Not thread-safe.
class Api {
public:
    struct EncryptedRequest {
        std::string initializationVector, apiVersion, assetVersion, assetIgnore, token, body;
    };

    Api(Content& content, Store& store, std::string encryptionKey, std::function<int64_t()> clock,
        bool createsDemoAccounts = false);
    // Returns std::nullopt if the request can't be decrypted or parsed.
    std::optional<std::string> Respond(const EncryptedRequest& encryptedRequest);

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
    const bool createsDemoAccounts_;
    const Rules rules_ = AllRules();

    struct SongProgress {
        std::string assetVersion;  // the player's master data version when the song started
        // Start of the player's grace period (see CheckGracePeriod). 0 if it hasn't started yet.
        int64_t gracePeriodStart = 0;
        bool isOver = false;
        int64_t outdatedSince = 0;  // time of the first request after this version became invalid; 0 if none
    };
    std::map<int64_t, SongProgress> latestSongs_;  // key: account id; also tracks live videos
};

}
