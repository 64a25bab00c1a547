#pragma once
#include "host/device/opening.h"
#include "host/services/service.h"
#include "host/task/routine.h"

#include <string>

namespace velmorine::host {

// Signs the player in with a third-party account. `provider` is the number of the company that offers it.
class SocialSignIn {
public:
    virtual ~SocialSignIn() = default;
    struct Account {
        std::string id, token;  // both are empty if the player isn't signed in
    };
    struct Result {
        Account account;
        bool cancelled = false;  // the player cancelled, or the provider is unavailable
    };
    virtual Async<Result> SignIn(int provider, bool silent);  // if `silent` is true, never prompts the player
    virtual void SignOut(int provider);
    virtual Account CurrentAccount(int provider);
};

class ShareSheet {
public:
    virtual ~ShareSheet() = default;
    // Saves the image in the player's pictures folder, opens it, and copies the text to the clipboard.
    virtual Opening Share(const std::string& picturePath, const std::string& text);
};

}
