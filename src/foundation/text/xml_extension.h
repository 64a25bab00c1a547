#pragma once
#include <string_view>
#include <vector>

// Finds XML elements and attributes by name, ignoring namespace prefixes such as "a:" in "a:title".
namespace velmorine::XmlExtension {

inline bool HasLocalName(std::string_view name, std::string_view localName) {
    return !localName.empty() && name.substr(name.find(':') + 1) == localName;
}

template <class Nodes> auto GetNodes(const Nodes& nodes, std::string_view localName) {
    std::vector<std::decay_t<decltype(*nodes.begin())>> matchingNodes;
    for (const auto& node : nodes)
        if (HasLocalName(node.name(), localName)) matchingNodes.push_back(node);
    return matchingNodes;
}

// Returns the first element with this name, or an empty one if there is none.
template <class Nodes> auto GetNode(const Nodes& nodes, std::string_view localName) {
    const auto matchingNodes = GetNodes(nodes, localName);
    return matchingNodes.empty() ? typename decltype(matchingNodes)::value_type() : matchingNodes[0];
}

template <class Attributes> auto GetAttribute(const Attributes& attributes, std::string_view localName) {
    return GetNode(attributes, localName);
}

}
