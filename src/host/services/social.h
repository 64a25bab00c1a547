#pragma once
#include "host/device/opening.h"
#include "host/services/service.h"
#include "host/task/routine.h"

#include <string>

namespace velmorine::host {

// Signs the player in with an account of another company. Each company has a number, `provider`.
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
    virtual Async<Result> SignIn(int provider, bool silent);  // if `silent` is true, doesn't ask the player anything
    virtual void SignOut(int provider);
    virtual Account Current(int provider);
};

class ShareSheet {
public:
    virtual ~ShareSheet() = default;
    // Saves the image in the player's pictures folder and opens it, and copies the text to the clipboard.
    virtual Opening Share(const std::string& picturePath, const std::string& text);
};

}
