/*
 * Tracks which advertisements the player can watch, claims their rewards and opens the pages of
 * the offerwall service. GetAdminInfo() fills the map that GetData() and IsADEnable() read, so
 * until it has finished, no type is available. A successful claim stores its time in the
 * preferences, and IsADEnable() uses that time to enforce the waiting period for diamonds. Open()
 * requests the pages in advance, and signing out clears the list.
 */
#include "state/platform/ad_control.h"

#include "basic/version_control.h"
#include "foundation/preferences.h"
#include "foundation/text/parse_integer.h"
#include "foundation/time/time_extension.h"
#include "masterdata/player/ask.h"
#include "network/command/messages.h"
#include "network/network_control.h"
#include "shell/time_control.h"
#include "shell/tracking_control.h"
#include "state/platform/login_bonus.h"
#include "state/platform/placements.h"
#include "state/profile/schedule_control.h"
#include "state/rewards/provide_control.h"

namespace velmorine {

// Contains the player's ID, so accounts on the same device have separate waiting periods. Player
// 42 and type 3 give "ad_lastopen_time_42_3".
static std::string LastOpenTimeKey(ADType type) {
    return "ad_lastopen_time_" + std::to_string(UserControl::ObjectId()) + "_" + std::to_string(int(type));
}

DateTime ADControl::Data::LastOpenTime() const {
    // Text that is absent or not a number counts as never claimed.
    const auto storedMs = ParseInteger<int64_t>(Preferences::GetText(LastOpenTimeKey(ADType(data.code))));
    return storedMs ? TimeExtension::MsToDateTime(*storedMs) : DateNone;
}

void ADControl::Data::SetLastOpenTime(DateTime time) const {
    Preferences::SetText(LastOpenTimeKey(ADType(data.code)), std::to_string(TimeExtension::DateTimeToUnixTimeMs(time)));
}

void ADControl::Open() {
    Close();
    Placements::Open();
    TrackingControl::SetUserID(std::to_string(UserControl::ObjectId()));
    for (const std::string& placementName : {OfferwallPlacementName(), AnnouncementPlacementName(),
                                             std::string(TapJoyLoginBonusControl::TapJoyLoginBonusName)})
        Placements::Request(placementName);
}

void ADControl::Close() {
    Placements::Close();
    adInfoMap_.clear();
    isRewardAgain = false;
}

Answer<int> ADControl::GetAdminInfo() {
    return Ask(PromotionCommand::getAdminInfo(), [](const std::vector<ADInfo>& adInfos) {
        // Types that the server no longer lists disappear. This invalidates pointers from
        // GetData(), so don't keep them across a reload or Close().
        adInfoMap_.clear();
        for (const ADInfo& adInfo : adInfos) adInfoMap_.emplace(ADType(adInfo.code), Data{adInfo});
        // Comes last, so the new list is already in place when the schedule is checked.
        ScheduleControl::CheckData();
    });
}

const ADControl::Data* ADControl::GetData(ADType type) {
    const auto found = adInfoMap_.find(type);
    return found == adInfoMap_.end() ? nullptr : &found->second;
}

bool ADControl::IsADEnable(ADType type) {
    const Data* advertisement = GetData(type);
    if (!advertisement || !advertisement->data.isEnable) return false;
    // Only diamond rewards have a waiting period. The other types just need to be listed and
    // enabled.
    if (type != ADType::DIAMOND1 && type != ADType::DIAMOND2) return true;
    const Ticks coolTime = std::chrono::hours(advertisement->data.coolTimeHour), oneDay = std::chrono::hours(24);
    const DateTime now = TimeControl::CurrentTime(), lastOpenTime = advertisement->LastOpenTime();
    // Ignore a time that is more than a day in the future, because it can't be right.
    const bool isLastOpenTimeInvalid = lastOpenTime > now + oneDay;
    // The waiting period must have passed since both the server's time and the time stored on the
    // device. With 4 hours and a claim stored at 10:00, the device's part is met from 14:00. An
    // invalid stored time lifts only that part; the server's time still applies.
    return TimeExtension::MsToDateTime(advertisement->data.dateTime) + coolTime < now &&
           (lastOpenTime + coolTime <= now || isLastOpenTimeInvalid);
}

// A failed request ends early, so it starts no waiting period and the player can try again.
static host::Routine ClaimAdReward(ADType type, std::function<void(int)> onDone) {
    auto response = co_await PromotionCommand::provideAdminReward(type);
    if (!response.isSucceed) co_return onDone(response.code);
    // Looked up only after the response, because the list may have been reloaded or cleared in the
    // meantime.
    if (const ADControl::Data* advertisement = ADControl::GetData(type))
        advertisement->SetLastOpenTime(TimeControl::CurrentTime());
    // The caller gets its answer only after the delivery has finished. The claim time is already
    // stored by then, so the waiting period doesn't depend on the delivery.
    co_await ProvideControl::Deliver({{"adminReward", std::move(response.result)}});
    onDone(ResponseCode::OK);
}

Answer<int> ADControl::ProvideAdminReward(ADType type) {
    Answer<int> answer;
    // The task manager runs the claim, and the callback completes the answer that is returned here
    // right away.
    CoroutineTaskManager::AddTask(ClaimAdReward(type, answer.MakeCallback()));
    return answer;
}

// Pages of the offerwall service (placements.h).

std::string ADControl::OfferwallPlacementName() { return "GetFreeDiamond_" + NetworkControl::ContentServerCode(); }
std::string ADControl::AnnouncementPlacementName() {
    return VersionControl::ServerType() == ServerType::Live ? "Announcement_real" : "Announcement_Test";
}

bool ADControl::IsOfferwallLoadingComplete() { return Placements::IsLoaded(OfferwallPlacementName()); }
bool ADControl::IsAnnouncementLoadingComplete() { return Placements::IsLoaded(AnnouncementPlacementName()); }

void ADControl::ShowOfferwall() { Placements::Show(OfferwallPlacementName()); }
Answer<bool> ADControl::ShowAnnouncement() { return Placements::Show(AnnouncementPlacementName()); }

}
