/*
 * Turns the table row of an achievement step into display texts, an icon path and a display term,
 * and finds the step that follows it.
 */
#include "state/profile/achievement_data.h"

#include "basic/locale_control.h"
#include "foundation/text/number_text.h"
#include "foundation/time/time_extension.h"
#include "masterdata/tables/extra_resources.h"
#include "shell/text_format.h"

namespace velmorine {

std::string AchievementStep::Name() const {
    const std::string& text = LocaleControl::GetString(data.titleLocale);
    // Type 0 uses the text as it is. Any other type treats it as a format and fills in the step's
    // index, or its target value in Description.
    return data.localeType == 0 ? text : FormatText(text, {data.achievementIndex});
}
std::string AchievementStep::Description() const {
    const std::string& text = LocaleControl::GetString(data.descLocale);
    return data.localeType == 0 ? text : FormatText(text, {StringExtension::ToCommaSeparatedStringL(Value())});
}
// The link is looked up like an achievement code, which chains the steps together.
AchievementStep* AchievementStep::NextData() const { return AchievementDataWrapper::GetData(data.achievementLink); }
WWWFile::DownloadPath AchievementStep::RewardIconPath() const {
    return ExtraResourceDataWrapper::GetPath(data.rewardIcon);
}
Term AchievementStep::DisplayTerm() const { return TimeExtension::ToTerm(data, 0, 0); }

}
