#include "engine_ext/hierarchy.h"

#include "foundation/text/lower.h"

#include <map>
#include <ranges>

namespace velmorine::EngineExtension {

using host::SceneObject;

static bool IsNamed(const SceneObject& object, std::string_view name, bool isPartial) {
    return isPartial ? object.name.find(name) != object.name.npos : object.name == name;
}

SceneObject* Search(SceneObject& target, std::string_view name, bool isPartial) {
    for (auto& child : target.children())
        if (IsNamed(*child, name, isPartial)) return child.get();
    for (auto& child : target.children())
        if (SceneObject* found = Search(*child, name, isPartial)) return found;
    return nullptr;
}

void Collect(SceneObject& target, std::string_view name, std::vector<SceneObject*>& buffer, bool isPartial) {
    for (auto& child : target.children())
        if (IsNamed(*child, name, isPartial)) buffer.push_back(child.get());
}

void CollectAll(SceneObject& target, std::string_view name, std::vector<SceneObject*>& buffer, bool isPartial) {
    Collect(target, name, buffer, isPartial);
    for (auto& child : target.children()) CollectAll(*child, name, buffer, isPartial);
}

std::vector<SceneObject*> FindAll(SceneObject& target, std::string_view name, bool isPartial) {
    std::vector<SceneObject*> all;
    return Collect(target, name, all, isPartial), all;
}

std::vector<SceneObject*> SearchAll(SceneObject& target, std::string_view name, bool isPartial) {
    std::vector<SceneObject*> all;
    return CollectAll(target, name, all, isPartial), all;
}

SceneObject* FindObject(SceneObject* source, std::string_view path) {
    return source && !path.empty() ? source->FindPath(path) : source;
}

static void CollectActive(SceneObject& object, std::vector<SceneObject*>& buffer) {
    for (auto& child : object.children())
        if (child->activeSelf()) buffer.push_back(child.get()), CollectActive(*child, buffer);
}

std::vector<SceneObject*> ObjectsByName(SceneObject* source, std::string_view path, bool children) {
    source = FindObject(source, path);
    if (!source) return {};
    std::vector<SceneObject*> all{source};
    if (children) CollectActive(*source, all);
    std::multimap<std::string, SceneObject*> byName;  // objects with the same name keep their order
    for (SceneObject* object : all) byName.emplace(ToLower(object->name), object);
    std::ranges::copy(byName | std::views::values, all.begin());
    return all;
}

std::string GetHirarchyPath(const SceneObject& thiz, int skipParent) {
    std::vector<const SceneObject*> way;
    for (auto* object = thiz.parent(); object; object = object->parent()) way.push_back(object);
    std::string path;
    for (int i = std::ssize(way) - 1 - std::max(skipParent, 0); i >= 0; --i) path += way[i]->name + "/";
    return path + thiz.name;
}

void DestroyChild(SceneObject& parent, std::string_view name) {
    if (SceneObject* child = parent.FindPath(name)) child->DestroyNow();
}

void ForceAwake(SceneObject& go) {
    if (go.activeSelf()) return;
    go.SetActive(true);
    go.SetActive(false);
}

}
