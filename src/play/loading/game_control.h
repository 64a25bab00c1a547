#pragma once
#include "foundation/setting.h"
#include "play/rules/enums.h"
#include "play/rules/play_setup.h"
#include "records/entity/rewards.h"
#include "records/enums.h"

#include <map>
#include <vector>

namespace velmorine {

// Carries a play across the screens: what is chosen for it, how the player likes it, and how the last one went.
class GameControl {
public:
    static void Open();
    static void Close();  // what is chosen stays
    static inline bool IsOpened = false;

    // The choice. -1: none
    static constexpr Setting<int> SelectedAlbumCode{"qwkiopvngerqsckyu", -1};
    static constexpr Setting<int16_t> SelectedMusicCode{"fdgsnjrgsergvern", -1};
    static constexpr Setting<Difficult> SelectedDifficult{"cfg_dif", Difficult::EASY};
    static constexpr Setting<int16_t> SelectedLiveVideoCode{"qwvyn92jsdvh", -1};

    // How the player likes it
    static constexpr float NoteScaleConst[] = {0.9f, 0.8f, 0.7f};  // by its index
    static constexpr Setting<int> NoteScaleIndex{"setting_note_scale_index", 0};
    static constexpr Setting<float> NoteScale{"setting_note_scale", 1};
    static constexpr Setting<int> NoteSync{"setting_sync", 0};       // steps by which notes are shown later
    static constexpr Setting<float> Calibration{"setting_cali", 0};  // seconds by which touches are expected later
    static constexpr float CALI_MIN = -0.2f, CALI_MAX = 0.2f;
    static constexpr Setting<int> Quality{"setting_quality", -1};  // of the resolution; -1: as the device has it
    static constexpr Setting<GAMELIVEMODE_TYPE> GameLiveMode{"setting_use_video", GAMELIVEMODE_TYPE::MOVIE_MODE};

    // Of the coming play
    static inline PLAYMODE_TYPE PlayMode = PLAYMODE_TYPE::Game;
    static inline GAMELIVEMODE_TYPE SelectedMusicLiveMode = GAMELIVEMODE_TYPE::QV_MODE;
    static inline bool isHeadphoneEventOpen = false;  // headphones are cheaper
    static inline int headphoneCount = 0;             // that it costs
    static inline bool IsCollectEvent = false;
    static constexpr int16_t AutoSyncMusic = 0;  // the song and the cards of the calibration run
    static constexpr int16_t AutoSyncCards[kUnitSize] = {0, 3, 6, 9, 12};

    // Wishes to the next screen, which takes them back
    static inline int16_t ForceSelectedMusicCode = -1, ForceSelectedAlbumCode = -1, ForceSelectDifficult = -1;
    static inline bool IsForceInventoryMove = false;

    enum class NewMarkOnLobbyStatus { None, Displayed, Disabled };
    static inline NewMarkOnLobbyStatus AlbumNewMarkOnLobbyStatus = NewMarkOnLobbyStatus::None;

    // The choice and the player's wishes, as the play takes them.
    static PlaySetup Setup(PlaySong song, bool isLogin, bool isTutorial);

    // How the last play went.
    struct Results {
        int MissCount = 0, GoodCount = 0, PerfectCount = 0, SPerfectCount = 0, LongExceptCount = 0;
        int MaxCombo = 0, TotalScore = 0, StarCount = 0;
        bool IsNewRecord = false;
        std::vector<int> SpecialNoteCount;  // by the slot of the card
        int CollectEventItemCount = 0, CollectEventItemSpecialEffectCount = 0;
        velmorine::MarathonEventParameters MarathonEventParameters;
        int unitNo = 0;
        std::vector<int> oldPlayedNoteCount;
        std::map<int, std::vector<int>> playedNoteCount;  // by the set of cards whose skills were active
        int64_t session = 0;                              // by which the server knows the play, once it was told of it
    };
    static Results& OpenResults();  // empty ones
    static void CloseResults();
    static Results* ResultsInstance();  // null if there are none
};

}
