#include "state/lobby/notice_control.h"

#include "basic/asset_path_control.h"
#include "foundation/preferences.h"
#include "foundation/time/time_extension.h"
#include "masterdata/player/ask.h"
#include "network/command/messages.h"
#include "shell/device_time.h"
#include "shell/time_control.h"
#include "state/lobby/language_group.h"

#include <algorithm>

namespace velmorine {
namespace {

// That something was closed, and on which day.
struct ForToday {
    std::string flag, day;
    bool IsOver() const {
        if (Preferences::GetInt(flag) != 1) return true;
        const std::string kept = Preferences::GetText(day);
        return !kept.empty() && TimeExtension::MsStringToDateTime(kept).Date() != NoticeControl::Today();
    }
    void Close() const {
        Preferences::SetInt(flag, 1);
        Preferences::SetText(day, TimeExtension::DateTimeToUnixTimeMsString(NoticeControl::Today()));
    }
};
const ForToday webNotice{"awvbnhjuyro", "web_notice_close_time"};
ForToday Popup(int code) {
    return {"notice_popup_" + std::to_string(code), "notice_popup_close_time_" + std::to_string(code)};
}

}

DateTime NoticeControl::Today() { return DeviceTime().Date(); }

Term NoticeControl::Data::DisplayTerm() const { return TimeExtension::ToTerm(data, 0, 0); }

WWWFile::DownloadPath NoticeControl::Data::ImageUrlPath() const {
    using Paths = AssetPathControl;
    return Paths::ToImagePath(data.imageUrl, Paths::PATH_FOLDER_IMAGE_NOTICE, std::to_string(Code()), "");
}

bool NoticeControl::Data::IsShowAvailable() const { return Popup(Code()).IsOver(); }
void NoticeControl::Data::CloseForToday() const { Popup(Code()).Close(); }

void NoticeControl::Open() { isOpened_ = true; }
void NoticeControl::Close() { isOpened_ = false; }

Answer<int> NoticeControl::GetNoticePopupData() {
    return Ask(PromotionCommand::getNoticePopupData(), [](std::vector<Notice>& notices) { SetData(notices); });
}

void NoticeControl::SetData(const std::vector<Notice>& notices) {
    if (!isOpened_) return;
    map_.clear();
    for (auto& each : notices) map_.insert_or_assign(each.code, Data(each));
}

std::vector<NoticeControl::Data> NoticeControl::GetList() {
    const DateTime now = TimeControl::CurrentTime();
    const Language group = GroupOf(LocaleControl::LanguageBuiltInType());
    std::vector<Data> list;
    for (auto& [code, notice] : map_)
        if (GroupOf(notice.data.targetLanguage) == group && notice.IsDisplayed(now)) list.push_back(notice);
    std::ranges::sort(list, {}, [](const Data& notice) { return std::pair(notice.data.index, notice.Code()); });
    return list;
}

bool NoticeControl::IsWebNoticeAvailable() { return webNotice.IsOver(); }
void NoticeControl::CloseWebNoticeForToday() { webNotice.Close(); }

}
