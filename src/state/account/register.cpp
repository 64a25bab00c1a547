/*
 * Connects the account code to the registries that call it: session renewal, tutorial help and the
 * first sign-in step.
 */
#include "state/register.h"

#include "basic/locale_control.h"
#include "masterdata/contents_registry.h"
#include "network/api_except_control.h"
#include "state/account/login_control.h"
#include "state/account/login_steps.h"
#include "state/account/tutorial_help_control.h"

namespace velmorine {

// Drops the result code, because UpdateAccessToken() itself signs the player out if the request
// fails.
static host::Routine RenewSession() { co_await LoginControl::UpdateAccessToken(); }
static Answer<int> SendLanguage() { return UserControl::ChangeLanguage(LocaleControl::LanguageBuiltInType()); }

void RegisterAccountState() {
    ApiExceptControl::RenewSession = &RenewSession;
    ContentsRegistry::Add<TutorialHelpControl>();
    // Runs only if InvalidLanguage() returns true.
    LoginSteps::Add({LoginState::Language, "Language", &SendLanguage, &UserControl::InvalidLanguage});
}

}
