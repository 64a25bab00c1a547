#pragma once
#include "host/canvas/graphic.h"

namespace velmorine {

// Plays the frames of a sprite sheet on the graphic of the same object, row by row from the top.
class AnimateTiledTexture : public host::Component {
public:
    int Columns = 5, Rows = 5;
    float FramesPerSecond = 10;
    bool RunOnce = true;  // whether the animation stops at its last frame
    float RunTimeInSeconds() const { return Columns * Rows / FramesPerSecond; }

    void OnCreated() override;
    void OnEnabled() override { Start(UpdateTiling()); }
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("Columns", &AnimateTiledTexture::Columns),
            visit("Rows", &AnimateTiledTexture::Rows);
        visit("FramesPerSecond", &AnimateTiledTexture::FramesPerSecond),
            visit("RunOnce", &AnimateTiledTexture::RunOnce);
    }

private:
    host::Routine UpdateTiling();
    void ShowFrame(host::Vec2 offset) const;
};

}
