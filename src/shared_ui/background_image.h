#pragma once

namespace velmorine {

// The picture behind the menus, which they share.
class BackgroundImage {
public:
    static void NormalLayout(int picture);  // 0 or 1
    static void CoverLayout();              // darkened, behind a list
    static void Inactive();                 // none
    static void StopAnim();                 // a large screen comes
};

}
