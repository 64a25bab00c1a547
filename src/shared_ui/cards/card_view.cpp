/*
 * Fills a card view from a Param and switches its light effects. ShowCard must run before
 * ShowPrism, because it stores the grade and start fraction that the moving light and the glitter
 * read. Images arrive later through callbacks, which also decide whether the signature or the
 * plain frame is visible.
 */
#include "shared_ui/cards/card_view.h"

#include "host/clips/clips.h"
#include "host/draw/palette.h"
#include "play/loading/game_control.h"
#include "state/cards/card.h"
#include "state/music/songs.h"

namespace velmorine {

// Skips images that are already shown or loading, so that refreshing a card doesn't reload them.
void CardView::LoadImage(host::RawImage& image, const WWWFile::DownloadPath& path, ShownImage& shownImage,
                         WWWManaged::CdnTexture options) {
    // An unchanged address is requested again only if the path is set, no load is running and the
    // image is disabled.
    if (shownImage.address == path.Url() && (!path || shownImage.isLoading || image.enabled)) return;
    shownImage = {path.Url(), true};
    // The caller's handler is moved into the new lambda before that lambda takes its place, so
    // both run.
    options.handleResult = [&shownImage, notifyCaller = std::move(options.handleResult)](bool isShown) {
        shownImage.isLoading = false;
        if (notifyCaller) notifyCaller(isShown);
    };
    WWWManaged::SetCdnTexture(&image, path, std::move(options));
}

void CardView::ShowCard(const Param& param) {
    // Code 12 gives 444 % 100 = 44, so 0.44, and code 13 gives 0.81: neighbouring codes start far
    // apart.
    prismStartFraction_ = float(param.code * 37 % 100) / 100, grade_ = param.grade;
    LoadImage(*photo, param.photoPath, shownPhoto_);
    if (sign)
        LoadImage(*sign, param.signPath, shownSign_,
                  {.handleResult = [this](bool isShown) { SetSignVisible(isShown); }, .autoSize = true});
    LoadImage(*grade, param.gradePath, shownGrade_, {.handleResult = [this](bool isShown) {
        if (gradeNone) gradeNone->object().SetActive(!isShown);
    }});
    SetGradeVisible(param.useGrade);
    for (size_t i = 0; i < attributeList.size(); ++i) attributeList[i]->SetActive(int(i) == param.attribute);
    // Both attributes default to -1, so without the first check a card without an attribute would
    // match when no song is selected.
    if (attributeFrame) attributeFrame->SetActive(param.attribute >= 0 && param.attribute == param.musicAttribute);
}

void CardView::SetLevel(int newLevel, CardGrade grade, bool isCover) {
    level->object().SetActive(newLevel > 0);
    level->text = "Lv." + std::to_string(newLevel);
    const host::Color shade = isCover ? host::Color{0.31f, 0.31f, 0.31f, 1} : host::Color{};
    level->color = isCover ? host::Color{0.6f, 0.6f, 0.6f, 1} : host::Color{};
    level->outline = GradeColor(grade) * host::Color{0.45f, 0.45f, 0.45f, 1} * shade;
    for (host::SceneObject* attributeIcon : attributeList)
        if (auto* image = attributeIcon->Get<host::Graphic>()) image->color = shade;
}

bool CardView::ParticleVisible() const { return particle && particle->isSelfActive(); }
void CardView::SetParticleVisible(bool visible) {
    // Leaving early if nothing changes keeps a refresh from making running glitter jump back to
    // its start fraction.
    if (!particle || particle->isSelfActive() == visible) return;
    particle->SetActive(visible);
    auto* animation = particle->Get<host::Clips>();
    if (visible && animation && animation->currentState()) animation->currentState()->SetProgress(prismStartFraction_);
}

bool CardView::PrismVisible() const {
    const auto* prismView = photo->object().Get<CardPrismView>();
    return prismView && prismView->isPlay();
}
void CardView::SetPrismVisible(bool visible) {
    auto* prismView = photo->object().Get<CardPrismView>();
    if (!prismView) return;
    if (visible) prismView->Play(grade_, /*forcePlay=*/true, prismStartFraction_);
    else prismView->Stop();
}

void CardView::ShowEffects(CardGrade grade) {
    for (size_t i = 0; i < effects.size(); ++i)
        effects[i]->SetActive(grade == (i % 2 == 0 ? CardGrade::S : CardGrade::R));
}

host::Color GradeColor(CardGrade grade) {
    static constexpr host::Color colors[] = {host::Palette("C"), host::Palette("B"), host::Palette("A"),
                                             host::Palette("S"), host::Palette("R"), host::Palette("N")};
    // The colors must stay in the order of the CardGrade values. Values beyond the table get the
    // last color, "N".
    return colors[std::min(size_t(grade), std::size(colors) - 1)];
}

void FillCardParam(CardView::Param& param, const Card& card) {
    param.code = card.Code(), param.grade = card.Grade(), param.level = card.Level();
    param.attribute = card.Attribute(), param.isPrism = card.IsPrism();
    // Without a selected song, musicAttribute and musicCode keep the values they came with.
    if (const Song* song = MusicDataWrapper::GetData(GameControl::SelectedMusicCode))
        param.musicAttribute = song->data.attribute, param.musicCode = song->Code();
}

}
