#pragma once

namespace velmorine {

// The button that shares a picture of the screen.
class Share {
public:
    enum class SCREEN_TYPE { None, GACHA_RESULT };  // where it has its place
    static void ActiveButton(SCREEN_TYPE type = SCREEN_TYPE::None);
    static void HideButton();
};

}
