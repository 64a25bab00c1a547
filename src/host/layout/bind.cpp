#include "host/layout/bind.h"

#include <fmt/format.h>

#include <charconv>

namespace velmorine::host {

static constexpr int kLongestList = 1000;

// Finds the field at a path. Lists on the way grow if necessary. `index` is set to the last index in the path.
static Value PlaceOf(Value place, std::string_view path, int& index) {
    while (place && !path.empty()) {
        if (path[0] == '[') {
            const char* end = path.data() + path.size();
            auto [next, error] = std::from_chars(path.data() + 1, end, index);
            if (error != std::errc() || next == end || *next != ']' || place.type->kind != Type::List || index < 0 ||
                index >= kLongestList)
                return {};
            const Type& item = place.type->item();
            const size_t count = std::max(place.type->count(place.data), size_t(index) + 1);
            place = {static_cast<char*>(place.type->resize(place.data, count)) + index * item.size, &item};
            path.remove_prefix(next + 1 - path.data());
        } else {
            if (path[0] == '.') path.remove_prefix(1);
            const std::string_view name = path.substr(0, path.find_first_of(".["));
            if (name.empty() || place.type->kind != Type::Record) return {};
            place = place[name];
            path.remove_prefix(name.size());
        }
    }
    return place;
}

bool Bind(SceneObject& object, std::string_view path) {
    for (SceneObject* above = object.parent(); above; above = above->parent())
        for (auto& component : above->components()) {
            int index = 0;
            const Value place = PlaceOf(component->value(), path, index);
            if (!place || place.type->kind != Type::Link) continue;
            bool linked = place.type->link(place.data, object);
            for (size_t i = 0; !linked && i < object.components().size(); ++i)
                linked = place.type->link(place.data, *object.components()[i]);
            if (linked && object.tag == 0) object.tag = index;
            if (linked) return true;
        }
    return false;
}

namespace {
struct Path {  // only converted to text for an error message
    const Path* outer;
    std::string_view field;
    size_t index = 0;
    std::string Text() const {
        const std::string before = outer ? outer->Text() : "";
        return field.empty()    ? fmt::format("{}[{}]", before, index)
               : before.empty() ? std::string(field)
                                : fmt::format("{}.{}", before, field);
    }
};
}

static void Search(Value place, const Path* path, std::vector<std::string>& found) {
    const Type& type = *place.type;
    if (type.kind == Type::Link && !type.linked(place.data)) found.push_back(path->Text());
    if (type.kind == Type::Record)
        for (auto& field : type.fields)
            if (const Path inner{path, field.name}; field.type && !field.optional) Search(place[field], &inner, found);
    if (type.kind == Type::List && (type.item().kind == Type::Link || type.item().kind == Type::Record)) {
        const size_t count = type.count(place.data);
        char* item = static_cast<char*>(type.resize(place.data, count));
        for (size_t i = 0; i < count; ++i, item += type.item().size) {
            const Path inner{path, "", i};
            Search({item, &type.item()}, &inner, found);
        }
    }
}

std::vector<std::string> Unbound(Value record) {
    std::vector<std::string> found;
    Search(record, nullptr, found);
    return found;
}

}
