#pragma once
#include <string>
#include <typeinfo>

namespace velmorine {

// Returns the readable (demangled) name of the type, without namespaces.
std::string TypeName(const std::type_info& type);

}
