#pragma once
#include "engine_ext/remote/download_path.h"
#include "shell/view.h"

namespace velmorine {

// What can be done with cards.
class InvenTopView : public View {
public:
    enum class TouchEvent { Unit, Info, Levelup, Upgrade, Sell, Album };
    struct Texts {
        std::string unit, info, levelup, upgrade, sell, album;
    };
    void Initialize(const WWWFile::DownloadPath& imagePath, const Texts& texts);
    void UpdateAlbumNewMark(bool enable);
};

}
