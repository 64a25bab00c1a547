/*
 * Registers the skill table, game control and result control with ContentsRegistry, and gives
 * UserControl a callback for opening accounts.
 */
#include "state/register.h"

#include "basic/locale_control.h"
#include "masterdata/contents_registry.h"
#include "masterdata/player/user_control.h"
#include "play/loading/game_control.h"
#include "play/rules/skill_data_wrapper.h"
#include "records/storage/storage.h"
#include "state/stage/result_control.h"
#include "state/stage/stage_records.h"

namespace velmorine {
namespace {

struct Skills {
    static void Open() {
        std::vector<SkillData> rows;
        for (auto& row : network::Storage<int16_t, SkillData>::Values()) rows.push_back(row);
        SkillDataWrapper::Open(rows, [](TextId textId) { return LocaleControl::GetString(textId); });
    }
    static void Close() { SkillDataWrapper::Close(); }
};

}

void RegisterStageState() {
    ContentsRegistry::Add<Skills, GameControl, ResultControl>();
    // The flag tells whether the song records were loaded since sign-in, so it has to be false
    // again for a newly opened account. GetStageStatus() sets it.
    UserControl::AddAccountCallbacks({.open = [] { StageRecords::isRequestStageStatus = false; }});
}

}
