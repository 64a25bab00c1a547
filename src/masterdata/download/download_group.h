#pragma once
#include "engine_ext/remote/www_file_waiting.h"

#include <memory>

namespace velmorine {

// A group of downloads. Destroying it cancels those that haven't finished.
struct CancelDownloads {
    void operator()(WWWFileWaiting* downloads) const { downloads->Cancel(), delete downloads; }
};
using DownloadGroup = std::unique_ptr<WWWFileWaiting, CancelDownloads>;

}
