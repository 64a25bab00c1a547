#pragma once

namespace velmorine {

// The pictures that explain a screen when it is first seen. A version that rises shows them once more.
struct TutorialHelpTunables {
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
    static inline bool isShown = true;  // off for who makes a screen, and wants to see that
    static inline int LobbyVersion = 0;
    static inline int InvenVersion = 1;
    static inline int SelectMusicVersion = 2;
    static inline int DetailInfoVersion = 3;
    static inline int InGameVersion = 4;
    static inline int ShopVersion = 5;
    static inline int MyRoomVersion = 6;
    static inline int CardInfoVersion = 7;
    static inline int CardLevelUpVersion = 8;
    static inline int CardGradeUpVersion = 9;
    static inline int CardSaleVersion = 10;
    static inline int UnitSelectVersion = 11;
    static inline int AlbumVersion = 12;
};

// For PresenterFactory::Type::TutorialHelp, which is OK at once where they were seen.
struct TutorialHelpParam {
    TutorialHelpTunables::STATE state{};
};

}
