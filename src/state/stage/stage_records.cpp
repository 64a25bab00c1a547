/*
 * Loads, reads and updates the player's song records, which share one storage keyed by song code.
 * Lookups see whatever has been loaded so far, and a finished song changes the local record
 * without a request. Unlocking a song sends a request and takes the price from the local balance
 * in its callback.
 */
#include "state/stage/stage_records.h"

#include "masterdata/player/ask.h"
#include "network/command/game.h"
#include "records/growth/song_locks.h"
#include "records/growth/song_records.h"
#include "records/storage/storage.h"
#include "shell/tracking_control.h"

#include <algorithm>

namespace velmorine {

using network::Record;
using Records = network::Storage<int16_t, Record>;

static void PayForUnlock() {
    if (UserControl::PassTicket() >= 1) return UserControl::UseUnlockTicket();
    UserControl::DecreaseDiamond(PassTicketCost);
    TrackingControl::TrackEvent("01_economy", "05_useDiamond", "Normal", "PassTicket", "Quantity", PassTicketCost,
                                "PassTicket", PassTicketCost);
}

Answer<int> StageRecords::GetStageStatus() {
    return Ask(GameCommand::getStageStatus(), [](auto&) { isRequestStageStatus = true; });
}

Answer<int> StageRecords::UnlockStage(int16_t songCode) {
    return Ask(GameCommand::unlockStage(songCode), &PayForUnlock);
}

const Record* StageRecords::GetRecord(int16_t songCode) { return Records::TryFind(songCode); }

int StageRecords::GetRecordStar(int16_t songCode, Difficult difficulty) {
    const Record* record = GetRecord(songCode);
    // A song without a record counts as having 0 stars.
    return record ? GetStarCount(*record, difficulty) : 0;
}

bool StageRecords::SetRecord_ForClient(int16_t songCode, int score, int64_t timeMs, std::optional<ScoreGrade> easy,
                                       std::optional<ScoreGrade> normal, std::optional<ScoreGrade> hard) {
    // A missing record is added first, so UpdateRecord() has one to work on.
    return UpdateRecord(FindOrAddRecord(songCode), score, {easy, normal, hard}, timeMs);
}

}
