#include "state/lobby/notice_control.h"

#include "basic/asset_path_control.h"
#include "basic/urls_control.h"
#include "engine_ext/remote/cache_file.h"
#include "engine_ext/remote/www_file.h"
#include "foundation/preferences.h"
#include "foundation/time/time_extension.h"
#include "masterdata/asset_control.h"
#include "masterdata/player/ask.h"
#include "network/command/messages.h"
#include "shell/device_time.h"
#include "shell/time_control.h"
#include "state/lobby/language_group.h"

#include <algorithm>

namespace velmorine {
namespace {

// Stores whether the player has hidden a notice, and on which day.
struct ForToday {
    std::string flag, day;
    bool IsClosed() const { return Preferences::GetInt(flag) == 1; }
    void SetClosed(bool isClosed) const { Preferences::SetInt(flag, isClosed); }
    DateTime Day() const {
        const std::string kept = Preferences::GetText(day);
        return kept.empty() ? NoticeControl::Today() : TimeExtension::MsStringToDateTime(kept);
    }
    void SetDay(DateTime date) const { Preferences::SetText(day, TimeExtension::DateTimeToUnixTimeMsString(date)); }
    bool IsOver() const { return !IsClosed() || Day().Date() != NoticeControl::Today(); }
    void Close() const { SetClosed(true), SetDay(NoticeControl::Today()); }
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

bool NoticeControl::Data::IsDownload() const { return IsThere(ImageUrlPath()); }

bool NoticeControl::Data::TodayNotShow() const { return Popup(Code()).IsClosed(); }
void NoticeControl::Data::SetTodayNotShow(bool isClosed) const { Popup(Code()).SetClosed(isClosed); }
DateTime NoticeControl::Data::CloseTime() const { return Popup(Code()).Day(); }
void NoticeControl::Data::SetCloseTime(DateTime day) const { Popup(Code()).SetDay(day); }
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

host::Async<bool> NoticeControl::DownloadNotice(Data notice) {
    const auto picture = notice.ImageUrlPath();
    if (!picture) co_return false;
    const auto load = URLsControl::LoadFrom_Ram_or_File_or_Location(picture);
    co_await host::Until([&] { return load->IsDone || !AssetControl::IsOpened; });
    co_return load->IsDone && load->IsSucceed;
}

bool NoticeControl::TodayWebNoticeNotShow() { return webNotice.IsClosed(); }
void NoticeControl::SetTodayWebNoticeNotShow(bool isClosed) { webNotice.SetClosed(isClosed); }
DateTime NoticeControl::WebNoticeCloseTime() { return webNotice.Day(); }
void NoticeControl::SetWebNoticeCloseTime(DateTime day) { webNotice.SetDay(day); }
bool NoticeControl::IsWebNoticeAvailable() { return webNotice.IsOver(); }
void NoticeControl::CloseWebNoticeForToday() { webNotice.Close(); }

}
