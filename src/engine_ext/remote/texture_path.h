#pragma once
#include "engine_ext/remote/www_file.h"

namespace velmorine {

// An image file to load, an existing texture, or both. If both are set, the texture is the fallback in case the file
// can't be loaded.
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
