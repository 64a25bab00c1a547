#pragma once
#include "shell/answer.h"
#include "state/profile/name_card.h"

namespace velmorine {

// Data for the profile screen: the statistics on the player's name card, and which profile pictures are new.
// UserControl stores which pictures the player owns.
class ProfileControl {
public:
    static void Open();   // clears statisticsList; call GetStatistics() to fill it again
    static void Close();  // also makes the next GetPurchasedProfiles() reload the pictures
    static inline bool IsOpened = false;

    // Loads a player's name card statistics into `statisticsList`. If loading fails, the old statistics are kept.
    static Answer<int> GetStatistics(int64_t userId);
    static inline std::vector<NameCardStatistics> statisticsList;

    // Loads the list of pictures that the player has bought or received, unless it is already loaded.
    static Answer<int> GetPurchasedProfiles();

    static bool GetProfileIsNew();  // whether any picture still has a "new" badge
    static int GetCacheNewMark(int64_t picture) { return Profile::SeenMark(picture); }  // 1 if it was selected before
    static void SetCacheNewMark(int64_t picture) { Profile::SetSeen(picture); }
    static constexpr const char* MarkChanged = "com.corvanthel.update.profile.mark";
    static constexpr const char* FreeNicknameChanged = "com.corvanthel.update.nickname.free.mark";

private:
    static inline int64_t profilesOwnerId_ = -1;
};

}
