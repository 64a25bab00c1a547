#pragma once
#include "shell/answer.h"
#include "state/cards/card_book.h"
#include "state/cards/card_map.h"
#include "state/new_mark.h"

#include <map>

namespace velmorine {

enum class CardBookState { Chart, MemberDetail, CardDetail };

// The signed-in player's card book. Code that grants cards must register them here, but needn't wait for the response.
class CardBookControl {
public:
    using Code = Answer<int>;
    using BookRef = std::shared_ptr<velmorine::CardBook>;
    static void Open(BookRef book);
    static void Close();
    static void SignOut();  // closes the book, and also resets the badges and the screen's state
    static bool IsOpened() { return bool(CardBook); }
    static inline BookRef CardBook;  // null until it has been loaded
    // The player's friendship with each artist, keyed by artist code.
    static inline std::map<int16_t, Friendship> FriendshipList;

    struct LoadedBook {
        int code = 0;
        BookRef book;  // null if `code` isn't OK
    };
    // Loads a player's card book; if `user` is the signed-in player, also opens it.
    static Answer<LoadedBook> GetList(int64_t user);
    // Loads the details of an artist's page, and adds them to the open book. `user` must be the signed-in player:
    // otherwise, the response is ignored.
    static Code GetDetail(int64_t user, int16_t artistCode);
    static Code Unlock(int16_t benefitCode);
    static Code getFriendshipList(), getUnlockableBenefitCardList(), hasUnlockableBenefit();

    // Regist() registers new cards in the server's card book. It returns ResponseCode::OK immediately if there is
    // nothing to register.
    static Code Regist(const CardList& cards);
    static Code Regist(const CardRef& card);  // skips cards that are already in the book, like the functions below
    static Code Regist(const CardMap& cards);
    static Code Regist(const RecentProvide& provide) { return Regist(ExtractCardList(provide)); }
    static Code Regist(const std::vector<RecentProvide>& provides);
    static CardList ExtractCardList(const RecentProvide& provide);

    // Null if the player has no friendship with this artist yet, or if FriendshipList isn't loaded.
    static const Friendship* GetFriendship(int16_t artistCode);
    static bool UnlockableCard(int16_t cardCode), UnlockableArtist(int16_t artistCode);
    static bool IsFirstGet(const Card* card) { return CardBook && CardBook->IsFirstGet(card); }
    static void CheckUnlockableList();  // removes cards without an affordable benefit from unlockableList_

    static bool IsNewMark() { return isNewMark_; }  // whether cards have been registered since sign-in
    static inline NewMark IsLobbyNewMark{"Album"};  // whether a benefit can be unlocked
    // Whether buttons leading to the book, or to a member's page in it, show a badge. An unlockable benefit counts
    // until the player has visited the book, and an unlocked benefit until they view it.
    static bool IsMarked(), IsMarked(int16_t artistCode);
    static void CheckNewMark() {}

    // These values determine what the card book screen shows when it is next opened.
    static inline CardBookState StateType = CardBookState::Chart;
    static inline int16_t ChartIndex = 0;  // code of the selected artist
    static inline int CardID = 0;
    static inline bool IsShortCut = false;  // set by the screen itself, if it was opened at a member or card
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
