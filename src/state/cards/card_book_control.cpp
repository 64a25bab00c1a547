/*
 * Keeps the signed-in player's card book, friendships and list of cards with unlockable benefits
 * in static state, and fills them from server responses. Requests return an answer at once, and
 * their callbacks change the shared state when the response arrives, by which time another player
 * may be signed in or the book closed. The unlockable list is replaced by the server's version or
 * adjusted locally after a registration, and the lobby badge is set along with it. SignOut()
 * clears this state so that nothing carries over to the next player.
 */
#include "state/cards/card_book_control.h"

#include "foundation/event/broadcast_tunnel.h"
#include "masterdata/player/ask.h"
#include "network/api_except_control.h"
#include "network/command/cards.h"
#include "play/loading/game_control.h"
#include "state/cards/inventory_control.h"
#include "state/profile/mission_control.h"

#include <algorithm>

namespace velmorine {

using Control = CardBookControl;
constexpr int ok = ResponseCode::OK;

// Takes the pointer by value, so the book survives Close() even if the caller passes CardBook
// itself. Close() also empties FriendshipList, so friendships have to be loaded after the book is
// opened.
void Control::Open(BookRef book) {
    Close();
    CardBook = std::move(book);
}
void Control::Close() { CardBook.reset(), FriendshipList.clear(); }

void Control::SignOut() {
    Close();
    // Resets the benefits for the next player.
    for (Benefit& benefit : BenefitDataWrapper::Map()) benefit.Unlock = benefit.IsForAll();
    unlockableList_.clear();
    isNewMark_ = IsShortCut = false;
    GameControl::AlbumNewMarkOnLobbyStatus = GameControl::NewMarkOnLobbyStatus::None;
    IsLobbyNewMark.Set(false);
    ClearCardBookStateType();
}

// Functions that load the card book and unlock benefits.

Answer<Control::LoadedBook> Control::GetList(int64_t userId) {
    Answer<LoadedBook> answer;
    // Both callbacks need the result: one stores the book, the other adds the code and hands
    // everything over. Shared ownership keeps it alive until the request is finished.
    const auto loadedBook = std::make_shared<LoadedBook>();
    const auto onSuccess = [=](const std::vector<CardBookBenefitEntity>& entities) {
        loadedBook->book = std::make_shared<velmorine::CardBook>(entities);
        // The ID is compared when the response arrives, not when the request is sent, because the
        // player may have changed in between.
        if (userId == UserControl::ObjectId()) Open(loadedBook->book);
    };
    CoroutineTaskManager::AddTask(player::RunRequest(CardBookCommand::getBenefitList(userId), onSuccess,
                                                     [=, onDone = answer.MakeCallback()](int code) {
                                                         loadedBook->code = code;
                                                         onDone(std::move(*loadedBook));
                                                     }));
    return answer;
}

Control::Code Control::GetDetail(int64_t userId, int16_t artistCode) {
    return Ask(CardBookCommand::getDetail(userId, artistCode), [=](const CardBookDetailEntity& detail) {
        // The Unlock flags below are shared by the whole game and describe the signed-in player,
        // so another player's details must not reach them.
        if (userId != UserControl::ObjectId()) return;
        for (const int16_t benefitCode : detail.benefitID)
            if (Benefit* benefit = BenefitDataWrapper::GetData(benefitCode)) benefit->Unlock = true;
        // The benefits above are updated even if no book is open. The card history needs an open
        // book with a page for this artist, and entries for cards that aren't on that page are
        // skipped.
        CardBookArtistData* artistCards = CardBook ? CardBook->GetArtist(artistCode) : nullptr;
        if (!artistCards) return;
        for (auto& historyEntry : detail.cardHistory)
            if (CardBookBenefit* bookEntry = artistCards->Find(historyEntry.cardID))
                bookEntry->SetCard(historyEntry.cardID, CardGrade(historyEntry.max_grade), historyEntry.level);
    });
}

Control::Code Control::Unlock(int16_t benefitCode) {
    return Ask(CardBookCommand::unlock(benefitCode), [benefitCode](std::vector<CardEntity> cards) -> host::Routine {
        if (Benefit* benefit = BenefitDataWrapper::GetData(benefitCode)) benefit->Unlock = true;
        if (CardBook) CardBook->AddChartRate(benefitCode);
        for (const CardEntity& card : cards) InventoryControl::UpdateCardStatus(card);
        co_await getFriendshipList();  // CardBenefitUnlock() needs the new friendship level
        // Nothing waits for this request, so the unlockable list and the badge may still be out of
        // date when the mission is reported below.
        getUnlockableBenefitCardList();
        if (const Benefit* benefit = BenefitDataWrapper::GetData(benefitCode))
            MissionControl::CardBenefitUnlock(benefit->Id());
    });
}

// Replaces the whole list on success and empties it on failure, so old friendships don't outlast a
// failed reload. Until the response arrives, the old entries stay in place. Either way, pointers
// from GetFriendship() become invalid.
Control::Code Control::getFriendshipList() {
    Code answer;
    const auto onSuccess = [](const std::vector<Friendship>& friendships) {
        FriendshipList.clear();
        for (const Friendship& friendship : friendships) FriendshipList[friendship.artistID] = friendship;
    };
    CoroutineTaskManager::AddTask(
        player::RunRequest(CardBookCommand::getFriendshipList(), onSuccess, [onDone = answer.MakeCallback()](int code) {
            if (code != ok) FriendshipList.clear();
            onDone(code);
        }));
    return answer;
}

Control::Code Control::getUnlockableBenefitCardList() {
    return Ask(CardBookCommand::getUnlockableBenefitcardList(), [](std::vector<int16_t>& cardCodes) {
        // Replaces the list, including any cards that AddUnlockableList() has added locally.
        unlockableList_ = std::move(cardCodes);
        IsLobbyNewMark.Set(!unlockableList_.empty());
    });
}

Control::Code Control::hasUnlockableBenefit() {
    Code answer;
    // The callback is a parameter rather than a capture because parameters are copied into the
    // coroutine's frame. Captures would be lost with the temporary lambda, while the coroutine is
    // still waiting.
    CoroutineTaskManager::AddTask([](std::function<void(int)> onDone) -> host::Routine {
        int code = co_await Ask(CardBookCommand::hasUnlockableBenefit(),
                                [](bool hasBenefit) { IsLobbyNewMark.Set(hasBenefit); });
        // The list is requested only if the first request succeeded, and it then sets the badge
        // again. The caller gets the code of the last request that was sent.
        if (code == ok) code = co_await getUnlockableBenefitCardList();
        onDone(code);
    }(answer.MakeCallback()));
    return answer;
}

// Functions that register new cards in the card book on the server.

Control::Code Control::Regist(const CardList& cards) {
    // Sends the cards as they are, without comparing them to the book. The other overloads do that
    // before they call this one.
    const std::vector<int64_t> ids = GetObjectIdList(cards);
    if (ids.empty()) return ReadyAnswer(ok);
    auto request = CardBookCommand::regist(ids);
    // Failures need no error popup, because the next sign-in registers the player's cards.
    request.setExternalOption(ApiExceptControl::FLAG_IGNORE);
    return Ask(std::move(request), [cards] {
        isNewMark_ = true;
        UpdateTunnel::Notify(NewMark::Update, {"MyRoom", "CardBook"});
        AddUnlockableList(cards);
    });
}

// Drops null entries and cards that the open book already contains. If no book is open, every card
// that isn't null counts as unregistered.
static CardList FindUnregisteredCards(const auto& cards) {
    CardList unregisteredCards;
    for (const CardRef& card : cards)
        if (card && !(Control::CardBook && Control::CardBook->IsContains(card.get())))
            unregisteredCards.push_back(card);
    return unregisteredCards;
}
Control::Code Control::Regist(const CardRef& card) { return Regist(FindUnregisteredCards(CardList{card})); }
Control::Code Control::Regist(const CardMap& cards) { return Regist(FindUnregisteredCards(cards)); }
CardList Control::ExtractCardList(const RecentProvide& reward) {
    return FindUnregisteredCards(Card::ConvertCardList(reward));
}
Control::Code Control::Regist(const std::vector<RecentProvide>& rewards) {
    // Gathers the cards of all rewards first, so that they go out in one request. Rewards with 2,
    // 0 and 1 new cards lead to a single call with 3 cards.
    CardList newCards;
    for (auto& reward : rewards) std::ranges::move(ExtractCardList(reward), std::back_inserter(newCards));
    return Regist(newCards);
}

// Functions for friendships and for the card book's "new" badges.

// Whether the benefit is still locked and the player has enough card book gems for it. False for other currencies.
static bool CanBuy(const Benefit& benefit) {
    const auto balance = [&] {
        switch (benefit.ItemCategory()) {
            case ItemCategory::QX47_Ruby: return UserControl::QX47_Ruby();
            case ItemCategory::QX47_Sapphire: return UserControl::QX47_Sapphire();
            case ItemCategory::QX47_Emerald: return UserControl::QX47_Emerald();
            // Marks a currency that can't be used here. The test for a negative balance below
            // rejects it whatever the price is.
            default: return -1;
        }
    }();
    // A balance equal to the price is enough: 300 gems pay for a price of 300, but 299 don't.
    return !benefit.Unlock && balance >= 0 && balance >= benefit.data.price;
}

void Control::AddUnlockableList(const CardList& cards) {
    for (const CardRef& card : cards) {
        const auto canUnlock = [&](const Benefit* benefit) {
            // Without a required grade, a card of any grade will do.
            const auto& requiredGrade = benefit->data.grade;
            return (!requiredGrade || card->Grade() >= *requiredGrade) && CanBuy(*benefit);
        };
        // The null test has to come first because the rest reads the card. Checking the list also
        // stops a second copy of a card in the same batch from being added twice.
        if (card && !UnlockableCard(card->Code()) &&
            std::ranges::any_of(BenefitDataWrapper::GetDataFromCardDataCode(card->Code()), canUnlock))
            unlockableList_.push_back(card->Code());
    }
    // Runs even if nothing was added, so that older entries are checked against the current
    // balance and the badge is updated.
    CheckUnlockableList();
}

void Control::CheckUnlockableList() {
    // A card without any benefits is removed too, since none_of() is true for an empty range. The
    // result depends on the gems and Unlock flags at the time of the call, so call this again
    // after they change. Grades are not compared here.
    std::erase_if(unlockableList_, [](int16_t cardCode) {
        return std::ranges::none_of(BenefitDataWrapper::GetDataFromCardDataCode(cardCode),
                                    [](const Benefit* benefit) { return CanBuy(*benefit); });
    });
    IsLobbyNewMark.Set(!unlockableList_.empty());
}

// The pointer refers to an element of FriendshipList, so don't keep it across a reload or Close().
const Friendship* Control::GetFriendship(int16_t artistCode) {
    const auto found = FriendshipList.find(artistCode);
    return found == FriendshipList.end() ? nullptr : &found->second;
}

static bool WasBookOpened() {
    return GameControl::AlbumNewMarkOnLobbyStatus == GameControl::NewMarkOnLobbyStatus::Disabled;
}
// Visiting the book hides only the badge for benefits that can be unlocked.
// BenefitDataWrapper::IsNewMark shows the badge regardless of visits.
bool Control::HasNewMark() { return BenefitDataWrapper::IsNewMark || (IsLobbyNewMark() && !WasBookOpened()); }
bool Control::HasNewMark(int16_t artistCode) {
    const CardBookArtistData* artistCards = CardBook ? CardBook->GetArtist(artistCode) : nullptr;
    return (artistCards && std::ranges::any_of(artistCards->cardList, &CardBookBenefit::IsNew)) ||
           (UnlockableArtist(artistCode) && !WasBookOpened());
}

bool Control::UnlockableCard(int16_t cardCode) { return std::ranges::count(unlockableList_, cardCode); }
bool Control::UnlockableArtist(int16_t artistCode) {
    return std::ranges::any_of(unlockableList_, [=](int16_t cardCode) {
        // The list holds only card codes, so the artist comes from the card's design. Codes
        // without a design are skipped.
        const CardDesign* card = CardDataWrapper::GetData(cardCode);
        return card && card->data.artist == artistCode;
    });
}

}
