#pragma once
#include "host/object/scene_object.h"

#include <map>

namespace velmorine {

// Base class of screens made of widgets. Reports events to its owner by number, and keeps child views by tag,
// independently of the object tree.
class WidgetView : public host::Component {
public:
    using Action = std::function<void(int key, host::SceneObject* object)>;
    void AddEvent(int key, Action action);                       // throws std::logic_error if `key` is in use
    void DoEvent(int key, host::SceneObject* object = nullptr);  // does nothing if `key` has no action
    bool RemoveEvent(int key) { return events_.erase(key) > 0; }
    const Action* FindEvent(int key) const;  // null if `key` has no action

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
        return FilterByType<T>([&](auto& found) { Collect(nullptr, withHierarchy, found); });
    }
    template <class T = WidgetView> std::vector<T*> ViewsByTag(const std::string& tag, bool withHierarchy) const {
        return FilterByType<T>([&](auto& found) { Collect(&tag, withHierarchy, found); });
    }

    virtual bool IsDone() const { return true; }  // whether everything is loaded and shown
    bool IsDoneHierarchy() const;                 // whether all views below this one are done

    void ShowPanels() { EnablePanels(object(), true); }  // shows the panels on this object and the active ones below it
    void HidePanels() { EnablePanels(object(), false); }

private:
    template <class T, class Find> static std::vector<T*> FilterByType(Find collect) {
        std::vector<WidgetView*> views;
        collect(views);
        std::vector<T*> found;
        for (auto* view : views)
            if (auto* match = dynamic_cast<T*>(view)) found.push_back(match);
        return found;
    }
    void Collect(const std::string* tag, bool withHierarchy, std::vector<WidgetView*>& found) const;
    static void EnablePanels(host::SceneObject& object, bool enabled);

    using TaggedViews = std::pair<std::string, std::vector<Ref<WidgetView>>>;
    std::vector<TaggedViews>::iterator Find(const std::string& tag);
    std::map<int, Action> events_;
    std::vector<TaggedViews> views_;  // never contains empty lists
};

}
