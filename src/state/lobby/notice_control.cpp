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

// Remembers on the device whether the player has hidden a notice for the rest of a day, and on which day.
struct DailyDismissal {
    std::string closedKey, dayKey;
    bool IsClosed() const { return Preferences::GetInt(closedKey) == 1; }
    void SetClosed(bool isClosed) const { Preferences::SetInt(closedKey, isClosed); }
    DateTime Day() const {
        const std::string storedDay = Preferences::GetText(dayKey);
        return storedDay.empty() ? NoticeControl::Today() : TimeExtension::MsStringToDateTime(storedDay);
    }
    void SetDay(DateTime day) const { Preferences::SetText(dayKey, TimeExtension::DateTimeToUnixTimeMsString(day)); }
    bool HasExpired() const { return !IsClosed() || Day().Date() != NoticeControl::Today(); }
    void CloseForToday() const { SetClosed(true), SetDay(NoticeControl::Today()); }
};
const DailyDismissal webNoticeDismissal{"awvbnhjuyro", "web_notice_close_time"};
DailyDismissal GetNoticeDismissal(int noticeCode) {
    return {"notice_popup_" + std::to_string(noticeCode), "notice_popup_close_time_" + std::to_string(noticeCode)};
}

}

DateTime NoticeControl::Today() { return DeviceTime().Date(); }

Term NoticeControl::Data::DisplayTerm() const { return TimeExtension::ToTerm(data, 0, 0); }

WWWFile::DownloadPath NoticeControl::Data::ImageUrlPath() const {
    using Paths = AssetPathControl;
    return Paths::ToImagePath(data.imageUrl, Paths::PATH_FOLDER_IMAGE_NOTICE, std::to_string(Code()), "");
}

bool NoticeControl::Data::IsDownload() const { return IsOnDevice(ImageUrlPath()); }

bool NoticeControl::Data::TodayNotShow() const { return GetNoticeDismissal(Code()).IsClosed(); }
void NoticeControl::Data::SetTodayNotShow(bool isClosed) const { GetNoticeDismissal(Code()).SetClosed(isClosed); }
DateTime NoticeControl::Data::CloseTime() const { return GetNoticeDismissal(Code()).Day(); }
void NoticeControl::Data::SetCloseTime(DateTime day) const { GetNoticeDismissal(Code()).SetDay(day); }
bool NoticeControl::Data::IsShowAvailable() const { return GetNoticeDismissal(Code()).HasExpired(); }
void NoticeControl::Data::CloseForToday() const { GetNoticeDismissal(Code()).CloseForToday(); }

void NoticeControl::Open() { isOpened_ = true; }
void NoticeControl::Close() { isOpened_ = false; }

Answer<int> NoticeControl::GetNoticePopupData() {
    return Ask(PromotionCommand::getNoticePopupData(), [](std::vector<Notice>& notices) { SetData(notices); });
}

void NoticeControl::SetData(const std::vector<Notice>& notices) {
    if (!isOpened_) return;
    notices_.clear();
    for (auto& notice : notices) notices_.insert_or_assign(notice.code, Data(notice));
}

std::vector<NoticeControl::Data> NoticeControl::GetList() {
    const DateTime now = TimeControl::CurrentTime();
    const Language language = ToContentLanguage(LocaleControl::LanguageBuiltInType());
    std::vector<Data> displayedNotices;
    for (auto& [code, notice] : notices_)
        if (ToContentLanguage(notice.data.targetLanguage) == language && notice.IsDisplayed(now))
            displayedNotices.push_back(notice);
    std::ranges::sort(displayedNotices, {},
                      [](const Data& notice) { return std::pair(notice.data.index, notice.Code()); });
    return displayedNotices;
}

host::Async<bool> NoticeControl::DownloadNotice(Data notice) {
    const auto imagePath = notice.ImageUrlPath();
    if (!imagePath) co_return false;
    const auto download = URLsControl::LoadFrom_Ram_or_File_or_Location(imagePath);
    co_await host::Until([&] { return download->IsDone || !AssetControl::IsOpened; });
    co_return download->IsDone && download->IsSucceed;
}

bool NoticeControl::TodayWebNoticeNotShow() { return webNoticeDismissal.IsClosed(); }
void NoticeControl::SetTodayWebNoticeNotShow(bool isClosed) { webNoticeDismissal.SetClosed(isClosed); }
DateTime NoticeControl::WebNoticeCloseTime() { return webNoticeDismissal.Day(); }
void NoticeControl::SetWebNoticeCloseTime(DateTime day) { webNoticeDismissal.SetDay(day); }
bool NoticeControl::IsWebNoticeAvailable() { return webNoticeDismissal.HasExpired(); }
void NoticeControl::CloseWebNoticeForToday() { webNoticeDismissal.CloseForToday(); }

}
