#pragma once
#include "host/draw/geometry.h"

#include <string>

namespace velmorine {

// The window, against the size that layouts are made for.
class ScreenEx {
public:
    static void Init();             // measures it, since a player can change it
    static host::Vec2 Real();       // pixels
    static host::Vec2 Manual();     // reference units
    static bool IsAddHorizontal();  // it is wider than that shape
    static float Ratio();           // pixels in a unit
    static host::Vec2 Unreal();     // units that it shows
    static std::string ToString();  // for the log

private:
    static inline host::Vec2 real_;
};

struct PageMargins {  // pixels that a page leaves free
    int left = 0, top = 0, right = 0, bottom = 0;
    friend bool operator==(PageMargins, PageMargins) = default;
};
PageMargins OrdinaryMargins();                                        // below the bar
PageMargins NoticeMargins(float widthRatio, float heightRatio);       // in the middle; ratios are parts of the window
PageMargins GetScreenPosition(const host::Stand& area, float scale);  // where it covers that

}
