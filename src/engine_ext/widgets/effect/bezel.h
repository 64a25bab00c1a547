#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/image.h"

namespace velmorine {

// A frame round the picture, where the window has another shape than it: four images, or a decoration made for that
// shape.
class Bezel : public ManagedComponent {
public:
    static inline Ref<Bezel> Instance;

    // Fits the frame to the window. Unless `isEnableBezel`, the decorations take the place of the images.
    void CheckBezelImage(bool isEnableBezel);

    // How far each reaches into the window; 0 where it doesn't.
    float GetLeftWidth() const { return Reach(left, &host::Vec2::x); }
    float GetRightWidth() const { return Reach(right, &host::Vec2::x); }
    float GetTopHeight() const { return Reach(top, &host::Vec2::y); }
    float GetBottomHeight() const { return Reach(bottom, &host::Vec2::y); }

    void Created() override;
    void Update() override;  // the window may change its shape
    static void Fields(auto& f) {
        ManagedComponent::Fields(f), f("screenSize", &Bezel::screenSize);
        f("useLeft", &Bezel::useLeft), f("useTop", &Bezel::useTop);
        f("useRight", &Bezel::useRight), f("useBottom", &Bezel::useBottom);
        f("left", &Bezel::left, true), f("top", &Bezel::top, true);
        f("right", &Bezel::right, true), f("bottom", &Bezel::bottom, true);
        f("ratio3v2", &Bezel::ratio3v2, true), f("ratio4v3", &Bezel::ratio4v3, true);
        f("ratio16v10", &Bezel::ratio16v10, true), f("ratio_horizontal_over", &Bezel::ratio_horizontal_over, true);
    }

private:
    void UpdateScreenSize();
    void SetBezelImage();
    static float Reach(const host::Image* image, float host::Vec2::* axis);

    host::Rect screenSize{host::kReferenceSize * -0.5f,
                          host::kReferenceSize * 0.5f};  // of the picture, round its pivot
    bool useLeft = true, useTop = true, useRight = true, useBottom = true;
    Ref<host::Image> left, top, right, bottom;
    Ref<host::SceneObject> ratio3v2, ratio4v3, ratio16v10, ratio_horizontal_over;  // the last: wider than 16:9

    host::Vec2 window_;
    bool isEnableBezel_ = true;
};

}
