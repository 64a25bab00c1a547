#pragma once
#include "engine_ext/remote/www_file.h"
#include "host/task/routine.h"

namespace velmorine::WWWFile {

struct Payload {
    std::string bytes;
    std::shared_ptr<host::Texture> texture;
};

// Decodes a response according to `type`. If `isReverse` is true, the bytes of an image are in reverse order. Returns
// std::nullopt if the image is invalid or `type` is Ignore.
std::optional<Payload> LoadObject(const host::WebRequest& request, TYPE type, bool isReverse);

struct LoadResult {
    std::optional<Payload> payload;  // std::nullopt if loading failed
    std::string error;
    int locationIndex = -1;
};

// Loads a file from the device or, if that fails, from the first of its locations that works.
host::Async<LoadResult> LoadFile(std::shared_ptr<Data> data, Version version);

}
