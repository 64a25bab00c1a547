#pragma once
#include "host/draw/texture.h"

namespace velmorine {

// A group of quads for a UIBatchSpriteSorter. Corners are numbered consecutively, four per quad, in order around its
// edge.
struct IBatchSpritable {
    int Order = 0;             // lower values are drawn first if the sorter's IsSorting is set
    int start = 0, count = 1;  // first quad to draw, and one past the last
    const host::Texture* texture = nullptr;

    virtual host::Vec2 GetPosition(int corner) const = 0;  // in the local units of the sorter's object, y up
    virtual host::Vec2 GetUV(int corner) const = 0;
    virtual host::Color32 GetColor(int corner) const = 0;

    // Writes the corners of all quads to draw and returns the number of corners. Types that store corners in arrays can
    // override this with a faster version.
    virtual size_t Write(host::Vec3* points, host::Vec2* uvs, host::Color32* colors) const {
        size_t writtenCount = 0;
        for (int corner = start * 4; corner < count * 4; ++corner, ++writtenCount) {
            const host::Vec2 pos = GetPosition(corner);
            points[writtenCount] = {pos.x, pos.y, 0}, uvs[writtenCount] = GetUV(corner),
            colors[writtenCount] = GetColor(corner);
        }
        return writtenCount;
    }

protected:
    ~IBatchSpritable() = default;
};

}
