#pragma once
#include "foundation/folders.h"
#include "host/device/device.h"

#include <filesystem>

namespace velmorine {

inline constexpr int noSpaceTextId = 6109;

inline int64_t FreeMegabytes() {  // on the disk where downloads are stored
    std::error_code ignored;
    std::filesystem::create_directories(Folders::persistent, ignored);  // the folder may be missing
    return host::Device::FreeMegabytes(Folders::persistent);
}

}
