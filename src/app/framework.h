#pragma once

namespace velmorine {

// What the game stands on beside its engine: ciphers, sounds, charts and the download cache.
struct Framework {
    static void Open();
    static void Update();  // once a frame
    static void Close();
};

}
