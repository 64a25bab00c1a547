/*
 * Paints quads on the CPU and copies the result to the window, skipping the window's tiles that
 * still look the same. Draw() has Add() turn quads into shapes, and Place() enters these into the
 * lists and hashes of the tiles they may touch; Paint() then fills the chosen tiles row by row
 * with Look(). The window's image stays in screen_, from which Show() copies the tiles that the
 * window lacks. Show() uses the width_, height_ and columns_ of the last Draw(), so that call must
 * have had the window as its target.
 */
#include "host/draw/crew.h"
#include "host/draw/pixel.h"
#include "host/draw/pixel_rows.h"
#include "host/draw/surface.h"

#include <SDL2/SDL.h>
#include <sys/shm.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <cstring>
#include <unordered_map>
#include <utility>

// SDL shares the window's pixels with the desktop through shared memory, which all users of the machine could read and
// change. This function replaces the system's, and only gives access to the current user.
extern "C" int shmget(key_t key, size_t size, int flags) noexcept {
    // IPC_PRIVATE makes a new segment, so its permissions can be narrowed here, for example from
    // 0777 to 0700. Other keys may name an existing segment and keep their flags.
    return int(syscall(SYS_shmget, key, size, key == IPC_PRIVATE ? flags & ~077 : flags));
}

namespace velmorine::host {
namespace {

constexpr int kTile = kRow;  // pixels per side; small enough to stay in the core's cache while it is painted

// A quad or, if its texture or colour doesn't change linearly across it, one of its two triangles.
struct Shape {
    // Points into the calls given to Draw(), so shapes are only usable until Draw() returns.
    const ShaderUse* use;
    Vec2 corners[4];
    int count;
    // The right and top ends are exclusive: left 3 and right 5 mean the pixels 3 and 4.
    int left, bottom, right, top;  // the pixels that it can cover
    bool isUpright, isOpaque;
    Texels textures[3];
    Surface* sprite = nullptr;  // its texture, unless it has a special shader
    Slope u, v;                 // in texels; for special shaders, the position in the sprite from 0 to 1
    uint32_t color;
    Slope colors[4];  // used instead of `color` if the corners differ
    bool isEven;      // all corners have the same colour
    Rect clip;
    Vec2 softness;
    uint64_t hash;  // of everything that affects its look
};

struct Tile {
    std::vector<uint32_t> shapes;  // indices of the visible shapes, from back to front
    uint64_t hash = 0;             // of these shapes
};

// The multiplication only carries changes towards higher bits, so the shift brings them back down.
// The result depends on the order of the words, which matters because shapes are painted in order.
uint64_t Mixed(uint64_t hash, uint64_t word) {
    hash = (hash ^ word) * 0x9E3779B97F4A7C15;
    return hash ^ hash >> 29;
}

// Hashes the raw bytes in steps of four. The size of T must be a multiple of four, and T can't
// have uninitialised padding, or equal values would get different hashes.
template <class T> uint64_t Mixed(uint64_t hash, const T* values, size_t count) {
    for (size_t i = 0; i < count * sizeof(T); i += 4) {
        uint32_t word;
        std::memcpy(&word, reinterpret_cast<const char*>(values) + i, 4);
        hash = Mixed(hash, word);
    }
    return hash;
}

uint32_t Packed(Color32 color) { return color.r | color.g << 8 | color.b << 16 | uint32_t(color.a) << 24; }
int FirstPixel(float at) { return std::ceil(at - 0.5f); }  // the first one whose centre isn't before `at`

// The slope that has the values a, b and c in three corners.
Slope Through(const Vec2 (&at)[3], double a, double b, double c) {
    // Solves the two linear equations for the edges from the first corner. The area must not be 0,
    // which Add() checks before it calls this.
    const double bx = at[1].x - at[0].x, by = at[1].y - at[0].y, cx = at[2].x - at[0].x, cy = at[2].y - at[0].y;
    const double area = bx * cy - cx * by;
    // With corners (0, 0), (10, 0) and (0, 5) and values 0, 20 and 0, the area is 50, x is 20 * 5
    // / 50 = 2 and y is 0.
    Slope slope{0, ((b - a) * cy - (c - a) * by) / area, ((c - a) * bx - (b - a) * cx) / area};
    slope.at = a - slope.x * at[0].x - slope.y * at[0].y;
    return slope;
}

// The range of pixels in a row that are inside the shape.
std::pair<int, int> Across(const Shape& shape, int row) {
    if (shape.isUpright) return {shape.left, shape.right};
    const float y = row + 0.5f;
    // If no edge crosses the row, these values stay and give a range that ends before it starts,
    // which Paint() skips.
    float from = 1e9f, to = -1e9f;
    for (int i = 0; i < shape.count; ++i) {
        Vec2 low = shape.corners[i], high = shape.corners[(i + 1) % shape.count];
        if (low.y > high.y) std::swap(low, high);  // neighbouring shapes must get the same result for a shared edge
        // The upper end is excluded, so a corner between two edges isn't counted for both.
        // Horizontal edges never pass this test, which also avoids a division by zero below.
        if (y < low.y || y >= high.y) continue;
        const float x = low.x + (high.x - low.x) * ((y - low.y) / (high.y - low.y));
        from = std::min(from, x), to = std::max(to, x);
    }
    return {std::max(FirstPixel(from), shape.left), std::min(FirstPixel(to), shape.right)};
}

// Computes `count` pixels of the shape, starting at x, y.
void Look(const Shape& shape, int x, int y, int count, uint32_t* to) {
    const double px = x + 0.5, py = y + 0.5;
    if (shape.use->shader == ShaderUse::Solid) {
        // With differing corner colours, the row starts out white, and the tint below then gives
        // it the exact colours.
        std::fill_n(to, count, shape.isEven ? shape.color : ~0u);
    } else if (shape.use->shader < ShaderUse::Dissolve) {
        shape.textures[0].Read(shape.u(px, py), shape.v(px, py), shape.u.x, shape.v.x, count, to);
    } else {
        for (int i = 0; i < count; ++i)
            to[i] = Shade(*shape.use, shape.textures, {float(shape.u(px + i, py)), float(shape.v(px + i, py))});
    }
    // Holds one factor per channel for each pixel, first for the corner colours and then again for
    // the soft edges.
    uint32_t parts[kRow + 8];
    if (!shape.isEven) {
        for (int i = 0; i < count; ++i) {
            parts[i] = 0;
            for (int c = 0; c < 4; ++c)
                parts[i] |= uint32_t(std::clamp(shape.colors[c](px + i, py), 0., 255.) + 0.5) << 8 * c;
        }
        rows::Tint(to, parts, count);
    } else if (shape.color != ~0u && shape.use->shader != ShaderUse::Solid) {
        // Tinting with white would change nothing, and a solid row already has its colour, which
        // would otherwise be multiplied in twice.
        rows::Tint(to, shape.color, count);
    }
    if (shape.softness == Vec2{}) return;
    const auto fade = [](double at, float from, float end, float softness) {
        // Uses the distance to the nearer edge. Without softness the divisor is 0.5, so each pixel
        // inside gets the full 1, as its centre is at least 0.5 from the clip's whole-numbered
        // edges.
        return std::clamp(std::min(at - from, end - at) / std::max(softness, 0.5f), 0., 1.);
    };
    const double ofRow = fade(py, shape.clip.min.y, shape.clip.max.y, shape.softness.y) * 255;
    // The same factor goes into all four bytes, since colours are already multiplied by alpha.
    // With an edge at 10 and a softness of 4, the pixel centre 12.5 gives 2.5 / 4 = 0.625, or 159
    // of 255 in a row that isn't faded itself.
    for (int i = 0; i < count; ++i)
        parts[i] =
            0x01010101 * uint32_t(fade(px + i, shape.clip.min.x, shape.clip.max.x, shape.softness.x) * ofRow + 0.5);
    rows::Tint(to, parts, count);
}

class OwnPainter final : public Painter {
public:
    explicit OwnPainter(SDL_Window* window) : window_(window) {
        makesCopies = true;
        if (SDL_GetCurrentVideoDriver() == std::string_view("x11"))  // otherwise SDL would use a graphics driver here
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        // SDL keeps this pointer, so the destructor must remove the watch before the object is
        // gone.
        SDL_AddEventWatch(Watch, this);
    }
    ~OwnPainter() override {
        makesCopies = false;
        SDL_DelEventWatch(Watch, this);
    }

    unsigned Make(int width, int height, PixelFormat format) override { return Keep({width, height, format}); }
    // Uses only the first picture, so the list can't be empty. This fits makesCopies, which the
    // constructor sets.
    unsigned Make(std::vector<Picture> copies, int levels) override { return Keep({std::move(copies[0]), levels}); }

    void Fill(unsigned texture, PixelFormat format, int x, int y, int width, int height, const void* pixels) override {
        surfaces_.at(texture).Fill(format, x, y, width, height, pixels);
    }

    void Read(unsigned texture, Picture& into) override {
        const Picture& from = texture ? surfaces_.at(texture).colors() : screen_;
        // A picture of a different size is left as it was.
        if (from.width == into.width && from.height == into.height) into.pixels = from.pixels;
    }

    void Free(const std::vector<unsigned>& textures) override {
        for (unsigned each : textures) surfaces_.erase(each);
    }

    Vec2 Size() const override {
        int width, height;
        SDL_GetWindowSize(window_, &width, &height);
        return {float(width), float(height)};
    }

    void Draw(std::span<const Vertex> vertices, std::span<const DrawCall> calls, Vec2 size, unsigned into) override {
        // Rounds up, so that a partial tile at the right edge counts as a column; the rows of
        // tiles below do the same.
        width_ = size.x, height_ = size.y, columns_ = (width_ + kTile - 1) / kTile;
        shapes_.clear();
        tiles_.resize(size_t(columns_) * ((height_ + kTile - 1) / kTile));
        // Clearing keeps the memory of the lists for the next frame. The hash starts at 1 because
        // seen_ uses 0 for tiles that were never painted, so even an empty tile is painted once.
        for (Tile& tile : tiles_) tile.shapes.clear(), tile.hash = 1;
        for (size_t i = 0; i < calls.size(); ++i) {
            const uint64_t hash = HashOf(calls[i].use);
            // A call's quads end where those of the next call begin, and the last call takes all
            // that remain. The calls must therefore be sorted by firstQuad.
            const size_t end = i + 1 < calls.size() ? calls[i + 1].firstQuad : vertices.size() / 4;
            for (size_t quad = calls[i].firstQuad; quad < end; ++quad) Add(&vertices[quad * 4], calls[i].use, hash);
        }

        // Paint() writes rows that are width_ pixels apart, so a target texture must have the
        // given size.
        Picture& target = into ? surfaces_.at(into).Change() : screen_;
        if (!into && (target.width != width_ || target.height != height_)) {
            target = {width_, height_, std::vector<uint32_t>(size_t(width_) * height_)};
            // The new picture has none of the old contents, so every tile must be painted and
            // shown again.
            seen_.assign(tiles_.size(), 0), isShown_.assign(tiles_.size(), 0);
        }
        todo_.clear();
        // Textures are painted completely. Checking `into` first also keeps their tiles from
        // overwriting the hashes in seen_, which describe the window.
        for (size_t i = 0; i < tiles_.size(); ++i)
            if (into || std::exchange(seen_[i], tiles_[i].hash) != tiles_[i].hash) todo_.push_back(i);
        // Each call of Paint() writes only to its own tile and changes no members, so the calls
        // don't depend on each other's order. Textures start out transparent, the window opaque
        // black.
        crew_.Do(todo_.size(), [&](int i) { Paint(todo_[i], target, into ? 0 : 0xFF000000); });
        if (!into)
            for (int tile : todo_) isShown_[tile] = false;
    }

    void Show() override {
        SDL_Surface* const surface = SDL_GetWindowSurface(window_);
        // Returning before any flag changes means that no update is lost: the tiles stay marked
        // until a later call can copy them.
        if (!surface || surface->w != width_ || surface->h != height_) return;  // the window was just resized
        // The flag is reset before copying, so an event that arrives in the meantime sets it again
        // and the next call copies everything.
        if (isUncovered_.exchange(false)) isShown_.assign(isShown_.size(), false);
        std::vector<SDL_Rect> changed;
        for (size_t i = 0; i < isShown_.size(); ++i) {
            if (std::exchange(isShown_[i], 1)) continue;
            const int left = i % columns_ * kTile, bottom = i / columns_ * kTile;
            const int width = std::min(kTile, width_ - left), height = std::min(kTile, height_ - bottom);
            // SDL counts rows from the top. In a window 100 pixels high, a tile with bottom 0 and
            // height 40 gets y = 60.
            const SDL_Rect rect{left, height_ - bottom - height, width, height};
            // Neighbouring tiles in the same row of tiles are joined, so that SDL gets fewer
            // rectangles.
            SDL_Rect* const last = changed.empty() ? nullptr : &changed.back();
            if (last && last->y == rect.y && last->x + last->w == left) last->w += width;
            else changed.push_back(rect);
        }
        for (const SDL_Rect& rect : changed)
            for (int row = 0; row < rect.h; ++row) {
                // Turns the row back into one counted from the bottom: with height 100 and y = 60,
                // row 0 reads row 39 of screen_, the top row of that tile.
                const uint32_t* const from = &screen_.pixels[size_t(height_ - 1 - rect.y - row) * width_ + rect.x];
                const auto& format = *surface->format;
                auto* const to = static_cast<uint8_t*>(surface->pixels) + (rect.y + row) * surface->pitch +
                                 rect.x * format.BytesPerPixel;
                // The common layout with blue in the lowest byte only needs two channels swapped.
                // Any other layout goes through SDL, one row at a time because the rows are in
                // reverse order.
                if (format.BytesPerPixel == 4 && format.Rmask == 0xFF0000 && format.Bmask == 0xFF)
                    std::transform(from, from + rect.w, reinterpret_cast<uint32_t*>(to), Swapped);
                else
                    SDL_ConvertPixels(rect.w, 1, SDL_PIXELFORMAT_ABGR8888, from, rect.w * 4, format.format, to,
                                      surface->pitch);
            }
        if (!changed.empty()) SDL_UpdateWindowSurfaceRects(window_, changed.data(), changed.size());
    }

    bool waits() const override { return false; }

private:
    static int Watch(void* self, SDL_Event* event) {  // the window may have lost its contents
        // SDL may call this on another thread, so it only sets an atomic flag and leaves the work
        // to Show().
        if (event->type == SDL_WINDOWEVENT) static_cast<OwnPainter*>(self)->isUncovered_ = true;
        return 0;
    }

    unsigned Keep(Surface surface) {
        // Counting starts at 1, as 0 stands for the window or no texture. Numbers of freed
        // textures aren't handed out again, so an old hash doesn't match a new texture by its
        // number.
        surfaces_.emplace(++last_, std::move(surface));
        return last_;
    }

    uint64_t HashOf(const ShaderUse& use) const {
        uint64_t hash = Mixed(use.shader, use.opaque);
        // The version is included so that tiles are painted again when a texture's version
        // changes, even if the quads stay the same.
        for (unsigned texture : use.textures)
            if (const auto found = surfaces_.find(texture); found != surfaces_.end())
                hash = Mixed(Mixed(hash, texture), found->second.version());
        return Mixed(Mixed(hash, &use.parts, 1), &use.values, 1);
    }

    void Add(const Vertex* quad, const ShaderUse& use, uint64_t hash) {
        hash = Mixed(hash, quad, 4);
        const auto isEven = [&](auto field) {
            // Opposite corners have equal sums exactly in a parallelogram, where three corners
            // determine the fourth. With x values 0, 0, 10 and 10 both sums are 10; if the third
            // becomes 12, they are 12 and 10, and the quad is split. The tolerance grows with the
            // coordinates to allow for rounding.
            const Vec2 ends = quad[0].*field + quad[2].*field, others = quad[1].*field + quad[3].*field;
            return std::abs(ends.x - others.x) + std::abs(ends.y - others.y) < 1e-4f * (1 + std::abs(ends.x));
        };
        if (isEven(&Vertex::at) && isEven(&Vertex::uv) && quad[0].color == quad[1].color &&
            quad[0].color == quad[2].color && quad[0].color == quad[3].color)
            return Add({quad[0], quad[1], quad[2], quad[3]}, 4, use, hash);
        // Both triangles use the diagonal from corner 0 to corner 2, and Across() computes the
        // same crossing for both, so there is neither a gap nor an overlap.
        Add({quad[0], quad[1], quad[2]}, 3, use, hash);
        Add({quad[0], quad[2], quad[3]}, 3, use, hash);
    }

    void Add(const std::array<Vertex, 4>& corners, int count, const ShaderUse& use, uint64_t hash) {
        const Vertex& first = corners[0];
        Rect bounds{first.at, first.at};
        for (int i = 1; i < count; ++i) bounds = bounds.Around(corners[i].at);
        const auto& [left, bottom, right, top] = first.clip;
        Shape shape{.use = &use, .count = count, .hash = hash};
        // Bounds from 10.2 to 20.6 give left 10 and right 21, as the centres 10.5 to 20.5 are
        // inside. The limits one pixel outside the target don't affect the result, which is cut to
        // the target anyway.
        shape.left = std::max({0, int(left), FirstPixel(std::max(bounds.min.x, -1.f))});
        shape.bottom = std::max({0, int(bottom), FirstPixel(std::max(bounds.min.y, -1.f))});
        shape.right = std::min({width_, int(right), FirstPixel(std::min(bounds.max.x, width_ + 1.f))});
        shape.top = std::min({height_, int(top), FirstPixel(std::min(bounds.max.y, height_ + 1.f))});
        const Vec2 at[] = {corners[0].at, corners[1].at, corners[2].at};
        const Vec2 a = at[1] - at[0], b = at[2] - at[0];
        // Besides invisible shapes, this drops those with almost no area, by which Through() would
        // have to divide.
        if (shape.left >= shape.right || shape.bottom >= shape.top || std::abs(a.x * b.y - b.x * a.y) < 1e-6f) return;

        const auto through = [&](auto value) { return Through(at, value(0), value(1), value(2)); };
        // Three corners are enough even for a quad, because only parallelograms get here with
        // four.
        shape.u = through([&](int i) { return corners[i].uv.x; });
        shape.v = through([&](int i) { return corners[i].uv.y; });
        Rect read{first.uv, first.uv};
        for (int i = 1; i < count; ++i) read = read.Around(corners[i].uv);
        bool isOpaque = true;
        for (int i = 0; i < 3; ++i) {
            const auto found = surfaces_.find(use.textures[i]);
            if (found == surfaces_.end()) continue;
            Surface& surface = found->second;
            // A special shader only uses a part of each texture, which affects the scale.
            const bool isCopy = use.shader < ShaderUse::Dissolve;
            const Vec2 part = isCopy ? Vec2{1, 1}
                              : i    ? Vec2{use.parts[i][2], use.parts[i][3]}
                                     : Vec2{use.parts[3][2], use.parts[3][3]};
            const double width = surface.width() * part.x, height = surface.height() * part.y;
            // The first argument is the number of texels per pixel, for the direction in which it
            // is larger. A texture 400 texels wide that is drawn 100 pixels wide has u.x = 0.01
            // and gives 4. This needs u and v as fractions, so they are only converted to texels
            // after the loop.
            shape.textures[i] = surface.Read(std::max(std::hypot(shape.u.x * width, shape.v.x * height),
                                                      std::hypot(shape.u.y * width, shape.v.y * height)),
                                             isCopy ? read : Rect{{0, 0}, {1, 1}});
            isOpaque &= isCopy && surface.isOpaque();
            if (use.shader < ShaderUse::Solid && shape.textures[i].colors) shape.sprite = &surface;
        }
        // The texels returned by Read() can have a different size than the surface, so their own
        // size is used here.
        if (use.shader < ShaderUse::Solid)
            for (auto [slope, size] :
                 {std::pair{&shape.u, shape.textures[0].width}, {&shape.v, shape.textures[0].height}})
                slope->at *= size, slope->x *= size, slope->y *= size;

        shape.color = Packed(first.color);
        shape.isEven = count == 4 || (corners[1].color == first.color && corners[2].color == first.color);
        for (int c = 0; c < 4 && !shape.isEven; ++c)
            shape.colors[c] = through([&](int i) { return Packed(corners[i].color) >> 8 * c & 255; });
        shape.clip = {{float(left), float(bottom)}, {float(right), float(top)}};
        shape.softness = {float(first.softness[0]), float(first.softness[1])};
        shape.isOpaque = isOpaque && shape.isEven && first.color.a == 255 && shape.softness == Vec2{};
        for (int i = 0; i < count; ++i) shape.corners[i] = corners[i].at;
        // For such a rectangle every row has the same ends, so Across() can return left and right
        // without looking at the edges. The comparisons are exact, and the slightest rotation
        // takes the slower way.
        shape.isUpright = count == 4 && ((a.x == 0 && at[1].y == at[2].y) || (a.y == 0 && at[1].x == at[2].x));
        // Place() takes the last index in shapes_ as that of this shape, so it must be added
        // first.
        shapes_.push_back(shape);
        Place(shape);
    }

    void Place(const Shape& shape) {
        // Goes through all tiles in the bounding box. A slanted shape may miss some of them, which
        // only costs time, since Across() then returns empty ranges.
        for (int y = shape.bottom / kTile; y * kTile < shape.top; ++y)
            for (int x = shape.left / kTile; x * kTile < shape.right; ++x) {
                Tile& tile = tiles_[size_t(y) * columns_ + x];
                const int left = x * kTile, right = std::min(left + kTile, width_);
                const int bottom = y * kTile, top = std::min(bottom + kTile, height_);
                const auto cover = CoverIn(shape, left, bottom, right, top);
                if (cover == Surface::Clear) continue;
                const auto isFilled = [&](int row) {
                    const auto [from, to] = Across(shape, row);
                    return from <= left && to >= right;
                };
                // Shapes are convex, so one that fills the first and the last row of a tile also
                // fills all rows between them.
                const bool hidesAll = cover == Surface::Full && shape.bottom <= bottom && shape.top >= top &&
                                      isFilled(bottom) && isFilled(top - 1);
                // Everything painted so far in this tile is hidden. Restarting the hash as well
                // means that changes behind the shape don't cause the tile to be painted again.
                if (hidesAll) tile.shapes.clear(), tile.hash = 1;
                tile.shapes.push_back(shapes_.size() - 1);
                tile.hash = Mixed(tile.hash, shape.hash);
            }
    }

    // How much the shape hides of what is below it, in the part of this area that it covers.
    static Surface::Cover CoverIn(const Shape& shape, int left, int bottom, int right, int top) {
        if (shape.isOpaque) return Surface::Full;
        if (!shape.sprite) return Surface::Partly;
        left = std::max(left, shape.left), right = std::min(right, shape.right);
        bottom = std::max(bottom, shape.bottom), top = std::min(top, shape.top);
        const double width = (right - left) * 0.5, height = (top - bottom) * 0.5;
        // A slope is linear, so it is furthest from its middle value in a corner of the area. For
        // a middle of 100, a slope of 2 across a half width of 8 reaches 16 + 2 = 18 texels; if
        // the copy has half the size of the whole, the range 82 to 118 becomes 164 to 236.
        const auto range = [&](const Slope& slope, int whole, int copy) {
            const double scale = double(whole) / copy, middle = slope(left + width, bottom + height);
            const double reach = std::abs(slope.x) * width + std::abs(slope.y) * height + 2;  // plus a filtering margin
            return std::pair{float((middle - reach) * scale), float((middle + reach) * scale)};
        };
        const auto [fromX, toX] = range(shape.u, shape.sprite->width(), shape.textures[0].width);
        const auto [fromY, toY] = range(shape.v, shape.sprite->height(), shape.textures[0].height);
        const auto cover = shape.sprite->CoverOf({{fromX, fromY}, {toX, toY}});
        // A tint with less alpha or a soft edge lets the background through, so full cover becomes
        // partial. Clear areas stay clear with any tint.
        const bool isWhole = shape.isEven && shape.color >> 24 == 255 && shape.softness == Vec2{};
        return cover == Surface::Full && !isWhole ? Surface::Partly : cover;
    }

    void Paint(int index, Picture& target, uint32_t background) const {
        const int left = index % columns_ * kTile, bottom = index / columns_ * kTile;
        const int right = std::min(left + kTile, width_), top = std::min(bottom + kTile, height_);
        // Tiles are painted in a local buffer and copied to the target once at the end. Its rows
        // are always kTile apart, even if the tile is cut off at the target's edge.
        uint32_t pixels[kTile * kTile + 8], look[kRow + 8];
        std::fill_n(pixels, kTile * kTile, background);
        for (const uint32_t each : tiles_[index].shapes) {
            const Shape& shape = shapes_[each];
            for (int y = std::max(bottom, shape.bottom); y < std::min(top, shape.top); ++y) {
                auto [from, to] = Across(shape, y);
                from = std::max(from, left);
                const int count = std::min(to, right) - from;
                if (count <= 0) continue;
                uint32_t* const into = &pixels[(y - bottom) * kTile + from - left];
                Look(shape, from, y, count, look);
                if (shape.isOpaque) {
                    std::copy_n(look, count, into);
                } else {
                    // Clears what a longer row may have left behind the pixels. Together with the
                    // spare entries of both buffers, this gives Blend() up to seven transparent
                    // pixels beyond `count`, which would leave the background unchanged.
                    std::fill_n(look + count, 7, 0);
                    rows::Blend(look, into, count);
                }
            }
        }
        for (int y = bottom; y < top; ++y)
            std::copy_n(&pixels[(y - bottom) * kTile], right - left, &target.pixels[size_t(y) * width_ + left]);
    }

    SDL_Window* window_;
    std::unordered_map<unsigned, Surface> surfaces_;
    unsigned last_ = 0;

    // Must survive between frames, because Draw() only replaces the tiles that have changed.
    Picture screen_;
    std::vector<uint64_t> seen_;  // for each tile, the hash of what screen_ contains
    std::vector<char> isShown_;   // for each tile, whether the window shows it
    // Starts as true, so that the first Show() copies all tiles.
    std::atomic<bool> isUncovered_ = true;

    Crew crew_;
    int width_ = 0, height_ = 0, columns_ = 0;  // of the current target; columns of tiles
    std::vector<Shape> shapes_;
    std::vector<Tile> tiles_;
    std::vector<int> todo_;
};

}

// The painter doesn't own the window, which must exist for as long as the painter does.
std::unique_ptr<Painter> MakeOwnPainter(SDL_Window* window) { return std::make_unique<OwnPainter>(window); }

}
