#include "host/services/social.h"

#include "foundation/log.h"

namespace velmorine::host {

Async<SocialSignIn::Result> SocialSignIn::SignIn(int provider, bool) {
    Log("social sign-in: provider {} is not there", provider);
    co_return {.account = {}, .cancelled = true};
}
void SocialSignIn::SignOut(int provider) { Log("social sign-in: signed out of provider {}", provider); }
SocialSignIn::Account SocialSignIn::Current(int) { return {}; }

void ShareSheet::Share(const std::string& pictureFile, const std::string& text) {
    Log("shared: {} \"{}\"", pictureFile, text);
}

}
