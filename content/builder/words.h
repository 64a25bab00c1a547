#pragma once
#include <string>
#include <vector>

namespace velmorine::content {

// What the texts of this folder are made of. `Number` throws where there is none.
std::vector<std::string> Words(const std::string& text);
double Number(const std::string& text);
std::string WithLineBreaks(std::string text);  // where it says \n

}
