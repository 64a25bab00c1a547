#pragma once
#include <string>
#include <typeinfo>

namespace velmorine {

std::string TypeName(const std::type_info& type);  // demangled and without namespaces

}
