#pragma once
#include <pugixml.hpp>

#include <string>

namespace velmorine::host {

// An XML file that ships with the game. Only include this header in .cpp files, because pugixml slows down builds.
class XmlFile {
public:
    explicit XmlFile(std::string path);
    // Returns an empty node if the file is missing or invalid.
    pugi::xml_node root() const { return document_.document_element(); }
    void LogError(pugi::xml_node node, const std::string& message) const { LogError(node.offset_debug(), message); }
    const std::string& path() const { return path_; }

private:
    // Logs the message with the file's path and the line number.
    void LogError(std::ptrdiff_t offset, const std::string& message) const;
    std::string path_, text_;
    pugi::xml_document document_;
};

}
