#include "screens/cards/team/card_theme_guide_presenter.h"

#include "masterdata/preload_control.h"
#include "screens/cards/team/card_theme_guide_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "state/cards/card_screens.h"

#include <algorithm>

namespace velmorine {

std::vector<CardThemeGuidePresenter::GuideInfo> CardThemeGuidePresenter::GuideOf(const AlbumInfo& album) {
    std::vector<GuideInfo> guide;
    for (CardDesign& card : CardDataWrapper::CardList()) {
        if (card.data.album != album.Code() || card.data.type != CardType::Normal) continue;
        Theme* theme = card.ThemeData();
        if (!theme || !card.ArtistData()) continue;
        auto entry = std::ranges::find(guide, theme, &GuideInfo::theme);
        if (entry == guide.end()) entry = guide.insert(entry, {theme, {}});
        entry->cards.push_back(&card);
    }
    std::ranges::sort(guide, {}, [](const GuideInfo& entry) { return entry.theme->data.index; });
    for (GuideInfo& entry : guide)
        std::ranges::sort(entry.cards, {}, [](const CardDesign* card) { return card->ArtistData()->data.index; });
    return guide;
}

host::Routine CardThemeGuidePresenter::Run() {
    const Album* album = GetParam<CardThemeGuideParam>().album;
    if (!album) co_return;
    const auto guide = GuideOf(*album->Data);
    CardThemeGuidePopup::Param param;
    param.albumName = album->Data->Name();
    for (const GuideInfo& entry : guide) {
        auto& row = param.cellParams.emplace_back();
        row.themeName = entry.theme->Name();
        for (const CardDesign* card : entry.cards) {
            row.cardParams.push_back(GetCardSmallParam(*card, CardGrade::N, false));
            card->PreloadSmall("CardThemeGuide", CardGrade::N);
        }
    }
    {
        const auto busy = LoadingIndicator::Hold();
        co_await PreloadControl::PreloadTexture("CardThemeGuide");
    }
    co_await Show<CardThemeGuidePopup>(param, 5003);
    Close(true);
}

}
