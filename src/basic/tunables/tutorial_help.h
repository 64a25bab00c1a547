#pragma once

namespace velmorine {

// Help images that explain a screen when the player first opens it. If a screen's version changes, its images are shown
// again.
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
    static inline bool isShown = true;  // whether any help images are shown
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

// Parameter of PresenterFactory::Type::TutorialHelp. This presenter closes immediately if the player has already seen
// the images.
struct TutorialHelpParam {
    TutorialHelpTunables::STATE state{};
};

}
