/*
 * Turns the state of a finished play into the results held by GameControl, then updates the song's
 * record from them. Counts and score are stored first, since they need no song data. Stars and
 * grades follow from the miss count, and the record update comes last because it needs the grades.
 */
#include "state/stage/result_control.h"

#include "play/loading/game_control.h"
#include "records/growth/song_records.h"
#include "shell/time_control.h"
#include "state/cards/inventory_control.h"
#include "state/music/songs.h"
#include "state/stage/stage_records.h"

#include <numeric>

namespace velmorine {

void ResultControl::StoreResults(const PlayState& play) {
    const Song* song = MusicDataWrapper::GetData(GameControl::SelectedMusicCode);
    auto& results = GameControl::OpenResults();
    const auto& judgementCounts = play.JudgementCount;  // the Good count includes `LongExceptCount`
    // If 10 Goods include 3 from LongExceptCount, GoodCount becomes 7, so the two results don't
    // overlap.
    results.MissCount = judgementCounts[0], results.GoodCount = judgementCounts[1] - play.LongExceptCount;
    results.PerfectCount = judgementCounts[2], results.SPerfectCount = judgementCounts[3];
    results.LongExceptCount = play.LongExceptCount, results.MaxCombo = int(play.ComboCountMax);
    results.SpecialNoteCount.assign(play.SpecialNoteCount.begin(), play.SpecialNoteCount.end());
    results.oldPlayedNoteCount.assign(play.oldPlayedNoteCount.begin(), play.oldPlayedNoteCount.end());
    // Rows whose counts add up to 0 are skipped. The others are keyed by their index, so gaps
    // between them do no harm.
    for (size_t activeSkillMask = 0; activeSkillMask < play.playedNoteCount.size(); ++activeSkillMask)
        if (const auto& noteCounts = play.playedNoteCount[activeSkillMask];
            std::accumulate(noteCounts.begin(), noteCounts.end(), 0) > 0)
            results.playedNoteCount[int(activeSkillMask)].assign(noteCounts.begin(), noteCounts.end());
    if (GameControl::IsCollectEvent) results.CollectEventItemCount = int(play.CollectEventItemCount);
    if (const Unit* unit = InventoryControl::SelectedUnit()) results.unitNo = unit->unitNo();

    results.TotalScore = play.Score.CalcIngameScore().score;
    // A song missing from the master data keeps its counts and score but gets no stars and no
    // record.
    if (!song) return;
    results.StarCount = CalculateStars(song->data, results.MissCount, play.PlayNoteCount);
    const auto [easy, normal, hard] = ToScoreGrades(GameControl::SelectedDifficult, results.StarCount);
    const bool isNewBest = StageRecords::SetRecord_ForClient(song->Code(), results.TotalScore,
                                                             TimeControl::RealTimeMs(), easy, normal, hard);
    results.IsNewRecord = isNewBest && results.StarCount > 0;  // without a star, the score isn't recorded
}

}
