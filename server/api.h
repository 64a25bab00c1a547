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

    Content& content_;
    Store& store_;
    const std::string key_;
    const std::function<int64_t()> clock_;
    const bool isShowcase_;
    const Rules rules_ = AllRules();
};

}
