#pragma once
#include "../content.h"
#include "../store.h"
#include "records/enums.h"

namespace velmorine::server {

struct RequestContext;
void EnableLobbyNotices(RequestContext& context);  // shows notices in the lobby for the next few minutes

// Returns JSON for pages/news.html: the news images, and the commands that clicking them sends to the game. The
// commands are encrypted with `encryptionKey`, because the game ignores any that aren't.
std::string WriteNewsJson(const Content& content, Language language, const std::string& encryptionKey, int64_t now);

// Marks the current news as read. The game adds `encryptedLogin`, which identifies the player, to the URL of the news
// page.
void MarkNewsAsRead(const Content& content, Store& store, const std::string& encryptionKey,
                    const std::string& encryptedLogin, int64_t now);

}
