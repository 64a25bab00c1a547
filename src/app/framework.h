#pragma once

namespace velmorine {

// Manages basic services, such as sound.
struct Framework {
    static void Open();
    static void Update();
    static void Close();
};

}
