#pragma once
#include "../content.h"
#include "records/enums.h"

namespace velmorine::server {

// Returns JSON for pages/chances.html: for each card pack, the probability of every grade and card.
std::string WriteChancesJson(const Content& content, Language language, int64_t now);

}
