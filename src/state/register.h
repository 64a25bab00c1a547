#pragma once

namespace velmorine {

// Each function registers a feature's views of the content tables (ContentsRegistry), its part of the account state
// (UserControl::AddAccountCallbacks), its sign-in steps (LoginSteps) and its handlers for push messages (OnPush).
// Calling them again has no effect.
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
