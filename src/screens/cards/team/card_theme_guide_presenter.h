#pragma once
#include "shell/presenter/presenter.h"
#include "state/cards/album.h"

namespace velmorine {

// Which cards belong together in the team of an album: its normal ones, theme by theme.
class CardThemeGuidePresenter : public IPresenter {
public:
    struct GuideInfo {
        Theme* theme = nullptr;
        std::vector<CardDesign*> cards;
    };
    static std::vector<GuideInfo> GuideOf(const AlbumInfo& album);

private:
    host::Routine Run() override;
};

}
