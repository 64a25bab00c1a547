#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace velmorine {

// Provides the login data for web pages and executes the commands that pages send to the game.
class WebviewCustom {
public:
    using Names = std::vector<std::string>;

    static std::vector<std::string> GetLoginData();  // the player's ID and access token

    void SetCustomAction(const Names& names, const std::function<void()>& action);
    void DelCustomAction(const Names& names);
    bool TryCustomAction(const std::string& name) const;  // runs the action; false if it doesn't exist

    // Executes a page's commands in order. A command is an action name, "wv://hide", "wv://close" or a link.
    // Third-party pages may only use "wv://hide" and "wv://close".
    void ProcessUriData(const std::function<void()>& hide, const std::vector<std::string>& commands,
                        bool isOwnPage) const;

private:
    std::map<std::string, std::function<void()>> customAction_;
};

}
