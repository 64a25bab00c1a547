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

// The card book keeps the best grade and level that the player has had of each card. Benefits of these cards can be
// unlocked for a price. They strengthen all copies of the card, and increase the friendship with its member.
namespace velmorine::server {
namespace {

using History = CardBookDetailEntity::History;

constexpr Shelf<History> book{"book"};               // key: card code
constexpr Shelf<int16_t> benefits{"benefits"};       // codes of the unlocked benefits
constexpr Shelf<Friendship> friendships{"friends"};  // key: member code

constexpr Sheet<BenefitData> allBenefits{"benefitdata"};
constexpr Sheet<CardBookChartData> chart{"cardalbumchartdata"};
constexpr Sheet<FriendshipData> friendshipLevels{"friendshipdata"};

double Rank(const Visit& visit, int grade) {  // the values of CardGrade aren't in order
    return visit.Row(cardGrades, int16_t(grade)).gradeValue;
}

using Book = std::map<int16_t, History>;

void Note(const Visit& visit, Book& book, const CardEntity& card) {
    History& entry = book.try_emplace(card.card, card.card, int16_t(card.grade)).first->second;
    if (Rank(visit, int(card.grade)) > Rank(visit, entry.max_grade)) entry.max_grade = int16_t(card.grade);
    entry.level = std::max(entry.level, int16_t(card.level));
}

// Includes the player's current cards, which may have grown since they were registered.
Book BookOf(Visit& visit, int64_t user) {
    Book all;
    for (const History& entry : visit.store.All(user, book)) all[entry.cardID] = entry;
    for (const CardEntity& card : visit.store.All(user, cards)) Note(visit, all, card);
    return all;
}

void Register(Visit& visit, const std::vector<int64_t>& ids) {
    std::vector<CardEntity> mine;
    for (const int64_t id : ids) mine.push_back(MyCard(visit, id));
    Remember(visit, mine);
}

std::set<int16_t> UnlockedBy(Visit& visit, int64_t user) {
    std::set<int16_t> unlocked;
    for (const int16_t code : visit.store.All(user, benefits)) unlocked.insert(code);
    for (const BenefitData& benefit : visit.content.Rows(allBenefits))
        if (benefit.unlockable == 1 && !benefit.grade) unlocked.insert(benefit.code);  // unlocked for all players
    return unlocked;
}

int16_t ArtistOf(const Visit& visit, const BenefitData& benefit) { return visit.Row(allCards, benefit.cardID).artist; }

Friendship FriendshipWith(Visit& visit, int16_t artist) {
    return visit.Get(friendships, artist).value_or(Friendship{.artistID = artist, .level = 1});
}

// Friendship points count from the start of the current level. The highest level has none.
void Befriend(Visit& visit, int16_t artist, int points) {
    Friendship now = FriendshipWith(visit, artist);
    points += now.friendship;
    const auto toNext = [&] {
        const auto& rows = visit.content.Rows(friendshipLevels);
        const auto row =
            std::ranges::find_if(rows, [&](auto& row) { return row.artistID == artist && row.level == now.level; });
        return row == rows.end() ? 0 : row->nextFriendship;
    };
    int next = toNext();
    for (; next > 0 && points >= next; next = toNext()) points -= next, ++now.level;
    now.friendship = int16_t(next > 0 ? points : 0);
    visit.Put(friendships, artist, now);
}

Money PriceIn(const Visit& visit, const BenefitData& benefit) {
    return MoneyOf(visit.Row(items, ItemCode(benefit.paymentType)).category);
}

// Returns why a benefit can't be unlocked, apart from its price, or OK.
int Hindrance(Visit& visit, const BenefitData& benefit, const Book& owned, const std::set<int16_t>& unlocked) {
    const auto card = owned.find(benefit.cardID);
    if (unlocked.contains(benefit.code)) return ResponseCode::ALREADY_RELEASED_BENEFIT;
    if (benefit.unlockable != 1) return ResponseCode::NOT_ALLOWED_RELEASE_BENEFIT;
    if (card == owned.end()) return ResponseCode::NOT_HAVE_CARD_BENEFIT;
    if (benefit.grade && Rank(visit, card->second.max_grade) < Rank(visit, int(*benefit.grade)))
        return ResponseCode::NOT_ENOUGH_GRADE_BENEFIT;
    if (FriendshipWith(visit, ArtistOf(visit, benefit)).level < benefit.friendship)
        return ResponseCode::NOT_ALLOWED_RELEASE_BENEFIT;
    return ResponseCode::OK;
}

std::vector<int16_t> UnlockableCards(Visit& visit) {
    const Book owned = BookOf(visit, visit.account.id);
    const std::set<int16_t> unlocked = UnlockedBy(visit, visit.account.id);
    std::set<int16_t> all;
    for (const BenefitData& benefit : visit.content.Rows(allBenefits))
        if (!all.contains(benefit.cardID) && Hindrance(visit, benefit, owned, unlocked) == ResponseCode::OK &&
            benefit.price <= Has(visit, PriceIn(visit, benefit)))
            all.insert(benefit.cardID);
    return {all.begin(), all.end()};
}

// Unlocks a benefit, and returns the cards that it strengthens.
std::vector<CardEntity> Reveal(Visit& visit, const BenefitData& benefit) {
    visit.Put(benefits, benefit.code, benefit.code);
    Befriend(visit, ArtistOf(visit, benefit), benefit.price);
    std::vector<CardEntity> stronger = visit.All(cards);
    std::erase_if(stronger, [&](const CardEntity& card) { return card.card != benefit.cardID; });
    for (CardEntity& card : stronger) AddExtras(visit, card), KeepCard(visit, card);
    return stronger;
}

std::vector<CardEntity> UnlockPages(Visit& visit, int16_t code) {
    const BenefitData& benefit = visit.Row(allBenefits, code);
    const int hindrance =
        Hindrance(visit, benefit, BookOf(visit, visit.account.id), UnlockedBy(visit, visit.account.id));
    Demand(hindrance == ResponseCode::OK, hindrance);
    Pay(visit, PriceIn(visit, benefit), benefit.price);
    std::vector<CardEntity> stronger = Reveal(visit, benefit);
    const int16_t artist = ArtistOf(visit, benefit);
    Count(visit, missions::OfFriendship(artist, FriendshipWith(visit, artist).level));
    Count(visit, MissionType::BENEFIT_TAKE);
    return stronger;
}

// Unlocks half of the benefits of the showcase player's cards.
void ShowBook(Visit& visit) {
    const Book owned = BookOf(visit, visit.account.id);
    for (const BenefitData& benefit : visit.content.Rows(allBenefits))
        if (benefit.code % 2 == 0 && benefit.grade && owned.contains(benefit.cardID)) Reveal(visit, benefit);
}

std::vector<CardBookBenefitEntity> Summary(Visit& visit, int64_t user) {
    std::vector<CardBookBenefitEntity> members;
    for (const CardBookChartData& member : visit.content.Rows(chart)) members.push_back({member.artistID});
    const std::set<int16_t> unlocked = UnlockedBy(visit, user);
    for (const BenefitData& benefit : visit.content.Rows(allBenefits)) {
        const auto member = std::ranges::find(members, ArtistOf(visit, benefit), &CardBookBenefitEntity::artistID);
        if (member == members.end()) continue;
        ++member->benefitNum;
        if (unlocked.contains(benefit.code)) ++member->unlockNum;
    }
    return members;
}

wire::Json Detail(Visit& visit, int64_t user, int64_t artist) {
    CardBookDetailEntity detail;
    for (auto& [code, entry] : BookOf(visit, user))
        if (visit.Row(allCards, code).artist == artist) detail.cardHistory.push_back(entry);
    for (const int16_t code : UnlockedBy(visit, user)) {
        const BenefitData* benefit = visit.content.Find(allBenefits, code);  // null if the content has dropped it
        if (benefit && ArtistOf(visit, *benefit) == artist) detail.benefitID.push_back(code);
    }
    if (detail.cardHistory.empty() && detail.benefitID.empty())
        return std::make_shared<nlohmann::json>(nlohmann::json::array());
    return CardBookCommand::getDetail.WriteResult(detail);
}

}

void AddExtras(Visit& visit, CardEntity& card) {
    card.totalExtScore = card.totalExtEnergy = 0;
    const std::set<int16_t> unlocked = UnlockedBy(visit, visit.account.id);
    for (const BenefitData& benefit : visit.content.Rows(allBenefits))
        if (benefit.cardID == card.card && unlocked.contains(benefit.code))
            card.totalExtScore += benefit.extScore, card.totalExtEnergy += benefit.extEnergy;
}

void Remember(Visit& visit, const std::vector<CardEntity>& cards) {
    Book changed;
    for (const CardEntity& card : cards) {
        if (const auto known = visit.Get(book, card.card)) changed.try_emplace(card.card, *known);
        Note(visit, changed, card);
    }
    for (auto& [code, entry] : changed) visit.Put(book, code, entry);
}

void AddCardBook(Rules& rules) {
    rules.ForShowcase(ShowBook);
    rules.Nothing(CardBookCommand::getList);
    rules.On(CardBookCommand::regist, Register);
    rules.On(CardBookCommand::getBenefitList, Summary);
    rules.On(CardBookCommand::getDetail, Detail);
    rules.On(CardBookCommand::unlock, UnlockPages);
    rules.On(CardBookCommand::getUnlockableBenefitcardList, UnlockableCards);
    rules.On(CardBookCommand::hasUnlockableBenefit, [](Visit& visit) { return !UnlockableCards(visit).empty(); });
    rules.On(CardBookCommand::getFriendshipList, [](Visit& visit) { return visit.All(friendships); });
}

}
