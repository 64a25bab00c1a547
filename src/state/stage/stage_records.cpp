#include "state/stage/stage_records.h"

#include "masterdata/player/ask.h"
#include "network/command/game.h"
#include "records/storage/storage.h"
#include "shell/time_control.h"

#include <algorithm>

namespace velmorine {

using Records = network::Storage<int16_t, network::Record>;

static void MarkBought(int16_t music) {
    const UnixMs now = std::max<UnixMs>(TimeControl::RealTimeMs(), 0);
    if (!Records::IsOpened()) return;
    if (auto* record = Records::Find(music))
        record->isBuy = true, record->updatedAt = std::max(now, record->updatedAt + 1);
    else Records::Add(music, {.musicID = music, .updatedAt = now, .isBuy = true});
}

Answer<int> StageRecords::GetStageStatus() {
    return Ask(GameCommand::getStageStatus(), [](auto& records) { Records::Open(std::move(records)); });
}

Answer<int> StageRecords::UnlockStage(int16_t music) {
    return Ask(GameCommand::unlockStage(music), [music] { MarkBought(music); });
}

}
