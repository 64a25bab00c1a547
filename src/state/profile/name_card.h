#pragma once
#include "foundation/time/date_time.h"
#include "masterdata/player/user.h"
#include "shell/popup/popup.h"
#include "state/cards/card.h"
#include "wire/envelope.h"

namespace velmorine {

// One of a player's statistics, such as their best score.
struct NameCardStatistics {
    StatisticsType Type{};
    int Count = 0;
    DateTime UpdatedTime;
    int16_t music = -1;
    CardRef Card;

    // Converts the response to MyRoomCommand::getStatistics.
    static std::vector<NameCardStatistics> CreateList(const wire::Json& jsonList);
    // The cover of the song's album; empty if there is no song.
    WWWFile::DownloadPath AlbumPath() const;
    void Preload(const std::string& preloadKey) const;
};

// Parameters of "Popup_NameCard", which shows a player's name card.
struct NameCardParam : Popup::Param {
    User player;
    bool isSigned = false;  // whether to show the signature of the player's favourite artist
    // For the back of the card, which the popup's current layout doesn't have.
    std::vector<NameCardStatistics> statistics;
};

}
