#pragma once
#include "records/entity/account.h"

#include <optional>

namespace velmorine {

// The player's place in the sign-in queue. If `raw` is empty, the player can sign in without waiting.
class SequentialLogin {
public:
    explicit SequentialLogin(std::optional<SequentialLoginEntity> entity);  // also stores the queue id in LoginControl
    uint64_t Id() const { return raw ? raw->id : 0; }
    double WaitMilliseconds() const { return raw ? double(raw->wait_milliseconds) : 0; }
    float WaitSeconds() const { return float(WaitMilliseconds()) * 0.001f; }
    int64_t Count() const { return raw ? raw->count : 0; }
    std::optional<SequentialLoginEntity> raw;
};

}
