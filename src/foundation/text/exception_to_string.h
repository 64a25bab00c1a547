#pragma once
#include "foundation/fields.h"

#include <exception>

namespace velmorine::ExceptionToString {

// An error that tells more than its message.
struct Detailed {
    virtual Value Details() const = 0;

protected:
    ~Detailed() = default;
};

// A line "name = value" for its type, its message and each detail.
std::string ToExceptionString(const std::exception& error);

}
