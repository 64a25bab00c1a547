#pragma once
#include "masterdata/tables/table_view.h"
#include "records/asset/artists.h"

namespace velmorine {

// A level of friendship with one member.
struct FriendshipLevel {
    explicit FriendshipLevel(const FriendshipData& data) : data(data) {}
    const FriendshipData& data;
};

class FriendshipWrapper : public TableView<FriendshipData, FriendshipLevel> {
public:
    static FriendshipLevel* GetArtistLevel(int16_t artist, int16_t level) {  // null if there is none
        for (auto& each : Map())
            if (each.data.artistID == artist && each.data.level == level) return &each;
        return nullptr;
    }
};

}
