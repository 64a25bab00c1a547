#pragma once

namespace velmorine {

// Manages basic services outside the engine: system values, sound, charts and the download cache.
struct Framework {
    static void Open();
    static void Update();
    static void Close();
};

}
