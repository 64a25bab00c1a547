#pragma once
#include "../content.h"
#include "records/enums.h"

namespace velmorine::server {

// Returns JSON for pages/chances.html: all card packs, with the probability of each card.
std::string WriteChancesJson(const Content& content, Language language, int64_t now);

}
