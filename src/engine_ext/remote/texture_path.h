#pragma once
#include "engine_ext/remote/www_file.h"

namespace velmorine {

// A picture of the content server, or one that is there. With both, the second shows where the first cannot be had.
struct TexturePath {
    using Texture = std::shared_ptr<const host::Texture>;
    TexturePath() = default;
    TexturePath(Texture builtIn) : rawTexture(std::move(builtIn)) {}
    TexturePath(WWWFile::DownloadPath path, Texture rawTexture = {})
        : downloadPath(std::move(path)), rawTexture(std::move(rawTexture)) {}

    WWWFile::DownloadPath downloadPath;
    Texture rawTexture;
};

}
