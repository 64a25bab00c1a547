#pragma once
#include "shell/answer.h"
#include "state/profile/name_card.h"

namespace velmorine {

// Data for the player's own name card, and which profile pictures are new. UserControl lists the pictures that the
// player owns.
class ProfileControl {
public:
    static void Open();   // clears statisticsList, which GetStatistics() fills again
    static void Close();  // also makes the next GetBoughtPictures() load the list again
    static inline bool IsOpened = false;

    // Loads the statistics for a player's name card. `statisticsList` contains those of the last successful response.
    static Answer<int> GetStatistics(int64_t userId);
    static inline std::vector<NameCardStatistics> statisticsList;

    static Answer<int> GetBoughtPictures();  // loads the list of bought pictures, unless it is already loaded

    static bool GetProfileIsNew();  // whether any new picture hasn't been selected yet
    static int GetCacheNewMark(int64_t picture) { return Profile::SeenMark(picture); }  // 1 if it was selected before
    static void SetCacheNewMark(int64_t picture) { Profile::SetSeen(picture); }
    static constexpr const char* MarkChanged = "com.corvanthel.update.profile.mark";
    static constexpr const char* FreeNicknameChanged = "com.corvanthel.update.nickname.free.mark";

private:
    static inline int64_t picturesOwner_ = -1;
};

}
