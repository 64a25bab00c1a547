#pragma once
#include "foundation/setting.h"
#include "play/rules/enums.h"
#include "play/rules/play_setup.h"
#include "records/entity/rewards.h"
#include "records/enums.h"

#include <map>
#include <vector>

namespace velmorine {

// Passes data between screens: the selected song, the player's settings, and the results of a completed song.
class GameControl {
public:
    static void Open();
    static void Close();  // only resets `isHeadphoneEventOpen` and `headphoneCount`
    static inline bool IsOpened = false;

    // The player's selection. Codes are -1 if nothing is selected.
    static constexpr Setting<int> SelectedAlbumCode{"qwkiopvngerqsckyu", -1};
    static constexpr Setting<int16_t> SelectedMusicCode{"fdgsnjrgsergvern", -1};
    static constexpr Setting<Difficult> SelectedDifficult{"cfg_dif", Difficult::EASY};
    static constexpr Setting<int16_t> SelectedLiveVideoCode{"qwvyn92jsdvh", -1};

    // The player's settings
    static constexpr float NoteScaleConst[] = {0.9f, 0.8f, 0.7f};  // indexed by NoteScaleIndex
    static constexpr Setting<int> NoteScaleIndex{"setting_note_scale_index", 0};
    static constexpr Setting<float> NoteScale{"setting_note_scale", 1};
    static constexpr Setting<int> NoteSync{"setting_sync", 0};       // extra delay of notes, in units of SYNC_TIME
    static constexpr Setting<float> Calibration{"setting_cali", 0};  // extra delay of expected touches, in seconds
    static constexpr float CALI_MIN = -0.2f, CALI_MAX = 0.2f;
    static constexpr Setting<int> Quality{"setting_quality", -1};  // index of a lower resolution; -1: full resolution
    static constexpr Setting<GAMELIVEMODE_TYPE> GameLiveMode{"setting_use_video", GAMELIVEMODE_TYPE::MOVIE_MODE};

    // Settings of the next or current play session
    static inline PLAYMODE_TYPE PlayMode = PLAYMODE_TYPE::Game;
    static inline GAMELIVEMODE_TYPE SelectedMusicLiveMode = GAMELIVEMODE_TYPE::QV_MODE;
    static inline bool isHeadphoneEventOpen = false;  // whether `headphoneCount` is a discount price
    static inline int headphoneCount = 0;             // price of the song in headphones; not charged in the tutorial
    static inline bool IsCollectEvent = false;
    static constexpr int16_t AutoSyncMusic = 0;  // the song code that is selected during calibration
    static constexpr int16_t AutoSyncCards[kCardsPerUnit] = {0, 3, 6, 9, 12};

    // The first three tell the song selection what to show first. IsForceInventoryMove tells the card inventory that a
    // link opened one of its pages. Both screens reset these values after reading them.
    static inline int16_t ForceSelectedMusicCode = -1, ForceSelectedAlbumCode = -1, ForceSelectDifficult = -1;
    static inline bool IsForceInventoryMove = false;

    enum class NewMarkOnLobbyStatus { None, Displayed, Disabled };
    static inline NewMarkOnLobbyStatus AlbumNewMarkOnLobbyStatus = NewMarkOnLobbyStatus::None;

    // Creates the setup of a play session, but without cards.
    static PlaySetup MakePlaySetup(PlaySong song, bool isLogin, bool isTutorial);

    // Results of a completed song.
    struct Results {
        int MissCount = 0, GoodCount = 0, PerfectCount = 0, SPerfectCount = 0, LongExceptCount = 0;
        int MaxCombo = 0, TotalScore = 0, StarCount = 0;
        bool IsNewRecord = false;
        std::vector<int> SpecialNoteCount;  // indexed by card slot
        int CollectEventItemCount = 0, CollectEventItemSpecialEffectCount = 0;
        velmorine::MarathonEventParameters MarathonEventParameters;
        int unitNo = 0;
        std::vector<int> oldPlayedNoteCount;
        std::map<int, std::vector<int>> playedNoteCount;  // keyed by a bit mask of the slots with an active skill
        int64_t sessionId = 0;                            // the server's session id; 0 until the results are sent
    };
    static Results& OpenResults();  // replaces the last results with empty ones
    static void CloseResults();
    static Results* ResultsInstance();  // null before OpenResults() and after CloseResults()
};

}
