#pragma once
#include "../content.h"
#include "records/enums.h"

namespace velmorine::server {

// What pages/news.html shows, as JSON: pictures, and the commands by which the game leads to what they tell of. Only
// who has the key can write such commands.
std::string TellNews(const Content& content, Language language, const std::string& key, int64_t now);

}
