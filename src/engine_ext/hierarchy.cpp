#include "engine_ext/hierarchy.h"

#include "foundation/text/lower.h"

#include <map>
#include <ranges>

namespace velmorine::EngineExtension {

using host::SceneObject;

static bool HasName(const SceneObject& object, std::string_view name, bool isPartial) {
    return isPartial ? object.name.find(name) != object.name.npos : object.name == name;
}

SceneObject* Search(SceneObject& target, std::string_view name, bool isPartial) {
    for (auto& child : target.children())
        if (HasName(*child, name, isPartial)) return child.get();
    for (auto& child : target.children())
        if (SceneObject* found = Search(*child, name, isPartial)) return found;
    return nullptr;
}

void Collect(SceneObject& target, std::string_view name, std::vector<SceneObject*>& buffer, bool isPartial) {
    for (auto& child : target.children())
        if (HasName(*child, name, isPartial)) buffer.push_back(child.get());
}

void CollectAll(SceneObject& target, std::string_view name, std::vector<SceneObject*>& buffer, bool isPartial) {
    Collect(target, name, buffer, isPartial);
    for (auto& child : target.children()) CollectAll(*child, name, buffer, isPartial);
}

std::vector<SceneObject*> FindAll(SceneObject& target, std::string_view name, bool isPartial) {
    std::vector<SceneObject*> objects;
    return Collect(target, name, objects, isPartial), objects;
}

std::vector<SceneObject*> SearchAll(SceneObject& target, std::string_view name, bool isPartial) {
    std::vector<SceneObject*> objects;
    return CollectAll(target, name, objects, isPartial), objects;
}

SceneObject* FindObject(SceneObject* source, std::string_view path) {
    return source && !path.empty() ? source->FindByPath(path) : source;
}

static void CollectActiveDescendants(SceneObject& object, std::vector<SceneObject*>& buffer) {
    for (auto& child : object.children())
        if (child->activeSelf()) buffer.push_back(child.get()), CollectActiveDescendants(*child, buffer);
}

std::vector<SceneObject*> FindObjectsSorted(SceneObject* source, std::string_view path, bool includeChildren) {
    source = FindObject(source, path);
    if (!source) return {};
    std::vector<SceneObject*> objects{source};
    if (includeChildren) CollectActiveDescendants(*source, objects);
    std::multimap<std::string, SceneObject*> objectsByName;  // several objects can have the same name
    for (SceneObject* object : objects) objectsByName.emplace(ToLower(object->name), object);
    std::ranges::copy(objectsByName | std::views::values, objects.begin());
    return objects;
}

std::string GetHirarchyPath(const SceneObject& object, int skipParent) {
    std::vector<const SceneObject*> ancestors;
    for (auto* parent = object.parent(); parent; parent = parent->parent()) ancestors.push_back(parent);
    std::string path;
    for (int i = std::ssize(ancestors) - 1 - std::max(skipParent, 0); i >= 0; --i) path += ancestors[i]->name + "/";
    return path + object.name;
}

void DestroyChild(SceneObject& parent, std::string_view name) {
    if (SceneObject* child = parent.FindByPath(name)) child->DestroyNow();
}

void ForceAwake(SceneObject& object) {
    if (object.activeSelf()) return;
    object.SetActive(true);
    object.SetActive(false);
}

}
