// Draws the help pages in content/help, whose README.md explains the format. The screenshots are files such as
// content/help/screens/lobby_ko.jpg, or play_notes.jpg for all languages. If one is missing, the drawing
// content/pictures/screen/NAME.svg is used instead.
#include "drawing.h"
#include "foundation/text/base64.h"
#include "help/pages.h"
#include "host/draw/picture.h"
#include "tables/rows.h"

#include <fmt/core.h>
#include <turbojpeg.h>

#include <algorithm>
#include <stdexcept>

namespace velmorine::content {
namespace {

std::string EncodeJpeg(const host::Picture& picture) {
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    const tjhandle encoder = tjInitCompress();
    const bool isDone = tjCompress2(encoder, reinterpret_cast<const uint8_t*>(picture.pixels.data()), picture.width, 0,
                                    picture.height, TJPF_RGBX, &bytes, &size, TJSAMP_420, 84, TJFLAG_BOTTOMUP) == 0;
    const std::string file(reinterpret_cast<char*>(bytes), isDone ? size : 0);
    tjFree(bytes), tjDestroy(encoder);
    if (!isDone) throw std::runtime_error("can't be saved as a JPEG image");
    return file;
}

struct Screen {
    std::string svg;
    std::vector<std::string> inputs;  // source files of `svg`
};

Screen FindScreen(const Plan& plan, const std::string& name, const char* language) {
    for (const std::string& variant : {fmt::format("_{}", language), std::string()})
        if (const std::string file = fmt::format("content/help/screens/{}{}.jpg", name, variant);
            std::filesystem::exists(plan.checkout / file))
            return {fmt::format(R"(<image width="1136" height="640" href="data:image/jpeg;base64,{}"/>)",
                                Base64::Encode(plan.Read(file))),
                    {file}};
    Drawing drawing = ComposeDrawing(plan, "screen/" + name);
    return {drawing.svg, drawing.inputs};
}

}

void PlanHelp(Plan& plan) {
    for (auto& page : ReadHelpPages(plan))
        for (int language = 0; language < std::ssize(helpLanguages); ++language) try {
                const std::string name = HelpImageName(page.code, helpLanguages[language]);
                const Screen screen = FindScreen(plan, page.screen, helpLanguages[language]);
                const std::string svg = ComposeHelpPage(page, language, screen.svg);
                plan.jobs.push_back({.name = name.substr(name.find('/') + 1),
                                     .inputs = screen.inputs,
                                     .settings = ComposeHelpPage(page, language, ""),
                                     .createFiles = [name, svg] {
                                         std::string jpeg = EncodeJpeg(
                                             host::Decode(RenderPng(svg, {"--zoom", "1.25", "--unlimited"}), name));
                                         std::ranges::reverse(jpeg);  // the game expects images with reversed bytes
                                         return std::vector<File>{{ServedFilePath(name), jpeg}};
                                     }});
            } catch (const std::exception& error) {
                plan.faults.push_back(fmt::format("{}: {}", page.code, error.what()));
            }
}

}
