/*
 * Ties the offerwall's events to the bookkeeping of placements. Request asks the service for
 * content, onLoaded marks the name as loaded, Show uses up that mark and stores the callbacks, and
 * OnDismissed takes them out again and completes the answer. Open must run first, because without
 * its handlers no placement is ever marked as loaded.
 */
#include "state/platform/placements.h"

#include "host/services/offerwall.h"
#include "shell/overlay/loading_indicator.h"

namespace velmorine {

static host::Offerwall& GetOfferwall() { return *host::Service<host::Offerwall>(); }

void Placements::Open() {
    Close();
    auto& events = GetOfferwall().events;
    events.onLoaded = [](const std::string& placementName) {
        if (GetOfferwall().HasContent(placementName)) loadedPlacements_.insert(placementName);
    };
    events.onReady = &OnReady, events.onDismissed = &OnDismissed;
    events.onRewardEarned = [](const std::string& placementName, const std::function<void()>& onComplete) {
        const auto found = rewardHandlers.find(placementName);
        // Without a handler, `onComplete` must still be called, since the placement stays open
        // until then.
        found == rewardHandlers.end() ? onComplete() : found->second(onComplete);
    };
    events.onActionRequested = [](const std::string&, const std::function<void()>& onComplete) { onComplete(); };
}

void Placements::Close() {
    GetOfferwall().events = {};
    requestedPlacements_.clear(), loadedPlacements_.clear(), shownPlacements_.clear();
}

void Placements::Request(const std::string& placementName) {
    requestedPlacements_.insert(placementName);
    GetOfferwall().Request(placementName);
}

Answer<bool> Placements::Show(const std::string& placementName, std::function<void(bool)> showCallback) {
    // Erasing the mark makes each load good for one showing. If there was no mark or the content
    // is gone, a new request gives a later call a chance.
    if (!loadedPlacements_.erase(placementName) || !GetOfferwall().HasContent(placementName)) {
        Request(placementName);
        return ReadyAnswer(false);
    }
    Answer<bool> answer;
    shownPlacements_[placementName] = {std::move(showCallback), answer.MakeCallback()};
    GetOfferwall().Show(placementName);
    return answer;
}

void Placements::OnReady(const std::string& placementName) {
    if (placementName.find("Announcement") != placementName.npos) return;
    const auto found = shownPlacements_.find(placementName);
    const auto showCallback = found == shownPlacements_.end() ? nullptr : found->second.showCallback;
    if (showCallback) showCallback(true);
}

void Placements::OnDismissed(const std::string& placementName) {
    LoadingIndicator::Complete();
    Request(placementName);
    // The entry leaves the map before its callbacks run, so a callback can show the same placement
    // again without overwriting the entry in use here.
    const auto placementNode = shownPlacements_.extract(placementName);
    if (!placementNode) return;
    if (placementNode.mapped().showCallback) placementNode.mapped().showCallback(false);
    placementNode.mapped().onDone(true);
}

}
