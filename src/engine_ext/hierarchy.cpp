#include "engine_ext/hierarchy.h"

#include "foundation/text/lower.h"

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

std::vector<SceneObject*> SearchAll(SceneObject& target, std::string_view name, bool isPartial) {
    std::vector<SceneObject*> all;
    for (auto& child : target.children())
        if (IsNamed(*child, name, isPartial)) all.push_back(child.get());
    for (auto& child : target.children())
        for (SceneObject* found : SearchAll(*child, name, isPartial)) all.push_back(found);
    return all;
}

static void CollectActive(SceneObject& object, std::vector<SceneObject*>& buffer) {
    for (auto& child : object.children())
        if (child->activeSelf()) buffer.push_back(child.get()), CollectActive(*child, buffer);
}

std::vector<SceneObject*> ObjectsByName(SceneObject* source, std::string_view path, bool children) {
    if (source && !path.empty()) source = source->FindPath(path);
    if (!source) return {};
    std::vector<SceneObject*> all{source};
    if (children) CollectActive(*source, all);
    std::ranges::sort(all, {}, [](const SceneObject* object) { return ToLower(object->name); });
    return all;
}

std::string GetHirarchyPath(const SceneObject& thiz, int skipParent) {
    std::vector<const SceneObject*> way;
    for (auto* object = thiz.parent(); object; object = object->parent()) way.push_back(object);
    std::string path;
    for (int i = std::ssize(way) - 1 - skipParent; i >= 0; --i) path += way[i]->name + "/";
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
