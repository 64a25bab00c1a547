#include "host/services/offerwall.h"

#include "foundation/log.h"
#include "host/object/scene.h"

namespace velmorine::host {

// Answers in the next frame.
static void Answer(Offerwall& offerwall, Offerwall::Events::Of Offerwall::Events::* which, std::string placement) {
    Scene::Get().routines.Start([&offerwall, which, placement]() -> Routine {
        co_await NextFrame();
        if (auto call = offerwall.events.*which) call(placement);
    });
}

void Offerwall::Request(const std::string& placement) {
    Log("offerwall: {} requested", placement);
    filled_.insert(placement);
    Answer(*this, &Events::requested, placement);
}

bool Offerwall::HasContent(const std::string& placement) { return filled_.contains(placement); }

void Offerwall::Show(const std::string& placement) {
    Log("offerwall: {} shown", placement);
    filled_.erase(placement);
    for (auto event : {&Events::ready, &Events::shown, &Events::dismissed}) Answer(*this, event, placement);
}

void Offerwall::Track(const Event& event) {
    Log("statistics: {} {} {} {}", event.category, event.name, event.parameter1, event.parameter2);
}

void Offerwall::Set(const std::string& fact, const std::string&) { Log("offerwall: {} set", fact); }
void Offerwall::TakePushMessage(const std::map<std::string, std::string>&) { Log("offerwall: a push message"); }

}
