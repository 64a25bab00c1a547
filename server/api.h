#pragma once
#include "rules/rules.h"

namespace velmorine::server {

// Handles the game's requests, one at a time. The changes of each request are saved completely or not at all.
class Api {
public:
    struct Question {
        std::string vector, apiVersion, assetVersion, assetIgnore, token, body;
    };

    Api(Content& content, Store& store, std::string key, std::function<int64_t()> clock, bool isShowcase = false);
    std::optional<std::string> Answer(const Question& question);  // empty if the request can't be decrypted

private:
    wire::Response Decide(const Question& question, const wire::Request& request, std::string& repeated);
    bool MayFinish(int64_t account, const std::string& assetVersion, const wire::Request& request, int64_t now);
    void NoteStage(int64_t account, const std::string& assetVersion, int64_t now);

    Content& content_;
    Store& store_;
    const std::string key_;
    const std::function<int64_t()> clock_;
    const bool isShowcase_;
    const Rules rules_ = AllRules();

    struct Play {
        std::string assetVersion;  // of the master data when the song started
        int64_t heardAt = 0;       // the end of the song, or the first request after its start; 0: neither yet
        bool isOver = false;
        int64_t oldSince = 0;  // the first request after newer master data came; 0: none yet
    };
    std::map<int64_t, Play> plays_;  // the latest song of each account
};

}
