#include "state/platform/placements.h"

#include "host/services/offerwall.h"
#include "shell/overlay/loading_indicator.h"

namespace velmorine {

static host::Offerwall& GetOfferwall() { return *host::Service<host::Offerwall>(); }

void Placements::Open() {
    Close();
    auto& events = GetOfferwall().events;
    events.requested = [](const std::string& name) {
        if (GetOfferwall().HasContent(name)) loadedPages_.insert(name);
    };
    events.ready = &OnReady, events.dismissed = &OnDismissed;
    events.rewardDue = [](const std::string& name, const std::function<void()>& complete) {
        const auto found = rewardDue.find(name);
        found == rewardDue.end() ? complete() : found->second(complete);
    };
    events.actionDue = [](const std::string&, const std::function<void()>& complete) { complete(); };
}

void Placements::Close() {
    GetOfferwall().events = {};
    requestedPages_.clear(), loadedPages_.clear(), shownPages_.clear();
}

void Placements::Request(const std::string& name) {
    requestedPages_.insert(name);
    GetOfferwall().Request(name);
}

Answer<bool> Placements::Show(const std::string& name, std::function<void(bool)> showCallback) {
    if (!loadedPages_.erase(name) || !GetOfferwall().HasContent(name)) {
        Request(name);
        return ReadyAnswer(false);
    }
    Answer<bool> answer;
    shownPages_[name] = {std::move(showCallback), answer.MakeCallback()};
    GetOfferwall().Show(name);
    return answer;
}

void Placements::OnReady(const std::string& name) {
    if (name.find("Announcement") != name.npos) return;
    const auto page = shownPages_.find(name);
    const auto showCallback = page == shownPages_.end() ? nullptr : page->second.showCallback;
    if (showCallback) showCallback(true);
}

void Placements::OnDismissed(const std::string& name) {
    LoadingIndicator::Complete();
    Request(name);
    const auto page = shownPages_.extract(name);
    if (!page) return;
    if (page.mapped().showCallback) page.mapped().showCallback(false);
    page.mapped().setAnswer(true);
}

}
