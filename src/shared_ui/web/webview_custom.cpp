/*
 * Holds named actions and executes the commands of web pages. A command is tried as a named
 * action, then as a request to hide the page, and finally as a link. Whether the page is one of
 * the game's own decides if the first and last of these are open to it.
 */
#include "shared_ui/web/webview_custom.h"

#include "foundation/log.h"
#include "network/client.h"
#include "shared_ui/links/deep_link.h"
#include "shared_ui/links/uri_execute_control.h"

namespace velmorine {

std::vector<std::string> WebviewCustom::GetLoginData() {
    // The list has two elements even without a user; the ID is then an empty text.
    return {Client::userObjectId ? std::to_string(*Client::userObjectId) : "", Client::accessToken};
}

void WebviewCustom::SetCustomAction(const Names& names, const std::function<void()>& action) {
    for (auto& name : names) customAction_[name] = action;
}

void WebviewCustom::DelCustomAction(const Names& names) {
    for (auto& name : names) customAction_.erase(name);
}

bool WebviewCustom::TryCustomAction(const std::string& name) const {
    const auto found = customAction_.find(name);
    if (found == customAction_.end()) return false;
    const auto action = found->second;  // copied because the action may remove itself
    // A name with an empty function still counts as handled, so its command goes no further.
    if (action) action();
    return true;
}

void WebviewCustom::ProcessUriData(const std::function<void()>& hide, const std::vector<std::string>& commands,
                                   bool isOwnPage) const {
    for (auto& command : commands) {
        if (isOwnPage && TryCustomAction(command)) continue;
        if (command == "wv://hide" || command == "wv://close") {
            hide();
            continue;
        }
        const DeepLink link(command);
        // A command without a scheme ends the whole list, whereas an unknown scheme skips just
        // that command.
        if (link.scheme.empty()) return Log("invalid command from a web page: {}", UriQuery::ExtractHeadText(command));
        if (link.scheme != "qv" && !link.IsWebPage())
            Log("Un defined scheme : {}\nuri : {}", link.scheme, UriQuery::ExtractHeadText(command));
        else if (isOwnPage) UriExecuteControl::OpenUri(command);
        else Log("only our own web pages are allowed to open {}", UriQuery::ExtractHeadText(command));
    }
}

}
