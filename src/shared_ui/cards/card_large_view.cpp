/*
 * Fills in the large card from a Param and lets a movie take the place of its image. The two
 * GetCardLargeParam overloads build the Param from a Card or a CardDesign and share SetMediaPaths.
 * For a movie, ShowMovieView first activates a transparent image, ChangeMovieView then sets the
 * texture and makes it opaque, and ChangePhotoView goes back to the photo.
 */
#include "shared_ui/cards/card_large_view.h"

#include "state/cards/card.h"

namespace velmorine {

void CardLargeView::Refresh(const Param& param) {
    // Stored first because SetLevel below reads maxLevel_. SetLayout needs isPrism_ later, when
    // the Param is gone.
    maxLevel_ = param.maxLevel, isPrism_ = param.isPrism;
    ShowCard(param);
    SetLevel(param.level, param.grade, /*isCover=*/false);
    ShowPrism(param.isPrism);
    WWWManaged::SetCdnTexture(artistName, param.namePath);
    WWWManaged::SetCdnTexture(artistNameStroke, param.nameStrokePath);
    if (artistNameStroke) artistNameStroke->color = GradeColor(param.grade);
    if (specialEffectEvent)
        specialEffectEvent->SetActive(SpecialEffectEventDataWrapper::IsInventoryEventCard(param.code));
    if (param.isAnimation) ShowAnimation(param.grade);
    else HideAnimation();
}

void CardLargeView::SetLevel(int newLevel, CardGrade grade, bool isCover) {
    // The base class must write the text first, as the maximum is appended to it. If it leaves
    // "12" and the maximum is 80, the result is "12<size=20> / 80</size>".
    CardView::SetLevel(newLevel, grade, isCover);
    if (maxLevel_ > 0) level->text += "<size=20> / " + std::to_string(maxLevel_) + "</size>";
}

void CardLargeView::SetLayout(bool isOn) {
    // The light comes back only on a prism card; for others ShowPrism gets false even when the
    // layout is turned on.
    ShowPrism(isOn && isPrism_);
    effect->SetActive(isOn);
}

void CardLargeView::ShowMovieView() {
    movieImage->object().SetActive(true);
    // Lets the photo show through until ChangeMovieView has a picture to display.
    movieImage->color.a = 0;
}

void CardLargeView::ChangePhotoView() {
    movieImage->object().SetActive(false);
    movieImage->texture = nullptr;
}

// Crops the sides of a movie that is too wide for the card.
static host::Rect GetVisibleUvArea(const host::Texture& movieTexture, host::Vec2 cardSize) {
    // The share of the movie's width that fits at full height. A 300 x 400 card and a 1000 x 1000
    // movie give 0.75, so the texture is shown from 0.125 to 0.875. For a movie narrower than the
    // card the value exceeds 1 and the whole texture is used; the height is never cropped.
    const float visibleFraction = cardSize.x / cardSize.y * movieTexture.size().y / movieTexture.size().x;
    return visibleFraction < 1 ? host::Rect{{0.5f - visibleFraction / 2, 0}, {0.5f + visibleFraction / 2, 1}}
                               : host::Rect{{0, 0}, {1, 1}};
}

void CardLargeView::ChangeMovieView(std::shared_ptr<const host::Texture> movieTexture) {
    // Has to come before the next line, which moves the texture pointer away.
    movieImage->uv = GetVisibleUvArea(*movieTexture, host::SizeOf(movieImage->object()));
    movieImage->texture = std::move(movieTexture);
    movieImage->object().SetActive(true);
    movieImage->color.a = 1;
}

static void SetMediaPaths(CardLargeView::Param& param, const CardDesign& design) {
    param.photoPath = design.LargeImagePath();
    // Reads param.grade, so callers must set the grade before calling this. Without a theme or
    // artist, the matching path stays empty.
    if (const ThemeType* theme = design.ThemeTypeLargeData()) param.gradePath = theme->GetImagePath(param.grade);
    if (const Artist* artist = design.ArtistData()) param.namePath = artist->NameImagePath();
    param.largeMovieURL = design.data.cardMovieLarge, param.fullMovieURL = design.data.cardMovieFull;
}

CardLargeView::Param GetCardLargeParam(const Card& card, bool isAnimation) {
    CardLargeView::Param param;
    FillCardParam(param, card);
    // The animation needs both the caller's request and a card that has one.
    param.maxLevel = card.MaxLevel(), param.isAnimation = isAnimation && card.IsAnimation();
    if (card.Data) SetMediaPaths(param, *card.Data);
    param.signPath = card.SignImageLargePath();
    return param;
}

CardLargeView::Param GetCardLargeParam(const CardDesign& design, CardGrade grade, int level, int maxLevel,
                                       bool isAnimation) {
    CardLargeView::Param param;
    param.code = design.Code(), param.grade = grade, param.level = level, param.maxLevel = maxLevel;
    param.attribute = design.data.attribute, param.isPrism = design.data.type == CardType::Prism;
    // S, R and N come after A in CardGrade. N doesn't matter here, because it has no effects.
    param.isAnimation = isAnimation && grade > CardGrade::A;
    SetMediaPaths(param, design);
    if (const Artist* artist = design.ArtistData()) param.signPath = artist->SignImageLargePath;
    return param;
}

}
