#include "host/layout/bind.h"

#include <fmt/format.h>

#include <charconv>

namespace velmorine::host {

static constexpr int kLongestList = 1000;

// Finds the field at `path`, such as "rows[2].icon". Extends lists that are too short. Sets `index` to the last index
// in `path`, if there is one.
static Value FindField(Value field, std::string_view path, int& index) {
    while (field && !path.empty()) {
        if (path[0] == '[') {
            const char* end = path.data() + path.size();
            auto [next, error] = std::from_chars(path.data() + 1, end, index);
            if (error != std::errc() || next == end || *next != ']' || field.type->kind != Type::List || index < 0 ||
                index >= kLongestList)
                return {};
            const Type& item = field.type->item();
            const size_t count = std::max(field.type->count(field.data), size_t(index) + 1);
            field = {static_cast<char*>(field.type->resize(field.data, count)) + index * item.size, &item};
            path.remove_prefix(next + 1 - path.data());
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

bool Bind(SceneObject& object, std::string_view path) {
    for (SceneObject* ancestor = object.parent(); ancestor; ancestor = ancestor->parent())
        for (auto& component : ancestor->components()) {
            int index = 0;
            const Value field = FindField(component->value(), path, index);
            if (!field || field.type->kind != Type::Link) continue;
            bool isBound = field.type->link(field.data, object);
            for (size_t i = 0; !isBound && i < object.components().size(); ++i)
                isBound = field.type->link(field.data, *object.components()[i]);
            if (isBound && object.tag == 0) object.tag = index;
            if (isBound) return true;
        }
    return false;
}

namespace {
struct Path {  // where a field is within its component; only converted to text for an error message
    const Path* parent;
    std::string_view field;
    size_t index = 0;
    std::string Text() const {
        const std::string prefix = parent ? parent->Text() : "";
        return field.empty()    ? fmt::format("{}[{}]", prefix, index)
               : prefix.empty() ? std::string(field)
                                : fmt::format("{}.{}", prefix, field);
    }
};
}

static void CollectUnbound(Value value, const Path* path, std::vector<std::string>& unbound) {
    const Type& type = *value.type;
    if (type.kind == Type::Link && !type.linked(value.data)) unbound.push_back(path->Text());
    if (type.kind == Type::Record)
        for (auto& field : type.fields)
            if (const Path inner{path, field.name}; field.type && !field.optional)
                CollectUnbound(value[field], &inner, unbound);
    if (type.kind == Type::List && (type.item().kind == Type::Link || type.item().kind == Type::Record)) {
        const size_t count = type.count(value.data);
        char* item = static_cast<char*>(type.resize(value.data, count));
        for (size_t i = 0; i < count; ++i, item += type.item().size) {
            const Path inner{path, "", i};
            CollectUnbound({item, &type.item()}, &inner, unbound);
        }
    }
}

std::vector<std::string> FindUnbound(Value record) {
    std::vector<std::string> unbound;
    CollectUnbound(record, nullptr, unbound);
    return unbound;
}

}
