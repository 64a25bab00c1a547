/*
 * Turns rows of the marathon's tables into what screens display: texts in the current language and
 * download paths for images. Banner and product images have one URL per language, while icons are
 * found through the extra resource table. MarathonEventRankingReward works differently: it holds
 * just a code from the server's JSON and reads everything else from the matching table row.
 */
#include "state/events/marathon_tables.h"

#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
#include "shell/text_format.h"

#include <limits>

namespace velmorine {
namespace {

using Path = WWWFile::DownloadPath;
using Paths = AssetPathControl;

Path MakeLocalizedImagePath(const std::string& koreanUrl, const std::string& japaneseUrl, const std::string& englishUrl,
                            const std::string& folder, int16_t code) {
    const std::string& url = Paths::SelectByLanguage(koreanUrl, japaneseUrl, englishUrl);
    // An empty URL gives an empty path. Otherwise the entry's code and the language suffix go into
    // the path, to tell entries and languages apart.
    return url.empty() ? Path() : Paths::ToImagePath(url, folder, std::to_string(code), Paths::LanguageSuffix());
}

}

Path MarathonEvent::EventItemImagePath() const { return ExtraResourceDataWrapper::GetPath(data.eventItemImage); }
Path MarathonEvent::EventBgImagePath() const {
    return MakeLocalizedImagePath(data.eventBgImageKR, data.eventBgImageJP, data.eventBgImageUS,
                                  Paths::PATH_FOLDER_IMAGE_MARATHON_EVENT_EVENT_BG, data.code);
}

std::string MarathonPointReward::Title() const {
    // The reward's point threshold is the text's only argument. The braces make the compiler
    // reject a narrowing conversion if the type of Value() ever changes.
    return FormatText(LocaleControl::GetString(data.titleLocale), {int64_t{Value()}});
}
std::string MarathonPointReward::Description() const {
    return FormatText(LocaleControl::GetString(data.descLocale), {int64_t{Value()}});
}
Path MarathonPointReward::IconPath() const { return ExtraResourceDataWrapper::GetPath(data.iconType); }
Path MarathonPointReward::RewardIconPath() const { return ExtraResourceDataWrapper::GetPath(data.rewardIcon); }

Path MarathonProduct::ProductImagePath() const {
    return MakeLocalizedImagePath(data.productImageKR, data.productImageJP, data.productImageUS,
                                  Paths::PATH_FOLDER_IMAGE_MARATHON_EVENT_EXCHANGE_PRODUCT, data.code);
}

const std::string& MarathonRankingReward::Subject() const { return LocaleControl::GetString(data.subject); }
const std::string& MarathonRankingReward::Description() const { return LocaleControl::GetString(data.descLocale); }

using RankingReward = MarathonEventRankingReward;

RankingReward::MarathonEventRankingReward(const wire::Json& object) {
    // If the code can't be read, the optional is emptied again, so that Data() returns null
    // instead of looking up a meaningless code.
    if (!wire::Read(ValueOf(code_), object, "code")) code_.reset();
}
// Looks the row up on each call and keeps no pointer. Null means that there is no code or no row
// for it.
const MarathonRankingReward* RankingReward::Data() const {
    return code_ ? MarathonEventRankingRewardDataWrapper::GetData(*code_) : nullptr;
}
int16_t RankingReward::EventCode() const { return Data() ? Data()->EventCode() : std::numeric_limits<int16_t>::min(); }
int RankingReward::GradeFrom() const { return Data() ? Data()->GradeFrom() : std::numeric_limits<int>::min(); }
int RankingReward::GradeTo() const { return Data() ? Data()->GradeTo() : std::numeric_limits<int>::min(); }
// Returns a copy, unlike the table row's own Subject(), because the empty fallback is a temporary
// that a reference couldn't outlive.
std::string RankingReward::Subject() const { return Data() ? Data()->Subject() : ""; }
std::string RankingReward::Description() const { return Data() ? Data()->Description() : ""; }

}
