#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace velmorine {

// What pages may learn of the game, and do in it.
class WebviewCustom {
public:
    using Names = std::vector<std::string>;

    static std::vector<std::string> GetLoginData();  // the player's number and his access token

    void SetCustomAction(const Names& names, const std::function<void()>& action);
    void DelCustomAction(const Names& names);
    bool TryCustomAction(const std::string& name) const;  // false if there is none

    // Commands of a page, one after the other: the name of an action, "wv://hide", "wv://close", or a link. Only own
    // pages may do more than close themselves.
    void ProcessUriData(const std::function<void()>& hide, const std::vector<std::string>& commands, bool isOwn) const;

private:
    std::map<std::string, std::function<void()>> customAction_;
};

}
