/*
 * Defines the codes of the extra resources and the view that gives access to their files. Callers
 * usually pass a code to GetPath() and get an empty path if the row doesn't exist or has no file.
 */
#pragma once
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/reference.h"

namespace velmorine {

// The values must match the codes in the table's rows. Names without a number continue from the
// one above, so LOBBY_GOCHA_PICKUP_EN is 1305; inserting a name in between would shift those after
// it. FindImageFolder() also relies on this order for its ranges.
enum class ExtraResourceCodes : int16_t {
    ICON_START = 201,
    ICON_END = 1000,
    AUTO_SYNC = 1004,
    CUSTOMER_WEB_PAGE = 1101,
    FORGOT_PASSWORD_WEB_PAGE,
    EXIT_POPUP_BANNER_IMAGE_KOR = 1200,
    EXIT_POPUP_BANNER_IMAGE_ENG,
    EXIT_POPUP_BANNER_IMAGE_JAP,
    LOBBY_GOCHA_POP_JP = 1300,
    LOBBY_GOCHA_PICKUP_JP,
    LOBBY_GOCHA_POP_KR,
    LOBBY_GOCHA_PICKUP_KR,
    LOBBY_GOCHA_POP_EN,
    LOBBY_GOCHA_PICKUP_EN,
    GOCHA_BGM = 1310,
    QV_MODE_BACKGROUND_PATH = 1400,
    LOBBY_BEGINNER_MISSION_POP_JP,
    LOBBY_BEGINNER_MISSION_PICKUP_JP,
    LOBBY_BEGINNER_MISSION_POP_KR,
    LOBBY_BEGINNER_MISSION_PICKUP_KR,
    LOBBY_BEGINNER_MISSION_POP_EN,
    LOBBY_BEGINNER_MISSION_PICKUP_EN,
    RAFFLE_EVENT_TICKET_ICON = 1500,
    MARATHON_EVENT_TICKET_ICON = 1600,
    MARATHON_EVENT_POINT_REWARD_ITEM_BG,
};

// Media that don't belong to any other table, such as icons, banners and backgrounds.
struct ExtraResource {
    explicit ExtraResource(const ExtraResourceData& data);
    const ExtraResourceData& data;
    const WWWFile::DownloadPath DownloadPath;  // empty for some rows, such as news pictures

    bool IsValid() const { return bool(DownloadPath); }
    bool IsIcon() const;
};

class ExtraResourceDataWrapper : public TableView<ExtraResourceData, ExtraResource> {
public:
    using TableView::GetData;
    static Data* GetData(ExtraResourceCodes type) { return GetData(static_cast<int16_t>(type)); }

    // Accepts an ExtraResourceCodes value or a plain number.
    template <class Code> static WWWFile::DownloadPath GetPath(Code code) {  // may be empty
        const Data* data = GetData(code);
        return data ? data->DownloadPath : WWWFile::DownloadPath();
    }
};

}
