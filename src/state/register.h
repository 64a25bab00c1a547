#pragma once

namespace velmorine {

// Each feature registers its views of the content tables (ContentsRegistry), the state that belongs to an account
// (UserControl::AddPart) and its handlers for push messages (OnPush). Calling these functions again has no effect.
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
