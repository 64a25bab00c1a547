/*
 * Manages the table of card benefits, an index from card code to benefits, and the "new" badges
 * saved on the device. Constructing a row registers its title image and its voice or photo file
 * for download. Open() then builds the index and restores the badges. Adding or removing a badge
 * goes through SetNew(), which saves the whole list again at once.
 */
#include "state/cards/benefits.h"

#include "basic/asset_path_control.h"
#include "foundation/file/file_control.h"
#include "masterdata/asset_control.h"
#include "masterdata/tables/extra_resources.h"
#include "shell/text_format.h"

#include <algorithm>

namespace velmorine {

using Paths = AssetPathControl;

// The pointers refer to rows of the open table, so Close() clears the index before it closes the
// table.
static std::unordered_map<int16_t, std::vector<Benefit*>> benefitsByCard;

static WWWFile::DownloadPath ImagePath(const Benefit& benefit, const MediaRef& image, const char* suffix) {
    return Paths::ToImagePath(image, Paths::PATH_FOLDER_IMAGE_ALBUM_CONTENT, std::to_string(benefit.Code()), suffix);
}

// IsForAll() reads the `data` member, which must therefore stay declared before `Unlock`.
Benefit::Benefit(const BenefitData& data) : data(data), Unlock(IsForAll()) {
    AssetControl::AddDownloadPath(TitleImageURL());
    if (data.benefitType == BenefitType::VOICE) AssetControl::AddDownloadPath(VoiceURL());
    if (data.benefitType == BenefitType::PHOTO) AssetControl::AddDownloadPath(PhotoImageURL());
}

ItemCategory Benefit::ItemCategory() const { return AssetControl::GetItemCategory(data.paymentType); }
std::string Benefit::DisableText() const {
    return FormatText(LocaleControl::GetString(data.disableTextID), {int64_t(data.price), int64_t(data.friendship)});
}
WWWFile::DownloadPath Benefit::GetIconDownloadPath() const { return ExtraResourceDataWrapper::GetPath(data.icon); }
WWWFile::DownloadPath Benefit::TitleImageURL() const { return ImagePath(*this, data.titleImageURL, "_t"); }
WWWFile::DownloadPath Benefit::PhotoImageURL() const { return ImagePath(*this, data.contentImageURL, "_p"); }
WWWFile::DownloadPath Benefit::VoiceURL() const {
    return Paths::ToSoundPath(
        Paths::SelectByLanguage(data.contentVoiceURLKR, data.contentVoiceURLJP, data.contentVoiceURLUS),
        Paths::PATH_FOLDER_SOUND_ALBUM_VOICE, std::to_string(Code()), Paths::LanguageSuffix());
}
std::string Benefit::MovieURL() const {
    // Photos keep their image in the same column, so the type decides whether its text is a movie
    // label.
    return data.benefitType == BenefitType::MOVIE ? data.contentImageURL : std::string();
}

void BenefitDataWrapper::Open() {
    // Without this, a second call would add the new rows to an index that still holds the old
    // pointers.
    Close();
    TableView::Open();
    for (Benefit& benefit : Map()) benefitsByCard[benefit.Id()].push_back(&benefit);
    LoadSync();
}
void BenefitDataWrapper::Close() {
    benefitsByCard.clear();
    TableView::Close();
}

const std::vector<Benefit*>& BenefitDataWrapper::GetDataFromCardDataCode(int16_t cardCode) {
    // Static because the function returns a reference, which has to outlive the call.
    static const std::vector<Benefit*> noBenefits;
    const auto found = benefitsByCard.find(cardCode);
    return found == benefitsByCard.end() ? noBenefits : found->second;
}

void BenefitDataWrapper::SetNew(int16_t code, bool isNew) {
    if (Benefit* benefit = GetData(code)) benefit->isNew = isNew;
    SaveSync();
}

void BenefitDataWrapper::SaveSync() {
    // Leaves the saved list untouched while the table is closed.
    if (!IsOpened()) return;
    std::vector<int16_t> newBenefitCodes;
    for (const Benefit& benefit : Map())
        if (benefit.isNew) newBenefitCodes.push_back(benefit.Code());
    IsNewMark = !newBenefitCodes.empty();
    FileControl::Save(Paths::CARD_BOOK_CACHE_PATH, newBenefitCodes);
}

void BenefitDataWrapper::LoadSync() {
    const auto newBenefitCodes = FileControl::Load<std::vector<int16_t>>(Paths::CARD_BOOK_CACHE_PATH);
    // Without a saved list, the flags stay as they are. Saved codes that match no row are ignored
    // here and drop out of the file at the next save.
    if (newBenefitCodes)
        for (Benefit& benefit : Map()) benefit.isNew = std::ranges::count(*newBenefitCodes, benefit.Code());
    IsNewMark = std::ranges::any_of(Map(), &Benefit::isNew);
}

}
