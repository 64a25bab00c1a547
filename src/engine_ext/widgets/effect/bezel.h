#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/image.h"

namespace velmorine {

// Up to four images that fill the space around the game if the window has a different aspect ratio.
class Bezel : public ManagedComponent {
public:
    static inline Ref<Bezel> Instance;

    // Fits the images to the window. If `isEnableBezel` is false and the window isn't about 16:9, hides them and shows
    // the decoration for its aspect ratio instead, if the layout has one.
    void CheckBezelImage(bool isEnableBezel);

    // Approximate width of the free space on each side; 0 if its image is missing or inactive.
    float GetLeftWidth() const { return VisibleThickness(left, &host::Vec2::x); }
    float GetRightWidth() const { return VisibleThickness(right, &host::Vec2::x); }
    float GetTopHeight() const { return VisibleThickness(top, &host::Vec2::y); }
    float GetBottomHeight() const { return VisibleThickness(bottom, &host::Vec2::y); }

    void OnCreated() override;
    void Update() override;  // adapts the images after the window has been resized
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("screenSize", &Bezel::screenSize);
        visit("useLeft", &Bezel::useLeft), visit("useTop", &Bezel::useTop);
        visit("useRight", &Bezel::useRight), visit("useBottom", &Bezel::useBottom);
        visit("left", &Bezel::left, true), visit("top", &Bezel::top, true);
        visit("right", &Bezel::right, true), visit("bottom", &Bezel::bottom, true);
        visit("ratio3v2", &Bezel::ratio3v2, true), visit("ratio4v3", &Bezel::ratio4v3, true);
        visit("ratio16v10", &Bezel::ratio16v10, true),
            visit("ratio_horizontal_over", &Bezel::ratio_horizontal_over, true);
    }

private:
    void UpdateScreenSize();
    void SetBezelImage();
    static float VisibleThickness(const host::Image* image, float host::Vec2::* axis);

    // The area in which the game is drawn, relative to the object's pivot.
    host::Rect screenSize{host::kReferenceSize * -0.5f, host::kReferenceSize * 0.5f};
    bool useLeft = true, useTop = true, useRight = true, useBottom = true;
    Ref<host::Image> left, top, right, bottom;
    // Decorations for aspect ratios other than 16:9; the last one is for wider windows.
    Ref<host::SceneObject> ratio3v2, ratio4v3, ratio16v10, ratio_horizontal_over;

    host::Vec2 windowSize_;
    bool isEnableBezel_ = true;
};

}
