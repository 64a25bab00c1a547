/*
 * Collects an album's normal cards by theme and shows them in the theme guide popup.
 * GroupByTheme() filters, groups and sorts the card designs; Run() turns the groups into cell
 * params, loads the card images and then shows the popup. The cells and their cards keep the order
 * that GroupByTheme() gives them.
 */
#include "screens/cards/team/card_theme_guide_presenter.h"

#include "masterdata/preload_control.h"
#include "screens/cards/team/card_theme_guide_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "state/cards/card_screens.h"

#include <algorithm>

namespace velmorine {

std::vector<CardThemeGuidePresenter::GuideInfo> CardThemeGuidePresenter::GroupByTheme(const AlbumInfo& album) {
    std::vector<GuideInfo> groups;
    for (CardDesign& card : CardDataWrapper::CardList()) {
        if (card.data.album != album.Code() || card.data.type != CardType::Normal) continue;
        Theme* theme = card.ThemeData();
        // Both sorts below read the theme or artist through these pointers, so cards without them
        // must be left out here.
        if (!theme || !card.ArtistData()) continue;
        auto it = std::ranges::find(groups, theme, &GuideInfo::theme);
        // `it` is the end here, so the new group is appended, and insert() returns a valid
        // iterator to it for the next line.
        if (it == groups.end()) it = groups.insert(it, {theme, {}});
        // The groups point to the card designs and don't copy them, so they are valid only as long
        // as the designs are.
        it->cards.push_back(&card);
    }
    // Until now the groups are in the order in which their themes first appeared. Themes with
    // indices 3, 1, 2 become 1, 2, 3.
    std::ranges::sort(groups, {}, [](const GuideInfo& group) { return group.theme->data.index; });
    for (GuideInfo& group : groups)
        std::ranges::sort(group.cards, {}, [](const CardDesign* card) { return card->ArtistData()->data.index; });
    return groups;
}

host::Routine CardThemeGuidePresenter::Run() {
    const Album* album = GetParam<CardThemeGuideParam>().album;
    if (!album) co_return;
    const auto groups = GroupByTheme(*album->Data);
    CardThemeGuidePopup::Param param;
    param.albumName = album->Data->Name();
    for (const GuideInfo& group : groups) {
        auto& cellParam = param.cellParams.emplace_back();
        cellParam.themeName = group.theme->Name();
        for (const CardDesign* card : group.cards) {
            cellParam.cardParams.push_back(GetCardSmallParam(*card, CardGrade::N, false));
            // Uses the same key as PreloadTexture() below, which is awaited before the popup is
            // shown.
            card->PreloadSmall("CardThemeGuide", CardGrade::N);
        }
    }
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await PreloadControl::PreloadTexture("CardThemeGuide");
    }
    constexpr int themeGuideTextId = 5003;
    co_await Show<CardThemeGuidePopup>(param, themeGuideTextId);
    Close(true);
}

}
