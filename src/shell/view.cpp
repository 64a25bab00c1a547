/*
 * Keeps a view's event callbacks and its child views, which are grouped by tag in the order in
 * which the tags were added. BindCallback() stores one callback for each key, and InvokeCallback()
 * runs it. The Add functions fill the lists through OpenList(), and the Collect functions walk
 * them, down through all descendants if asked. An entry becomes null when its view is destroyed,
 * so the walks skip such entries until UpdateRemovedViews() erases them.
 */
#include "shell/view.h"

#include <fmt/core.h>

#include <stdexcept>

namespace velmorine {

// Never replaces a callback: RemoveEvent() must come first. An empty callback also occupies its
// key, although FindEvent() returns null for it.
void View::BindCallback(int key, Event event) {
    if (!events_.emplace(key, std::move(event)).second)
        throw std::logic_error(fmt::format("the event {} of {} is already bound", key, object().name));
}

void View::InvokeCallback(int key, const Argument& argument) {
    if (const Event* boundEvent = FindEvent(key)) {
        const Event handler = *boundEvent;  // a copy, because the callback may remove itself
        handler(key, argument);
    }
}

View::List* View::FindViews(const std::string& tag) {
    auto found = std::find_if(views_.begin(), views_.end(), [&](auto& entry) { return entry.first == tag; });
    return found == views_.end() ? nullptr : &found->second;
}

// Adding a tag can move the other lists in memory, so references and pointers from earlier calls
// of OpenList() and FindViews() may no longer be valid afterwards.
View::List& View::OpenList(const std::string& tag) {
    List* found = FindViews(tag);
    return found ? *found : views_.emplace_back(tag, List()).second;
}

void View::AddView(const std::string& tag, View* view) {
    if (view) OpenList(tag).push_back(view);
}

void View::AddViews(const std::string& tag, const List& views) {
    List& list = OpenList(tag);
    for (View* view : views)
        if (view) list.push_back(view);
}

bool View::RemoveView(const std::string& tag, View* view) {
    List* list = view ? FindViews(tag) : nullptr;
    if (!list) return false;
    auto found = std::find_if(list->begin(), list->end(), [&](View* listedView) { return listedView == view; });
    if (found == list->end()) return false;
    list->erase(found);
    // Destroys the list that `list` points to, so nothing may use the pointer after this.
    if (list->empty()) RemoveViews(tag);
    return true;
}

bool View::RemoveViews(const std::string& tag) {
    return std::erase_if(views_, [&](auto& entry) { return entry.first == tag; }) > 0;
}

// A parent comes before its descendants. A view that is listed under two tags is found twice.
void View::CollectViews(bool withHierarchy, std::vector<View*>& foundViews) const {
    for (auto& [tag, list] : views_)
        for (View* view : list) {
            if (!view) continue;
            foundViews.push_back(view);
            if (withHierarchy) view->CollectViews(true, foundViews);
        }
}

// Views with this tag come first, each followed by its matching descendants. Then come the matching descendants of all
// other views.
void View::CollectViewsByTag(const std::string& tag, bool withHierarchy, std::vector<View*>& foundViews) const {
    for (const bool mustHaveTag : {true, false})
        for (auto& [viewTag, list] : views_) {
            if ((viewTag == tag) != mustHaveTag) continue;
            for (View* view : list) {
                if (!view) continue;
                if (mustHaveTag) foundViews.push_back(view);
                if (withHierarchy) view->CollectViewsByTag(tag, true, foundViews);
            }
        }
}

int View::UpdateRemovedViews(bool withHierarchy) {
    int removedCount = 0;
    std::erase_if(views_, [&](auto& entry) {
        const auto removedFromList = std::erase_if(entry.second, [](View* view) { return !view; });
        removedCount += removedFromList;
        // Only drops a list that was emptied just now. One that was already empty, for example
        // after OpenList(), keeps its tag.
        return removedFromList && entry.second.empty();
    });
    if (withHierarchy)
        for (View* view : Views()) removedCount += view->UpdateRemovedViews(true);
    return removedCount;
}

// Returns true if there are no children. The view's own IsDone() isn't asked.
bool View::IsDoneHierarchy() const {
    const auto views = Views();
    return std::all_of(views.begin(), views.end(), [](View* view) { return view->IsDone(); });
}

}
