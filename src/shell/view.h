#pragma once
#include "engine_ext/managed_component.h"

#include <map>

namespace velmorine {

// Base class of SceneView, Popup and many other parts of the screen. A view raises events, for example when it is
// clicked, and its owner handles them:
//     view->BindEvent(StoreView::EVENT::Tab, [this](int tab) { ShowTab(tab); });  // in the owner
//     DoEvent(EVENT::Tab, {.number = double(tab)});                               // in the view
class View : public ManagedComponent {
public:
    using Event = std::function<void(int key, const Argument& argument)>;

    // Sets the callback for an event. The callback can take (int key, const Argument&), just the event's value, or
    // nothing. Throws std::logic_error if the event is already bound.
    template <class Key, class Handler> void BindEvent(Key key, Handler handler) {
        BindCallback(static_cast<int>(key), AdaptHandler(std::move(handler)));
    }
    // Raises an event; does nothing if it has no callback.
    template <class Key> void DoEvent(Key key, const Argument& argument = {}) {
        InvokeCallback(static_cast<int>(key), argument);
    }
    template <class Key> const Event* FindEvent(Key key) const {  // returns null if the event has no callback
        auto found = events_.find(static_cast<int>(key));
        return found == events_.end() || !found->second ? nullptr : &found->second;
    }
    template <class Key> bool RemoveEvent(Key key) { return events_.erase(static_cast<int>(key)) > 0; }
    void RemoveEvents() { events_.clear(); }

    using List = std::vector<Ref<View>>;
    List& OpenList(const std::string& tag);
    void AddView(const std::string& tag, View* view);
    void AddViews(const std::string& tag, const List& views);
    bool RemoveView(const std::string& tag, View* view);
    bool RemoveViews(const std::string& tag);
    List* FindViews(const std::string& tag);  // returns null if there is no list for this tag

    // Returns the child views of type T or, if `withHierarchy` is true, all descendants of this type.
    template <class T = View> std::vector<T*> Views(bool withHierarchy = false) const {
        return CollectByType<T>([&](auto& foundViews) { CollectViews(withHierarchy, foundViews); });
    }
    template <class T = View> std::vector<T*> ViewsByTag(const std::string& tag, bool withHierarchy = false) const {
        return CollectByType<T>([&](auto& foundViews) { CollectViewsByTag(tag, withHierarchy, foundViews); });
    }
    // Removes destroyed views from the lists and returns how many there were.
    int UpdateRemovedViews(bool withHierarchy = false);

    virtual bool IsDone() const { return true; }  // returns whether the view has finished loading
    bool IsDoneHierarchy() const;                 // returns whether all direct child views are done

    virtual void OnEventAnimation(std::string_view /*param*/) {}  // called for clip events, see AnimationEvent

private:
    void BindCallback(int key, Event event);
    void InvokeCallback(int key, const Argument& argument);

    template <class Handler> static Event AdaptHandler(Handler handler) {
        if constexpr (std::is_assignable_v<Handler&, std::nullptr_t>)
            if (!handler) return {};
        if constexpr (std::is_invocable_v<Handler, int, const Argument&>) return handler;
        else if constexpr (std::is_invocable_v<Handler>) return [handler](int, const Argument&) mutable { handler(); };
        else
            return [adapter = ArgumentAdapter{std::move(handler)}](int, const Argument& argument) mutable {
                adapter.Invoke(&Handler::operator(), argument);
            };
    }
    template <class Handler> struct ArgumentAdapter {
        Handler handler;
        template <class A> void Call(A value) { handler(std::forward<A>(value)); }
        template <class R, class A> void Invoke(R (Handler::*)(A) const, const Argument& argument) {
            CallOperation(*this, &ArgumentAdapter::template Call<A>, argument);
        }
    };

    template <class T, class Collector> static std::vector<T*> CollectByType(Collector collectViews) {
        std::vector<View*> views;
        collectViews(views);
        std::vector<T*> matches;
        for (View* view : views)
            if (auto* match = dynamic_cast<T*>(view)) matches.push_back(match);
        return matches;
    }
    void CollectViews(bool withHierarchy, std::vector<View*>& foundViews) const;
    void CollectViewsByTag(const std::string& tag, bool withHierarchy, std::vector<View*>& foundViews) const;

    std::map<int, Event> events_;
    std::vector<std::pair<std::string, List>> views_;  // child views, grouped by tag
};

}
