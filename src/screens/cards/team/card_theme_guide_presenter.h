#pragma once
#include "shell/presenter/presenter.h"
#include "state/cards/album.h"

namespace velmorine {

// Lists an album's cards of type Normal by theme, to help the player build the album's team of cards.
class CardThemeGuidePresenter : public IPresenter {
public:
    struct GuideInfo {
        Theme* theme = nullptr;
        std::vector<CardDesign*> cards;
    };
    static std::vector<GuideInfo> GroupByTheme(const AlbumInfo& album);

private:
    host::Routine Run() override;
};

}
