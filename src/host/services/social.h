#pragma once
#include "host/device/opening.h"
#include "host/services/service.h"
#include "host/task/routine.h"

#include <string>

namespace velmorine::host {

// Sign-in with third-party accounts. Each provider has a number.
class SocialSignIn {
public:
    virtual ~SocialSignIn() = default;
    struct Account {
        std::string id, token;  // empty if the player isn't signed in
    };
    struct Result {
        Account account;
        bool cancelled = false;  // by the player, or because the provider is unavailable
    };
    virtual Async<Result> SignIn(int provider, bool silent);  // silent: without prompting the player
    virtual void SignOut(int provider);
    virtual Account Current(int provider);
};

class ShareSheet {
public:
    virtual ~ShareSheet() = default;
    // Copies the image to the player's pictures folder, opens it on the desktop and copies the text to the clipboard.
    virtual Opening Share(const std::string& pictureFile, const std::string& text);
};

}
