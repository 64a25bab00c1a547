#pragma once
#include "host/device/opening.h"
#include "host/services/service.h"
#include "host/task/routine.h"

#include <string>

namespace velmorine::host {

// Accounts of other services that the player can sign in with, each by its number.
class SocialSignIn {
public:
    virtual ~SocialSignIn() = default;
    struct Account {
        std::string id, token;  // empty while nobody is signed in
    };
    struct Result {
        Account account;
        bool cancelled = false;  // by the player
    };
    virtual Async<Result> SignIn(int provider, bool silent);  // silent: asks the player nothing
    virtual void SignOut(int provider);
    virtual Account Current(int provider);
};

class ShareSheet {
public:
    virtual ~ShareSheet() = default;
    // Keeps the picture among the player's own, has the desktop show it, and puts the text on the clipboard.
    virtual Opening Share(const std::string& pictureFile, const std::string& text);
};

}
