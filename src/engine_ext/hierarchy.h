#pragma once
#include "host/object/scene.h"

// Finding and making objects in the tree.
namespace velmorine::EngineExtension {

// Below `target`, but not itself. All children come before any grandchild of the same branch. `isPartial`: the name
// only has to hold that text.
host::SceneObject* Search(host::SceneObject& target, std::string_view name, bool isPartial = false);
std::vector<host::SceneObject*> SearchAll(host::SceneObject& target, std::string_view name, bool isPartial = false);
// Of the children alone.
std::vector<host::SceneObject*> FindAll(host::SceneObject& target, std::string_view name, bool isPartial = false);
// What FindAll, or SearchAll, finds is put behind what `buffer` holds already.
void Collect(host::SceneObject& target, std::string_view name, std::vector<host::SceneObject*>& buffer,
             bool isPartial = false);
void CollectAll(host::SceneObject& target, std::string_view name, std::vector<host::SceneObject*>& buffer,
                bool isPartial = false);
std::string GetHirarchyPath(const host::SceneObject& thiz, int skipParent = 0);  // "root/view/button"

// What lies at `path` below the source, or the source itself without a path.
host::SceneObject* FindObject(host::SceneObject* source, std::string_view path);
// The same; with `children`, also all below that which are active. In the order of their names.
std::vector<host::SceneObject*> ObjectsByName(host::SceneObject* source, std::string_view path, bool children);

// The first component of a type there, or null.
template <class T> T* FindComponent(host::SceneObject* source, std::string_view path = "") {
    const host::SceneObject* object = FindObject(source, path);
    return object ? object->Get<T>() : nullptr;
}
template <class T> T* FindComponentInChildren(host::SceneObject* source, std::string_view path = "") {
    const host::SceneObject* object = FindObject(source, path);
    T* found = object ? object->Get<T>() : nullptr;
    for (size_t i = 0; object && !found && i < object->children().size(); ++i)
        found = object->children()[i]->GetInChildren<T>();
    return found;
}

// All components of a type there.
template <class T>
std::vector<T*> FindComponents(host::SceneObject* source, std::string_view path = "", bool children = false) {
    std::vector<T*> all;
    for (host::SceneObject* object : ObjectsByName(source, path, children))
        for (auto& component : object->components())
            if (T* found = dynamic_cast<T*>(component.get())) all.push_back(found);
    return all;
}
template <class T> std::vector<T*> FindComponentsInChildren(host::SceneObject* source, std::string_view path = "") {
    return FindComponents<T>(source, path, true);
}

template <class T> T* GetComponentInParentRoot(host::SceneObject* target) {  // the highest one above it, or its own
    T* highest = nullptr;
    for (; target; target = target->parent())
        if (T* found = target->Get<T>()) highest = found;
    return highest;
}

// The first ones on each branch: below them nobody looks.
template <class T>
std::vector<T*> GetComponentsInFirstChildren(host::SceneObject& target, bool childrenOnly, bool includeInactive) {
    if (!childrenOnly) {
        if (!includeInactive && !target.activeSelf()) return {};
        if (T* found = target.Get<T>()) return {found};
    }
    std::vector<T*> all;
    for (auto& child : target.children())
        for (T* found : GetComponentsInFirstChildren<T>(*child, false, includeInactive)) all.push_back(found);
    return all;
}

template <class T>
T& CreateObject(std::string name, host::SceneObject* parent = nullptr, host::Vec2 localPos = {},
                host::Vec2 localScale = {1, 1}, float angle = 0) {  // without a parent, below the root
    auto made = std::make_unique<host::SceneObject>();
    made->name = std::move(name);
    made->box.pos = localPos, made->box.scale = localScale, made->box.angle = angle;
    return (parent ? *parent : host::Scene::Get().root).Adopt(std::move(made)).Add<T>();
}

void DestroyChild(host::SceneObject& parent, std::string_view name);  // at once, by its path
void ForceAwake(host::SceneObject& go);                               // an inactive one is set up, and stays inactive

}
