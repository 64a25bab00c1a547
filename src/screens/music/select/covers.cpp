/*
 * Loads the album covers and makes a small blurred picture for each album with a usable cover.
 * Load() requests all images before it waits for the first, and blurs last because that step needs
 * the finished textures. BlurCover() reduces a cover to 8 x 8 vivid colours and spreads them over
 * 64 x 64 pixels with the weights from BlendWeights().
 */
#include "screens/music/select/covers.h"

#include "engine_ext/remote/www_file.h"
#include "host/task/waits.h"

#include <array>
#include <cmath>

namespace velmorine {
namespace {

constexpr int kGridSize = 8, kTextureSize = 64;

// BlendWeights()[pixel][cell] is how much a grid cell's colour contributes to a texture pixel, along one axis.
const auto& BlendWeights() {
    // Computed on the first call and then reused for every cover.
    static const auto weights = [] {
        std::array<std::array<float, kGridSize>, kTextureSize> pixelWeights;
        for (int pixel = 0; pixel < kTextureSize; ++pixel) {
            float weightSum = 0;
            for (int cell = 0; cell < kGridSize; ++cell) {
                // The distance between the centres of the pixel and the cell, measured in cells.
                // Pixel 4 lies at 4.5 * 8 / 64 = 0.5625, so it is 0.0625 from the centre of cell 0
                // and 0.9375 from that of cell 1.
                const float distance = (pixel + 0.5f) * kGridSize / kTextureSize - cell - 0.5f;
                weightSum += pixelWeights[pixel][cell] = std::exp(-distance * distance * 0.8f);
            }
            // Makes the weights of each pixel add up to 1. Otherwise pixels at the edges, which
            // have near cells on one side only, would come out darker.
            for (float& weight : pixelWeights[pixel]) weight /= weightSum;
        }
        return pixelWeights;
    }();
    return weights;
}

using Rgb = std::array<float, 3>;

Rgb VividMeanColor(const host::Picture& picture, int column, int row) {
    Rgb color{};
    float sampleCount = 0;
    // Adjacent cells share their rounded bounds, so there are no gaps: a height of 100 gives rows
    // 0 to 12, then 12 to 25. Steps of 2 in both directions read about a quarter of the pixels.
    for (int y = row * picture.height / kGridSize; y < (row + 1) * picture.height / kGridSize; y += 2)
        for (int x = column * picture.width / kGridSize; x < (column + 1) * picture.width / kGridSize;
             x += 2, ++sampleCount)
            for (int i = 0; i < 3; ++i) color[i] += picture.pixels[y * picture.width + x] >> 8 * i & 255;
    const float gray = (color[0] + color[1] + color[2]) / 3 / sampleCount;
    constexpr float saturation = 1.9f;
    // Moves each channel away from gray: with a gray of 100, a mean of 120 becomes 138. The limit
    // of 254 leaves room for the 0.5 that BlurCover() adds.
    for (float& channel : color) channel = std::clamp(gray + (channel / sampleCount - gray) * saturation, 0.f, 254.f);
    return color;
}

// Returns a blurred cover: divides the image into a grid, makes the mean colour of each cell more vivid and blends
// these colours smoothly.
Covers::TexturePtr BlurCover(const Covers::TexturePtr& cover) {
    // With at least 8 pixels per side, each cell has at least one sample, so VividMeanColor()
    // doesn't divide by zero.
    if (!cover || cover->width() < kGridSize || cover->height() < kGridSize) return nullptr;
    const host::Picture coverPixels = cover->Read();
    Rgb cellColors[kGridSize][kGridSize];
    for (int row = 0; row < kGridSize; ++row)
        for (int column = 0; column < kGridSize; ++column)
            cellColors[row][column] = VividMeanColor(coverPixels, column, row);
    host::Picture blurred{kTextureSize, kTextureSize, std::vector<uint32_t>(kTextureSize * kTextureSize)};
    // Blends vertically first and then horizontally, so that columnColors can be reused for all
    // pixels of a line.
    for (int y = 0; y < kTextureSize; ++y) {
        Rgb columnColors[kGridSize]{};  // each column's colour at this height
        for (int column = 0; column < kGridSize; ++column)
            for (int row = 0; row < kGridSize; ++row)
                for (int i = 0; i < 3; ++i)
                    columnColors[column][i] += cellColors[row][column][i] * BlendWeights()[y][row];
        for (int x = 0; x < kTextureSize; ++x) {
            // Starts at 0.5 so that the conversion to an integer below rounds to the nearest
            // value.
            Rgb color{0.5f, 0.5f, 0.5f};
            for (int column = 0; column < kGridSize; ++column)
                for (int i = 0; i < 3; ++i) color[i] += columnColors[column][i] * BlendWeights()[x][column];
            blurred.pixels[y * kTextureSize + x] =
                0xFF000000 | uint32_t(color[2]) << 16 | uint32_t(color[1]) << 8 | uint32_t(color[0]);
        }
    }
    return std::make_shared<host::Texture>(std::move(blurred));
}

}

host::Routine Covers::Load() {
    // The pointers lead into coversByAlbum_. They stay valid while albums are added, because
    // std::map doesn't move its elements.
    std::vector<std::pair<TexturePtr*, WWWFile::Result>> pendingLoads;
    for (AlbumInfo& album : AlbumDataWrapper::Map()) {  // including hidden albums, because their songs are still listed
        album.ImageLargeIndex = 0;
        AlbumCovers& albumCovers = coversByAlbum_[&album];
        const auto startLoading = [&](TexturePtr& target, const WWWFile::DownloadPath& path) {
            if (path) pendingLoads.emplace_back(&target, WWWFile::LoadFrom_Ram_or_File_or_Location(path));
        };
        startLoading(albumCovers.small, album.ImageSmallPath()),
            startLoading(albumCovers.large[0], album.ImageLargePath());
        startLoading(albumCovers.large[1], album.ImageLargePath2()),
            startLoading(albumCovers.large[2], album.ImageLargePath3());
    }
    for (auto& [texture, load] : pendingLoads) {
        co_await host::Until([&] { return load->IsDone; });
        *texture = load->Texture;
    }
    for (auto& [album, albumCovers] : coversByAlbum_)
        albumCovers.blurred = BlurCover(albumCovers.small ? albumCovers.small : albumCovers.large[0]);
}

const Covers::AlbumCovers& Covers::Find(const AlbumInfo* album) const {
    // Static because the function returns a reference to it. Its null textures stand for an
    // unknown or null album.
    static const AlbumCovers noCovers;
    const auto found = coversByAlbum_.find(album);
    return found == coversByAlbum_.end() ? noCovers : found->second;
}

}
