#pragma once
#include "engine_ext/remote/www_file.h"
#include "host/task/routine.h"

namespace velmorine::WWWFile {

struct Payload {
    std::string bytes;
    std::shared_ptr<host::Texture> texture;
};

// What a finished request holds; `isReverse` if it is a picture that is stored back to front. None if it is damaged.
std::optional<Payload> LoadObject(const host::WebRequest& www, TYPE type, bool isReverse);

struct Loaded {
    std::optional<Payload> payload;  // none if it failed; an empty one if it was only to be saved
    std::string error;
    int location = -1;
};

// Gets one file as `data` describes it, from the device or else from its locations in turn.
host::Async<Loaded> LoadFile(std::shared_ptr<Data> data, Version version);

}
