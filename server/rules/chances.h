#pragma once
#include "../content.h"
#include "records/enums.h"

namespace velmorine::server {

// Returns JSON for pages/chances.html: all card packs, with the probabilities of all grades and cards.
std::string WriteChancesJson(const Content& content, Language language, int64_t now);

}
