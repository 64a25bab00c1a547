#pragma once
#include "../content.h"
#include "records/enums.h"

namespace velmorine::server {

// What pages/chances.html shows: all packs with the shares by which their cards are drawn, as JSON.
std::string TellChances(const Content& content, Language language, int64_t now);

}
