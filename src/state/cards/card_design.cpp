/*
 * Connects a card's master data to its images, skills and special effects. Creating a design
 * registers its images for download, whereas the preload functions queue only what one screen size
 * needs, under a key chosen by the caller. Related data is looked up on demand and may be absent,
 * so each function handles null results itself.
 */
#include "state/cards/card_design.h"

#include "masterdata/asset_control.h"
#include "masterdata/preload_control.h"

namespace velmorine {

// All images of a card share a folder and a code, so the suffix is what tells the sizes apart.
static WWWFile::DownloadPath ImagePath(const CardDesign& card, const MediaRef& image, const char* suffix) {
    return AssetPathControl::ToImagePath(image, AssetPathControl::PATH_FOLDER_IMAGE_CARD, std::to_string(card.Code()),
                                         suffix);
}

CardDesign::CardDesign(const CardData& data) : data(data) {
    // The path functions read the member `data`, which the initializer has already set at this
    // point.
    for (auto& path : {SmallImagePath(), LargeImagePath(), FullImagePath(), CutinImagePath()})
        AssetControl::AddDownloadPath(path);
}

int16_t CardDesign::ChartCode() const {
    const Artist* artist = ArtistData();
    // Without an artist there is no chart, which is reported as -1.
    return artist ? artist->ChartCode() : -1;
}

std::vector<SpecialEffectInfo*> CardDesign::SpecialEffect() const {
    std::vector<SpecialEffectInfo*> effects;
    // Skips unset codes as well as codes without an effect, so the result holds between 0 and 3
    // effects, in the order of the data fields.
    for (auto& code : {data.specialEffectID0, data.specialEffectID1, data.specialEffectID2})
        if (auto* effect = code ? SpecialEffectWrapper::GetData(*code) : nullptr) effects.push_back(effect);
    return effects;
}

std::optional<int16_t> CardDesign::SkillID(CardGrade grade) const {
    switch (grade) {
        case CardGrade::C: return data.skillC;
        case CardGrade::B: return data.skillB;
        case CardGrade::A: return data.skillA;
        case CardGrade::S: return data.skillS;
        case CardGrade::R: return data.skillR;
        // Other grades, such as N, have no skill.
        default: return std::nullopt;
    }
}

WWWFile::DownloadPath CardDesign::SmallImagePath() const { return ImagePath(*this, data.cardImageSmall, "_s"); }
WWWFile::DownloadPath CardDesign::LargeImagePath() const { return ImagePath(*this, data.cardImageLarge, "_l"); }
WWWFile::DownloadPath CardDesign::FullImagePath() const { return ImagePath(*this, data.cardImageFull, "_f"); }
WWWFile::DownloadPath CardDesign::CutinImagePath() const { return ImagePath(*this, data.cardImageCutin, "_c"); }

static void Preload(const std::string& preloadKey, WWWFile::DownloadPath imagePath, const ThemeType* frame,
                    CardGrade grade) {
    PreloadControl::AddDownloadPath(preloadKey, std::move(imagePath));
    // The frame image depends on the grade, while the card image doesn't. Without a frame, only
    // the card image is queued.
    if (frame) PreloadControl::AddDownloadPath(preloadKey, frame->GetImagePath(grade));
}
static void PreloadSign(const std::string& preloadKey, const CardDesign& card,
                        WWWFile::DownloadPath Artist::* imagePath) {
    // Only Prism cards show the artist's signature. The member pointer selects its small or large
    // image, so both sizes share this function.
    const Artist* artist = card.data.type == CardType::Prism ? card.ArtistData() : nullptr;
    if (artist) PreloadControl::AddDownloadPath(preloadKey, artist->*imagePath);
}
void CardDesign::PreloadSmall(const std::string& preloadKey, CardGrade grade) const {
    Preload(preloadKey, SmallImagePath(), ThemeTypeSmallData(), grade);
    PreloadSign(preloadKey, *this, &Artist::SignImageSmallPath);
}
void CardDesign::PreloadLarge(const std::string& preloadKey, CardGrade grade) const {
    Preload(preloadKey, LargeImagePath(), ThemeTypeLargeData(), grade);
    PreloadSign(preloadKey, *this, &Artist::SignImageLargePath);
}

// Requires all five related records, including both frame sizes. One missing record is enough to
// make the card invalid.
bool CardDataWrapper::IsValid(const CardDesign& card) {
    return card.ArtistData() && card.ThemeData() && card.ThemeTypeLargeData() && card.ThemeTypeSmallData() &&
           card.AlbumData();
}

}
