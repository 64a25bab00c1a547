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

std::string FindDrawing(const Plan& plan, const std::string& name, const std::string& user = "") {
    for (const char* folder : {"content/group/", "content/pictures/", "assets/art/"})
        if (std::filesystem::exists(plan.checkout / (folder + name + ".svg"))) return folder + name + ".svg";
    throw std::runtime_error(user + "there is no drawing " + name);
}

double Size(const std::string& text, const std::string& attribute) {
    const size_t from = text.find(attribute + "=\"") + attribute.size() + 2;
    return ParseNumber(text.substr(from, text.find('"', from) - from));
}

std::string PlaceInFrame(const std::string& svg, const std::vector<std::string>& frame) {
    const double width = Size(svg, "width"), height = Size(svg, "height"), shownWidth = ParseNumber(frame[2]);
    return fmt::format(R"(<svg x="{}" y="{}" width="{}" height="{}" viewBox="0 0 {} {}")", frame[0], frame[1],
                       shownWidth, shownWidth * height / width, width, height) +
           svg.substr(svg.find('>'));
}

std::string ToGroup(const std::string& svg) {
    const size_t from = svg.find('>') + 1;
    return "<g>" + svg.substr(from, svg.rfind("</svg>") - from) + "</g>";
}

std::string ComposeSvg(const Plan& plan, const std::string& file, const std::vector<std::string>& words,
                       Drawing& drawing, int depth) {
    const std::string commentEnd = " -->";
    if (depth > 20) throw std::runtime_error(file + " contains itself");
    drawing.inputs.push_back(file);
    std::string text = plan.Read(file);
    pugi::xml_document document;
    if (const auto result = document.load_string(text.c_str()); !result)
        throw std::runtime_error(fmt::format(
            "{}:{}: {}", file, 1 + std::count(text.begin(), text.begin() + result.offset, '\n'), result.description()));
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string placeholder = i == 0 ? "{}" : fmt::format("{{{}}}", i + 1);
        for (size_t at = 0; (at = text.find(placeholder, at)) != text.npos; at += words[i].size())
            text.replace(at, placeholder.size(), words[i]);
    }
    for (size_t at; (at = text.find("<!-- limb: ")) != text.npos;) {
        const size_t start = at + 11, end = text.find(commentEnd, at);
        text.replace(at, end + commentEnd.size() - at, DrawLimb(SplitWords(text.substr(start, end - start))));
    }
    for (const std::string begin : {"<!-- part: ", "<!-- draw: "})
        for (size_t at; (at = text.find(begin)) != text.npos;) {
            const bool isFramed = begin == "<!-- draw: ";
            const size_t end = text.find(commentEnd, at);
            auto arguments = SplitWords(text.substr(at + begin.size(), end - at - begin.size()));
            if (arguments.size() < (isFramed ? 4 : 1))
                throw std::runtime_error(file + ": \"draw\" needs a name, left, top and width");
            const std::vector<std::string> frame(arguments.begin() + 1, arguments.begin() + (isFramed ? 4 : 1));
            std::vector<std::string> innerWords(arguments.begin() + 1 + std::ssize(frame), arguments.end());
            for (size_t i = innerWords.size(); i < words.size(); ++i) innerWords.push_back(words[i]);
            const std::string innerSvg =
                ComposeSvg(plan, FindDrawing(plan, arguments[0], file + ": "), innerWords, drawing, depth + 1);
            text.replace(at, end + commentEnd.size() - at,
                         isFramed ? PlaceInFrame(innerSvg, frame) : ToGroup(innerSvg));
        }
    return text;
}

}

Drawing ComposeDrawing(const Plan& plan, const std::string& name) {
    Drawing drawing;
    const auto words = SplitWords(name);
    drawing.svg = ComposeSvg(plan, FindDrawing(plan, words.at(0)), {words.begin() + 1, words.end()}, drawing, 0);
    return drawing;
}

Drawing ComposeDrawingFile(const Plan& plan, const std::string& file) {
    Drawing drawing;
    drawing.svg = ComposeSvg(plan, file, {}, drawing, 0);
    return drawing;
}

std::string RenderPng(const std::string& text, const std::vector<std::string>& options) {
    std::string file = std::filesystem::temp_directory_path() / "drawing-XXXXXX";
    const int handle = mkstemp(file.data());
    if (handle < 0) throw std::runtime_error("can't write " + file);
    close(handle);
    std::ofstream(file) << text;
    std::string command = "rsvg-convert";
    const auto addArgument = [&](const std::string& word) { command += " '" + ReplaceAll(word, "'", R"('\'')") + "'"; };
    for (auto& option : options) addArgument(option);
    addArgument(file);
    FILE* output = popen(command.c_str(), "r");
    std::string png;
    char buffer[65536];
    for (size_t count; output && (count = fread(buffer, 1, sizeof buffer, output)) > 0;) png.append(buffer, count);
    const bool isDrawn = output && pclose(output) == 0 && !png.empty();
    std::filesystem::remove(file);
    if (!isDrawn) throw std::runtime_error("can't be drawn");
    return png;
}

}
