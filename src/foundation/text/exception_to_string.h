#pragma once
#include "foundation/fields.h"

#include <exception>

namespace velmorine::ExceptionToString {

// Interface for exceptions that carry structured details in addition to their message.
struct DetailedException {
    virtual Value Details() const = 0;

protected:
    ~DetailedException() = default;
};

// Returns the exception's type, message and details, one per line, as "name = value".
std::string ToExceptionString(const std::exception& error);

}
