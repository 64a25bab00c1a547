#pragma once

namespace velmorine {

// Each function registers what its feature needs, such as views of the content tables (ContentsRegistry), callbacks for
// signing in and out (UserControl::AddAccountCallbacks), sign-in steps (LoginSteps) and handlers for push messages
// (OnPush). Calling them again has no effect.
void RegisterAccountState();
void RegisterCardsState();
void RegisterEventsState();
void RegisterLobbyState();
void RegisterMusicState();
void RegisterPlatformState();
void RegisterProfileState();
void RegisterRewardsState();
void RegisterStageState();
void RegisterStoreState();

void RegisterState();  // calls all of the above

}
