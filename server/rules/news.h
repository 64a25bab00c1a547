#pragma once
#include "../content.h"
#include "../store.h"
#include "records/enums.h"

namespace velmorine::server {

struct Visit;
void GreetWithNotices(Visit& visit);  // as he enters the lobby after this sign-in

// What pages/news.html shows, as JSON: pictures, and the commands by which the game leads to what they tell of. Only
// who has the key can write such commands.
std::string TellNews(const Content& content, Language language, const std::string& key, int64_t now);

// The player has that page before him. `login` says who he is, as the game has written it into the address.
void KeepRead(const Content& content, Store& store, const std::string& key, const std::string& login, int64_t now);

}
