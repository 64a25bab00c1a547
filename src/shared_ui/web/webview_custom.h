#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace velmorine {

// Controls what web pages can find out about the game, and what they are allowed to do in it.
class WebviewCustom {
public:
    using Names = std::vector<std::string>;

    static std::vector<std::string> GetLoginData();  // the player's id and access token

    void SetCustomAction(const Names& names, const std::function<void()>& action);
    void DelCustomAction(const Names& names);
    bool TryCustomAction(const std::string& name) const;  // false if there is no such action

    // Executes the commands of a page in order. A command is the name of an action, "wv://hide", "wv://close" or a
    // link. Pages that aren't our own can only close themselves.
    void ProcessUriData(const std::function<void()>& hide, const std::vector<std::string>& commands, bool isOwn) const;

private:
    std::map<std::string, std::function<void()>> customAction_;
};

}
