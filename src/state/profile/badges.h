/*
 * Wraps each row of the badge table in a Badge, whose constructor also registers its images for
 * download.
 */
#pragma once
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/cards.h"

namespace velmorine {

// A badge for cards, with its images.
struct Badge {
    explicit Badge(const BadgeData& data);
    // This refers to the table's row instead of copying it, so the row must outlive the badge.
    const BadgeData& data;

    int16_t Code() const { return data.code; }
    const std::string& BadgeLocale() const { return data.badgeLocale; }
    bool ServerDataUse() const { return data.serverDataUse; }
    int Order() const { return Code(); }
    WWWFile::DownloadPath BadgeImageSmallPath() const, BadgeImageLargePath() const;
};

class BadgeDataWrapper : public TableView<BadgeData, Badge> {};

}
