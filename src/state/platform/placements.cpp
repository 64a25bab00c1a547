#include "state/platform/placements.h"

#include "host/services/offerwall.h"
#include "shell/overlay/loading_indicator.h"

namespace velmorine {

static host::Offerwall& Service() { return *host::Service<host::Offerwall>(); }

void Placements::Open() {
    Close();
    auto& events = Service().events;
    events.requested = [](const std::string& name) {
        if (Service().HasContent(name)) loaded_.insert(name);
    };
    events.ready = &OnReady, events.dismissed = &OnDismissed;
    events.rewardDue = [](const std::string& name, const std::function<void()>& complete) {
        const auto reward = rewardDue.find(name);
        reward == rewardDue.end() ? complete() : reward->second(complete);
    };
    events.actionDue = [](const std::string&, const std::function<void()>& complete) { complete(); };
}

void Placements::Close() {
    Service().events = {};
    requested_.clear(), loaded_.clear(), shown_.clear();
}

void Placements::Request(const std::string& name) {
    requested_.insert(name);
    Service().Request(name);
}

Answer<bool> Placements::Show(const std::string& name, std::function<void(bool)> showCallback) {
    if (!loaded_.erase(name) || !Service().HasContent(name)) {
        Request(name);
        return ReadyAnswer(false);
    }
    Answer<bool> answer;
    shown_[name] = {std::move(showCallback), answer.MakeCallback()};
    Service().Show(name);
    return answer;
}

void Placements::OnReady(const std::string& name) {
    if (name.find("Announcement") != name.npos) return;
    const auto page = shown_.find(name);
    const auto callback = page == shown_.end() ? nullptr : page->second.callback;
    if (callback) callback(true);
}

void Placements::OnDismissed(const std::string& name) {
    LoadingIndicator::Complete();
    Request(name);
    const auto page = shown_.extract(name);
    if (!page) return;
    if (page.mapped().callback) page.mapped().callback(false);
    page.mapped().answer(true);
}

}
