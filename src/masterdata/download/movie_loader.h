#pragma once
#include "host/task/routine.h"

#include <functional>
#include <optional>
#include <string>

namespace velmorine {

// Downloads movies, each identified by a label. The content server lists them in "movies.json":
//     [{"label": "title_movie", "file": "movies/title.mp4", "version": "3", "size": 8000000}, …]
class MovieLoader {
public:
    // Returns the size of the download in bytes. This is 0 if the movie is already on the device or doesn't exist, and
    // std::nullopt if the list of movies is unavailable.
    static host::Async<std::optional<int64_t>> DownloadSize(std::string label);
    // Downloads the movie if necessary. Returns its path on the device, or an empty string if it is unavailable.
    static host::Async<std::string> Load(std::string label, std::function<void(float fraction)> reportProgress = {});
    static void ClearCache();
};

}
