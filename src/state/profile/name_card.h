#pragma once
#include "foundation/time/date_time.h"
#include "masterdata/player/user.h"
#include "shell/popup/popup.h"
#include "state/cards/card.h"
#include "wire/envelope.h"

namespace velmorine {

// One of the statistics on a player's name card, such as the best score.
struct NameCardStatistics {
    StatisticsType Type{};
    int Count = 0;
    DateTime UpdatedTime;
    int16_t music = -1;
    CardRef Card;

    // `list` is the result of MyRoomCommand::getStatistics.
    static std::vector<NameCardStatistics> CreateList(const wire::Json& list);
    // Returns an empty path if the entry isn't about a song.
    WWWFile::DownloadPath AlbumPath() const;
    void Preload(const std::string& preloadKey) const;
};

// "Popup_NameCard": shows a player's name card.
struct NameCardParam : Popup::Param {
    User player;
    bool isSigned = false;  // whether to show the signature of the player's favourite artist
    // Shown on the back of the card; empty if they couldn't be loaded.
    std::vector<NameCardStatistics> statistics;
};

}
