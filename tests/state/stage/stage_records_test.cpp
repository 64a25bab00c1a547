#include "state/stage/stage_records.h"

#include "masterdata/player/user_control.h"
#include "network/game_server.h"
#include "records/entity/records.h"
#include "records/storage/storage.h"

namespace velmorine {

TEST_F(GameServerTest, KeepsTheRecordsOfTheSongs) {
    using Records = network::Storage<int16_t, network::Record>;
    const auto player = [](int64_t id) {
        network::Player player;
        player.objectId = id;
        return player;
    };
    UserControl::Open(player(8));
    Answer(R"({"code":1000,"result":{"musicList":[{"musicID":4,"count":1},{"musicID":4,"count":2}]}})");
    StageRecords::GetStageStatus();
    StageRecords::UnlockStage(4), StageRecords::UnlockStage(5);
    Run(8);
    EXPECT_EQ(Records::Find(4)->count, 1);
    EXPECT_TRUE(Records::Find(4)->isBuy && Records::Find(5)->isBuy);

    Answer(R"({"code":1000,"result":{"musicList":[]}})");
    StageRecords::GetStageStatus();
    UserControl::Open(player(9));  // whose songs these are not
    Run();
    EXPECT_EQ(Records::Count(), 0);
    UserControl::Close();
    network::DisposeMap::DisposeAll();
}

}
