// Renders the drawings in assets/art. Those in each top-level folder are packed into an atlas of one or more pages.
//   play/line.svg           becomes the image "play/line" in the atlas "play"; drawings without a folder go into "ui"
//   button.20.svg           has a border of 20 units that isn't stretched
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

constexpr int kMaxPageSize = 2048, kMaxSmallSize = 512;
constexpr int kPadding = 4;  // pixels around each image that repeat its edge, so that mipmaps don't mix adjacent images

struct SpriteSource {
    std::string path, name, border, svg, styleSheetPath, zoom;
};

Picture RenderSprite(const SpriteSource& sprite) try {
    std::vector<std::string> options{"--zoom", sprite.zoom};
    if (!sprite.styleSheetPath.empty()) options.insert(options.end(), {"--stylesheet", sprite.styleSheetPath});
    Picture picture = host::Decode(RenderPng(sprite.svg, options), sprite.name);
    if (picture.pixels.empty()) throw std::runtime_error("can't be converted to an image");
    return picture;
} catch (const std::exception& error) { throw std::runtime_error(sprite.path + ": " + error.what()); }

// Returns TEXT from <!-- name: TEXT -->, or an empty string if there is no such comment.
std::string ReadCommentOption(const std::string& svg, const std::string& name) {
    const size_t commentStart = svg.find("<!-- " + name + ": ");
    if (commentStart == svg.npos) return "";
    const size_t valueStart = commentStart + name.size() + 7;
    return svg.substr(valueStart, svg.find(" -->", valueStart) - valueStart);
}

struct PlacedImage {
    const SpriteSource* sprite;
    Picture picture;
    int pageIndex = 0, x = 0, y = 0;  // `x` and `y`: lower-left corner, without the padding
};

struct PageSize {
    int width = 0, height = 0;
};

// Packs the images into rows, with the tallest first on each page. Large and small images get separate pages, so that
// showing a small image doesn't load the large ones.
std::vector<PageSize> ArrangeOnPages(std::vector<PlacedImage>& images) {
    const auto isLarge = [](auto& image) {
        return std::max(image.picture.width, image.picture.height) > kMaxSmallSize;
    };
    std::ranges::sort(images, [&](auto& a, auto& b) {
        return std::tuple(isLarge(b), b.picture.height, a.sprite->name) <
               std::tuple(isLarge(a), a.picture.height, b.sprite->name);
    });
    std::vector<PageSize> pageSizes;
    int x = 0, y = 0, rowHeight = 0;
    bool hasLargeImages = false;
    for (auto& image : images) {
        // Positions are multiples of kPadding, which keeps the images aligned in mipmaps.
        const auto addPadding = [](int length) { return (length + 2 * kPadding + kPadding - 1) / kPadding * kPadding; };
        const int width = addPadding(image.picture.width), height = addPadding(image.picture.height);
        if (x + width > kMaxPageSize) x = 0, y += rowHeight, rowHeight = 0;
        if (pageSizes.empty() || y + height > kMaxPageSize || hasLargeImages != isLarge(image))
            pageSizes.push_back({}), x = y = rowHeight = 0, hasLargeImages = isLarge(image);
        image.pageIndex = std::ssize(pageSizes) - 1, image.x = x + kPadding, image.y = y + kPadding;
        x += width, rowHeight = std::max(rowHeight, height);
        pageSizes.back() = {std::max(pageSizes.back().width, x), std::max(pageSizes.back().height, y + height)};
    }
    return pageSizes;
}

std::vector<File> PackAtlas(const std::string& atlasName, const std::vector<SpriteSource>& sprites) {
    std::vector<PlacedImage> images;
    for (auto& sprite : sprites) images.push_back({&sprite, RenderSprite(sprite)});
    std::vector<Picture> pages;
    for (auto& [width, height] : ArrangeOnPages(images))
        pages.push_back({width, height, std::vector<uint32_t>(width * height)});
    std::string imageList;  // one image per line: page, position and size in pixels, pixels per unit, border, name
    for (auto& [sprite, picture, pageIndex, x, y] : images) {
        for (int row = -kPadding; row < picture.height + kPadding; ++row)
            for (int column = -kPadding; column < picture.width + kPadding; ++column)
                pages[pageIndex].pixels[(y + row) * pages[pageIndex].width + x + column] =
                    picture.pixels[std::clamp(row, 0, picture.height - 1) * picture.width +
                                   std::clamp(column, 0, picture.width - 1)];
        imageList += fmt::format("{} {} {} {} {} {} {} {}\n", pageIndex, x, y, picture.width, picture.height,
                                 sprite->zoom, sprite->border.empty() ? "0" : sprite->border, sprite->name);
    }
    std::vector<File> files{{"art/" + atlasName + ".txt", imageList}};
    for (size_t i = 0; i < pages.size(); ++i) {
        const auto png = host::EncodePng(pages[i]);
        files.push_back({fmt::format("art/{}.{}.png", atlasName, i), {png.begin(), png.end()}});
    }
    return files;
}

}

void PlanArt(BuildContext& context) {
    const std::string artFolder = "assets/art/";
    std::map<std::string, std::vector<SpriteSource>> atlases;
    std::map<std::string, Job> jobs;
    for (auto& path : context.FindFiles("assets/art", ".svg")) {
        std::string name = path.substr(artFolder.size(), path.size() - artFolder.size() - 4);
        const size_t firstDot = name.find('.');
        const std::string border = firstDot == name.npos ? "" : name.substr(firstDot + 1);
        name = name.substr(0, firstDot);
        const std::string atlasName = name.find('/') == name.npos ? "ui" : name.substr(0, name.find('/'));
        Job& job = jobs[atlasName];
        const Drawing drawing = ComposeDrawingFromFile(context, path);
        for (auto& input : drawing.inputs)
            if (!std::ranges::count(job.inputs, input)) job.inputs.push_back(input);

        const std::string svg = context.Read(path), zoom = ReadCommentOption(svg, "zoom");
        SpriteSource sprite{path, name, border, drawing.svg, "", zoom.empty() ? "2" : zoom};
        std::istringstream colors(ReadCommentOption(svg, "in"));
        std::string color;
        if (!(colors >> color)) atlases[atlasName].push_back(sprite);
        for (; colors; colors >> color) {
            const std::string styleSheet = artFolder + "colors/" + color + ".css";
            if (!std::ranges::count(job.inputs, styleSheet)) job.inputs.push_back(styleSheet);
            sprite.name = name + color, sprite.styleSheetPath = context.checkout / styleSheet;
            atlases[atlasName].push_back(sprite);
        }
    }
    for (auto& [atlasName, sprites] : atlases) {
        Job& job = jobs[atlasName];
        job.name = atlasName;
        job.createFiles = [atlasName, sprites] { return PackAtlas(atlasName, sprites); };
        context.jobs.push_back(std::move(job));
    }
}

}
