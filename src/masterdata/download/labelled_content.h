#pragma once
#include "host/task/routine.h"

#include <functional>
#include <optional>
#include <string>

namespace velmorine {

// Movies, each known by a label alone. The content server lists them in its "movies.json":
//     [{"label": "title_movie", "file": "movies/title.mp4", "version": "3", "size": 8000000}, …]
class LabelledContent {
public:
    // In bytes: 0 if it is on the device, or nowhere; none if the server does not tell.
    static host::Async<std::optional<int64_t>> DownloadSize(std::string label);
    // Its file on the device; empty if it can't be had.
    static host::Async<std::string> Load(std::string label, std::function<void(float part)> progress = {});
    static void Forget();  // the list; the server is asked for it again
};

}
