#pragma once
#include <string>
#include <typeinfo>

namespace velmorine {

std::string TypeName(const std::type_info& type);  // as it stands in the code, without its namespaces

}
