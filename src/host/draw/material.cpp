/*
 * Copies materials and searches their properties by name, one after the other. Find() leaves the
 * list alone, while operator[] adds a property that is missing.
 */
#include "host/draw/material.h"

namespace velmorine::host {

std::shared_ptr<Material> Material::Copy() const {
    auto copy = std::make_shared<Material>(shader);
    copy->name = name, copy->properties_ = properties_;
    return copy;
}

const Material::Property* Material::Find(std::string_view propertyName) const {
    for (auto& [name, value] : properties_)
        if (name == propertyName) return &value;
    return nullptr;
}

Material::Property& Material::operator[](std::string_view propertyName) {
    if (auto* found = Find(propertyName)) return const_cast<Property&>(*found);
    // Adding can move the whole list in memory, so references and pointers returned earlier may
    // become invalid.
    return properties_.emplace_back(propertyName, Property()).second;
}

}
