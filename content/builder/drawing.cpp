#include "drawing.h"

#include "foundation/text/replaced.h"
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

double Size(const std::string& text, const std::string& side) {
    const size_t from = text.find(side + "=\"") + side.size() + 2;
    return Number(text.substr(from, text.find('"', from) - from));
}

std::string Framed(const std::string& inner, const std::vector<std::string>& place) {
    const double width = Size(inner, "width"), height = Size(inner, "height"), drawn = Number(place[2]);
    return fmt::format(R"(<svg x="{}" y="{}" width="{}" height="{}" viewBox="0 0 {} {}")", place[0], place[1], drawn,
                       drawn * height / width, width, height) +
           inner.substr(inner.find('>'));
}

std::string OnSheet(const std::string& inner) {
    const size_t from = inner.find('>') + 1;
    return "<g>" + inner.substr(from, inner.rfind("</svg>") - from) + "</g>";
}

std::string Compose(const Plan& plan, const std::string& file, const std::vector<std::string>& words, Drawing& drawing,
                    int depth) {
    const std::string end = " -->";
    if (depth > 20) throw std::runtime_error(file + " contains itself");
    drawing.inputs.push_back(file);
    std::string text = plan.Read(file);
    pugi::xml_document whole;
    if (const auto read = whole.load_string(text.c_str()); !read)
        throw std::runtime_error(fmt::format(
            "{}:{}: {}", file, 1 + std::count(text.begin(), text.begin() + read.offset, '\n'), read.description()));
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string sign = i == 0 ? "{}" : fmt::format("{{{}}}", i + 1);
        for (size_t at = 0; (at = text.find(sign, at)) != text.npos; at += words[i].size())
            text.replace(at, sign.size(), words[i]);
    }
    for (size_t at; (at = text.find("<!-- limb: ")) != text.npos;) {
        const size_t from = at + 11, close = text.find(end, at);
        text.replace(at, close + end.size() - at, Limb(Words(text.substr(from, close - from))));
    }
    for (const std::string begin : {"<!-- part: ", "<!-- draw: "})
        for (size_t at; (at = text.find(begin)) != text.npos;) {
            const bool isFramed = begin == "<!-- draw: ";
            const size_t close = text.find(end, at);
            auto told = Words(text.substr(at + begin.size(), close - at - begin.size()));
            if (told.size() < (isFramed ? 4 : 1))
                throw std::runtime_error(file + ": \"draw\" needs a name, left, top and width");
            const std::vector<std::string> place(told.begin() + 1, told.begin() + (isFramed ? 4 : 1));
            std::vector<std::string> inside(told.begin() + 1 + std::ssize(place), told.end());
            for (size_t i = inside.size(); i < words.size(); ++i) inside.push_back(words[i]);
            const std::string inner =
                Compose(plan, FindDrawing(plan, told[0], file + ": "), inside, drawing, depth + 1);
            text.replace(at, close + end.size() - at, isFramed ? Framed(inner, place) : OnSheet(inner));
        }
    return text;
}

}

Drawing Compose(const Plan& plan, const std::string& name) {
    Drawing drawing;
    const auto words = Words(name);
    drawing.text = Compose(plan, FindDrawing(plan, words.at(0)), {words.begin() + 1, words.end()}, drawing, 0);
    return drawing;
}

Drawing ComposeFile(const Plan& plan, const std::string& file) {
    Drawing drawing;
    drawing.text = Compose(plan, file, {}, drawing, 0);
    return drawing;
}

std::string Draw(const std::string& text, const std::vector<std::string>& options) {
    std::string file = std::filesystem::temp_directory_path() / "drawing-XXXXXX";
    const int handle = mkstemp(file.data());
    if (handle < 0) throw std::runtime_error("can't write " + file);
    close(handle);
    std::ofstream(file) << text;
    std::string command = "rsvg-convert";
    const auto add = [&](const std::string& word) { command += " '" + Replaced(word, "'", R"('\'')") + "'"; };
    for (auto& option : options) add(option);
    add(file);
    FILE* output = popen(command.c_str(), "r");
    std::string png;
    char part[65536];
    for (size_t count; output && (count = fread(part, 1, sizeof part, output)) > 0;) png.append(part, count);
    const bool isDrawn = output && pclose(output) == 0 && !png.empty();
    std::filesystem::remove(file);
    if (!isDrawn) throw std::runtime_error("can't be drawn");
    return png;
}

}
