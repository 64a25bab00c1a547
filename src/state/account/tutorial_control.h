#pragma once
#include "basic/tunables/tutorial_help.h"
#include "masterdata/player/user_control.h"

namespace velmorine {

// How far a new player has come.
class TutorialControl {
public:
    static bool IsCompleted() { return UserControl::TutorialStep() > TutorialStep::AutoSync; }
    static inline bool isTutorialFisrtLobby = false;  // it has just ended there
    static void GoAutoSync();                         // leads to the first calibration
};

// Pictures that explain a screen when it is first seen.
class TutorialHelpControl : public TutorialHelpTunables {
public:
    enum class STATE {
        Lobby,
        SelectMusic,
        DetailInfo,
        InGame,
        Shop,
        MyRoom,
        Inventory,
        CardInfo,
        CardLevelUp,
        CardGradeUp,
        CardSale,
        UnitSelect,
        Album,
    };
};

struct TutorialHelpParam {  // PresenterFactory::Type::TutorialHelp, which is OK at once if they were seen
    TutorialHelpControl::STATE state{};
};

}
