#pragma once
#include "shell/presenter/presenter.h"
#include "state/cards/album.h"

namespace velmorine {

// Lists an album's cards by theme, except for signature and prism cards.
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
