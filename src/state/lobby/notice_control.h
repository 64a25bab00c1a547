#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "records/entity/messages.h"
#include "shell/answer.h"

#include <map>

namespace velmorine {

// Popups with pictures that greet the player in the lobby. Who has enough of one sees it again the next day. That day
// is the device's; whether a notice runs at all is judged by the server's clock.
class NoticeControl {
public:
    struct Data {
        explicit Data(Notice notice) : data(std::move(notice)) {}
        Notice data;

        int16_t Code() const { return data.code; }
        Term DisplayTerm() const;
        bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
        bool IsUrl() const { return !data.clickUrl.empty() && data.clickUrl != "qv://"; }
        WWWFile::DownloadPath ImageUrlPath() const;
        bool IsDownload() const;  // that is on the device

        // Whether the player has had enough of it, and on which day of the device.
        bool TodayNotShow() const;
        void SetTodayNotShow(bool isClosed) const;
        DateTime CloseTime() const;
        void SetCloseTime(DateTime day) const;
        bool IsShowAvailable() const;  // which was another day, or never
        void CloseForToday() const;
    };

    static void Open();
    static void Close();
    static bool IsOpened() { return isOpened_; }

    static Answer<int> GetNoticePopupData();  // from the server, once after each sign-in
    static void SetData(const std::vector<Notice>& notices);
    static std::vector<Data> GetList();  // those that run now, for the player's language, in their order
    static host::Async<bool> DownloadNotice(Data notice);  // its picture. False if it can't be had

    // The page of the web that comes before them.
    static bool TodayWebNoticeNotShow();
    static void SetTodayWebNoticeNotShow(bool isClosed);
    static DateTime WebNoticeCloseTime();
    static void SetWebNoticeCloseTime(DateTime day);
    static bool IsWebNoticeAvailable();
    static void CloseWebNoticeForToday();
    static DateTime Today();  // the device's date

private:
    static inline bool isOpened_ = false;
    static inline std::map<int16_t, Data> map_;  // of two with the same code, the last one counts
};

}
