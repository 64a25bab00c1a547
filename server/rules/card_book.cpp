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

double Rank(const RequestContext& context, int grade) {  // the values of CardGrade aren't in order
    return context.Row(cardGrades, int16_t(grade)).gradeValue;
}

using Book = std::map<int16_t, History>;

void Note(const RequestContext& context, Book& book, const CardEntity& card) {
    History& entry = book.try_emplace(card.card, card.card, int16_t(card.grade)).first->second;
    if (Rank(context, int(card.grade)) > Rank(context, entry.max_grade)) entry.max_grade = int16_t(card.grade);
    entry.level = std::max(entry.level, int16_t(card.level));
}

// Includes the player's current cards, which may have grown since they were registered.
Book BookOf(RequestContext& context, int64_t user) {
    Book all;
    for (const History& entry : context.store.All(user, book)) all[entry.cardID] = entry;
    for (const CardEntity& card : context.store.All(user, cards)) Note(context, all, card);
    return all;
}

void Register(RequestContext& context, const std::vector<int64_t>& ids) {
    std::vector<CardEntity> mine;
    for (const int64_t id : ids) mine.push_back(MyCard(context, id));
    Remember(context, mine);
}

std::set<int16_t> UnlockedBy(RequestContext& context, int64_t user) {
    std::set<int16_t> unlocked;
    for (const int16_t code : context.store.All(user, benefits)) unlocked.insert(code);
    for (const BenefitData& benefit : context.content.Rows(allBenefits))
        if (benefit.unlockable == 1 && !benefit.grade) unlocked.insert(benefit.code);  // unlocked for all players
    return unlocked;
}

int16_t ArtistOf(const RequestContext& context, const BenefitData& benefit) {
    return context.Row(allCards, benefit.cardID).artist;
}

Friendship FriendshipWith(RequestContext& context, int16_t artist) {
    return context.Get(friendships, artist).value_or(Friendship{.artistID = artist, .level = 1});
}

// Friendship points count from the start of the current level. The highest level has none.
void Befriend(RequestContext& context, int16_t artist, int points) {
    Friendship now = FriendshipWith(context, artist);
    points += now.friendship;
    const auto toNext = [&] {
        const auto& rows = context.content.Rows(friendshipLevels);
        const auto row =
            std::ranges::find_if(rows, [&](auto& row) { return row.artistID == artist && row.level == now.level; });
        return row == rows.end() ? 0 : row->nextFriendship;
    };
    int next = toNext();
    for (; next > 0 && points >= next; next = toNext()) points -= next, ++now.level;
    now.friendship = int16_t(next > 0 ? points : 0);
    context.Put(friendships, artist, now);
}

Money PriceIn(const RequestContext& context, const BenefitData& benefit) {
    return MoneyOf(context.Row(items, ItemCode(benefit.paymentType)).category);
}

// Returns why a benefit can't be unlocked, apart from its price, or OK.
int Hindrance(RequestContext& context, const BenefitData& benefit, const Book& owned,
              const std::set<int16_t>& unlocked) {
    const auto card = owned.find(benefit.cardID);
    if (unlocked.contains(benefit.code)) return ResponseCode::ALREADY_RELEASED_BENEFIT;
    if (benefit.unlockable != 1) return ResponseCode::NOT_ALLOWED_RELEASE_BENEFIT;
    if (card == owned.end()) return ResponseCode::NOT_HAVE_CARD_BENEFIT;
    if (benefit.grade && Rank(context, card->second.max_grade) < Rank(context, int(*benefit.grade)))
        return ResponseCode::NOT_ENOUGH_GRADE_BENEFIT;
    if (FriendshipWith(context, ArtistOf(context, benefit)).level < benefit.friendship)
        return ResponseCode::NOT_ALLOWED_RELEASE_BENEFIT;
    return ResponseCode::OK;
}

std::vector<int16_t> UnlockableCards(RequestContext& context) {
    const Book owned = BookOf(context, context.account.id);
    const std::set<int16_t> unlocked = UnlockedBy(context, context.account.id);
    std::set<int16_t> all;
    for (const BenefitData& benefit : context.content.Rows(allBenefits))
        if (!all.contains(benefit.cardID) && Hindrance(context, benefit, owned, unlocked) == ResponseCode::OK &&
            benefit.price <= Has(context, PriceIn(context, benefit)))
            all.insert(benefit.cardID);
    return {all.begin(), all.end()};
}

// Unlocks a benefit, and returns the cards that it strengthens.
std::vector<CardEntity> Reveal(RequestContext& context, const BenefitData& benefit) {
    context.Put(benefits, benefit.code, benefit.code);
    Befriend(context, ArtistOf(context, benefit), benefit.price);
    std::vector<CardEntity> stronger = context.All(cards);
    std::erase_if(stronger, [&](const CardEntity& card) { return card.card != benefit.cardID; });
    for (CardEntity& card : stronger) AddExtras(context, card), KeepCard(context, card);
    return stronger;
}

std::vector<CardEntity> UnlockPages(RequestContext& context, int16_t code) {
    const BenefitData& benefit = context.Row(allBenefits, code);
    const int hindrance =
        Hindrance(context, benefit, BookOf(context, context.account.id), UnlockedBy(context, context.account.id));
    Require(hindrance == ResponseCode::OK, hindrance);
    Pay(context, PriceIn(context, benefit), benefit.price);
    std::vector<CardEntity> stronger = Reveal(context, benefit);
    const int16_t artist = ArtistOf(context, benefit);
    Count(context, missions::OfFriendship(artist, FriendshipWith(context, artist).level));
    Count(context, MissionType::BENEFIT_TAKE);
    return stronger;
}

// Unlocks half of the benefits of the showcase player's cards.
void ShowBook(RequestContext& context) {
    const Book owned = BookOf(context, context.account.id);
    for (const BenefitData& benefit : context.content.Rows(allBenefits))
        if (benefit.code % 2 == 0 && benefit.grade && owned.contains(benefit.cardID)) Reveal(context, benefit);
}

std::vector<CardBookBenefitEntity> Summary(RequestContext& context, int64_t user) {
    std::vector<CardBookBenefitEntity> members;
    for (const CardBookChartData& member : context.content.Rows(chart)) members.push_back({member.artistID});
    const std::set<int16_t> unlocked = UnlockedBy(context, user);
    for (const BenefitData& benefit : context.content.Rows(allBenefits)) {
        const auto member = std::ranges::find(members, ArtistOf(context, benefit), &CardBookBenefitEntity::artistID);
        if (member == members.end()) continue;
        ++member->benefitNum;
        if (unlocked.contains(benefit.code)) ++member->unlockNum;
    }
    return members;
}

wire::Json Detail(RequestContext& context, int64_t user, int64_t artist) {
    CardBookDetailEntity detail;
    for (auto& [code, entry] : BookOf(context, user))
        if (context.Row(allCards, code).artist == artist) detail.cardHistory.push_back(entry);
    for (const int16_t code : UnlockedBy(context, user)) {
        const BenefitData* benefit = context.content.Find(allBenefits, code);  // null if the content has dropped it
        if (benefit && ArtistOf(context, *benefit) == artist) detail.benefitID.push_back(code);
    }
    if (detail.cardHistory.empty() && detail.benefitID.empty())
        return std::make_shared<nlohmann::json>(nlohmann::json::array());
    return CardBookCommand::getDetail.WriteResult(detail);
}

}

void AddExtras(RequestContext& context, CardEntity& card) {
    card.totalExtScore = card.totalExtEnergy = 0;
    const std::set<int16_t> unlocked = UnlockedBy(context, context.account.id);
    for (const BenefitData& benefit : context.content.Rows(allBenefits))
        if (benefit.cardID == card.card && unlocked.contains(benefit.code))
            card.totalExtScore += benefit.extScore, card.totalExtEnergy += benefit.extEnergy;
}

void Remember(RequestContext& context, const std::vector<CardEntity>& cards) {
    Book changed;
    for (const CardEntity& card : cards) {
        if (const auto known = context.Get(book, card.card)) changed.try_emplace(card.card, *known);
        Note(context, changed, card);
    }
    for (auto& [code, entry] : changed) context.Put(book, code, entry);
}

void AddCardBook(Rules& rules) {
    rules.ForShowcase(ShowBook);
    rules.Nothing(CardBookCommand::getList);
    rules.On(CardBookCommand::regist, Register);
    rules.On(CardBookCommand::getBenefitList, Summary);
    rules.On(CardBookCommand::getDetail, Detail);
    rules.On(CardBookCommand::unlock, UnlockPages);
    rules.On(CardBookCommand::getUnlockableBenefitcardList, UnlockableCards);
    rules.On(CardBookCommand::hasUnlockableBenefit,
             [](RequestContext& context) { return !UnlockableCards(context).empty(); });
    rules.On(CardBookCommand::getFriendshipList, [](RequestContext& context) { return context.All(friendships); });
}

}
