#pragma once
#include "masterdata/tables/table_view.h"
#include "records/asset/artists.h"

namespace velmorine {

// A level of friendship between the player and an artist, and the points needed for the next level.
struct FriendshipLevel {
    explicit FriendshipLevel(const FriendshipData& data) : data(data) {}
    const FriendshipData& data;
    int16_t Code() const { return data.code; }
    int16_t ArtistID() const { return data.artistID; }
    int16_t Level() const { return data.level; }
    int16_t NextFriendship() const { return data.nextFriendship; }  // points needed for the next level; 0 at the last
    int Order() const { return Level(); }
};

class FriendshipWrapper : public TableView<FriendshipData, FriendshipLevel> {
public:
    static std::vector<FriendshipLevel*> GetArtistList(int16_t artistCode) {  // sorted by level
        std::vector<FriendshipLevel*> levels = DisplayList();
        std::erase_if(levels, [artistCode](auto* level) { return level->ArtistID() != artistCode; });
        return levels;
    }
    static FriendshipLevel* GetArtistLevel(int16_t artistCode, int16_t level) {  // null if not found
        for (FriendshipLevel* friendshipLevel : DisplayList())
            if (friendshipLevel->ArtistID() == artistCode && friendshipLevel->Level() == level) return friendshipLevel;
        return nullptr;
    }
};

}
