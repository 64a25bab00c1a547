#pragma once
#include "host/object/scene_object.h"

#include <map>

namespace velmorine {

// Base class for screens made of widgets. Reports events to its owner by number, and manages child views by tag,
// independently of the object tree.
class WidgetView : public host::Component {
public:
    using Action = std::function<void(int eventId, host::SceneObject* object)>;
    void AddEvent(int eventId, Action action);                       // throws std::logic_error if `eventId` is in use
    void DoEvent(int eventId, host::SceneObject* object = nullptr);  // does nothing if `eventId` has no action
    bool RemoveEvent(int eventId) { return events_.erase(eventId) > 0; }
    const Action* FindEvent(int eventId) const;  // null if `eventId` has no action

    void AddView(const std::string& tag, WidgetView* view);
    void AddViews(const std::string& tag, const std::vector<Ref<WidgetView>>& views) {
        for (WidgetView* view : views) AddView(tag, view);
    }
    bool RemoveView(const std::string& tag, WidgetView* view);
    bool RemoveViews(const std::string& tag);
    int UpdateRemovedViews(bool withHierarchy);  // removes destroyed views and returns how many there were

    // Returns all existing views of type T, grouped by tag in order of insertion. With `withHierarchy`, each view is
    // followed by the views below it.
    template <class T = WidgetView> std::vector<T*> Views(bool withHierarchy) const {
        return FilterByType<T>([&](auto& collectedViews) { CollectViews(nullptr, withHierarchy, collectedViews); });
    }
    template <class T = WidgetView> std::vector<T*> ViewsByTag(const std::string& tag, bool withHierarchy) const {
        return FilterByType<T>([&](auto& collectedViews) { CollectViews(&tag, withHierarchy, collectedViews); });
    }

    virtual bool IsDone() const { return true; }  // subclasses can return false, for example while they are loading
    bool IsDoneHierarchy() const;                 // whether all views below this one are done

    // These functions enable or disable the panels on and below this object, except on and below deactivated objects.
    void ShowPanels() { SetPanelsEnabled(object(), true); }
    void HidePanels() { SetPanelsEnabled(object(), false); }

private:
    template <class T, class Collector> static std::vector<T*> FilterByType(Collector collectViews) {
        std::vector<WidgetView*> views;
        collectViews(views);
        std::vector<T*> matchingViews;
        for (auto* view : views)
            if (auto* match = dynamic_cast<T*>(view)) matchingViews.push_back(match);
        return matchingViews;
    }
    void CollectViews(const std::string* tag, bool withHierarchy, std::vector<WidgetView*>& collectedViews) const;
    static void SetPanelsEnabled(host::SceneObject& object, bool enabled);

    using TaggedViews = std::pair<std::string, std::vector<Ref<WidgetView>>>;
    std::vector<TaggedViews>::iterator FindTaggedViews(const std::string& tag);
    std::map<int, Action> events_;
    std::vector<TaggedViews> views_;  // never contains empty lists
};

}
