#pragma once
#include "shell/presenter/presenter.h"
#include "state/cards/album.h"

namespace velmorine {

// Lists the normal cards of an album by theme, as a guide for its team.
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
