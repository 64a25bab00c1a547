#include "screens/music/select/record_view.h"

#include "engine_ext/remote/www_managed.h"
#include "foundation/text/number_text.h"
#include "foundation/text/plain_text.h"
#include "masterdata/tables/nations.h"
#include "masterdata/tables/profiles.h"
#include "masterdata/tables/shown_nations.h"

namespace velmorine {

void RecordView::Refresh(const RankingUserInfo* record) {
    entry->SetActive(record), noEntry->SetActive(!record);
    if (!record) return;
    const Profile* face = record->profileCode ? ProfileDataWrapper::GetData(*record->profileCode) : nullptr;
    const Nation* flag = record->nationCode ? NationDataWrapper::GetData(*record->nationCode) : nullptr;
    WWWManaged::SetCdnTexture(profile, face ? face->SmallFaceImagePath() : WWWFile::DownloadPath());
    const bool hasFlags = ShowsNations();
    nation->object().SetActive(flag && hasFlags);
    if (flag) WWWManaged::SetCdnTexture(nation, flag->IconImagePath());
    nickname->text = PlainText(record->nickname), score->text = StringExtension::ToCommaSeparatedStringI(record->score);
}

}
