#include "rules.h"

#include <nlohmann/json.hpp>

namespace velmorine::server {

void AddAccount(Rules&);
void AddCards(Rules&);
void AddNames(Rules&);
void AddPlatform(Rules&);
void AddStages(Rules&);
void AddTutorial(Rules&);
void AddUnbuilt(Rules&);

wire::Json NoResult() { return std::make_shared<nlohmann::json>(nlohmann::json::object()); }

Rules AllRules() {
    Rules rules;
    for (auto add : {
             AddUnbuilt,  // first: what the others know takes its place
             AddPlatform,
             AddAccount,
             AddNames,
             AddCards,
             AddStages,
             AddTutorial,
         })
        add(rules);
    return rules;
}

}
