#pragma once
#include "host/object/scene.h"

namespace velmorine::EngineExtension {

// Search() returns a descendant of `parent` with this name, or null. SearchAll() returns all of them. If `isPartial` is
// true, their names only need to contain `name`.
host::SceneObject* Search(host::SceneObject& parent, std::string_view name, bool isPartial = false);
std::vector<host::SceneObject*> SearchAll(host::SceneObject& parent, std::string_view name, bool isPartial = false);
// Returns the direct children of `parent` with this name. If `isPartial` is true, their names only need to contain
// `name`.
std::vector<host::SceneObject*> FindAll(host::SceneObject& parent, std::string_view name, bool isPartial = false);
// Collect() appends the matching direct children of `parent` to `matches`, and CollectAll() all matching descendants.
void Collect(host::SceneObject& parent, std::string_view name, std::vector<host::SceneObject*>& matches,
             bool isPartial = false);
void CollectAll(host::SceneObject& parent, std::string_view name, std::vector<host::SceneObject*>& matches,
                bool isPartial = false);
// Returns the object's path, such as "/view/panel/button". `skipParent` is the number of topmost ancestors to leave
// out, starting with the scene's root, which has no name.
std::string GetHirarchyPath(const host::SceneObject& object, int skipParent = 0);

// Returns the object at `path` below `root`, or `root` itself if the path is empty. Returns null if there is no
// such object.
host::SceneObject* FindObject(host::SceneObject* root, std::string_view path);
// Returns the object at `path` and, if `includeChildren` is true, its descendants, skipping inactive ones and
// everything below them. The result is sorted by name, ignoring case.
std::vector<host::SceneObject*> FindObjectsSorted(host::SceneObject* root, std::string_view path, bool includeChildren);

// Returns the first component of type T on the object at `path`, or null.
template <class T> T* FindComponent(host::SceneObject* root, std::string_view path = "") {
    const host::SceneObject* object = FindObject(root, path);
    return object ? object->Get<T>() : nullptr;
}
template <class T> T* FindComponentInChildren(host::SceneObject* root, std::string_view path = "") {
    const host::SceneObject* object = FindObject(root, path);
    T* found = object ? object->Get<T>() : nullptr;
    for (size_t i = 0; object && !found && i < object->children().size(); ++i)
        found = object->children()[i]->GetInChildren<T>();
    return found;
}

// Returns all components of type T on the object at `path`. If `includeChildren` is true, also searches the descendants
// that FindObjectsSorted() returns.
template <class T>
std::vector<T*> FindComponents(host::SceneObject* root, std::string_view path = "", bool includeChildren = false) {
    std::vector<T*> components;
    for (host::SceneObject* object : FindObjectsSorted(root, path, includeChildren))
        for (auto& component : object->components())
            if (T* found = dynamic_cast<T*>(component.get())) components.push_back(found);
    return components;
}
template <class T> std::vector<T*> FindComponentsInChildren(host::SceneObject* root, std::string_view path = "") {
    return FindComponents<T>(root, path, true);
}

// Searches `object` and its ancestors for components of type T, and returns the one nearest to the root.
template <class T> T* GetComponentInParentRoot(host::SceneObject* object) {
    T* topmost = nullptr;
    for (; object; object = object->parent())
        if (T* found = object->Get<T>()) topmost = found;
    return topmost;
}

// Searches `object` and its descendants for components of type T. Takes the first one of each object and doesn't search
// below that object. If `childrenOnly` is true, skips `object` itself.
template <class T>
std::vector<T*> GetComponentsInFirstChildren(host::SceneObject& object, bool childrenOnly, bool includeInactive) {
    if (!childrenOnly) {
        if (!includeInactive && !object.isSelfActive()) return {};
        if (T* found = object.Get<T>()) return {found};
    }
    std::vector<T*> components;
    for (auto& child : object.children())
        for (T* found : GetComponentsInFirstChildren<T>(*child, false, includeInactive)) components.push_back(found);
    return components;
}

// Creates an object with a component of type T. If `parent` is null, the object is added to the scene's root.
template <class T>
T& CreateObject(std::string name, host::SceneObject* parent = nullptr, host::Vec2 localPos = {},
                host::Vec2 localScale = {1, 1}, float angle = 0) {
    auto object = std::make_unique<host::SceneObject>();
    object->name = std::move(name);
    object->box.pos = localPos, object->box.scale = localScale, object->box.angle = angle;
    return (parent ? *parent : host::Scene::Get().root).AddChild(std::move(object)).Add<T>();
}

// Destroys the child immediately; `name` can be a path.
void DestroyChild(host::SceneObject& parent, std::string_view name);
// Initialises an inactive object by briefly activating it. This only works if its parent is active.
void ForceAwake(host::SceneObject& object);

}
