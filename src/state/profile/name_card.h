#pragma once
#include "foundation/time/date_time.h"
#include "masterdata/player/user.h"
#include "shell/popup/popup.h"
#include "state/cards/card.h"
#include "wire/envelope.h"

namespace velmorine {

// A highlight on a player's name card: a song or a card.
struct NameCardStatistics {
    StatisticsType Type{};
    int Count = 0;
    DateTime UpdatedTime;
    int16_t music = -1;
    CardRef Card;

    // `list` is the result of MyRoomCommand::getStatistics.
    static std::vector<NameCardStatistics> CreateList(const wire::Json& list);
    // Returns an empty path if the highlight isn't about a song.
    WWWFile::DownloadPath AlbumPath() const;
    void Preload(const std::string& key) const;
};

// "Popup_NameCard": shows a player. The picture, level and nation come from `player`.
struct NameCardParam : Popup::Param {
    User player;
    bool isSigned = false;  // whether the player's favourite artist has signed the name card
    // Shown on the back of the card; empty for players other than the signed-in one.
    std::vector<NameCardStatistics> statistics;
};

}
