#pragma once
#include <webkit2/webkit2.h>

#include <string>

namespace velmorine::web {

// Lets in only pages of the web, each in a sandbox; without one, as within some containers, only those of the game's
// makers. What else the player follows, such as a download or the address of a letter, opens outside, one for each
// touch. If the game's own address leads there, the game opens it so.
class Gate {
public:
    explicit Gate(WebKitWebContext* context);
    bool LetsIn(const std::string& url, bool isOwn);  // asked for each showing
    void Watch(WebKitWebView* view);
    void TellOfNoPage();  // if it was the game's own address that led outside, to a download or to nothing

private:
    static gboolean Decide(WebKitWebView*, WebKitPolicyDecision*, WebKitPolicyDecisionType, Gate*);
    void OpenOutside(const std::string& url);

    const bool hasSandbox_;
    WebKitWebView* view_ = nullptr;
    std::string home_;        // the only server that is let in; empty for all
    bool isTouched_ = false;  // and nothing has opened outside since
    bool isAsked_ = false;    // what leads to another page began with a touch
};

}
