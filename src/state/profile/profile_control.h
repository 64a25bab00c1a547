#pragma once
#include "shell/answer.h"
#include "state/profile/name_card.h"

namespace velmorine {

// What the player's own name card tells, and which pictures for it are new. Those that were bought or given are in
// UserControl.
class ProfileControl {
public:
    static void Open();   // without anything
    static void Close();  // what was asked of the server is asked again
    static inline bool IsOpened = false;

    // The list is that of the last answer that told one.
    static Answer<int> GetStatistics(int64_t user);
    static inline std::vector<NameCardStatistics> statisticsList;

    static Answer<int> GetBoughtPictures();  // at once, if this player's are known

    static bool GetProfileIsNew();  // there is a picture that was never selected
    static int GetCacheNewMark(int64_t picture) { return Profile::SeenMark(picture); }  // 1: this one was
    static void SetCacheNewMark(int64_t picture) { Profile::SetSeen(picture); }
    static constexpr const char* MarkChanged = "com.corvanthel.update.profile.mark";
    static constexpr const char* FreeNicknameChanged = "com.corvanthel.update.nickname.free.mark";

private:
    static inline int64_t picturesOf_ = -1;
};

}
