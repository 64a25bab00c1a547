/*
 * Shows a player's ranking record, or a notice if there is none. MakeParam() looks up the texts
 * and image paths for a record, and Refresh() puts them into the widgets.
 */
#include "screens/music/select/record_view.h"

#include "basic/locale_control.h"
#include "engine_ext/remote/www_managed.h"
#include "foundation/text/number_text.h"
#include "foundation/text/plain_text.h"
#include "masterdata/tables/nations.h"
#include "masterdata/tables/profiles.h"
#include "masterdata/tables/shown_nations.h"

namespace velmorine {

RecordView::Param RecordView::MakeParam(const RankingUserInfo* record) {
    constexpr int noRecordTextId = 30100017;
    if (!record) return {.noEntryHeader = LocaleControl::GetString(noRecordTextId)};
    // The codes are optional, so they are read only if present. If a code is missing or its lookup
    // finds nothing, the image path stays empty.
    const Profile* playerProfile = record->profileCode ? ProfileDataWrapper::GetData(*record->profileCode) : nullptr;
    const Nation* playerNation = record->nationCode ? NationDataWrapper::GetData(*record->nationCode) : nullptr;
    return {.isEntry = true,
            .nationPath = playerNation ? playerNation->IconImagePath() : WWWFile::DownloadPath(),
            .profilePath = playerProfile ? playerProfile->SmallFaceImagePath() : WWWFile::DownloadPath(),
            .nickname = record->nickname,
            .score = record->score};
}

void RecordView::Refresh(const Param& param) {
    entry->SetActive(param.isEntry), noEntry->object().SetActive(!param.isEntry);
    // Without a record only the notice is set, and the widgets below keep their old content.
    if (!param.isEntry) return void(noEntry->text = param.noEntryHeader);
    WWWManaged::SetCdnTexture(profile, param.profilePath);
    // The nation image needs both a path and permission from AreNationsShown().
    nation->object().SetActive(param.nationPath && AreNationsShown());
    WWWManaged::SetCdnTexture(nation, param.nationPath);
    nickname->text = ToPlainText(param.nickname), score->text = StringExtension::ToCommaSeparatedStringI(param.score);
}

}
