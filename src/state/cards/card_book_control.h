#pragma once
#include "shell/answer.h"
#include "state/cards/card_book.h"

#include <map>

namespace velmorine {

enum class CardBookState { Chart, MemberDetail, CardDetail };

// The signed-in player's card book. Whoever is given cards has them registered in it; a reward need not wait for that.
class CardBookControl {
public:
    using Code = Answer<int>;
    static void Open(velmorine::CardBook book);
    static void Close();
    static bool IsOpened() { return CardBook.has_value(); }
    static inline std::optional<velmorine::CardBook> CardBook;
    static inline std::map<int16_t, Friendship> FriendshipList;  // by the members' codes

    static Code GetList(int64_t user);  // of the signed-in player: opens it
    static Code GetDetail(int64_t user, int16_t artist);
    static Code Unlock(int16_t benefit);
    static Code getFriendshipList(), getUnlockableBenefitCardList(), hasUnlockableBenefit();

    static Code Regist(const CardList& cards);                       // 1000 at once if there is nothing to tell
    static Code Regist(const std::vector<RecentProvide>& provides);  // the cards among them
    static CardList ExtractCardList(const RecentProvide& provide);   // those that the book does not hold

    static const Friendship* GetFriendship(int16_t artist);
    static bool UnlockableCard(int16_t card), UnlockableArtist(int16_t artist);
    static bool IsFirstGet(const Card* card);
    static void CheckUnlockableList();

    static bool IsNewMark();       // something was registered since the start
    static bool IsLobbyNewMark();  // a benefit can be unlocked now

    // How the book's screen opens next
    static inline CardBookState StateType = CardBookState::Chart;
    static inline int16_t ChartIndex = 0;
    static inline int CardID = 0;
    static inline bool IsShortCut = false;
    static void SetCardBookStateType(CardBookState type, int16_t chartIndex, int cardId);
    static void ClearCardBookStateType() { SetCardBookStateType(CardBookState::Chart, 0, 0); }
};

}
