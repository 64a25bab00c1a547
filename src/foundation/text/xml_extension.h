#pragma once
#include <string_view>
#include <vector>

// Finds XML nodes and attributes by local name. Namespace prefixes are ignored, because external documents can choose
// any. `nodes` is a range of nodes from the XML library.
namespace velmorine::XmlExtension {

inline bool HasLocalName(std::string_view name, std::string_view localName) {
    return !localName.empty() && name.substr(name.find(':') + 1) == localName;
}

template <class Nodes> auto GetNodes(const Nodes& nodes, std::string_view localName) {
    std::vector<std::decay_t<decltype(*nodes.begin())>> found;
    for (const auto& node : nodes)
        if (HasLocalName(node.name(), localName)) found.push_back(node);
    return found;
}

template <class Nodes> auto GetNode(const Nodes& nodes, std::string_view localName) {  // the first match, or null
    const auto found = GetNodes(nodes, localName);
    return found.empty() ? typename decltype(found)::value_type() : found[0];
}

template <class Attributes> auto GetAttribute(const Attributes& attributes, std::string_view localName) {
    return GetNode(attributes, localName);
}

}
