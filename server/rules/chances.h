#pragma once
#include "../content.h"
#include "records/enums.h"

namespace velmorine::server {

// Returns JSON for pages/chances.html: for each card pack, the probabilities of the grades and cards that it can
// contain.
std::string WriteChancesJson(const Content& content, Language language, int64_t now);

}
