/*
 * Loads and parses an XML file, and keeps its text so that LogError() can turn a byte offset into
 * a line number.
 */
#include "host/layout/xml_file.h"

#include "foundation/log.h"

#include <algorithm>
#include <fstream>

namespace velmorine::host {

XmlFile::XmlFile(std::string path) : path_(std::move(path)) {
    std::ifstream stream(path_);
    text_.assign(std::istreambuf_iterator<char>(stream), {});
    const auto parseResult = document_.load_buffer(text_.data(), text_.size());
    if (parseResult) return;
    // Reading through buffer iterators doesn't change the stream's state, so this is false only if
    // the file couldn't be opened. A missing file therefore isn't logged here.
    if (stream) LogError(parseResult.offset, parseResult.description());
    document_.reset();  // removes the part that was read before the error
}

void XmlFile::LogError(std::ptrdiff_t offset, const std::string& message) const {
    Log("{}:{}: {}", path_, 1 + std::count(text_.begin(), text_.begin() + offset, '\n'), message);
}

}
