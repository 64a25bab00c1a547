#pragma once
#include "engine_ext/remote/www_file.h"
#include "host/task/routine.h"

namespace velmorine::WWWFile {

struct Payload {
    std::string bytes;
    std::shared_ptr<host::Texture> texture;
};

// Decodes the body of a finished request. Set `isReverse` for images whose bytes are stored in reverse order. Returns
// std::nullopt if the data is damaged.
std::optional<Payload> LoadObject(const host::WebRequest& request, TYPE type, bool isReverse);

struct Loaded {
    std::optional<Payload> payload;  // std::nullopt if loading failed
    std::string error;
    int location = -1;
};

// Loads a file from the device or, if it isn't there, from the first location that has it.
host::Async<Loaded> LoadFile(std::shared_ptr<Data> data, Version version);

}
