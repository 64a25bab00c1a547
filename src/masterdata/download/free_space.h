#pragma once
#include "foundation/folders.h"
#include "host/device/device.h"

#include <filesystem>

namespace velmorine {

inline int64_t FreeMegabytes() {  // where downloads are kept
    std::error_code ignored;
    std::filesystem::create_directories(Folders::persistent, ignored);  // at the first start there is none yet
    return host::Device::FreeMegabytes(Folders::persistent);
}

}
