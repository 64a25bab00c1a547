/*
 * Drives the game through its own user interface, from an empty device to the lobby and through
 * whole songs, so that tests can check the state afterwards. The constructor restarts the game;
 * ReachesLobby() must follow before PlaysSong(), which starts and ends in the lobby. Steps return
 * false when they fail, so callers chain them with && and the first failure stops the rest. Popups
 * are closed on the way, and their names stay in closedPopups until a test clears it.
 */
#pragma once
#include "app/account/newcomer.h"
#include "app/events/events_test.h"
#include "app/journey/musician.h"
#include "shell/overlay/loading_indicator.h"
#include "state/cards/inventory_control.h"

namespace velmorine {

// Plays the whole game. Starts on a Monday, on a new device.
struct Journey : EventsTest {
    explicit Journey(bool isShowcase = false) : EventsTest(isShowcase, monday) {
        LobbyScene::opensPopups = true;
        SwitchToNewDevice();
    }

    // Simulates a new device: deletes the preferences and stored credentials, but keeps the server's data.
    void SwitchToNewDevice() {
        // Saving makes the deletion permanent; a later Preferences::Load() would otherwise bring
        // the old values back. Preferences and credentials go before the restart, so that the new
        // run finds neither.
        Preferences::DeleteAll(), Preferences::Save();
        std::filesystem::remove_all(Folders::persistent + "private");
        Restart::Open();
        player.Run(0.5);
    }

    // Opens the lobby and closes all popups there. Adds their names to `closedPopups`.
    bool ReachesLobby() {
        const std::string steps = newcomer.GoUntil("lobby");
        if (newcomer.CurrentStep() != "lobby") return Fails("stuck before the lobby: " + steps);
        return ClosesAllPopups();
    }
    // Returns true only after three seconds, about 30 steps, without a popup, loading indicator or
    // restart, because closing one popup may bring up the next. Each of these sets the quiet time
    // back to zero.
    bool ClosesAllPopups() {
        std::string lastName;
        int attempts = 0;
        for (double quietSeconds = 0; quietSeconds < 3; quietSeconds += 0.1) {
            player.Run(0.1);
            Popup* popup = Popup::Focused();
            if (LoadingIndicator::IsActive() || Restart::IsRestarting) quietSeconds = 0;
            if (!popup) continue;
            quietSeconds = 0;
            if (popup->IsClosing()) continue;
            const std::string name = popup->object().name;
            closedPopups.insert(name);
            // Counts tries in a row on popups of the same name; another name starts again at 0.
            // With 0.1 seconds per try, a popup that ignores every press fails the test after
            // about 30 seconds.
            attempts = name == lastName ? attempts + 1 : 0, lastName = name;
            if (attempts > 300) return Fails("can't close " + name);
            // Stops at the first button that can be pressed, so the order matters: closing and
            // cancelling come before "btnOk", which could accept an offer. The flick without
            // movement is a tap near the corner, for popups with none of these buttons.
            if (std::ranges::none_of(std::array{"btnClose", "btnCancel", "btnOk", "btnReward", "body"},
                                     [this](const char* button) { return player.Press(button); }))
                player.Flick({9, 9}, {9, 9});
        }
        return true;
    }

    // Plays a song, starting and ending in the lobby. If `hitsNotes` is false, touches no notes, so the player fails
    // the song.
    bool PlaysSong(bool hitsNotes = true) {
        if (!Press("OnReady") || !Reaches(SCENE_TYPE::SelectMusic) || !ClosesAllPopups())
            return Fails("can't open the song selection");
        const auto canStart = [this] {
            return player.scene.root.Find("DecisionButton")->Get<host::Button>()->IsUsable();
        };
        // Flicks through the list only if an earlier song was completed, which a score other than
        // 0 shows. The first flick is made even if the current song can start; more follow, up to
        // 20, until one can.
        for (int flicks = 0; score && hitsNotes && flicks < 20 && (flicks == 0 || !canStart()); ++flicks)
            player.Flick({900, 330}, {900, 390}), player.Run(2);
        if (!Press("DecisionButton") || !Press("startButton") || !Reaches(SCENE_TYPE::Ingame))
            return Fails("can't start the song");
        if (!hitsNotes) {
            if (!Until([this] { return IsVisible("PopupGameOver"); })) return Fails("the song wasn't lost");
            player.Run(1);
            return Press("OnClickSelectMusic") && Reaches(SCENE_TYPE::SelectMusic) && ClosesAllPopups() && GoesHome();
        }
        if (!Musician(*this).Plays()) return Fails("the song doesn't end");
        score = GameControl::ResultsInstance()->TotalScore;
        // A popup that can't be closed also ends the wait, instead of being tried again until the
        // time runs out.
        if (!Until([this] { return !ClosesAllPopups() || IsVisible("ways"); }) || !Press("btnExit"))
            return Fails("can't leave the result screen");
        return GoesHome();
    }
    bool GoesHome() {
        if (!SceneControl::IsCurrentScene(SCENE_TYPE::SelectMusic)) return Fails("the song selection isn't open");
        return GoesBackTo(SCENE_TYPE::Lobby) && ClosesAllPopups();
    }

    // Checks that the game and the server agree on the player's balances and cards.
    void ExpectServerAgrees() {
        struct Count {
            const char* name;
            int32_t network::Player::* value;
        };
        using P = network::Player;
        const Count counts[] = {{"exp", &P::exp},
                                {"diamonds", &P::diamond},
                                {"free diamonds", &P::freeDiamond},
                                {"rhythm points", &P::rhythmPoint},
                                {"free rhythm points", &P::freeRhythmPoint},
                                {"rubies", &P::ruby},
                                {"free rubies", &P::freeRuby},
                                {"headphones", &P::headphone},
                                {"free headphones", &P::freeHeadphone},
                                {"sapphires", &P::qx47_sapphire},
                                {"emeralds", &P::qx47_emerald},
                                {"event rubies", &P::qx47_ruby},
                                {"tickets", &P::unlockTicket},
                                {"raffle tickets", &P::raffleEventTicket},
                                {"live videos", &P::videoWatchItem},
                                {"marathon tickets", &P::marathonEventTicket},
                                {"names", &P::nicknameChanger}};
        // Copied before the requests below refresh the local state, so that the values the game
        // worked out itself are compared with those from the server.
        const network::Player localPlayer = *UserControl::Me;
        const auto localCards = Cards();
        ASSERT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
        for (auto& [name, value] : counts) EXPECT_EQ(localPlayer.*value, (*UserControl::Me).*value) << name;
        ASSERT_EQ(ValueOf(InventoryControl::GetCardList(UserControl::ObjectId())), 1000);
        InventoryControl::Open();
        EXPECT_EQ(localCards, Cards());
    }
    // Returns a snapshot of grade, level and experience, keyed by card. The sorted map makes two
    // snapshots comparable whatever the order of CardMap.
    static std::map<int64_t, std::array<int, 3>> Cards() {
        std::map<int64_t, std::array<int, 3>> cards;
        for (const CardRef& card : InventoryControl::CardMap)
            cards[card->ObjectId()] = {int(card->Grade()), card->Level(), card->AccrueExp()};
        return cards;
    }

    bool Fails(const std::string& reason) {
        player.SaveScreenshot("journey_stuck");
        ADD_FAILURE() << reason << "; popup " << (Popup::Focused() ? Popup::Focused()->object().name : "none") << "\n"
                      << log.lines;
        return false;
    }

    static constexpr int64_t monday = friday - 4 * day;  // the ranking event ends on Thursday
    Newcomer newcomer{*this};
    std::set<std::string> closedPopups;  // names of the popups that ClosesAllPopups() has closed
    int64_t score = 0;                   // score of the last completed song
};

}
