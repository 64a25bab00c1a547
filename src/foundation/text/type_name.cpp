/*
 * Demangles a runtime type name and cuts off its namespaces.
 */
#include "foundation/text/type_name.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace velmorine {

std::string TypeName(const std::type_info& type) {
    const std::unique_ptr<char, void (*)(void*)> demangledName(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    const std::string_view qualifiedName = demangledName ? demangledName.get() : type.name();
    // Searching backwards from "<" ignores colons in template arguments: "a::B<c::D>" gives
    // "B<c::D>".
    return std::string(qualifiedName.substr(qualifiedName.rfind(':', qualifiedName.find('<')) + 1));
}

}
