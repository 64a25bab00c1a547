#include "host/services/offerwall.h"

#include "foundation/preferences.h"
#include "host/object/scene.h"
#include "host/services/log_asked.h"
#include "host/time/clock.h"

#include <fmt/core.h>

namespace velmorine::host {

static int Today() { return int((Clock::wall() / 3'600'000 + 9) / 24); }

// This stub has no partners. A placement with "Bonus" in its name has content once a day for each player, but not on
// the first day, which brings enough other rewards. All other placements stay empty.
static std::string user;
static std::string TakenOf(const std::string& placement) { return "bonus_" + placement + "_" + user; }
static bool HasBonus(const std::string& placement) {
    if (placement.find("Bonus") == placement.npos) return false;
    const std::string taken = TakenOf(placement);
    if (!Preferences::Has(taken)) Preferences::SetInt(taken, Today());
    return Preferences::GetInt(taken) != Today();
}

// Raises the event in the next frame.
static void Answer(Offerwall& offerwall, Offerwall::Events::Of Offerwall::Events::* which, std::string placement) {
    Scene::Get().routines.Start([&offerwall, which, placement]() -> Routine {
        co_await NextFrame();
        if (auto call = offerwall.events.*which) call(placement);
    });
}

void Offerwall::Request(const std::string& placement) {
    LogAsked("offerwall: {} requested", placement);
    if (HasBonus(placement)) filled_.insert(placement);
    Answer(*this, &Events::requested, placement);
}

bool Offerwall::HasContent(const std::string& placement) { return filled_.contains(placement); }

void Offerwall::Show(const std::string& placement) {
    LogAsked("offerwall: {} shown", placement);
    filled_.erase(placement);
    for (auto event : {&Events::ready, &Events::shown}) Answer(*this, event, placement);
    const auto dismiss = [this, placement, taken = TakenOf(placement)] {
        Preferences::SetInt(taken, Today());  // not earlier: if the player is interrupted, the bonus is offered again
        Answer(*this, &Events::dismissed, placement);
    };
    events.rewardDue ? events.rewardDue(placement, dismiss) : dismiss();
}

void Offerwall::Track(const Event& event) {
    std::string values;
    for (auto& [name, value] : event.values)
        if (!name.empty() || value) values += fmt::format(" {}={}", name, value);
    LogAsked("statistics: {} {} {} {}{}", event.category, event.name, event.parameter1, event.parameter2, values);
}

void Offerwall::Set(const std::string& fact, const std::string& value) {
    if (fact == "user") user = value;
    LogAsked("offerwall: {} set", fact);
}
void Offerwall::TakePushMessage(const std::map<std::string, std::string>&) {
    LogAsked("offerwall: push message received");
}

}
