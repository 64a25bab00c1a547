/*
 * Lists an exception's type and message, then one line for each detail if it is also a
 * DetailedException.
 */
#include "foundation/text/exception_to_string.h"

#include "foundation/json.h"
#include "foundation/text/type_name.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace velmorine::ExceptionToString {

std::string ToExceptionString(const std::exception& error) {
    std::string text = fmt::format("Type = {}\nMessage = {}", TypeName(typeid(error)), error.what());
    const auto* detailedError = dynamic_cast<const DetailedException*>(&error);
    // Without details, this is a JSON null, which has no items, so the loop below adds nothing.
    const auto details = detailedError ? WriteJson(detailedError->Details()) : nlohmann::ordered_json();
    for (auto& [name, value] : details.items())
        text += fmt::format("\n{} = {}", name, value.is_string() ? value.get<std::string>() : value.dump());
    return text;
}

}
