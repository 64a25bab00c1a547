#pragma once
#include "shell/answer.h"
#include "state/cards/card_book.h"
#include "state/cards/card_map.h"
#include "state/new_mark.h"

#include <map>

namespace velmorine {

enum class CardBookState { Chart, MemberDetail, CardDetail };

// The signed-in player's card book. Whenever the player receives cards, register them here. There is no need to wait
// for the response.
class CardBookControl {
public:
    using Code = Answer<int>;
    using BookRef = std::shared_ptr<velmorine::CardBook>;
    static void Open(BookRef book);
    static void Close();
    static void SignOut();  // closes the book and resets everything else that belongs to the player
    static bool IsOpened() { return bool(CardBook); }
    static inline BookRef CardBook;  // null until it has been loaded
    // The player's friendships, keyed by artist code.
    static inline std::map<int16_t, Friendship> FriendshipList;

    struct LoadedBook {
        int code = 0;
        BookRef book;  // null after an error, or if the player has signed out in the meantime
    };
    // Loads a player's card book. If `userId` is the signed-in player, also opens it.
    static Answer<LoadedBook> GetList(int64_t userId);
    // Loads an artist's page of the open book: the unlocked benefits, and the best grade and level of each card.
    // `userId` must be the signed-in player; otherwise, the response is ignored.
    static Code GetDetail(int64_t userId, int16_t artistCode);
    static Code Unlock(int16_t benefitCode);
    static Code getFriendshipList(), getUnlockableBenefitCardList(), hasUnlockableBenefit();

    // Regist() adds cards to the card book on the server. It returns ResponseCode::OK immediately if there are none to
    // add.
    static Code Regist(const CardList& cards);
    static Code Regist(const CardRef& card);  // this and the functions below skip cards that are already in CardBook
    static Code Regist(const CardMap& cards);
    static Code Regist(const RecentProvide& reward) { return Regist(ExtractCardList(reward)); }
    static Code Regist(const std::vector<RecentProvide>& rewards);
    static CardList ExtractCardList(const RecentProvide& reward);

    // Returns null if the player has no friendship with this artist yet, or if FriendshipList isn't loaded.
    static const Friendship* GetFriendship(int16_t artistCode);
    static bool UnlockableCard(int16_t cardCode), UnlockableArtist(int16_t artistCode);
    static bool IsFirstGet(const Card* card) { return CardBook && CardBook->IsFirstGet(card); }
    // Removes cards from `unlockableList_` unless the player has enough card book gems for one of their locked
    // benefits. Also updates the lobby's badge.
    static void CheckUnlockableList();

    static bool IsNewMark() { return isNewMark_; }  // whether any cards have been registered since the last sign-out
    static inline NewMark IsLobbyNewMark{"Album"};  // the badge for benefits that can be unlocked
    // Whether to show a badge on buttons that lead to the book or to an artist's page. The badge announces benefits
    // that can be unlocked, until the player has visited the book, and newly unlocked benefits, until they have been
    // viewed.
    static bool HasNewMark(), HasNewMark(int16_t artistCode);
    static void CheckNewMark() {}

    // These values determine what the card book screen shows when it is next opened.
    static inline CardBookState StateType = CardBookState::Chart;
    static inline int16_t ChartIndex = 0;  // despite its name, the code of the artist to show
    static inline int CardID = 0;
    static inline bool IsShortCut = false;  // set by the card book screen if it was opened at an artist or card
    static void SetCardBookStateType(CardBookState type, int16_t chartIndex, int cardId) {
        StateType = type, ChartIndex = chartIndex, CardID = cardId;
    }
    static void ClearCardBookStateType() { SetCardBookStateType(CardBookState::Chart, 0, 0); }

private:
    static void AddUnlockableList(const CardList& cards);
    static inline std::vector<int16_t> unlockableList_;  // cards with a benefit that can probably be unlocked
    static inline bool isNewMark_ = false;
};

}
