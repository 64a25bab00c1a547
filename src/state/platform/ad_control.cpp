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

static std::string UseOf(ADType type) {
    return "ad_lastopen_time_" + std::to_string(UserControl::ObjectId()) + "_" + std::to_string(int(type));
}

DateTime ADControl::Data::LastOpenTime() const {
    const auto time = ParseInteger<int64_t>(Preferences::GetText(UseOf(ADType(data.code))));
    return time ? TimeExtension::MsToDateTime(*time) : DateNone;
}

void ADControl::Data::SetLastOpenTime(DateTime time) const {
    Preferences::SetText(UseOf(ADType(data.code)), std::to_string(TimeExtension::DateTimeToUnixTimeMs(time)));
}

void ADControl::Open() {
    Close();
    Placements::Open();
    TrackingControl::SetUserID(std::to_string(UserControl::ObjectId()));
    for (const std::string& page : {OfferwallPlacementName(), AnnouncementPlacementName(),
                                    std::string(TapJoyLoginBonusControl::TapJoyLoginBonusName)})
        Placements::Request(page);
}

void ADControl::Close() {
    Placements::Close();
    adInfoMap_.clear();
    isRewardAgain = false;
}

Answer<int> ADControl::GetAdminInfo() {
    return Ask(PromotionCommand::getAdminInfo(), [](const std::vector<ADInfo>& all) {
        adInfoMap_.clear();
        for (const ADInfo& each : all) adInfoMap_.emplace(ADType(each.code), Data{each});
        ScheduleControl::CheckData();
    });
}

const ADControl::Data* ADControl::GetData(ADType type) {
    const auto found = adInfoMap_.find(type);
    return found == adInfoMap_.end() ? nullptr : &found->second;
}

bool ADControl::IsADEnable(ADType type) {
    const Data* slot = GetData(type);
    if (!slot || !slot->data.isEnable) return false;
    if (type != ADType::DIAMOND1 && type != ADType::DIAMOND2) return true;
    const Ticks cool = std::chrono::hours(slot->data.coolTimeHour), day = std::chrono::hours(24);
    const DateTime now = TimeControl::CurrentTime(), last = slot->LastOpenTime();
    const bool wasAhead = last > now + day;  // invalid: the clock was wrong when it was stored
    return TimeExtension::MsToDateTime(slot->data.dateTime) + cool < now && (last + cool <= now || wasAhead);
}

static host::Routine Claim(ADType type, std::function<void(int)> answer) {
    auto reply = co_await PromotionCommand::provideAdminReward(type);
    if (!reply.isSucceed) co_return answer(reply.code);
    if (const ADControl::Data* slot = ADControl::GetData(type)) slot->SetLastOpenTime(TimeControl::CurrentTime());
    co_await ProvideControl::Deliver({{"adminReward", std::move(reply.result)}});
    answer(ResponseCode::OK);
}

Answer<int> ADControl::ProvideAdminReward(ADType type) {
    Answer<int> code;
    CoroutineTaskManager::AddTask(Claim(type, code.Taker()));
    return code;
}

// Offerwall

std::string ADControl::OfferwallPlacementName() { return "GetFreeDiamond_" + NetworkControl::ContentServerCode(); }
std::string ADControl::AnnouncementPlacementName() {
    return VersionControl::ServerType() == ServerType::Live ? "Announcement_real" : "Announcement_Test";
}

bool ADControl::IsOfferwallLoadingComplete() { return Placements::IsLoaded(OfferwallPlacementName()); }
bool ADControl::IsAnnouncementLoadingComplete() { return Placements::IsLoaded(AnnouncementPlacementName()); }

void ADControl::ShowOfferwall() { Placements::Show(OfferwallPlacementName()); }
Answer<bool> ADControl::ShowAnnouncement() { return Placements::Show(AnnouncementPlacementName()); }

}
