#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "records/entity/messages.h"
#include "shell/answer.h"

#include <map>

namespace velmorine {

// Image popups that greet the player in the lobby. Players can hide each one for the rest of the day, according to the
// device's clock. Whether a notice is active depends on the server's clock.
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
        bool IsDownload() const;  // whether the image is on the device

        // Whether the player has hidden this notice for a day, and on which day.
        bool TodayNotShow() const;
        void SetTodayNotShow(bool isClosed) const;
        DateTime CloseTime() const;
        void SetCloseTime(DateTime day) const;
        bool IsShowAvailable() const;  // true unless it was hidden today
        void CloseForToday() const;
    };

    static void Open();
    static void Close();
    static bool IsOpened() { return isOpened_; }

    static Answer<int> GetNoticePopupData();  // loads the notices; called once per sign-in
    static void SetData(const std::vector<Notice>& notices);
    static std::vector<Data> GetList();                    // active notices for the player's language, in display order
    static host::Async<bool> DownloadNotice(Data notice);  // loads the image; returns false on failure

    // Whether the player has hidden the web page that is shown before the notices, and on which day.
    static bool TodayWebNoticeNotShow();
    static void SetTodayWebNoticeNotShow(bool isClosed);
    static DateTime WebNoticeCloseTime();
    static void SetWebNoticeCloseTime(DateTime day);
    static bool IsWebNoticeAvailable();
    static void CloseWebNoticeForToday();
    static DateTime Today();  // the current date, according to the device's clock

private:
    static inline bool isOpened_ = false;
    static inline std::map<int16_t, Data> notices_;  // keyed by code; if a code occurs twice, the last notice is kept
};

}
