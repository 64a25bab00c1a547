#pragma once
#include "foundation/time/date_time.h"
#include "masterdata/player/user.h"
#include "shell/popup/popup.h"
#include "state/cards/card.h"
#include "wire/envelope.h"

namespace velmorine {

// One of the things that a player can be proud of: a song, or a card.
struct NameCardStatistics {
    StatisticsType Type{};
    int Count = 0;
    DateTime UpdatedTime;
    int16_t music = -1;
    CardRef Card;

    static std::vector<NameCardStatistics> CreateList(const wire::Json& list);  // as MyRoom.getStatistics tells it
    WWWFile::DownloadPath AlbumPath() const;                                    // none without a song
    void Preload(const std::string& key) const;
};

// "Popup_NameCard": who a player is. His picture, level and nation follow from the user.
struct NameCardParam : Popup::Param {
    User player;
    bool isSigned = false;                       // by his favourite member
    std::vector<NameCardStatistics> statistics;  // for its back: another player's card has none
};

}
