/*
 * Connects objects to link fields of the components above them and reports links that are still
 * empty. TryBindToField() climbs from the object's parent, looks up the path in each component
 * with FindField() and offers the object and its components to the link it finds.
 * FindUnboundFields() walks through a record recursively and collects the paths of required links
 * without a target.
 */
#include "host/layout/bind.h"

#include <fmt/format.h>

#include <charconv>

namespace velmorine::host {

// FindField() extends a list to fit the index, so this limits how far a mistyped index can make it
// grow. The highest valid index is 999.
static constexpr int kMaxListLength = 1000;

// Finds the field at `path`, such as "rows[2].icon". Extends lists that are too short. Sets `lastIndex` to the last
// index in `path`, if there is one.
static Value FindField(Value field, std::string_view path, int& lastIndex) {
    // Each round takes one step: "rows[2].icon" is resolved as "rows", "[2]" and "icon".
    while (field && !path.empty()) {
        if (path[0] == '[') {
            const char* pathEnd = path.data() + path.size();
            auto [indexEnd, error] = std::from_chars(path.data() + 1, pathEnd, lastIndex);
            // The end must be checked before `*indexEnd` is read, because a string view needn't
            // have a character after its end.
            if (error != std::errc() || indexEnd == pathEnd || *indexEnd != ']' || field.type->kind != Type::List ||
                lastIndex < 0 || lastIndex >= kMaxListLength)
                return {};
            const Type& item = field.type->item();
            // For index 2, a list of one item grows to three, while a list of five keeps its
            // length.
            const size_t count = std::max(field.type->count(field.data), size_t(lastIndex) + 1);
            field = {static_cast<char*>(field.type->resize(field.data, count)) + lastIndex * item.size, &item};
            path.remove_prefix(indexEnd + 1 - path.data());
        } else {
            if (path[0] == '.') path.remove_prefix(1);
            const std::string_view name = path.substr(0, path.find_first_of(".["));
            if (name.empty() || field.type->kind != Type::Record) return {};
            field = field[name];
            path.remove_prefix(name.size());
        }
    }
    return field;
}

bool TryBindToField(SceneObject& object, std::string_view path) {
    for (SceneObject* ancestor = object.parent(); ancestor; ancestor = ancestor->parent())
        for (auto& component : ancestor->components()) {
            int index = 0;
            const Value field = FindField(component->value(), path, index);
            if (!field || field.type->kind != Type::Link) continue;
            // The link itself decides whether a target suits it. The object is offered first, then
            // its components in order until one is accepted.
            bool isBound = field.type->link(field.data, object);
            for (size_t i = 0; !isBound && i < object.components().size(); ++i)
                isBound = field.type->link(field.data, *object.components()[i]);
            // An object bound to "rows[2]" gets the tag 2, unless it already has a tag other than
            // 0.
            if (isBound && object.tag == 0) object.tag = index;
            if (isBound) return true;
        }
    return false;
}

namespace {
// Each level of the recursion keeps its own part on the stack and points to its caller's, so a
// path is only valid during the walk. An empty `field` stands for a list item: "rows", index 2 and
// "icon" give "rows[2].icon".
struct FieldPath {  // path of a field within its component, only converted to text for error messages
    const FieldPath* parent;
    std::string_view field;
    size_t index = 0;
    std::string ToText() const {
        const std::string prefix = parent ? parent->ToText() : "";
        return field.empty()    ? fmt::format("{}[{}]", prefix, index)
               : prefix.empty() ? std::string(field)
                                : fmt::format("{}.{}", prefix, field);
    }
};
}

static void CollectUnboundFields(Value value, const FieldPath* path, std::vector<std::string>& unboundPaths) {
    const Type& type = *value.type;
    // The outermost value has no path, so it must be a record rather than a link.
    if (type.kind == Type::Link && !type.hasTarget(value.data)) unboundPaths.push_back(path->ToText());
    // An optional field is skipped together with everything inside it.
    if (type.kind == Type::Record)
        for (auto& field : type.fields)
            if (const FieldPath innerPath{path, field.name}; field.type && !field.isOptional)
                CollectUnboundFields(value[field], &innerPath, unboundPaths);
    if (type.kind == Type::List && (type.item().kind == Type::Link || type.item().kind == Type::Record)) {
        const size_t count = type.count(value.data);
        // The length stays the same; the call serves to get the address of the first item.
        char* item = static_cast<char*>(type.resize(value.data, count));
        for (size_t i = 0; i < count; ++i, item += type.item().size) {
            const FieldPath innerPath{path, "", i};
            CollectUnboundFields({item, &type.item()}, &innerPath, unboundPaths);
        }
    }
}

std::vector<std::string> FindUnboundFields(Value record) {
    std::vector<std::string> unboundPaths;
    CollectUnboundFields(record, nullptr, unboundPaths);
    return unboundPaths;
}

}
