#pragma once
#include "../content.h"
#include "../store.h"
#include "records/enums.h"

namespace velmorine::server {

struct RequestContext;
void EnableLobbyNotices(RequestContext& context);  // shows notices in the lobby after this sign-in

// Returns JSON for pages/news.html: images, and the commands that they send to the game when clicked. The commands are
// encrypted with `key`, which prevents forgery.
std::string WriteNewsJson(const Content& content, Language language, const std::string& key, int64_t now);

// Marks the current news as read. `encryptedLogin` identifies the player: the game adds it to the address of the news
// page.
void MarkNewsAsRead(const Content& content, Store& store, const std::string& key, const std::string& encryptedLogin,
                    int64_t now);

}
