/*
 * Finds objects in the scene tree by name or path, and builds paths from objects. The searches by
 * name go through children recursively and never test the starting object itself, while the path
 * functions rely on FindByPath(). The pointers returned are not owned by the caller, since the
 * tree holds its objects through their parents.
 */
#include "engine_ext/hierarchy.h"

#include "foundation/text/lower.h"

#include <map>
#include <ranges>

namespace velmorine::EngineExtension {

using host::SceneObject;

static bool HasName(const SceneObject& object, std::string_view name, bool isPartial) {
    return isPartial ? object.name.find(name) != object.name.npos : object.name == name;
}

// Tests all direct children before it descends, so a direct child wins over a deeper match. Below
// that, the first child's whole subtree is searched before the second child's.
SceneObject* Search(SceneObject& parent, std::string_view name, bool isPartial) {
    for (auto& child : parent.children())
        if (HasName(*child, name, isPartial)) return child.get();
    for (auto& child : parent.children())
        if (SceneObject* found = Search(*child, name, isPartial)) return found;
    return nullptr;
}

void Collect(SceneObject& parent, std::string_view name, std::vector<SceneObject*>& matches, bool isPartial) {
    for (auto& child : parent.children())
        if (HasName(*child, name, isPartial)) matches.push_back(child.get());
}

void CollectAll(SceneObject& parent, std::string_view name, std::vector<SceneObject*>& matches, bool isPartial) {
    Collect(parent, name, matches, isPartial);
    for (auto& child : parent.children()) CollectAll(*child, name, matches, isPartial);
}

std::vector<SceneObject*> FindAll(SceneObject& parent, std::string_view name, bool isPartial) {
    std::vector<SceneObject*> matches;
    return Collect(parent, name, matches, isPartial), matches;
}

std::vector<SceneObject*> SearchAll(SceneObject& parent, std::string_view name, bool isPartial) {
    std::vector<SceneObject*> matches;
    return CollectAll(parent, name, matches, isPartial), matches;
}

SceneObject* FindObject(SceneObject* root, std::string_view path) {
    return root && !path.empty() ? root->FindByPath(path) : root;
}

// Adds each object before its descendants. An inactive child ends the descent there, but `object`
// itself isn't tested.
static void CollectActiveDescendants(SceneObject& object, std::vector<SceneObject*>& descendants) {
    for (auto& child : object.children())
        if (child->isSelfActive()) descendants.push_back(child.get()), CollectActiveDescendants(*child, descendants);
}

// The starting object is sorted in with its descendants, so it isn't necessarily first in the
// result.
std::vector<SceneObject*> FindObjectsSorted(SceneObject* root, std::string_view path, bool includeChildren) {
    root = FindObject(root, path);
    if (!root) return {};
    std::vector<SceneObject*> objects{root};
    if (includeChildren) CollectActiveDescendants(*root, objects);
    std::multimap<std::string, SceneObject*> objectsByName;  // several objects can have the same name
    // Entries with equal keys keep their order of insertion, so objects whose names differ only in
    // case stay in tree order.
    for (SceneObject* object : objects) objectsByName.emplace(ToLower(object->name), object);
    std::ranges::copy(objectsByName | std::views::values, objects.begin());
    return objects;
}

std::string GetHirarchyPath(const SceneObject& object, int skipParent) {
    std::vector<const SceneObject*> ancestors;
    for (auto* parent = object.parent(); parent; parent = parent->parent()) ancestors.push_back(parent);
    std::string path;
    // The ancestors are listed from the nearest to the root, so this counts down. For
    // "/view/panel/button" they are "panel", "view" and "", and the root's empty name yields the
    // leading slash. With `skipParent` = 1, the loop starts at "view" and gives
    // "view/panel/button". If it skips more ancestors than there are, only the object's name
    // remains.
    for (int i = std::ssize(ancestors) - 1 - std::max(skipParent, 0); i >= 0; --i) path += ancestors[i]->name + "/";
    return path + object.name;
}

void DestroyChild(SceneObject& parent, std::string_view name) {
    if (SceneObject* child = parent.FindByPath(name)) child->DestroyNow();
}

void ForceAwake(SceneObject& object) {
    // An object that is already active must be left alone, because the last step would deactivate
    // it.
    if (object.isSelfActive()) return;
    object.SetActive(true);
    object.SetActive(false);
}

}
