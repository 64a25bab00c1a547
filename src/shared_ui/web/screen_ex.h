#pragma once
#include "host/draw/geometry.h"

#include <string>

namespace velmorine {

// Compares the window size with the reference size used by layouts.
class ScreenEx {
public:
    static void Init();             // reads the current window size
    static host::Vec2 Real();       // window size in pixels
    static host::Vec2 Manual();     // reference size
    static bool IsAddHorizontal();  // whether the window is wider than the reference aspect ratio
    static float Ratio();           // pixels per reference unit
    static host::Vec2 Unreal();     // window size in reference units
    static std::string ToString();  // for the log

private:
    static inline host::Vec2 real_;
};

struct PageMargins {  // space around a web page, in pixels
    int left = 0, top = 0, right = 0, bottom = 0;
    friend bool operator==(PageMargins, PageMargins) = default;
};
PageMargins BasicMargins();                                               // for a page below the title bar
PageMargins NoticeMargins(float widthRatio, float heightRatio);           // for a notice; ratios of the window size
PageMargins GetScreenPosition(const host::Placement& area, float scale);  // for a page that covers `area`

}
