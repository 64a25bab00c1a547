#pragma once

namespace velmorine {

// Each of these functions registers what a feature needs, such as table views and controls (ContentsRegistry),
// callbacks for signing in and out (UserControl::AddAccountCallbacks), sign-in steps (LoginSteps) and handlers for push
// messages (OnPush). Calling a function again has no effect.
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
