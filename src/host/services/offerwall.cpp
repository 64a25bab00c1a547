/*
 * Imitates an offerwall locally and logs the calls. Request() notes whether a placement has a
 * bonus, Show() uses it up and passes the reward callback a function that ends the offer, and that
 * function saves the day in the preferences, which blocks the bonus until the day changes. The
 * callbacks go out one frame later, except onRewardEarned, which is called at once.
 */
#include "host/services/offerwall.h"

#include "foundation/preferences.h"
#include "host/object/scene.h"
#include "host/services/log_stub_call.h"
#include "host/time/clock.h"

#include <fmt/core.h>

namespace velmorine::host {

// Converts milliseconds to hours and shifts them by 9, so a new day begins at hour 15 of the
// clock: (15 + 9) / 24 = 1.
static int CurrentDayNumber() { return int((Clock::wallTime() / 3'600'000 + 9) / 24); }

// This stub has no real offers. A placement with "Bonus" in its name offers something once a day, starting the day
// after it was first requested for the player. All other placements stay empty.
static std::string currentUser;
// The key contains the user, so each player on a machine has a separate bonus.
static std::string LastBonusDateKey(const std::string& placement) { return "bonus_" + placement + "_" + currentUser; }
static bool IsBonusAvailable(const std::string& placement) {
    if (placement.find("Bonus") == placement.npos) return false;
    const std::string lastBonusDateKey = LastBonusDateKey(placement);
    if (!Preferences::Has(lastBonusDateKey)) Preferences::SetInt(lastBonusDateKey, CurrentDayNumber());
    return Preferences::GetInt(lastBonusDateKey) != CurrentDayNumber();
}

static void CallInNextFrame(Offerwall& offerwall, Offerwall::Events::Callback Offerwall::Events::* callbackMember,
                            std::string placement) {
    // The routine continues after the caller has returned, so it copies the placement. The
    // offerwall is only referenced and must still exist in the next frame.
    Scene::Get().routines.Start([&offerwall, callbackMember, placement]() -> Routine {
        co_await NextFrame();
        // Looks up the callback only now, so one that was set after the request is still called.
        if (auto callback = offerwall.events.*callbackMember) callback(placement);
    });
}

void Offerwall::Request(const std::string& placement) {
    LogStubCall("offerwall: {} requested", placement);
    if (IsBonusAvailable(placement)) placementsWithContent_.insert(placement);
    // This is also sent for a placement that stays empty, so it takes HasContent() to learn
    // whether there is an offer.
    CallInNextFrame(*this, &Events::onLoaded, placement);
}

bool Offerwall::HasContent(const std::string& placement) { return placementsWithContent_.contains(placement); }

void Offerwall::Show(const std::string& placement) {
    LogStubCall("offerwall: {} shown", placement);
    placementsWithContent_.erase(placement);
    for (auto callbackMember : {&Events::onReady, &Events::onShown}) CallInNextFrame(*this, callbackMember, placement);
    // The key is fixed when the offer opens, so the bonus counts for that player even if the user
    // changes before it ends.
    const auto endOffer = [this, placement, lastBonusDateKey = LastBonusDateKey(placement)] {
        // Saves the date only when the offer has ended, so that a player who was interrupted can still get today's
        // bonus.
        Preferences::SetInt(lastBonusDateKey, CurrentDayNumber());
        CallInNextFrame(*this, &Events::onDismissed, placement);
    };
    // A reward callback must call `endOffer` when it is done, or the day isn't saved and
    // onDismissed isn't sent. Without a callback, the offer ends immediately.
    events.onRewardEarned ? events.onRewardEarned(placement, endOffer) : endOffer();
}

void Offerwall::Track(const Event& event) {
    std::string valuesText;
    // Leaves out unused entries, which have neither a name nor a value.
    for (auto& [name, value] : event.values)
        if (!name.empty() || value) valuesText += fmt::format(" {}={}", name, value);
    LogStubCall("statistics: {} {} {} {}{}", event.category, event.name, event.parameter1, event.parameter2,
                valuesText);
}

void Offerwall::Set(const std::string& key, const std::string& value) {
    if (key == "user") currentUser = value;
    // Logs the key without its value.
    LogStubCall("offerwall: {} set", key);
}
void Offerwall::TakePushMessage(const std::map<std::string, std::string>&) {
    LogStubCall("offerwall: push message received");
}

}
