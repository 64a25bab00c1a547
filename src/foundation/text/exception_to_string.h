#pragma once
#include "foundation/fields.h"

#include <exception>

namespace velmorine::ExceptionToString {

// Base class of exceptions that carry more details than their message.
struct DetailedException {
    virtual Value Details() const = 0;

protected:
    ~DetailedException() = default;
};

// Returns the exception's type, message and details, each on a line such as "name = value".
std::string ToExceptionString(const std::exception& error);

}
