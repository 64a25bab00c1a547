#pragma once
#include "rules/rules.h"

namespace velmorine::server {

// Answers what the game asks: one question after the other, each whole or not at all.
class Api {
public:
    struct Question {
        std::string vector, apiVersion, assetVersion, assetIgnore, token, body;
    };

    Api(Content& content, Store& store, std::string key, std::function<int64_t()> clock, bool isShowcase = false);
    std::optional<std::string> Answer(const Question& question);  // none if it was not asked by the game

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
        std::string assetVersion;  // of the tables with which it began
        int64_t heardAt = 0;       // its end, or the first question after its beginning; 0: not yet
        bool isOver = false;
        int64_t oldSince = 0;  // the first question for which there were other tables; 0: not yet
    };
    std::map<int64_t, Play> plays_;  // the last one of each account
};

}
