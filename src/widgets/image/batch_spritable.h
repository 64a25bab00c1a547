#pragma once
#include "host/draw/texture.h"

namespace velmorine {

// Some quads that a UIBatchSpriteSorter draws. Of each, the corners follow each other: top right, bottom right, bottom
// left, top left.
struct IBatchSpritable {
    int Order = 0;             // lesser ones are drawn first
    int start = 0, count = 1;  // the first quad that shows, and the one behind the last
    const host::Texture* texture = nullptr;

    virtual host::Vec2 GetPosition(int corner) const = 0;  // units of the sorter's object, y up
    virtual host::Vec2 GetUV(int corner) const = 0;
    virtual host::Color32 GetColor(int corner) const = 0;

    // All corners that show, for the sorter; returns how many. Who has them in rows can do it faster.
    virtual size_t Write(host::Vec3* points, host::Vec2* uvs, host::Color32* colors) const {
        size_t end = 0;
        for (int corner = start * 4; corner < count * 4; ++corner, ++end) {
            const host::Vec2 at = GetPosition(corner);
            points[end] = {at.x, at.y, 0}, uvs[end] = GetUV(corner), colors[end] = GetColor(corner);
        }
        return end;
    }

protected:
    ~IBatchSpritable() = default;
};

}
