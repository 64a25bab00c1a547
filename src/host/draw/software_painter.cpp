/*
 * Paints quads on the processor and copies the result to an SDL window. Draw turns quads into
 * shapes, sorts these into square tiles with a hash each, and lets a thread pool paint the tiles,
 * skipping those of the window whose hash is unchanged. Show then copies the repainted tiles to
 * the window. Rows run from bottom to top in the painter, but from top to bottom in SDL. Show
 * relies on the size and tile layout set by the last Draw, so the window must be drawn after any
 * textures.
 */
#include "host/draw/pixel.h"
#include "host/draw/pixel_rows.h"
#include "host/draw/surface.h"
#include "host/draw/thread_pool.h"

#include <SDL2/SDL.h>
#include <sys/shm.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <cstring>
#include <unordered_map>
#include <utility>

// SDL sends the window's pixels to the X server through shared memory that every user of the computer could read. This
// replaces the system function to restrict access to the current user.
extern "C" int shmget(key_t key, size_t size, int flags) noexcept {
    // Calls the kernel directly, because calling shmget would only lead back here. For a private
    // segment, the permissions of group and others are cleared, so mode 0777 becomes 0700.
    // Requests with a key keep their flags.
    return int(syscall(SYS_shmget, key, size, key == IPC_PRIVATE ? flags & ~077 : flags));
}

namespace velmorine::host {
namespace {

// Width and height of a tile in pixels; small enough for the processor's cache.
constexpr int kTileSize = kMaxRowLength;

// A quad, or one of its two triangles if it has several colours or isn't a parallelogram on screen and in the texture.
struct Shape {
    // Points into the draw calls passed to Draw, so it is valid only until Draw returns.
    const ShaderState* state;
    Vec2 corners[4];
    int cornerCount;
    int left, bottom, right, top;  // bounding box of the visible part, in pixels; `right` and `top` are exclusive
    bool isAxisAligned, isOpaque;
    Texels textures[3];
    Surface* opacitySource = nullptr;  // the texture to check for transparent and opaque parts, or null
    LinearFunction u, v;               // texture coordinates at each pixel
    uint32_t color;
    LinearFunction colors[4];  // used instead of `color` if the corners have different colours
    bool hasOneColor;
    Rect clip;
    // Width in pixels of the fade along the edges of `clip`; zero means a hard edge.
    Vec2 softness;
    uint64_t hash;  // hash of everything that affects how the shape looks
};

struct Tile {
    std::vector<uint32_t> shapeIndices;  // indices of the shapes to paint in this tile, from back to front
    uint64_t hash = 0;                   // combined hash of these shapes; if it changes, the tile must be repainted
};

uint64_t CombineHash(uint64_t hash, uint64_t word) {
    // Multiplication carries bits only upwards, so the shift below brings the high bits back down.
    hash = (hash ^ word) * 0x9E3779B97F4A7C15;
    return hash ^ hash >> 29;
}

template <class T> uint64_t CombineHash(uint64_t hash, const T* values, size_t count) {
    // Reads raw bytes in words of 4, so the total size must be a multiple of 4. Values that are
    // equal but have different bits, such as 0 and -0, give different hashes.
    for (size_t i = 0; i < count * sizeof(T); i += 4) {
        uint32_t word;
        std::memcpy(&word, reinterpret_cast<const char*>(values) + i, 4);
        hash = CombineHash(hash, word);
    }
    return hash;
}

// Puts red into the lowest byte, so opaque red is 0xFF0000FF.
uint32_t PackColor(Color32 color) { return color.r | color.g << 8 | color.b << 16 | uint32_t(color.a) << 24; }
// Returns the first pixel whose centre isn't before `start`.
int FirstPixel(float start) { return std::ceil(start - 0.5f); }

// Returns the linear function that has the given values at the three points.
LinearFunction MakeLinearFunction(const Vec2 (&points)[3], double valueA, double valueB, double valueC) {
    // Solves two linear equations for the steps in x and y. The determinant is twice the signed
    // area of the triangle, so the points must not lie on one line. For points (0, 0), (10, 0),
    // (0, 10) and values 0, 1, 0 it is 100, which gives stepX = 0.1 and stepY = 0.
    const double abX = points[1].x - points[0].x, abY = points[1].y - points[0].y, acX = points[2].x - points[0].x,
                 acY = points[2].y - points[0].y;
    const double determinant = abX * acY - acX * abY;
    LinearFunction function{0, ((valueB - valueA) * acY - (valueC - valueA) * abY) / determinant,
                            ((valueC - valueA) * abX - (valueB - valueA) * acX) / determinant};
    function.atOrigin = valueA - function.stepX * points[0].x - function.stepY * points[0].y;
    return function;
}

// Returns the range of pixels that the shape covers in a row. The end is exclusive.
std::pair<int, int> PixelRange(const Shape& shape, int row) {
    // Doesn't look at the row, so the caller must stay between `bottom` and `top`.
    if (shape.isAxisAligned) return {shape.left, shape.right};
    const float y = row + 0.5f;
    // If no edge crosses the row, these values yield an end before the start, which callers treat
    // as uncovered.
    float minX = 1e9f, maxX = -1e9f;
    for (int i = 0; i < shape.cornerCount; ++i) {
        Vec2 lower = shape.corners[i], upper = shape.corners[(i + 1) % shape.cornerCount];
        // Adjacent shapes must calculate their common edge in the same way, or there could be gaps between them.
        if (lower.y > upper.y) std::swap(lower, upper);
        // An edge includes its lower end but not its upper one, so where one edge continues
        // another upwards, their common corner counts once. Horizontal edges never pass, which
        // avoids dividing by zero below.
        if (y < lower.y || y >= upper.y) continue;
        const float x = lower.x + (upper.x - lower.x) * ((y - lower.y) / (upper.y - lower.y));
        minX = std::min(minX, x), maxX = std::max(maxX, x);
    }
    // Both ends are rounded alike. If two shapes meet at x = 7.2, one ends before pixel 7 and the
    // other starts there, without gap or overlap.
    return {std::max(FirstPixel(minX), shape.left), std::min(FirstPixel(maxX), shape.right)};
}

// Computes `count` pixels of the shape, starting at x, y.
void ComputePixels(const Shape& shape, int x, int y, int count, uint32_t* output) {
    // Samples at pixel centres. `count` may be at most kMaxRowLength, and `output` needs room for
    // it rounded up to a multiple of eight, because Tint works in such groups.
    const double centerX = x + 0.5, centerY = y + 0.5;
    if (shape.state->shader == ShaderState::Solid) {
        std::fill_n(output, count, shape.hasOneColor ? shape.color : ~0u);
    } else if (shape.state->shader < ShaderState::Dissolve) {
        shape.textures[0].Read(shape.u(centerX, centerY), shape.v(centerX, centerY), shape.u.stepX, shape.v.stepX,
                               count, output);
    } else {
        for (int i = 0; i < count; ++i)
            output[i] = ShadePixel(*shape.state, shape.textures,
                                   {float(shape.u(centerX + i, centerY)), float(shape.v(centerX + i, centerY))});
    }
    uint32_t factors[kMaxRowLength + 8];
    if (!shape.hasOneColor) {
        // Each channel has a linear function of its own. Without clamping, a value slightly
        // outside the range could spill into the neighbouring channel.
        for (int i = 0; i < count; ++i) {
            factors[i] = 0;
            for (int channel = 0; channel < 4; ++channel)
                factors[i] |= uint32_t(std::clamp(shape.colors[channel](centerX + i, centerY), 0., 255.) + 0.5)
                              << 8 * channel;
        }
        rows::Tint(output, factors, count);
    } else if (shape.color != ~0u && shape.state->shader != ShaderState::Solid) {
        // Solid pixels already have the colour, and multiplying by white would change nothing.
        rows::Tint(output, shape.color, count);
    }
    if (shape.softness == Vec2{}) return;
    const auto fade = [](double position, float from, float end, float softness) {
        // Measures the distance to the nearer clip edge: 3 pixels at a softness of 10 give 0.3.
        // The minimum of 0.5 avoids dividing by zero. A pixel centre inside a whole-numbered edge
        // is at least 0.5 away from it, so softness 0 gives 1 there.
        return std::clamp(std::min(position - from, end - position) / std::max(softness, 0.5f), 0., 1.);
    };
    const double rowFade = fade(centerY, shape.clip.min.y, shape.clip.max.y, shape.softness.y) * 255;
    // Scales alpha like the colours, because Blend expects colours that are already multiplied by
    // alpha. A combined fade of 0.5 gives 128, or 0x80808080.
    for (int i = 0; i < count; ++i)
        factors[i] = 0x01010101 *
                     uint32_t(fade(centerX + i, shape.clip.min.x, shape.clip.max.x, shape.softness.x) * rowFade + 0.5);
    rows::Tint(output, factors, count);
}

class SoftwarePainter final : public Painter {
public:
    explicit SoftwarePainter(SDL_Window* window) : window_(window) {
        makesMipmaps = true;
        // On X11, SDL might otherwise draw the window through the graphics driver.
        if (SDL_GetCurrentVideoDriver() == std::string_view("x11")) SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        // SDL keeps the pointer to this object, so the destructor has to remove the same pair of
        // function and pointer.
        SDL_AddEventWatch(OnWindowEvent, this);
    }
    ~SoftwarePainter() override {
        makesMipmaps = false;
        SDL_DelEventWatch(OnWindowEvent, this);
    }

    unsigned CreateTexture(int width, int height, PixelFormat format) override {
        return StoreSurface({width, height, format});
    }
    unsigned CreateTexture(std::vector<Picture> mipmaps, int levels) override {
        // Keeps only the first picture, so `mipmaps` must not be empty.
        return StoreSurface({std::move(mipmaps[0]), levels});
    }

    void WritePixels(unsigned textureId, PixelFormat format, int x, int y, int width, int height,
                     const void* pixels) override {
        surfaces_.at(textureId).WritePixels(format, x, y, width, height, pixels);
    }

    void ReadPixels(unsigned textureId, Picture& picture) override {
        const Picture& source = textureId ? surfaces_.at(textureId).colors() : screen_;
        // If the sizes differ, the caller's picture stays as it was.
        if (source.width == picture.width && source.height == picture.height) picture.pixels = source.pixels;
    }

    void DeleteTextures(const std::vector<unsigned>& textureIds) override {
        for (unsigned textureId : textureIds) surfaces_.erase(textureId);
    }

    Vec2 WindowSize() const override {
        int width, height;
        SDL_GetWindowSize(window_, &width, &height);
        return {float(width), float(height)};
    }

    void Draw(std::span<const Vertex> vertices, std::span<const DrawCall> drawCalls, Vec2 targetSize,
              unsigned targetTextureId) override {
        width_ = targetSize.x, height_ = targetSize.y, tileColumnCount_ = (width_ + kTileSize - 1) / kTileSize;
        shapes_.clear();
        tiles_.resize(size_t(tileColumnCount_) * ((height_ + kTileSize - 1) / kTileSize));
        // The hash starts at 1 because `paintedHashes_` starts at 0. A tile without shapes
        // therefore still counts as changed at first and gets its background.
        for (Tile& tile : tiles_) tile.shapeIndices.clear(), tile.hash = 1;
        for (size_t i = 0; i < drawCalls.size(); ++i) {
            const uint64_t hash = HashOf(drawCalls[i].state);
            // A draw call ends where the next one begins, and the last one takes all remaining
            // quads, at four vertices each.
            const size_t end = i + 1 < drawCalls.size() ? drawCalls[i + 1].firstQuad : vertices.size() / 4;
            for (size_t quad = drawCalls[i].firstQuad; quad < end; ++quad)
                AddQuad(&vertices[quad * 4], drawCalls[i].state, hash);
        }

        Picture& target = targetTextureId ? surfaces_.at(targetTextureId).ChangePixels() : screen_;
        if (!targetTextureId && (target.width != width_ || target.height != height_)) {
            target = {width_, height_, std::vector<uint32_t>(size_t(width_) * height_)};
            paintedHashes_.assign(tiles_.size(), 0), isTileShown_.assign(tiles_.size(), 0);
        }
        changedTileIndices_.clear();
        // The hashes describe only the window, so a texture is repainted completely and leaves
        // them alone. For the window, exchange stores the new hash while comparing it with the old
        // one.
        for (size_t i = 0; i < tiles_.size(); ++i)
            if (targetTextureId || std::exchange(paintedHashes_[i], tiles_[i].hash) != tiles_[i].hash)
                changedTileIndices_.push_back(i);
        // Tiles don't overlap and painting only reads the shared lists, so no locks are needed.
        // Textures start out transparent, the window opaque black.
        threadPool_.Run(changedTileIndices_.size(),
                        [&](int i) { PaintTile(changedTileIndices_[i], target, targetTextureId ? 0 : 0xFF000000); });
        if (!targetTextureId)
            for (int tileIndex : changedTileIndices_) isTileShown_[tileIndex] = false;
    }

    void Show() override {
        SDL_Surface* const surface = SDL_GetWindowSurface(window_);
        // Skips the frame if the window is unavailable or has been resized since the frame was drawn.
        if (!surface || surface->w != width_ || surface->h != height_) return;
        // Clears the flag before copying, so an event that arrives meanwhile causes another full
        // copy next time. If the frame was skipped above, the flag stays set.
        if (mustShowWholeFrame_.exchange(false)) isTileShown_.assign(isTileShown_.size(), false);
        std::vector<SDL_Rect> changedRects;
        for (size_t i = 0; i < isTileShown_.size(); ++i) {
            if (std::exchange(isTileShown_[i], 1)) continue;
            const int left = i % tileColumnCount_ * kTileSize, bottom = i / tileColumnCount_ * kTileSize;
            const int width = std::min(kTileSize, width_ - left), height = std::min(kTileSize, height_ - bottom);
            // SDL counts rows from the top. In a window 100 pixels high, a tile 64 pixels high at
            // the bottom gets y = 100 - 0 - 64 = 36.
            const SDL_Rect rect{left, height_ - bottom - height, width, height};
            // Tiles come from left to right, so changed neighbours in a row can be joined into one
            // rectangle.
            SDL_Rect* const previousRect = changedRects.empty() ? nullptr : &changedRects.back();
            if (previousRect && previousRect->y == rect.y && previousRect->x + previousRect->w == left)
                previousRect->w += width;
            else changedRects.push_back(rect);
        }
        for (const SDL_Rect& rect : changedRects)
            for (int row = 0; row < rect.h; ++row) {
                const uint32_t* const source = &screen_.pixels[size_t(height_ - 1 - rect.y - row) * width_ + rect.x];
                const auto& format = *surface->format;
                auto* const destination = static_cast<uint8_t*>(surface->pixels) + (rect.y + row) * surface->pitch +
                                          rect.x * format.BytesPerPixel;
                // This layout has blue in the lowest byte, where `screen_` has red, so swapping
                // the two is enough. SDL converts to other layouts; its ABGR8888 means red in the
                // lowest byte.
                if (format.BytesPerPixel == 4 && format.Rmask == 0xFF0000 && format.Bmask == 0xFF)
                    std::transform(source, source + rect.w, reinterpret_cast<uint32_t*>(destination), SwapRedAndBlue);
                else
                    SDL_ConvertPixels(rect.w, 1, SDL_PIXELFORMAT_ABGR8888, source, rect.w * 4, format.format,
                                      destination, surface->pitch);
            }
        if (!changedRects.empty()) SDL_UpdateWindowSurfaceRects(window_, changedRects.data(), changedRects.size());
    }

    bool waitsForRefresh() const override { return false; }

private:
    // After any window event, Show() copies the whole frame again, because the window may have lost its contents.
    static int OnWindowEvent(void* self, SDL_Event* event) {
        // SDL may call this on whichever thread adds the event, so the flag has to be atomic. The
        // result is ignored for event watches.
        if (event->type == SDL_WINDOWEVENT) static_cast<SoftwarePainter*>(self)->mustShowWholeFrame_ = true;
        return 0;
    }

    unsigned StoreSurface(Surface surface) {
        // Numbers start at 1 and aren't used again after a deletion, so 0 remains free for the
        // window.
        surfaces_.emplace(++lastTextureId_, std::move(surface));
        return lastTextureId_;
    }

    uint64_t HashOf(const ShaderState& state) const {
        // Includes the version of each texture as well as its number, because the pixels can
        // change under the same number. Textures that don't exist are left out.
        uint64_t hash = CombineHash(state.shader, state.isOpaque);
        for (unsigned textureId : state.textures)
            if (const auto found = surfaces_.find(textureId); found != surfaces_.end())
                hash = CombineHash(CombineHash(hash, textureId), found->second.version());
        return CombineHash(CombineHash(hash, &state.parts, 1), &state.values, 1);
    }

    void AddQuad(const Vertex* quad, const ShaderState& state, uint64_t hash) {
        hash = CombineHash(hash, quad, 4);
        const auto changesLinearly = [&](auto field) {
            // In a parallelogram, the diagonals have the same midpoint, so both pairs of opposite
            // corners have equal sums. Corners (0, 0), (10, 0), (10, 10), (0, 10) give (10, 10)
            // twice. With the third corner at (12, 10), the sums are (12, 10) and (10, 10), so the
            // quad is split. The tolerance allows for rounding.
            const Vec2 diagonalSum = quad[0].*field + quad[2].*field,
                       otherDiagonalSum = quad[1].*field + quad[3].*field;
            return std::abs(diagonalSum.x - otherDiagonalSum.x) + std::abs(diagonalSum.y - otherDiagonalSum.y) <
                   1e-4f * (1 + std::abs(diagonalSum.x));
        };
        if (changesLinearly(&Vertex::position) && changesLinearly(&Vertex::uv) && quad[0].color == quad[1].color &&
            quad[0].color == quad[2].color && quad[0].color == quad[3].color)
            return AddShape({quad[0], quad[1], quad[2], quad[3]}, 4, state, hash);
        AddShape({quad[0], quad[1], quad[2]}, 3, state, hash);
        AddShape({quad[0], quad[2], quad[3]}, 3, state, hash);
    }

    void AddShape(const std::array<Vertex, 4>& corners, int cornerCount, const ShaderState& state, uint64_t hash) {
        const Vertex& first = corners[0];
        Rect bounds{first.position, first.position};
        for (int i = 1; i < cornerCount; ++i) bounds = bounds.ExtendedTo(corners[i].position);
        const auto& [left, bottom, right, top] = first.clip;
        Shape shape{.state = &state, .cornerCount = cornerCount, .hash = hash};
        // Limits the coordinates before they become ints, because converting a float that is too
        // large for an int is undefined. The margin of one pixel lies outside the picture, so it
        // doesn't alter the result.
        shape.left = std::max({0, int(left), FirstPixel(std::max(bounds.min.x, -1.f))});
        shape.bottom = std::max({0, int(bottom), FirstPixel(std::max(bounds.min.y, -1.f))});
        shape.right = std::min({width_, int(right), FirstPixel(std::min(bounds.max.x, width_ + 1.f))});
        shape.top = std::min({height_, int(top), FirstPixel(std::min(bounds.max.y, height_ + 1.f))});
        const Vec2 points[] = {corners[0].position, corners[1].position, corners[2].position};
        const Vec2 edgeA = points[1] - points[0], edgeB = points[2] - points[0];
        // The product is the determinant that MakeLinearFunction divides by, so shapes with almost
        // no area must be dropped here.
        if (shape.left >= shape.right || shape.bottom >= shape.top ||
            std::abs(edgeA.x * edgeB.y - edgeB.x * edgeA.y) < 1e-6f)
            return;

        // Three corners are enough even for a quad, because AddQuad passes four only if the values
        // change linearly.
        const auto interpolate = [&](auto value) { return MakeLinearFunction(points, value(0), value(1), value(2)); };
        shape.u = interpolate([&](int i) { return corners[i].uv.x; });
        shape.v = interpolate([&](int i) { return corners[i].uv.y; });
        Rect uvBounds{first.uv, first.uv};
        for (int i = 1; i < cornerCount; ++i) uvBounds = uvBounds.ExtendedTo(corners[i].uv);
        bool isOpaque = true;
        for (int i = 0; i < 3; ++i) {
            const auto found = surfaces_.find(state.textures[i]);
            if (found == surfaces_.end()) continue;
            Surface& surface = found->second;
            // For special shaders, the coordinates are relative to the part of the texture that the shader uses.
            const bool isPlainTexture = state.shader < ShaderState::Dissolve;
            const Vec2 usedPart = isPlainTexture ? Vec2{1, 1}
                                  : i            ? Vec2{state.parts[i][2], state.parts[i][3]}
                                                 : Vec2{state.parts[3][2], state.parts[3][3]};
            const double width = surface.width() * usedPart.x, height = surface.height() * usedPart.y;
            // Passes the number of texels per pixel in whichever direction is denser. A texture
            // 512 texels wide, drawn 128 pixels wide, gives 4.
            shape.textures[i] = surface.GetTexels(std::max(std::hypot(shape.u.stepX * width, shape.v.stepX * height),
                                                           std::hypot(shape.u.stepY * width, shape.v.stepY * height)),
                                                  isPlainTexture ? uvBounds : Rect{{0, 0}, {1, 1}});
            isOpaque &= isPlainTexture && surface.isOpaque();
            if (state.shader < ShaderState::Solid && shape.textures[i].colors) shape.opacitySource = &surface;
        }
        // Converts the coordinates from fractions to texels of the chosen mipmap: 0.5 in a width
        // of 256 becomes 128. This must follow GetTexels, which needs the unscaled steps and
        // determines the size.
        if (state.shader < ShaderState::Solid)
            for (auto [coordinate, size] :
                 {std::pair{&shape.u, shape.textures[0].width}, {&shape.v, shape.textures[0].height}})
                coordinate->atOrigin *= size, coordinate->stepX *= size, coordinate->stepY *= size;

        shape.color = PackColor(first.color);
        shape.hasOneColor = cornerCount == 4 || (corners[1].color == first.color && corners[2].color == first.color);
        for (int channel = 0; channel < 4 && !shape.hasOneColor; ++channel)
            shape.colors[channel] =
                interpolate([&](int i) { return PackColor(corners[i].color) >> 8 * channel & 255; });
        shape.clip = {{float(left), float(bottom)}, {float(right), float(top)}};
        shape.softness = {float(first.softness[0]), float(first.softness[1])};
        // Opaque shapes are painted without blending and can hide those below, so a translucent
        // colour or a soft edge rules this out.
        shape.isOpaque = isOpaque && shape.hasOneColor && first.color.a == 255 && shape.softness == Vec2{};
        for (int i = 0; i < cornerCount; ++i) shape.corners[i] = corners[i].position;
        // Compares exactly, because PixelRange then uses the bounding box instead of the edges.
        shape.isAxisAligned = cornerCount == 4 && ((edgeA.x == 0 && points[1].y == points[2].y) ||
                                                   (edgeA.y == 0 && points[1].x == points[2].x));
        // Must come before AddToTiles, which refers to the shape by the last index.
        shapes_.push_back(shape);
        AddToTiles(shape);
    }

    void AddToTiles(const Shape& shape) {
        for (int row = shape.bottom / kTileSize; row * kTileSize < shape.top; ++row)
            for (int column = shape.left / kTileSize; column * kTileSize < shape.right; ++column) {
                Tile& tile = tiles_[size_t(row) * tileColumnCount_ + column];
                const int left = column * kTileSize, right = std::min(left + kTileSize, width_);
                const int bottom = row * kTileSize, top = std::min(bottom + kTileSize, height_);
                const auto opacity = OpacityIn(shape, left, bottom, right, top);
                if (opacity == Surface::Transparent) continue;
                const auto fillsRow = [&](int pixelRow) {
                    const auto [from, to] = PixelRange(shape, pixelRow);
                    return from <= left && to >= right;
                };
                // Shapes are convex, so one that fills the first and last rows of a tile also
                // fills those in between.
                const bool hidesLowerShapes = opacity == Surface::Opaque && shape.bottom <= bottom &&
                                              shape.top >= top && fillsRow(bottom) && fillsRow(top - 1);
                // Starts the tile over, so that changes to hidden shapes don't cause a repaint.
                if (hidesLowerShapes) tile.shapeIndices.clear(), tile.hash = 1;
                tile.shapeIndices.push_back(shapes_.size() - 1);
                tile.hash = CombineHash(tile.hash, shape.hash);
            }
    }

    // Returns whether the part of the shape inside this area is certainly Transparent or Opaque. If neither is certain,
    // returns Partial.
    static Surface::Opacity OpacityIn(const Shape& shape, int left, int bottom, int right, int top) {
        if (shape.isOpaque) return Surface::Opaque;
        if (!shape.opacitySource) return Surface::Partial;
        left = std::max(left, shape.left), right = std::min(right, shape.right);
        bottom = std::max(bottom, shape.bottom), top = std::min(top, shape.top);
        const double halfWidth = (right - left) * 0.5, halfHeight = (top - bottom) * 0.5;
        const auto texelRange = [&](const LinearFunction& coordinate, int fullSize, int mipmapSize) {
            // A linear function has its extremes at the corners of the area, equally far from the
            // value in the middle. With a texture 512 wide, a mipmap 128 wide, a middle of 50 and
            // a half range of 8 + 2, the result is 40 * 4 = 160 to 60 * 4 = 240.
            const double scale = double(fullSize) / mipmapSize,
                         middle = coordinate(left + halfWidth, bottom + halfHeight);
            // Adds 2, because filtering also reads neighbouring texels.
            const double halfRange =
                std::abs(coordinate.stepX) * halfWidth + std::abs(coordinate.stepY) * halfHeight + 2;
            return std::pair{float((middle - halfRange) * scale), float((middle + halfRange) * scale)};
        };
        const auto [fromX, toX] = texelRange(shape.u, shape.opacitySource->width(), shape.textures[0].width);
        const auto [fromY, toY] = texelRange(shape.v, shape.opacitySource->height(), shape.textures[0].height);
        const auto opacity = shape.opacitySource->OpacityOf({{fromX, fromY}, {toX, toY}});
        // Colour and softness can make opaque texels translucent, but transparent ones stay
        // transparent.
        const bool canBeOpaque = shape.hasOneColor && shape.color >> 24 == 255 && shape.softness == Vec2{};
        return opacity == Surface::Opaque && !canBeOpaque ? Surface::Partial : opacity;
    }

    void PaintTile(int tileIndex, Picture& target, uint32_t backgroundColor) const {
        const int left = tileIndex % tileColumnCount_ * kTileSize, bottom = tileIndex / tileColumnCount_ * kTileSize;
        const int right = std::min(left + kTileSize, width_), top = std::min(bottom + kTileSize, height_);
        // The extra elements take in what Tint and Blend write beyond the end of a row, up to the
        // next multiple of eight.
        uint32_t pixels[kTileSize * kTileSize + 8], shapePixels[kMaxRowLength + 8];
        std::fill_n(pixels, kTileSize * kTileSize, backgroundColor);
        for (const uint32_t shapeIndex : tiles_[tileIndex].shapeIndices) {
            const Shape& shape = shapes_[shapeIndex];
            for (int y = std::max(bottom, shape.bottom); y < std::min(top, shape.top); ++y) {
                auto [from, to] = PixelRange(shape, y);
                from = std::max(from, left);
                const int count = std::min(to, right) - from;
                if (count <= 0) continue;
                uint32_t* const output = &pixels[(y - bottom) * kTileSize + from - left];
                ComputePixels(shape, from, y, count, shapePixels);
                if (shape.isOpaque) {
                    std::copy_n(shapePixels, count, output);
                } else {
                    // Blend rounds the count up, so 13 pixels become 16. Zeros for the extra ones
                    // keep it from altering pixels further right, which may belong to the next row
                    // of the tile.
                    std::fill_n(shapePixels + count, 7, 0);
                    rows::Blend(shapePixels, output, count);
                }
            }
        }
        // Tiles at the right and top edges can be cut off, so only the part inside the picture is
        // copied.
        for (int y = bottom; y < top; ++y)
            std::copy_n(&pixels[(y - bottom) * kTileSize], right - left, &target.pixels[size_t(y) * width_ + left]);
    }

    SDL_Window* window_;
    std::unordered_map<unsigned, Surface> surfaces_;
    unsigned lastTextureId_ = 0;

    // Rows run from bottom to top, with red in the lowest byte of each pixel.
    Picture screen_;
    // Hash of what was last painted in each tile of the window. Tiles whose hash hasn't changed are skipped.
    std::vector<uint64_t> paintedHashes_;
    std::vector<char> isTileShown_;  // whether the window already shows the current contents of each tile
    // Starts as true, so the first frame shown is copied completely.
    std::atomic<bool> mustShowWholeFrame_ = true;

    ThreadPool threadPool_;
    int width_ = 0, height_ = 0, tileColumnCount_ = 0;
    // Tiles refer to these by index, which stays valid when the growing vector moves its elements.
    std::vector<Shape> shapes_;
    std::vector<Tile> tiles_;
    std::vector<int> changedTileIndices_;
};

}

// The painter doesn't own the window, which must exist for as long as the painter is used.
std::unique_ptr<Painter> MakeSoftwarePainter(SDL_Window* window) { return std::make_unique<SoftwarePainter>(window); }

}
