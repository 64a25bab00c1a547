#pragma once

namespace velmorine {

// Each feature adds here what it makes of the tables (ContentsRegistry), what opens with the player
// (UserControl::AddPart), and what it hears from the server (OnPush). A second time changes nothing.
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

void RegisterState();  // all of them

}
