// Draws the images in assets/art. The images of each folder are packed into an atlas of one or more pages.
//   play/line.svg           is the image "play/line" in the atlas "play"; images outside of folders share "ui"
//   button.20.svg           its border of 20 units isn't stretched
//   <!-- in: gray pink -->  draws the file in each of these colours: "round_.svg" as "round_gray" and "round_pink".
//                           Colours are style sheets in assets/art/colors.
//   <!-- zoom: 1 -->        pixels per unit; 2 by default
#include "drawing.h"
#include "host/draw/picture.h"

#include <fmt/core.h>

#include <algorithm>
#include <map>
#include <sstream>
#include <stdexcept>
#include <tuple>

namespace velmorine::content {

namespace {

using host::Picture;

constexpr int kPageSize = 2048, kMaxSmallSize = 512;
constexpr int kEdge = 4;  // pixels that repeat each image's border, so mipmaps don't blend neighbouring images

struct SpriteSource {
    std::string file, name, border, text, style, zoom;
};

Picture RenderSprite(const SpriteSource& sprite) try {
    std::vector<std::string> options{"--zoom", sprite.zoom};
    if (!sprite.style.empty()) options.insert(options.end(), {"--stylesheet", sprite.style});
    Picture picture = host::Decode(RenderPng(sprite.text, options), sprite.name);
    if (picture.pixels.empty()) throw std::runtime_error("can't be converted to an image");
    return picture;
} catch (const std::exception& error) { throw std::runtime_error(sprite.file + ": " + error.what()); }

std::string ReadOption(const std::string& svg, const std::string& name) {  // returns TEXT from <!-- name: TEXT -->
    const size_t commentStart = svg.find("<!-- " + name + ": ");
    if (commentStart == svg.npos) return "";
    const size_t valueStart = commentStart + name.size() + 7;
    return svg.substr(valueStart, svg.find(" -->", valueStart) - valueStart);
}

struct PlacedImage {
    const SpriteSource* sprite;
    Picture picture;
    int page = 0, x = 0, y = 0;  // lower-left corner, excluding the repeated edge
};

struct Page {
    int width = 0, height = 0;
};

// Packs the images into rows, tallest first. Large images never share a page with small ones, so they are only loaded
// when a large image is needed.
std::vector<Page> ArrangeOnPages(std::vector<PlacedImage>& images) {
    const auto isLarge = [](auto& image) {
        return std::max(image.picture.width, image.picture.height) > kMaxSmallSize;
    };
    std::ranges::sort(images, [&](auto& a, auto& b) {
        return std::tuple(isLarge(b), b.picture.height, a.sprite->name) <
               std::tuple(isLarge(a), a.picture.height, b.sprite->name);
    });
    std::vector<Page> pages;
    int x = 0, y = 0, rowHeight = 0;
    bool hasLargeImages = false;
    for (auto& image : images) {
        // Positions are multiples of kEdge, which keeps the images aligned in mipmaps.
        const auto addMargins = [](int length) { return (length + 2 * kEdge + kEdge - 1) / kEdge * kEdge; };
        const int width = addMargins(image.picture.width), height = addMargins(image.picture.height);
        if (x + width > kPageSize) x = 0, y += rowHeight, rowHeight = 0;
        if (pages.empty() || y + height > kPageSize || hasLargeImages != isLarge(image))
            pages.push_back({}), x = y = rowHeight = 0, hasLargeImages = isLarge(image);
        image.page = std::ssize(pages) - 1, image.x = x + kEdge, image.y = y + kEdge;
        x += width, rowHeight = std::max(rowHeight, height);
        pages.back() = {std::max(pages.back().width, x), std::max(pages.back().height, y + height)};
    }
    return pages;
}

std::vector<File> PackAtlas(const std::string& atlasName, const std::vector<SpriteSource>& sprites) {
    std::vector<PlacedImage> images;
    for (auto& sprite : sprites) images.push_back({&sprite, RenderSprite(sprite)});
    std::vector<Picture> pages;
    for (auto& [width, height] : ArrangeOnPages(images))
        pages.push_back({width, height, std::vector<uint32_t>(width * height)});
    std::string imageList;  // one image per line: page, position and size in pixels, pixels per unit, border, name
    for (auto& [sprite, picture, page, x, y] : images) {
        for (int row = -kEdge; row < picture.height + kEdge; ++row)
            for (int column = -kEdge; column < picture.width + kEdge; ++column)
                pages[page].pixels[(y + row) * pages[page].width + x + column] =
                    picture.pixels[std::clamp(row, 0, picture.height - 1) * picture.width +
                                   std::clamp(column, 0, picture.width - 1)];
        imageList += fmt::format("{} {} {} {} {} {} {} {}\n", page, x, y, picture.width, picture.height, sprite->zoom,
                                 sprite->border.empty() ? "0" : sprite->border, sprite->name);
    }
    std::vector<File> files{{"art/" + atlasName + ".txt", imageList}};
    for (size_t i = 0; i < pages.size(); ++i) {
        const auto png = host::EncodePng(pages[i]);
        files.push_back({fmt::format("art/{}.{}.png", atlasName, i), {png.begin(), png.end()}});
    }
    return files;
}

}

void PlanArt(Plan& plan) {
    const std::string artFolder = "assets/art/";
    std::map<std::string, std::vector<SpriteSource>> atlases;
    std::map<std::string, Job> jobs;
    for (auto& file : plan.FindFiles("assets/art", ".svg")) {
        std::string name = file.substr(artFolder.size(), file.size() - artFolder.size() - 4);
        const size_t firstDot = name.find('.');
        const std::string border = firstDot == name.npos ? "" : name.substr(firstDot + 1);
        name = name.substr(0, firstDot);
        const std::string atlasName = name.find('/') == name.npos ? "ui" : name.substr(0, name.find('/'));
        Job& job = jobs[atlasName];
        const Drawing drawing = ComposeDrawingFile(plan, file);
        for (auto& input : drawing.inputs)
            if (!std::ranges::count(job.inputs, input)) job.inputs.push_back(input);

        const std::string svg = plan.Read(file), zoom = ReadOption(svg, "zoom");
        SpriteSource sprite{file, name, border, drawing.svg, "", zoom.empty() ? "2" : zoom};
        std::istringstream colors(ReadOption(svg, "in"));
        std::string color;
        if (!(colors >> color)) atlases[atlasName].push_back(sprite);
        for (; colors; colors >> color) {
            const std::string styleSheet = artFolder + "colors/" + color + ".css";
            if (!std::ranges::count(job.inputs, styleSheet)) job.inputs.push_back(styleSheet);
            sprite.name = name + color, sprite.style = plan.checkout / styleSheet;
            atlases[atlasName].push_back(sprite);
        }
    }
    for (auto& [atlasName, sprites] : atlases) {
        Job& job = jobs[atlasName];
        job.name = atlasName;
        job.createFiles = [atlasName, sprites] { return PackAtlas(atlasName, sprites); };
        plan.jobs.push_back(std::move(job));
    }
}

}
