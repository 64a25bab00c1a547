#pragma once
#include <string>
#include <vector>

namespace velmorine::content {

// An arm or a leg as a path, from its words: a class, how far its sides lie from the bone at equal steps, and where its
// three joints are. "skin 13 12 10 11 8  96 270 66 336 96 266" is a bare arm. At a 0 there is none of it, so "white 16
// 18 0 0 0" is a short sleeve, and "gold 0 0 0 0 0 0 0 11 10" a bracelet.
std::string Limb(const std::vector<std::string>& told);

}
