#pragma once
#include "foundation/folders.h"
#include "host/device/device.h"

#include <filesystem>

namespace velmorine {

inline int64_t FreeMegabytes() {  // on the disk where downloads are stored
    std::error_code ignored;
    std::filesystem::create_directories(Folders::persistent, ignored);  // doesn't exist yet at the first start
    return host::Device::FreeMegabytes(Folders::persistent);
}

}
