/*
 * Shows a small card, which can be covered: darkened and without effects. Refresh applies the
 * whole Param, including the parts that undo an earlier cover, so a view can be reused for another
 * card. The GetCardSmallParam overloads prepare the Param from a Card or from a CardDesign.
 */
#include "shared_ui/cards/card_small_view.h"

#include "shell/scene/scene_control.h"
#include "state/cards/card.h"

namespace velmorine {

void CardSmallView::Refresh(const Param& param) {
    ShowCard(param);
    SetLevel(param.level, param.grade, param.isCover);
    ShowPrism(param.isPrism && !param.isCover);
    // Grade N has no effects, so passing it switches them off on a covered card.
    ShowEffects(param.isCover ? CardGrade::N : param.grade);
    GrayedCard(param.isCover);
    if (!specialEffectEvent) return;
    using Events = SpecialEffectEventDataWrapper;
    // The inventory looks only at the card's code, while other scenes also take the music into
    // account.
    const bool isInventory = SceneControl::CurrentSceneId() == SCENE_TYPE::Inventory;
    specialEffectEvent->SetActive(isInventory ? Events::IsInventoryEventCard(param.code)
                                              : Events::IsEventCard(param.musicCode, param.code));
}

void CardSmallView::GrayedCard(bool isCover) {
    // An uncovered card gets the default colour back, which removes the gray of an earlier cover.
    // Graphics that the layout lacks are skipped.
    for (host::Graphic* graphic : std::initializer_list<host::Graphic*>{photo, sign, grade, gradeNone})
        if (graphic) graphic->color = isCover ? host::Color{0.31f, 0.31f, 0.31f, 1} : host::Color{};
}

CardSmallView::Param GetCardSmallParam(const Card& card, bool isCover) {
    CardSmallView::Param param;
    FillCardParam(param, card);
    param.isCover = isCover;
    // `isCover` is set before this exit, so a card without Data can still be covered; its image
    // paths aren't set here.
    if (!card.Data) return param;
    param.photoPath = card.Data->SmallImagePath(), param.signPath = card.SignImageSmallPath();
    if (const ThemeType* theme = card.Data->ThemeTypeSmallData()) param.gradePath = theme->GetImagePath(card.Grade());
    return param;
}

CardSmallView::Param GetCardSmallParam(const CardDesign& design, CardGrade grade, bool useGrade, bool isCover) {
    CardSmallView::Param param;
    param.code = design.Code(), param.attribute = design.data.attribute, param.photoPath = design.SmallImagePath();
    // Cards of the Normal type get no signature, so their `signPath` stays empty.
    const Artist* artist = design.data.type != CardType::Normal ? design.ArtistData() : nullptr;
    if (artist) param.signPath = artist->SignImageSmallPath;
    // With `useGrade` off the theme isn't looked up, and `gradePath` stays empty although the
    // grade itself is still passed on.
    const ThemeType* theme = useGrade ? design.ThemeTypeSmallData() : nullptr;
    if (theme) param.gradePath = theme->GetImagePath(grade);
    param.useGrade = useGrade, param.grade = grade;
    param.isPrism = design.data.type == CardType::Prism, param.isCover = isCover;
    return param;
}

}
