#pragma once
#include <string>
#include <typeinfo>

namespace velmorine {

// Returns the name of a C++ type without its namespace, such as "DateTime".
std::string TypeName(const std::type_info& type);

}
