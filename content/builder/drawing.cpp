/*
 * Assembles SVG drawings from files that embed one another through special comments, and converts
 * SVG text to PNG with the external program rsvg-convert. Composition is recursive: each file has
 * its words filled in, then its limbs drawn, then its nested drawings inserted. All levels share
 * one `Drawing`, which collects the paths of the files read. Rendering is a separate step that
 * takes only finished SVG text.
 */
#include "drawing.h"

#include "foundation/text/replace_all.h"
#include "limb.h"
#include "words.h"

#include <fmt/core.h>
#include <pugixml.hpp>
#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace velmorine::content {
namespace {

// The folders are searched in order, so the first one containing the name wins. The result is
// relative to the checkout.
std::string FindDrawingPath(const BuildContext& context, const std::string& name, const std::string& errorPrefix = "") {
    for (const char* folder : {"content/group/", "content/pictures/", "assets/art/"})
        if (std::filesystem::exists(context.checkout / (folder + name + ".svg"))) return folder + name + ".svg";
    throw std::runtime_error(errorPrefix + "there is no drawing " + name);
}

// Uses the first match in the text, so the root tag must have the attribute, ahead of any other
// element's.
double ReadNumericAttribute(const std::string& svg, const std::string& name) {
    const size_t start = svg.find(name + "=\"") + name.size() + 2;
    return ParseNumber(svg.substr(start, svg.find('"', start) - start));
}

// `frame` holds left, top and width; the height follows from the drawing's proportions. A 200 by
// 100 drawing in a frame 50 wide becomes 25 high. The original root tag is replaced up to its
// first ">", so its other attributes are lost.
std::string PlaceInFrame(const std::string& svg, const std::vector<std::string>& frame) {
    const double width = ReadNumericAttribute(svg, "width"), height = ReadNumericAttribute(svg, "height"),
                 frameWidth = ParseNumber(frame[2]);
    return fmt::format(R"(<svg x="{}" y="{}" width="{}" height="{}" viewBox="0 0 {} {}")", frame[0], frame[1],
                       frameWidth, frameWidth * height / width, width, height) +
           svg.substr(svg.find('>'));
}

// Without its root tag, the content is placed in the coordinates of the surrounding drawing,
// unscaled.
std::string ConvertToGroup(const std::string& svg) {
    const size_t contentStart = svg.find('>') + 1;
    return "<g>" + svg.substr(contentStart, svg.rfind("</svg>") - contentStart) + "</g>";
}

std::string ComposeSvg(const BuildContext& context, const std::string& path, const std::vector<std::string>& words,
                       Drawing& drawing, int depth) {
    const std::string commentEnd = " -->";
    // Drawings that include each other would recurse forever, so nesting deeper than 20 levels
    // counts as a cycle.
    if (depth > 20) throw std::runtime_error(path + " contains itself");
    drawing.inputs.push_back(path);
    std::string svg = context.Read(path);
    // Parsed only to report syntax errors. This happens before any replacement, while offsets
    // still match the lines of the file.
    pugi::xml_document document;
    if (const auto result = document.load_string(svg.c_str()); !result)
        throw std::runtime_error(fmt::format(
            "{}:{}: {}", path, 1 + std::count(svg.begin(), svg.begin() + result.offset, '\n'), result.description()));
    for (size_t i = 0; i < words.size(); ++i) {
        // The first word replaces "{}", the second "{2}", the third "{3}". This comes first so
        // that placeholders inside the special comments are filled, too.
        const std::string placeholder = i == 0 ? "{}" : fmt::format("{{{}}}", i + 1);
        // Skips the inserted word, so a word that contains the placeholder can't cause an endless
        // loop.
        for (size_t position = 0; (position = svg.find(placeholder, position)) != svg.npos; position += words[i].size())
            svg.replace(position, placeholder.size(), words[i]);
    }
    for (size_t position; (position = svg.find("<!-- limb: ")) != svg.npos;) {
        const size_t start = position + 11, end = svg.find(commentEnd, position);
        svg.replace(position, end + commentEnd.size() - position, DrawLimb(SplitWords(svg.substr(start, end - start))));
    }
    for (const std::string commentBegin : {"<!-- part: ", "<!-- draw: "})
        for (size_t position; (position = svg.find(commentBegin)) != svg.npos;) {
            const bool isFramed = commentBegin == "<!-- draw: ";
            const size_t end = svg.find(commentEnd, position);
            auto arguments =
                SplitWords(svg.substr(position + commentBegin.size(), end - position - commentBegin.size()));
            if (arguments.size() < (isFramed ? 4 : 1))
                throw std::runtime_error(path + ": \"draw\" needs a name, left, top and width");
            const std::vector<std::string> frame(arguments.begin() + 1, arguments.begin() + (isFramed ? 4 : 1));
            std::vector<std::string> innerWords(arguments.begin() + 1 + std::ssize(frame), arguments.end());
            // Words that the comment omits are inherited by position: with the words "red blue", a
            // part given only "green" receives "green blue".
            for (size_t i = innerWords.size(); i < words.size(); ++i) innerWords.push_back(words[i]);
            const std::string innerSvg = ComposeSvg(context, FindDrawingPath(context, arguments[0], path + ": "),
                                                    innerWords, drawing, depth + 1);
            svg.replace(position, end + commentEnd.size() - position,
                        isFramed ? PlaceInFrame(innerSvg, frame) : ConvertToGroup(innerSvg));
        }
    return svg;
}

}

Drawing ComposeDrawing(const BuildContext& context, const std::string& name) {
    Drawing drawing;
    const auto words = SplitWords(name);
    drawing.svg =
        ComposeSvg(context, FindDrawingPath(context, words.at(0)), {words.begin() + 1, words.end()}, drawing, 0);
    return drawing;
}

Drawing ComposeDrawingFromFile(const BuildContext& context, const std::string& path) {
    Drawing drawing;
    drawing.svg = ComposeSvg(context, path, {}, drawing, 0);
    return drawing;
}

std::string RenderPng(const std::string& svg, const std::vector<std::string>& options) {
    std::string svgPath = std::filesystem::temp_directory_path() / "drawing-XXXXXX";
    const int descriptor = mkstemp(svgPath.data());
    if (descriptor < 0) throw std::runtime_error("can't write " + svgPath);
    close(descriptor);
    // The temporary stream is closed at the end of this statement, so the file is complete before
    // the converter reads it.
    std::ofstream(svgPath) << svg;
    std::string command = "rsvg-convert";
    const auto addArgument = [&](const std::string& argument) {
        // Ends the quoted string, adds an escaped quote and reopens it, so it's becomes 'it'\''s'
        // in the shell.
        command += " '" + ReplaceAll(argument, "'", R"('\'')") + "'";
    };
    for (auto& option : options) addArgument(option);
    addArgument(svgPath);
    FILE* pipe = popen(command.c_str(), "r");
    std::string png;
    char buffer[65536];
    for (size_t byteCount; pipe && (byteCount = fread(buffer, 1, sizeof buffer, pipe)) > 0;)
        png.append(buffer, byteCount);
    const bool isDrawn = pipe && pclose(pipe) == 0 && !png.empty();
    // Deleted before the check, so that a failed conversion doesn't leave the file behind.
    std::filesystem::remove(svgPath);
    if (!isDrawn) throw std::runtime_error("can't be drawn");
    return png;
}

}
