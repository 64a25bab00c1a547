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

// Returns a line "name = value" for the exception's type, its message and each detail.
std::string ToExceptionString(const std::exception& error);

}
