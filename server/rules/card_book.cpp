/*
 * Answers requests about the card book from stored entries, current cards and unlocked benefits.
 * The stored data alone is incomplete: GetCardBook merges the current cards into the entries, and
 * GetUnlockedBenefits adds the benefits that need no unlocking. When a benefit is bought,
 * GetUnlockError checks the conditions, the price is paid, and UnlockBenefit stores the code, adds
 * friendship points and recalculates the bonuses of the card's copies. ApplyBenefits must
 * therefore see the stored code before it runs.
 */
#include "records/asset/card_book.h"

#include "cards.h"
#include "missions.h"
#include "network/command/cards.h"
#include "records/asset/artists.h"
#include "records/asset/reference.h"
#include "sheets.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <map>
#include <set>

// The card book records the highest grade and level that the player has had of each card. Cards also have benefits,
// most of which must be unlocked for a price. A benefit can strengthen all copies of its card. Unlocking it can deepen
// the friendship with the member on the card.
namespace velmorine::server {
namespace {

using BookEntry = CardBookDetailEntity::History;

constexpr Shelf<BookEntry> bookEntries{"book"};         // key: card code
constexpr Shelf<int16_t> unlockedBenefits{"benefits"};  // codes of the unlocked benefits
constexpr Shelf<Friendship> friendships{"friends"};     // key: member code

constexpr Sheet<BenefitData> benefitSheet{"benefitdata"};
constexpr Sheet<CardBookChartData> cardBookChartSheet{"cardalbumchartdata"};
constexpr Sheet<FriendshipData> friendshipLevelSheet{"friendshipdata"};

double GradeRank(const RequestContext& context, int grade) {  // the values of CardGrade aren't in order
    return context.RequireRow(cardGradeSheet, int16_t(grade)).gradeValue;
}

using Book = std::map<int16_t, BookEntry>;

// Grade and level only go up, each on its own, so they can come from different copies: one with
// the best grade at level 3 and a plain one at level 20 give the best grade with level 20.
// `try_emplace` leaves an existing entry as it is.
void UpdateBookEntry(const RequestContext& context, Book& cardBook, const CardEntity& card) {
    BookEntry& entry = cardBook.try_emplace(card.card, card.card, int16_t(card.grade)).first->second;
    if (GradeRank(context, int(card.grade)) > GradeRank(context, entry.max_grade))
        entry.max_grade = int16_t(card.grade);
    entry.level = std::max(entry.level, int16_t(card.level));
}

// Returns a player's card book. Includes their current cards, which may have levelled up since they were registered.
Book GetCardBook(RequestContext& context, int64_t userId) {
    Book cardBook;
    for (const BookEntry& entry : context.store.All(userId, bookEntries)) cardBook[entry.cardID] = entry;
    // The stored entries are loaded first, so current cards can only raise them. The merged book
    // isn't saved.
    for (const CardEntity& card : context.store.All(userId, cards)) UpdateBookEntry(context, cardBook, card);
    return cardBook;
}

void RegisterCards(RequestContext& context, const std::vector<int64_t>& cardIds) {
    std::vector<CardEntity> registeredCards;
    for (const int64_t cardId : cardIds) registeredCards.push_back(RequireCard(context, cardId));
    AddToCardBook(context, registeredCards);
}

std::set<int16_t> GetUnlockedBenefits(RequestContext& context, int64_t userId) {
    std::set<int16_t> unlockedCodes;
    // Stored codes may belong to benefits that are no longer in the content, so callers can't rely
    // on finding a row for each code.
    for (const int16_t code : context.store.All(userId, unlockedBenefits)) unlockedCodes.insert(code);
    for (const BenefitData& benefit : context.content.Rows(benefitSheet))
        if (benefit.unlockable == 1 && !benefit.grade) unlockedCodes.insert(benefit.code);  // all players have it
    return unlockedCodes;
}

int16_t ArtistOf(const RequestContext& context, const BenefitData& benefit) {
    return context.RequireRow(cardDesignSheet, benefit.cardID).artist;
}

Friendship GetFriendship(RequestContext& context, int16_t artist) {
    return context.Get(friendships, artist).value_or(Friendship{.artistID = artist, .level = 1});
}

// Friendship points are counted from the start of the current level. At the highest level, they are always 0.
void AddFriendship(RequestContext& context, int16_t artist, int points) {
    Friendship progress = GetFriendship(context, artist);
    points += progress.friendship;
    const auto getPointsToNextLevel = [&] {
        const auto& rows = context.content.Rows(friendshipLevelSheet);
        const auto row = std::ranges::find_if(
            rows, [&](auto& row) { return row.artistID == artist && row.level == progress.level; });
        return row == rows.end() ? 0 : row->nextFriendship;
    };
    // With 80 points at level 1, 150 more make 230. If level 1 needs 100 points and level 2 needs
    // 200, the loop takes 100, raises the level to 2 and stops with 130 left. A level that has no
    // row, or needs 0 points, ends the loop, and the remaining points are dropped.
    int pointsNeeded = getPointsToNextLevel();
    for (; pointsNeeded > 0 && points >= pointsNeeded; pointsNeeded = getPointsToNextLevel())
        points -= pointsNeeded, ++progress.level;
    progress.friendship = int16_t(pointsNeeded > 0 ? points : 0);
    context.Put(friendships, artist, progress);
}

Currency PriceCurrency(const RequestContext& context, const BenefitData& benefit) {
    return CurrencyOf(context.RequireRow(itemSheet, ItemCode(benefit.paymentType)).category);
}

// Returns OK if the player can unlock the benefit, otherwise a response code with the reason. Doesn't check whether
// they can afford it.
int GetUnlockError(RequestContext& context, const BenefitData& benefit, const Book& cardBook,
                   const std::set<int16_t>& unlockedCodes) {
    const auto bookEntry = cardBook.find(benefit.cardID);
    // The order of the checks decides which reason is reported. The entry must also be known to
    // exist before its grade is read.
    if (unlockedCodes.contains(benefit.code)) return ResponseCode::ALREADY_RELEASED_BENEFIT;
    if (benefit.unlockable != 1) return ResponseCode::NOT_ALLOWED_RELEASE_BENEFIT;
    if (bookEntry == cardBook.end()) return ResponseCode::NOT_HAVE_CARD_BENEFIT;
    if (benefit.grade && GradeRank(context, bookEntry->second.max_grade) < GradeRank(context, int(*benefit.grade)))
        return ResponseCode::NOT_ENOUGH_GRADE_BENEFIT;
    if (GetFriendship(context, ArtistOf(context, benefit)).level < benefit.friendship)
        return ResponseCode::NOT_ALLOWED_RELEASE_BENEFIT;
    return ResponseCode::OK;
}

std::vector<int16_t> ListCardsWithUnlockableBenefits(RequestContext& context) {
    const Book cardBook = GetCardBook(context, context.account.id);
    const std::set<int16_t> unlockedCodes = GetUnlockedBenefits(context, context.account.id);
    std::set<int16_t> cardCodes;
    // Each price is compared with the whole balance, so the player may not be able to afford all
    // the benefits found here together. The set keeps each card once, in ascending order of its
    // code.
    for (const BenefitData& benefit : context.content.Rows(benefitSheet))
        if (!cardCodes.contains(benefit.cardID) &&
            GetUnlockError(context, benefit, cardBook, unlockedCodes) == ResponseCode::OK &&
            benefit.price <= BalanceOf(context, PriceCurrency(context, benefit)))
            cardCodes.insert(benefit.cardID);
    return {cardCodes.begin(), cardCodes.end()};
}

// Unlocks a benefit and returns the player's copies of its card, with updated bonuses.
std::vector<CardEntity> UnlockBenefit(RequestContext& context, const BenefitData& benefit) {
    // ApplyBenefits looks up the unlocked codes again, so this one must be stored before the cards
    // are recalculated.
    context.Put(unlockedBenefits, benefit.code, benefit.code);
    // The price also serves as the number of friendship points, whatever the currency is.
    AddFriendship(context, ArtistOf(context, benefit), benefit.price);
    // The result can be empty, because the book also has cards that the player no longer owns, and
    // their benefits can still be unlocked.
    std::vector<CardEntity> strengthenedCards = context.All(cards);
    std::erase_if(strengthenedCards, [&](const CardEntity& card) { return card.card != benefit.cardID; });
    for (CardEntity& card : strengthenedCards) ApplyBenefits(context, card), SaveCard(context, card);
    return strengthenedCards;
}

std::vector<CardEntity> BuyBenefit(RequestContext& context, int16_t benefitCode) {
    const BenefitData& benefit = context.RequireRow(benefitSheet, benefitCode);
    const int unlockError = GetUnlockError(context, benefit, GetCardBook(context, context.account.id),
                                           GetUnlockedBenefits(context, context.account.id));
    Require(unlockError == ResponseCode::OK, unlockError);
    Pay(context, PriceCurrency(context, benefit), benefit.price);
    std::vector<CardEntity> strengthenedCards = UnlockBenefit(context, benefit);
    const int16_t artist = ArtistOf(context, benefit);
    // The friendship level is read after unlocking, which may have raised it.
    AdvanceMissions(context, missions::MakeFriendshipTriggers(artist, GetFriendship(context, artist).level));
    AdvanceMissions(context, MissionType::BENEFIT_TAKE);
    return strengthenedCards;
}

// Unlocks some card benefits for the demo account.
void SetUpDemoCardBook(RequestContext& context) {
    // UnlockBenefit is called directly below, so nothing is paid, and the required grade and
    // friendship level aren't checked.
    const Book cardBook = GetCardBook(context, context.account.id);
    for (const BenefitData& benefit : context.content.Rows(benefitSheet))
        if (benefit.code % 2 == 0 && benefit.grade && cardBook.contains(benefit.cardID))
            UnlockBenefit(context, benefit);
}

std::vector<CardBookBenefitEntity> SummarizeBenefits(RequestContext& context, int64_t userId) {
    std::vector<CardBookBenefitEntity> summaries;
    // The chart decides which members are listed and in what order. Benefits of other members are
    // left out below.
    for (const CardBookChartData& chartRow : context.content.Rows(cardBookChartSheet))
        summaries.push_back({chartRow.artistID});
    const std::set<int16_t> unlockedCodes = GetUnlockedBenefits(context, userId);
    for (const BenefitData& benefit : context.content.Rows(benefitSheet)) {
        const auto summary = std::ranges::find(summaries, ArtistOf(context, benefit), &CardBookBenefitEntity::artistID);
        if (summary == summaries.end()) continue;
        ++summary->benefitNum;
        if (unlockedCodes.contains(benefit.code)) ++summary->unlockNum;
    }
    return summaries;
}

wire::Json GetArtistDetails(RequestContext& context, int64_t userId, int64_t artist) {
    CardBookDetailEntity details;
    for (auto& [code, entry] : GetCardBook(context, userId))
        if (context.RequireRow(cardDesignSheet, code).artist == artist) details.cardHistory.push_back(entry);
    for (const int16_t code : GetUnlockedBenefits(context, userId)) {
        const BenefitData* benefit =
            context.content.Find(benefitSheet, code);  // null if it was removed from the content
        if (benefit && ArtistOf(context, *benefit) == artist) details.benefitID.push_back(code);
    }
    // If there is nothing to show for this member, the answer is an empty array instead of an
    // object with two empty lists.
    if (details.cardHistory.empty() && details.benefitID.empty())
        return std::make_shared<nlohmann::json>(nlohmann::json::array());
    return CardBookCommand::getDetail.WriteResult(details);
}

}

void ApplyBenefits(RequestContext& context, CardEntity& card) {
    // Starting from zero makes it possible to call this repeatedly without adding a bonus twice.
    // The card must belong to the player who makes the request, and the caller must save it.
    card.totalExtScore = card.totalExtEnergy = 0;
    const std::set<int16_t> unlockedCodes = GetUnlockedBenefits(context, context.account.id);
    for (const BenefitData& benefit : context.content.Rows(benefitSheet))
        if (benefit.cardID == card.card && unlockedCodes.contains(benefit.code))
            card.totalExtScore += benefit.extScore, card.totalExtEnergy += benefit.extEnergy;
}

void AddToCardBook(RequestContext& context, const std::vector<CardEntity>& addedCards) {
    Book changedEntries;
    for (const CardEntity& card : addedCards) {
        // `try_emplace` uses the stored entry only for the first copy of a card. With a stored
        // level of 3 and new copies at levels 9 and 5, the entry goes from 3 to 9 and stays there.
        // Assigning the stored entry each time would reset it to 3 at the second copy and end at
        // 5.
        if (const auto existingEntry = context.Get(bookEntries, card.card))
            changedEntries.try_emplace(card.card, *existingEntry);
        UpdateBookEntry(context, changedEntries, card);
    }
    for (auto& [code, entry] : changedEntries) context.Put(bookEntries, code, entry);
}

void AddCardBookRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoCardBook);
    rules.AddEmptyHandler(CardBookCommand::getList);
    rules.AddHandler(CardBookCommand::regist, RegisterCards);
    rules.AddHandler(CardBookCommand::getBenefitList, SummarizeBenefits);
    rules.AddHandler(CardBookCommand::getDetail, GetArtistDetails);
    rules.AddHandler(CardBookCommand::unlock, BuyBenefit);
    rules.AddHandler(CardBookCommand::getUnlockableBenefitcardList, ListCardsWithUnlockableBenefits);
    // This is derived from the full list, so the two answers agree, including on what the player
    // can afford.
    rules.AddHandler(CardBookCommand::hasUnlockableBenefit,
                     [](RequestContext& context) { return !ListCardsWithUnlockableBenefits(context).empty(); });
    rules.AddHandler(CardBookCommand::getFriendshipList,
                     [](RequestContext& context) { return context.All(friendships); });
}

}
