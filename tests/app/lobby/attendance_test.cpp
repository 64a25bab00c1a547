/*
 * Tests the attendance calendar, the event calendars and the comeback gifts against a scripted
 * server. Answers are queued in the order in which the game will send its requests; then Open() or
 * a button press triggers them, and TakeMethods() returns the names of the requests since its last
 * call. LeadsTo() makes one press and checks the popup on top, so a series of calls describes what
 * the player sees. Finished presenters and restarts add words to `results`. The fixture fills
 * static tables and replaces static handlers, which its destructor must undo for later tests.
 */
#include "app/game_test.h"
#include "masterdata/tables/extra_resources.h"
#include "screens/lobby/attendance/attendance_popup.h"
#include "screens/lobby/attendance/attendance_reward_popup.h"
#include "screens/lobby/attendance/comeback_attendance_presenter.h"
#include "screens/lobby/attendance/event_attendance_presenter.h"
#include "screens/lobby/attendance/register.h"
#include "shared_ui/rewards/reward_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "state/lobby/attendance_control.h"
#include "state/rewards/provide_control.h"
#include "support/served_ui.h"
#include "wire/response_code.h"

namespace velmorine {

using Presenter = PresenterFactory::Type;

// A calendar for July and August 2027, with a gift every day. July has an extra gift for two consecutive days.
struct CalendarTest : ServedUiTest {
    CalendarTest() {
        RegisterAttendance();
        ProvideControl::Open(), AttendanceControl::Open();
        std::vector<AttendanceData> days(62);
        // Index 0 is July 1, index 30 is July 31, and index 31 is August 1, as 31 % 31 + 1 = 1.
        for (int i = 0; i < 62; ++i) {
            AttendanceData& day = days[size_t(i)];
            day.code = int16_t(i), day.years = 2027, day.months = int16_t(i < 31 ? 7 : 8),
            day.days = int16_t(i % 31 + 1);
            day.iconType1 = IconType::Normal, day.icon1 = 201, day.quantity1 = 5;
        }
        AttendanceConsecutiveData consecutiveGift;
        consecutiveGift.years = 2027, consecutiveGift.months = 7, consecutiveGift.consecutive = 2,
        consecutiveGift.icon = 201, consecutiveGift.quantity = 7;
        AttendanceEventData event;
        event.code = 12, event.days = 7;
        // The event ends when July 12 begins. At the starting time, July 10 at 23:50, one day and
        // ten minutes are left.
        event.timeEndAt = TimeExtension::DateTimeToUnixTimeMs({2027, 7, 12});
        std::vector<AttendanceEventDaysData> eventDays(7);
        for (int16_t i = 0; i < 7; ++i) {
            AttendanceEventDaysData& day = eventDays[size_t(i)];
            day.code = i, day.eventCode = 12, day.days = int16_t(i + 1);
            day.iconType1 = IconType::Normal, day.icon1 = 201, day.quantity1 = 5;
        }
        std::vector<ComebackAttendanceData> comeback(3);
        for (int16_t i = 0; i < 3; ++i) comeback[size_t(i)].code = i, comeback[size_t(i)].days = int16_t(i + 1);
        // The wrappers opened below take no arguments, so the tables must be filled and the time
        // set first.
        network::Storage<int16_t, ComebackAttendanceData>::Open(comeback, "Asset");
        network::Storage<int16_t, AttendanceData>::Open(days, "Asset");
        network::Storage<int16_t, AttendanceConsecutiveData>::Open({consecutiveGift}, "Asset");
        network::Storage<int16_t, AttendanceEventData>::Open({event}, "Asset");
        network::Storage<int16_t, AttendanceEventDaysData>::Open(eventDays, "Asset");
        SetTime({2027, 7, 10, 23, 50});
        AttendanceEventDataWrapper::Open(), AttendanceEventDaysDataWrapper::Open();
        AttendanceDataWrapper::Open(), AttendanceConsecutiveDataWrapper::Open(), ComebackAttendanceDataWrapper::Open();
        // Records a restart instead of carrying it out, so that tests can check for it.
        Restart::begin = [this] { results += "restart "; };
    }
    ~CalendarTest() override {
        // Popups go first and get half a second to close, while the tables and controls behind
        // them are still open.
        Popup::CloseAll(true), player.Run(0.5);
        AttendanceDataWrapper::Close(), AttendanceConsecutiveDataWrapper::Close();
        ComebackAttendanceDataWrapper::Close();
        AttendanceEventDataWrapper::Close(), AttendanceEventDaysDataWrapper::Close();
        AttendanceControl::Close(), ProvideControl::Close(), PresenterFactory::Clear();
        TimeControl::Close(), TimeControl::RequestServerTime = nullptr;
        Restart::begin = restart, Restart::Complete();
    }

    // Also moves the time in the middle of a test: the reopened control asks the new handler,
    // which holds its own copy of the date.
    static void SetTime(DateTime date) {
        TimeControl::Close();
        TimeControl::RequestServerTime = [=](bool, TimeControl::Reply reply) {
            reply(TimeExtension::DateTimeToUnixTimeMs(date));
        };
        TimeControl::Open({}), TimeControl::Update();
    }
    // The text in `days` must be empty or end with a comma. For example, "day10":true, and 2 give
    // {"day10":true,"consecutiveCount":2}.
    void AnswerInfo(const std::string& days, int consecutive) {
        Answer(1000, fmt::format(R"({{{}"consecutiveCount":{}}})", days, consecutive));
    }
    void Open(Presenter type = Presenter::Attendance) {
        PresenterFactory::Open(type, {}, [this](auto& result) { results += result.isOk ? "ok " : "no "; });
        player.Run(1);
    }
    // Presses a button. Returns whether this brings a popup of type T to the top.
    template <class T> bool LeadsTo(const char* button = "btnOk") {
        // The cast gives null if there is no popup, so LeadsTo<Popup>() is false exactly when none
        // is left.
        Press(button, 2);
        return dynamic_cast<T*>(Popup::Focused());
    }
    static constexpr auto gift = R"([{"tag":"a","item":2,"quantity":5}])";
    std::string results;
    const std::function<void()> restart = Restart::begin;  // restored after the test
};

TEST_F(CalendarTest, FirstTouchTakesGiftAndNextOneCloses) {
    AnswerInfo("", 1);
    Open();
    ASSERT_TRUE(dynamic_cast<AttendancePopup*>(Popup::Focused()));
    const int previousDiamonds = UserControl::FreeDiamond();
    // One answer brings two gifts, each with its own popup: 5 for the day, and 7 because the count
    // rises from 1 to 2, which matches the extra gift for July. Together they give the 12 diamonds
    // expected below.
    Answer(1000, R"([{"tag":"a","item":2,"quantity":5},{"tag":"attendanceConsecutiveReward","item":2,"quantity":7}])");
    AnswerInfo(R"("day10":true,)", 2);
    EXPECT_TRUE(LeadsTo<RewardPopup>());
    EXPECT_TRUE(LeadsTo<RewardPopup>()) << "another gift for two days in a row";
    EXPECT_TRUE(LeadsTo<AttendancePopup>());
    EXPECT_EQ(UserControl::FreeDiamond(), previousDiamonds + 12);
    EXPECT_FALSE(LeadsTo<Popup>());
    EXPECT_EQ(TakeMethods(), "getAttendanceInfo checkAttendance getAttendanceInfo ");
    Open();
    EXPECT_EQ(TakeMethods(), "") << "the calendar opens only once a day";
    EXPECT_EQ(results, "ok ok ");
}

TEST_F(CalendarTest, MonthWithoutGiftsIsSkipped) {
    // The tables end with August, so the presenter finishes at once unless forceOpened is set.
    SetTime({2027, 9, 10});
    AnswerInfo("", 0);
    Open();
    EXPECT_EQ(results, "ok ");
    PresenterFactory::Open(Presenter::Attendance, AttendanceParam{.forceOpened = true});
    player.Run(1);
    ASSERT_TRUE(dynamic_cast<AttendancePopup*>(Popup::Focused()));
    // Clears the sounds played so far, so that the next call counts only the one from the press.
    MinaAudio::StopOneshotPlayings();
    EXPECT_TRUE(player.Press("btnOk"));
    EXPECT_EQ(MinaAudio::StopOneshotPlayings(), 1) << "each touch plays one sound";
    player.Run(1);
    EXPECT_FALSE(Popup::Focused());
}

TEST_F(CalendarTest, ClosesAfterRewardMissingFromTable) {
    AnswerInfo("", 4);
    Open();
    Answer(1000, R"([{"tag":"attendanceConsecutiveReward","item":2,"quantity":7}])");
    // The table has an extra gift for 2 days only, so nothing in it matches a count of 5. The gift
    // must still be shown, and the calendar must still close.
    AnswerInfo(R"("day10":true,)", 5);
    EXPECT_TRUE(LeadsTo<RewardPopup>());
    EXPECT_TRUE(LeadsTo<AttendancePopup>());
    EXPECT_FALSE(LeadsTo<Popup>());
    EXPECT_EQ(results, "ok ");
}

TEST_F(CalendarTest, ClosesIfGiftWasTakenElsewhere) {
    // The refreshed info may or may not mark day 10 as taken. The calendar must close in both
    // cases, rather than ask for the gift again.
    for (const char* takenDays : {"", R"("day10":true,)"}) {
        // Without this, the second round would find the calendar already opened today and skip it.
        AttendanceControl::LastOpenTime = DateNone;
        AnswerInfo("", 1);
        Open();
        Answer(ResponseCode::ATTENDANCE_HAD_REWARD);
        AnswerInfo(takenDays, 1);
        EXPECT_TRUE(LeadsTo<MessagePopup>());
        EXPECT_TRUE(LeadsTo<AttendancePopup>());
        EXPECT_FALSE(LeadsTo<Popup>());
        EXPECT_EQ(std::exchange(results, ""), "ok ");
    }
}

TEST_F(CalendarTest, OpenCalendarOffersGiftOfNewDay) {
    AnswerInfo("", 0);
    Open();
    Answer(1000, gift), AnswerInfo(R"("day10":true,)", 1);
    EXPECT_TRUE(LeadsTo<RewardPopup>());
    EXPECT_TRUE(LeadsTo<AttendancePopup>());
    // Midnight passes while the calendar is open, so the next press leads to a message, and the
    // one after the calendar's return takes the gift of day 11 instead of closing.
    SetTime({2027, 7, 11, 0, 1});
    EXPECT_TRUE(LeadsTo<MessagePopup>());
    EXPECT_TRUE(LeadsTo<AttendancePopup>());
    Answer(1000, gift), AnswerInfo(R"("day10":true,"day11":true,)", 1);
    EXPECT_TRUE(LeadsTo<RewardPopup>());
    EXPECT_TRUE(LeadsTo<AttendancePopup>());
    // Drops the earlier requests, so that the check below sees only the one caused by the new
    // month.
    TakeMethods();

    SetTime({2027, 8, 1, 0, 1});
    AnswerInfo("", 0);
    EXPECT_TRUE(LeadsTo<MessagePopup>());
    EXPECT_TRUE(LeadsTo<AttendancePopup>());
    EXPECT_EQ(player.Read("monthText"), "AUGUST");
    EXPECT_EQ(TakeMethods(), "getAttendanceInfo ");
    EXPECT_EQ(results, "");
}

TEST_F(CalendarTest, RestartsGameIfServerFails) {
    for (const auto type : {Presenter::Attendance, Presenter::EventAttendance}) {
        Answer(ResponseCode::REWARD_RECEIVED);
        Open(type);
        EXPECT_FALSE(LeadsTo<Popup>());
        EXPECT_EQ(std::exchange(results, ""), "restart ");
        // Ends the recorded restart before the next calendar type is tried.
        Restart::Complete();
    }
}

TEST_F(CalendarTest, EventGivesOnlyItsOwnRewards) {
    const auto answerList = [this](const char* events) { Answer(1000, events); };
    // Event 5 is already provided and causes no request. Event 9 isn't in the tables and its check
    // is refused, which must not stop event 12.
    answerList(R"([{"attendanceCode":5,"attendanceCount":1,"provided":true},{"attendanceCode":9,"attendanceCount":0},)"
               R"({"attendanceCode":12,"attendanceCount":2}])");
    Answer(ResponseCode::REWARD_RECEIVED);
    // Only the two tags of event 12 count: 5 + 6 = 11. The tag of event 9 and the one ending in
    // 12x must be ignored.
    Answer(1000, R"([{"tag":"attendanceEventReward_9_1","item":2,"quantity":100},)"
                 R"({"tag":"attendanceEventReward_12","item":2,"quantity":5},)"
                 R"({"tag":"attendanceEventReward_12_3","item":2,"quantity":6},)"
                 R"({"tag":"attendanceEventReward_12x","item":2,"quantity":1000}])");
    const int previousDiamonds = UserControl::FreeDiamond();
    Open(Presenter::EventAttendance);
    ASSERT_TRUE(dynamic_cast<EventAttendancePopup*>(Popup::Focused()));
    const auto* timeLeft = Popup::Focused()->object().Find("remainingTime")->Get<host::Text>();
    EXPECT_TRUE(timeLeft->text.starts_with("01일 00:")) << timeLeft->text;
    EXPECT_TRUE(LeadsTo<RewardPopup>());
    EXPECT_TRUE(LeadsTo<EventAttendancePopup>());
    EXPECT_EQ(UserControl::FreeDiamond(), previousDiamonds + 11);
    EXPECT_FALSE(LeadsTo<Popup>());
    EXPECT_EQ(TakeMethods(), "getEventAttendanceList checkEventAttendance checkEventAttendance ");
    EXPECT_EQ(results, "ok ");
}

TEST_F(CalendarTest, ShowsAdditionalEvents) {
    // The arguments match the code, count and provided flag in the server's list. Event 5 is
    // provided, so only event 12 sends a check, although the server itself lists no events.
    EventAttendancePresenter::AddParam(5, 1, true), EventAttendancePresenter::AddParam(12, 2, false);
    Answer(1000, "[]");
    Answer(1000, R"([{"tag":"attendanceEventReward_12","item":2,"quantity":5}])");
    Open(Presenter::EventAttendance);
    EXPECT_TRUE(LeadsTo<RewardPopup>());
    EXPECT_TRUE(LeadsTo<EventAttendancePopup>());
    EXPECT_FALSE(LeadsTo<Popup>());
    EXPECT_EQ(TakeMethods(), "getEventAttendanceList checkEventAttendance ");
    Answer(1000, "[]");
    Open(Presenter::EventAttendance);
    EXPECT_EQ(results, "ok ok ") << "the added event is shown only once";
}

TEST_F(CalendarTest, DayUsesItsTextColour) {
    AttendanceData redDay;
    redDay.iconTextColor = "FF0000FF";
    auto& cell = *player.scene.root.AddChild(host::LoadLayout("lobby/calendar_item")).Get<CalendarItemView>();
    const auto& text = *cell.object().Find("rewardText")->Get<host::Text>();
    const auto& button = *cell.object().Find("button")->Get<host::Button>();
    // Kept from the layout, because the same cell is refreshed twice, and the second day, which
    // sets no colour, must not stay red.
    const host::Color defaultColor = text.color;
    CalendarItemView::Param param{.state = CalendarItemView::STATE::Enable, .iconType = IconType::Package};
    param.iconDownloadPath = {WWWFile::TYPE::Texture, "http://localhost:1/x"};
    param.productTextColor = DailyAttendance(redDay).IconTextColor;
    cell.Refresh(param);
    EXPECT_EQ(text.color, host::Color(1, 0, 0, 1));
    EXPECT_TRUE(button.enabled) << "the button shows the package's contents";
    param.productTextColor = DailyAttendance(AttendanceData()).IconTextColor;
    cell.Refresh(param, 3);
    EXPECT_EQ(text.color, defaultColor);
    EXPECT_FALSE(button.enabled);
    cell.object().DestroyNow();
}

TEST_F(CalendarTest, EachDateCountsAsNewOnce) {
    AttendanceControl::LastOpenTime = DateNone;
    // The order matters, because IsValid() also remembers each new date. The last two cases share
    // day and month, so the year must count too.
    const std::pair<DateTime, bool> cases[] = {{DateNone, false},
                                               {{2027, 12, 31, 0, 5}, true},
                                               {{2027, 12, 31, 23, 59}, false},
                                               {{2028, 1, 1, 0, 1}, true},
                                               {{2029, 1, 1, 0, 1}, true}};
    for (auto& [date, isNew] : cases) EXPECT_EQ(AttendanceControl::IsValid(date), isNew) << date.ToString();
}

TEST_F(CalendarTest, ComebackRewardShowsItsQuantity) {
    const ComebackAttendanceProduct plainProduct{.quantity = 5, .localeName = 20404001};
    // Without a text colour, the quantity is part of the name, here a 5 at its end, so it isn't
    // shown separately as well.
    EXPECT_EQ(plainProduct.DisplayName(), LocaleControl::GetString(20404001) + "5");
    EXPECT_FALSE(plainProduct.IsShowQuantity());
    const ComebackAttendanceProduct colouredProduct{.textColor = "FF0000FF"};
    EXPECT_TRUE(colouredProduct.IsShowQuantity());
    EXPECT_EQ(colouredProduct.TextColor(), host::Color(1, 0, 0, 1));
}

TEST_F(CalendarTest, WelcomesReturningPlayerUntilLastGift) {
    // The info arrives while the control is closed; Open() must keep it, or the popup below
    // wouldn't appear.
    AttendanceControl::Close();
    AttendanceControl::SetComebackAttendanceInfo({3, 2, {}});  // sent by the server before the sign-in is complete
    AttendanceControl::Open();
    Open(Presenter::ComebackAttendance);
    auto* popup = dynamic_cast<ComebackAttendancePopup*>(Popup::Focused());
    ASSERT_TRUE(popup);
    const auto& days = *popup->object().GetInChildren<host::List>();
    // Index -1 leads to the end of the list.
    popup->JumpToDataIndex(-1, false);
    EXPECT_EQ(days.Position(), days.MaxPosition());
    // Both calls come before the game runs on, so nothing but the popup itself can stop a second
    // request.
    Popup::Focused()->OnBack(), Popup::Focused()->OnBack();
    player.Run(1);
    EXPECT_EQ(TakeMethods(), "comebackAttendanceTakeReward ") << "the back key takes the gift, but only once";
    EXPECT_EQ(std::exchange(results, ""), "ok ");
    Open(Presenter::ComebackAttendance);
    EXPECT_EQ(results, "ok ");
    EXPECT_TRUE(AttendanceControl::IsComebackUser());
    SetTime({2027, 8, 10});
    EXPECT_FALSE(AttendanceControl::IsComebackUser());
}

}
