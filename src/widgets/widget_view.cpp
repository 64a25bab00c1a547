/*
 * Keeps two independent registries: actions by event number, and lists of child views by tag.
 * Child views are held as Refs that become null when a view is destroyed, so each walk skips or
 * removes null entries. Operations on the hierarchy recurse through these lists and not through
 * the object tree; only the switching of panels follows the objects.
 */
#include "widgets/widget_view.h"

#include "widgets/panel.h"

#include <fmt/core.h>

#include <stdexcept>

namespace velmorine {

void WidgetView::AddEvent(int eventId, Action action) {
    // emplace() doesn't replace an existing entry, so the first action stays registered when this
    // throws.
    if (!events_.emplace(eventId, std::move(action)).second)
        throw std::logic_error(fmt::format("ERROR: event {} already has an action", eventId));
}

// The pointer stays valid while other events are added or removed, but not after this event is
// removed.
const WidgetView::Action* WidgetView::FindEvent(int eventId) const {
    auto found = events_.find(eventId);
    return found == events_.end() ? nullptr : &found->second;
}

void WidgetView::DoEvent(int eventId, host::SceneObject* object) {
    if (const Action* registeredAction = FindEvent(eventId)) {
        const Action action = *registeredAction;  // copied because the action may remove itself
        action(eventId, object);
    }
}

std::vector<WidgetView::TaggedViews>::iterator WidgetView::FindTaggedViews(const std::string& tag) {
    // A linear search over a vector, because the tags must keep their order of insertion, which a
    // map would lose.
    return std::find_if(views_.begin(), views_.end(), [&](auto& entry) { return entry.first == tag; });
}

void WidgetView::AddView(const std::string& tag, WidgetView* view) {
    if (!view) return;
    auto found = FindTaggedViews(tag);
    // `found` is replaced by the result of insert(), because the insertion may move the entries.
    if (found == views_.end()) found = views_.insert(found, {tag, {}});
    found->second.push_back(view);
}

bool WidgetView::RemoveView(const std::string& tag, WidgetView* view) {
    auto found = FindTaggedViews(tag);
    if (found == views_.end()) return false;
    auto& views = found->second;
    // Null entries are dropped even if `view` isn't found. The list may become empty by this
    // alone, so the check below runs in either case.
    std::erase_if(views, [](WidgetView* other) { return !other; });
    auto matchingView = std::find_if(views.begin(), views.end(), [&](WidgetView* other) { return other == view; });
    const bool wasFound = view && matchingView != views.end();
    // Only the first match is removed, so a view added twice under a tag stays there once.
    if (wasFound) views.erase(matchingView);
    if (views.empty()) views_.erase(found);
    return wasFound;
}

bool WidgetView::RemoveViews(const std::string& tag) {
    auto found = FindTaggedViews(tag);
    if (found == views_.end()) return false;
    views_.erase(found);
    return true;
}

int WidgetView::UpdateRemovedViews(bool withHierarchy) {
    int removedCount = 0;
    for (auto& [tag, views] : views_) removedCount += std::erase_if(views, [](WidgetView* view) { return !view; });
    std::erase_if(views_, [](auto& entry) { return entry.second.empty(); });
    // Null entries of this view are gone by now, so the recursion meets only existing views. A
    // view with two tags is visited twice, but its removed children are counted only the first
    // time.
    if (withHierarchy)
        for (WidgetView* view : Views(false)) removedCount += view->UpdateRemovedViews(true);
    return removedCount;
}

// If `tag` is set, collects only views with this tag. Descendants of views without the tag come last.
void WidgetView::CollectViews(const std::string* tag, bool withHierarchy,
                              std::vector<WidgetView*>& collectedViews) const {
    // The first pass collects the matching views, and the second only searches below the others.
    // For tag "a", a view tagged "b" isn't collected itself, but its children tagged "a" are,
    // after all direct matches. Without a tag, the second pass finds nothing to do.
    for (const bool isMatchingPass : {true, false})
        for (auto& [viewTag, views] : views_) {
            if ((!tag || viewTag == *tag) != isMatchingPass) continue;
            for (WidgetView* view : views) {
                if (!view) continue;
                if (isMatchingPass) collectedViews.push_back(view);
                // Nothing stops a cycle here, so a view must not be added below itself.
                if (withHierarchy) view->CollectViews(tag, true, collectedViews);
            }
        }
}

bool WidgetView::IsDoneHierarchy() const {
    // Without child views the result is true. This view's own IsDone() isn't asked.
    const auto views = Views(true);
    return std::all_of(views.begin(), views.end(), [](WidgetView* view) { return view->IsDone(); });
}

void WidgetView::SetPanelsEnabled(host::SceneObject& object, bool enabled) {
    // Stops at a deactivated object, so the panels on and below it keep their `enabled` state and
    // aren't updated when the object is activated later.
    if (!object.isSelfActive()) return;
    for (auto& component : object.components())
        if (auto* panel = dynamic_cast<UIPanel*>(component.get())) panel->enabled = enabled;
    for (auto& child : object.children()) SetPanelsEnabled(*child, enabled);
}

}
