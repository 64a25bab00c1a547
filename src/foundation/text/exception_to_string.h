#pragma once
#include "foundation/fields.h"

#include <exception>

namespace velmorine::ExceptionToString {

// The interface of exceptions that carry more details than a message.
struct DetailedException {
    virtual Value Details() const = 0;

protected:
    ~DetailedException() = default;
};

// Returns the exception's type, its message and its details, each on a line of the form "name = value".
std::string ToExceptionString(const std::exception& error);

}
