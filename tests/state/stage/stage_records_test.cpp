/*
 * Checks that song records merge with unlocks made while the list is loading, and that a list
 * requested for one player never reaches the next.
 */
#include "state/stage/stage_records.h"

#include "masterdata/player/user_control.h"
#include "network/game_server.h"
#include "records/storage/storage.h"

namespace velmorine {

TEST_F(GameServerTest, StoresSongRecordsOfCurrentPlayer) {
    using Records = network::Storage<int16_t, network::Record>;
    network::Player player;
    player.objectId = 8, player.unlockTicket = 1, player.freeDiamond = 50;
    UserControl::Open(player);
    // Song 4 is listed twice, and the first entry wins.
    Answer(R"({"code":1000,"result":{"musicList":[{"musicID":4,"count":1},{"musicID":4,"count":2}]}})");
    StageRecords::GetStageStatus();
    // Both unlocks start before the list arrives and must survive it. Song 4 takes the ticket,
    // song 5 costs 20 diamonds.
    StageRecords::UnlockStage(4), StageRecords::UnlockStage(5);
    Run(8);
    EXPECT_EQ(Records::Find(4)->count, 1);
    EXPECT_TRUE(Records::Find(4)->isBuy && Records::Find(5)->isBuy);
    EXPECT_EQ(UserControl::PassTicket(), 0);
    EXPECT_EQ(UserControl::Diamond(), 30) << "there was no ticket for the second song";

    Answer(R"({"code":1000,"result":{"musicList":[]}})");
    StageRecords::GetStageStatus();
    player.objectId = 9;  // another player, who must not get these records
    UserControl::Open(player);
    Run();
    EXPECT_EQ(Records::Count(), 0);
    UserControl::Close();
    network::DisposeMap::DisposeAll();
}

}
