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

// Compresses rows that are stored bottom first, with four bytes per pixel of which the last is
// ignored. TurboJPEG allocates the output buffer itself because it gets a null pointer.
std::string EncodeJpeg(const host::Picture& picture) {
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    const tjhandle encoder = tjInitCompress();
    const bool isEncoded =
        tjCompress2(encoder, reinterpret_cast<const uint8_t*>(picture.pixels.data()), picture.width, 0, picture.height,
                    TJPF_RGBX, &bytes, &size, TJSAMP_420, 84, TJFLAG_BOTTOMUP) == 0;
    const std::string jpeg(reinterpret_cast<char*>(bytes), isEncoded ? size : 0);
    // The bytes are already copied, and the error is thrown only after this line, so a failed
    // compression releases both resources too.
    tjFree(bytes), tjDestroy(encoder);
    if (!isEncoded) throw std::runtime_error("can't be saved as a JPEG image");
    return jpeg;
}

struct Screen {
    std::string svg;
    std::vector<std::string> inputs;  // source files of `svg`
};

// Prefers the screenshot for the language to the shared one. The image is embedded in the SVG at
// 1136 x 640, the units in which marks are given, so their coordinates fit it.
Screen FindScreen(const BuildContext& context, const std::string& screenName, const char* language) {
    for (const std::string& suffix : {fmt::format("_{}", language), std::string()})
        if (const std::string path = fmt::format("content/help/screens/{}{}.jpg", screenName, suffix);
            std::filesystem::exists(context.checkout / path))
            return {fmt::format(R"(<image width="1136" height="640" href="data:image/jpeg;base64,{}"/>)",
                                Base64::Encode(context.Read(path))),
                    {path}};
    Drawing drawing = ComposeDrawing(context, "screen/" + screenName);
    return {drawing.svg, drawing.inputs};
}

}

// Composes each page in each language now, but leaves rendering to the job. A page that fails is
// recorded as an error and the loop goes on; errors from ReadHelpPages itself reach the caller.
void PlanHelp(BuildContext& context) {
    for (auto& page : ReadHelpPages(context))
        for (int languageIndex = 0; languageIndex < std::ssize(helpLanguages); ++languageIndex) try {
                const std::string imageName = HelpImageName(page.code, helpLanguages[languageIndex]);
                const Screen screen = FindScreen(context, page.screenName, helpLanguages[languageIndex]);
                const std::string svg = ComposeHelpPage(page, languageIndex, screen.svg);
                // The settings hold the page without its screenshot, which is covered by the
                // inputs. Texts, marks and layout thus count as settings without the long embedded
                // image.
                context.jobs.push_back({.name = imageName.substr(imageName.find('/') + 1),
                                        .inputs = screen.inputs,
                                        .settings = ComposeHelpPage(page, languageIndex, ""),
                                        .createFiles = [imageName, svg] {
                                            // The zoom turns a page of 600 x 300 into 750 x 375
                                            // pixels. The embedded screenshot can make the SVG
                                            // huge, which rsvg-convert accepts only with
                                            // --unlimited.
                                            std::string jpeg = EncodeJpeg(host::Decode(
                                                RenderPng(svg, {"--zoom", "1.25", "--unlimited"}), imageName));
                                            std::ranges::reverse(jpeg);  // the game expects images with reversed bytes
                                            return std::vector<File>{{ServedFilePath(imageName), jpeg}};
                                        }});
            } catch (const std::exception& error) {
                context.errors.push_back(fmt::format("help page {}: {}", page.code, error.what()));
            }
}

}
