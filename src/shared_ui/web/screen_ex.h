#pragma once
#include "host/draw/geometry.h"

#include <string>

namespace velmorine {

// The size of the window, compared with the reference size of layouts.
class ScreenEx {
public:
    static void Init();             // updates the size, because the window can be resized
    static host::Vec2 Real();       // in pixels
    static host::Vec2 Manual();     // the reference size
    static bool IsAddHorizontal();  // the window is wider than the reference shape
    static float Ratio();           // pixels per reference unit
    static host::Vec2 Unreal();     // in reference units
    static std::string ToString();  // for the log

private:
    static inline host::Vec2 real_;
};

struct PageMargins {  // free space around a web page, in pixels
    int left = 0, top = 0, right = 0, bottom = 0;
    friend bool operator==(PageMargins, PageMargins) = default;
};
PageMargins OrdinaryMargins();                                   // for a page below the title bar
PageMargins NoticeMargins(float widthRatio, float heightRatio);  // for a centred page; as fractions of the window
PageMargins GetScreenPosition(const host::Placement& area, float scale);  // for a page that covers `area`

}
