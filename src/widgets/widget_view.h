#pragma once
#include "host/object/scene_object.h"

#include <map>

namespace velmorine {

// The base of the screens that are made of widgets. It tells its owner what happens by numbered events, and keeps child
// views by tag, apart from the tree of objects.
class WidgetView : public host::Component {
public:
    using Action = std::function<void(int key, host::SceneObject* object)>;
    void AddEvent(int key, Action action);  // throws std::logic_error for a key that is taken
    void DoEvent(int key, host::SceneObject* object = nullptr);
    bool RemoveEvent(int key);
    const Action* FindEvent(int key) const;  // null if there is none

    void AddView(const std::string& tag, WidgetView* view);
    bool RemoveView(const std::string& tag, WidgetView* view);
    bool RemoveViews(const std::string& tag);
    // Those that are still there: with the hierarchy, each is followed by those below it.
    std::vector<WidgetView*> Views(bool withHierarchy) const;
    std::vector<WidgetView*> ViewsByTag(const std::string& tag, bool withHierarchy) const;
    template <class T> std::vector<T*> Views(bool withHierarchy) const { return Only<T>(Views(withHierarchy)); }
    template <class T> std::vector<T*> ViewsByTag(const std::string& tag, bool withHierarchy) const {
        return Only<T>(ViewsByTag(tag, withHierarchy));
    }

    virtual bool IsDone() const { return true; }  // nothing that it loads or shows is pending
    bool IsDoneHierarchy() const;                 // of all below it

    void ShowPanels() { EnablePanels(true); }
    void HidePanels() { EnablePanels(false); }
    static void Fields(auto& f) { Component::Fields(f); }

private:
    template <class T> static std::vector<T*> Only(const std::vector<WidgetView*>& views) {
        std::vector<T*> found;
        for (auto* view : views)
            if (auto* fits = dynamic_cast<T*>(view)) found.push_back(fits);
        return found;
    }
    void EnablePanels(bool enabled);

    std::map<int, Action> events_;
    std::vector<std::pair<std::string, std::vector<Ref<WidgetView>>>> views_;
};

}
