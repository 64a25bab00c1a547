#pragma once
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/artists.h"

namespace velmorine {

// An artist as she appears in the lobby, with a background image and a voice line.
struct LobbyBackground {
    explicit LobbyBackground(const BackgroundData& data);
    const BackgroundData& data;

    int16_t Code() const { return data.code; }
    bool IsDisplayed(DateTime now) const;
    WWWFile::DownloadPath ImagePath() const, BackImagePath() const;
    WWWFile::DownloadPath BackGroundVoice() const;  // the artist's voice line for the player's language
};

class BackgroundDataWrapper : public TableView<BackgroundData, LobbyBackground> {
public:
    // Returns the artist's backgrounds that are currently available.
    static std::vector<LobbyBackground*> GetDataList(int16_t artistCode);
};

}
