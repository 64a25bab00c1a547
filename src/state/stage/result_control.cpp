#include "state/stage/result_control.h"

#include "play/loading/game_control.h"
#include "records/growth/song_records.h"
#include "shell/time_control.h"
#include "state/cards/inventory_control.h"
#include "state/music/songs.h"
#include "state/stage/stage_records.h"

#include <numeric>

namespace velmorine {

void ResultControl::Write(const PlayState& play) {
    const Song* song = MusicDataWrapper::GetData(GameControl::SelectedMusicCode);
    auto& results = GameControl::OpenResults();
    const auto& counts = play.JudgementCount;  // its Good count already includes `LongExceptCount`
    results.MissCount = counts[0], results.GoodCount = counts[1] - play.LongExceptCount;
    results.PerfectCount = counts[2], results.SPerfectCount = counts[3];
    results.LongExceptCount = play.LongExceptCount, results.MaxCombo = int(play.ComboCountMax);
    results.SpecialNoteCount.assign(play.SpecialNoteCount.begin(), play.SpecialNoteCount.end());
    results.oldPlayedNoteCount.assign(play.oldPlayedNoteCount.begin(), play.oldPlayedNoteCount.end());
    for (size_t skills = 0; skills < play.playedNoteCount.size(); ++skills)
        if (const auto& tally = play.playedNoteCount[skills]; std::accumulate(tally.begin(), tally.end(), 0) > 0)
            results.playedNoteCount[int(skills)].assign(tally.begin(), tally.end());
    if (GameControl::IsCollectEvent) results.CollectEventItemCount = int(play.CollectEventItemCount);
    if (const Unit* unit = InventoryControl::SelectedUnit()) results.unitNo = unit->unitNo();

    results.TotalScore = play.Score.CalcIngameScore().score;
    if (!song) return;
    results.StarCount = StarsOf(song->data, results.MissCount, play.PlayNoteCount);
    const auto [easy, normal, hard] = GradesOf(GameControl::SelectedDifficult, results.StarCount);
    const bool isNew = StageRecords::SetRecord_ForClient(song->Code(), results.TotalScore, TimeControl::RealTimeMs(),
                                                         easy, normal, hard);
    results.IsNewRecord = isNew && results.StarCount > 0;  // scores without a star aren't recorded
}

}
