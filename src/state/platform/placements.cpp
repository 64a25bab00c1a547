#include "state/platform/placements.h"

#include "host/services/offerwall.h"
#include "shell/overlay/loading_indicator.h"

namespace velmorine {

static host::Offerwall& GetOfferwall() { return *host::Service<host::Offerwall>(); }

void Placements::Open() {
    Close();
    auto& events = GetOfferwall().events;
    events.onLoaded = [](const std::string& pageName) {
        if (GetOfferwall().HasContent(pageName)) loadedPages_.insert(pageName);
    };
    events.onReady = &OnReady, events.onDismissed = &OnDismissed;
    events.onRewardEarned = [](const std::string& pageName, const std::function<void()>& onComplete) {
        const auto found = rewardHandlers.find(pageName);
        found == rewardHandlers.end() ? onComplete() : found->second(onComplete);
    };
    events.onActionRequested = [](const std::string&, const std::function<void()>& onComplete) { onComplete(); };
}

void Placements::Close() {
    GetOfferwall().events = {};
    requestedPages_.clear(), loadedPages_.clear(), shownPages_.clear();
}

void Placements::Request(const std::string& pageName) {
    requestedPages_.insert(pageName);
    GetOfferwall().Request(pageName);
}

Answer<bool> Placements::Show(const std::string& pageName, std::function<void(bool)> showCallback) {
    if (!loadedPages_.erase(pageName) || !GetOfferwall().HasContent(pageName)) {
        Request(pageName);
        return ReadyAnswer(false);
    }
    Answer<bool> answer;
    shownPages_[pageName] = {std::move(showCallback), answer.MakeCallback()};
    GetOfferwall().Show(pageName);
    return answer;
}

void Placements::OnReady(const std::string& pageName) {
    if (pageName.find("Announcement") != pageName.npos) return;
    const auto shownPage = shownPages_.find(pageName);
    const auto showCallback = shownPage == shownPages_.end() ? nullptr : shownPage->second.showCallback;
    if (showCallback) showCallback(true);
}

void Placements::OnDismissed(const std::string& pageName) {
    LoadingIndicator::Complete();
    Request(pageName);
    const auto shownPage = shownPages_.extract(pageName);
    if (!shownPage) return;
    if (shownPage.mapped().showCallback) shownPage.mapped().showCallback(false);
    shownPage.mapped().onDone(true);
}

}
