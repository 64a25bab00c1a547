#pragma once
#include "host/canvas/graphic.h"

namespace velmorine {

// Plays the pictures of a sheet, row by row from the top, on the graphic beside it.
class AnimateTiledTexture : public host::Component {
public:
    int Columns = 5, Rows = 5;
    float FramesPerSecond = 10;
    bool RunOnce = true;  // the last one stays
    float RunTimeInSeconds() const { return Columns * Rows / FramesPerSecond; }

    void Created() override;  // without a graphic nothing happens
    void Enabled() override { Start(UpdateTiling()); }
    static void Fields(auto& f) {
        Component::Fields(f), f("Columns", &AnimateTiledTexture::Columns), f("Rows", &AnimateTiledTexture::Rows);
        f("FramesPerSecond", &AnimateTiledTexture::FramesPerSecond), f("RunOnce", &AnimateTiledTexture::RunOnce);
    }

private:
    host::Routine UpdateTiling();
    void Show(host::Vec2 offset) const;
};

}
