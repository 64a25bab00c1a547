#pragma once
#include "shell/answer.h"
#include "state/cards/card_book.h"
#include "state/cards/card_map.h"
#include "state/new_mark.h"

#include <map>

namespace velmorine {

enum class CardBookState { Chart, MemberDetail, CardDetail };

// The signed-in player's card book. Whoever is given cards has them registered in it; a reward need not wait for that.
class CardBookControl {
public:
    using Code = Answer<int>;
    using BookRef = std::shared_ptr<velmorine::CardBook>;
    static void Open(BookRef book);
    static void Close();
    static void SignOut();  // and forgets what the marks and the screen remember
    static bool IsOpened() { return bool(CardBook); }
    static inline BookRef CardBook;                              // null until it is loaded
    static inline std::map<int16_t, Friendship> FriendshipList;  // by the members' codes

    struct Loaded {
        int code = 0;
        BookRef book;  // null unless the code is 1000
    };
    static Answer<Loaded> GetList(int64_t user);          // that of the signed-in player is opened
    static Code GetDetail(int64_t user, int16_t artist);  // what the player has of a member, for the loaded book
    static Code Unlock(int16_t benefit);
    static Code getFriendshipList(), getUnlockableBenefitCardList(), hasUnlockableBenefit();

    // Tells the server of cards that were given. 1000 at once if there is nothing to tell.
    static Code Regist(const CardList& cards);
    static Code Regist(const CardRef& card);  // the rest: only cards that the book does not hold
    static Code Regist(const CardMap& cards);
    static Code Regist(const RecentProvide& provide) { return Regist(ExtractCardList(provide)); }
    static Code Regist(const std::vector<RecentProvide>& provides);
    static CardList ExtractCardList(const RecentProvide& provide);

    static const Friendship* GetFriendship(int16_t artist);  // null: none yet
    static bool UnlockableCard(int16_t card), UnlockableArtist(int16_t artist);
    static bool IsFirstGet(const Card* card) { return CardBook && CardBook->IsFirstGet(card); }
    static void CheckUnlockableList();  // which can be paid for

    static bool IsNewMark() { return isNewMark_; }  // something was registered since the start
    static inline NewMark IsLobbyNewMark{"Album"};  // a benefit can be unlocked now
    // What each way to the book shows, and in it the member: a benefit can be unlocked, which the player knows once he
    // has looked into the book, or one is unlocked that he has not seen.
    static bool IsMarked(), IsMarked(int16_t artist);
    static void CheckNewMark() {}

    // How the book's screen opens next
    static inline CardBookState StateType = CardBookState::Chart;
    static inline int16_t ChartIndex = 0;  // the member's code
    static inline int CardID = 0;
    static inline bool IsShortCut = false;
    static void SetCardBookStateType(CardBookState type, int16_t chartIndex, int cardId) {
        StateType = type, ChartIndex = chartIndex, CardID = cardId;
    }
    static void ClearCardBookStateType() { SetCardBookStateType(CardBookState::Chart, 0, 0); }

private:
    static void AddUnlockableList(const CardList& cards);
    static inline std::vector<int16_t> unlockableList_;  // cards with a benefit that can be unlocked now
    static inline bool isNewMark_ = false;
};

}
