#include "screens/music/select/covers.h"

#include "engine_ext/remote/www_file.h"
#include "host/task/waits.h"

#include <array>
#include <cmath>

namespace velmorine {
namespace {

constexpr int kParts = 8, kSize = 64;

// How much each part of the cover contributes to a pixel, along one axis: Weights()[pixel][part].
const auto& Weights() {
    static const auto weights = [] {
        std::array<std::array<float, kParts>, kSize> all;
        for (int at = 0; at < kSize; ++at) {
            float sum = 0;
            for (int part = 0; part < kParts; ++part) {
                const float away = (at + 0.5f) * kParts / kSize - part - 0.5f;
                sum += all[at][part] = std::exp(-away * away * 0.8f);
            }
            for (float& weight : all[at]) weight /= sum;
        }
        return all;
    }();
    return weights;
}

using Mean = std::array<float, 3>;

Mean MeanOf(const host::Picture& picture, int column, int row) {
    Mean sum{};
    float count = 0;
    for (int y = row * picture.height / kParts; y < (row + 1) * picture.height / kParts; y += 2)
        for (int x = column * picture.width / kParts; x < (column + 1) * picture.width / kParts; x += 2, ++count)
            for (int i = 0; i < 3; ++i) sum[i] += picture.pixels[y * picture.width + x] >> 8 * i & 255;
    const float gray = (sum[0] + sum[1] + sum[2]) / 3 / count;
    for (float& each : sum) each = std::clamp(gray + (each / count - gray) * 1.9f, 0.f, 254.f);  // more saturated
    return sum;
}

// Calculates the mean colour of each part of the cover, and blends them smoothly.
Covers::Picture Blurred(const Covers::Picture& cover) {
    if (!cover || cover->width() < kParts || cover->height() < kParts) return nullptr;
    const host::Picture from = cover->Read();
    Mean means[kParts][kParts];
    for (int row = 0; row < kParts; ++row)
        for (int column = 0; column < kParts; ++column) means[row][column] = MeanOf(from, column, row);
    host::Picture light{kSize, kSize, std::vector<uint32_t>(kSize * kSize)};
    for (int y = 0; y < kSize; ++y) {
        Mean columns[kParts]{};  // the columns' colours at this height
        for (int column = 0; column < kParts; ++column)
            for (int row = 0; row < kParts; ++row)
                for (int i = 0; i < 3; ++i) columns[column][i] += means[row][column][i] * Weights()[y][row];
        for (int x = 0; x < kSize; ++x) {
            Mean color{0.5f, 0.5f, 0.5f};
            for (int column = 0; column < kParts; ++column)
                for (int i = 0; i < 3; ++i) color[i] += columns[column][i] * Weights()[x][column];
            light.pixels[y * kSize + x] =
                0xFF000000 | uint32_t(color[2]) << 16 | uint32_t(color[1]) << 8 | uint32_t(color[0]);
        }
    }
    return std::make_shared<host::Texture>(std::move(light));
}

}

host::Routine Covers::Load() {
    std::vector<std::pair<Picture*, WWWFile::Result>> loads;
    for (AlbumInfo& album : AlbumDataWrapper::Map()) {  // also hidden albums: their songs are still listed
        album.ImageLargeIndex = 0;
        Album& known = albums_[&album];
        const auto load = [&](Picture& to, const WWWFile::DownloadPath& path) {
            if (path) loads.emplace_back(&to, WWWFile::LoadFrom_Ram_or_File_or_Location(path));
        };
        load(known.small, album.ImageSmallPath()), load(known.large[0], album.ImageLargePath());
        load(known.large[1], album.ImageLargePath2()), load(known.large[2], album.ImageLargePath3());
    }
    for (auto& [picture, load] : loads) {
        co_await host::Until([&] { return load->IsDone; });
        *picture = load->Texture;
    }
    for (auto& [album, known] : albums_) known.light = Blurred(known.small ? known.small : known.large[0]);
}

const Covers::Album& Covers::Of(const AlbumInfo* album) const {
    static const Album none;
    const auto found = albums_.find(album);
    return found == albums_.end() ? none : found->second;
}

}
