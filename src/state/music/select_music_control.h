#pragma once
#include "records/entity/rankings.h"
#include "shell/scene/scene_type.h"
#include "state/cards/album.h"

#include <memory>

namespace velmorine {

// The selection of songs, and what a play of one needs.
class SelectMusicControl {
public:
    static constexpr int PassTicketCost = 20;  // diamonds that unlock a song without a ticket

    // How its screen opens next
    static inline bool ForcedSelectMusicInfo = false;          // with GameControl::ForceSelectedMusicCode in detail
    static inline SCENE_TYPE prevSceneId = SCENE_TYPE::Lobby;  // to which it leads back

    static int GetPlayHeadphoneCount(int16_t music, Difficult difficult);  // that a play costs now
    static bool IsHeadphoneDiscountEvent();

    // The cards that play the song: those of its album, or of the theme that the league asks for. Null if there is no
    // such album.
    static std::shared_ptr<const Album> GetAlbumData(int16_t music);

    // The best player of the chosen song, and this one. Null if there is none.
    static inline MusicRanking SelectMusicRanking;
    static const RankingUserInfo* GetSelectMusicTopInfo();
    static const RankingUserInfo* GetSelectMusicMyInfo();
};

}
