#pragma once
#include "masterdata/tables/user_levels.h"
#include "shell/answer.h"
#include "state/cards/card.h"

#include <list>
#include <map>

namespace velmorine {

// What the server has just given, by tag, until it has been shown (shared_ui/rewards/provide_presenter.h). Cards and
// profile pictures are the player's at once, all else once it was shown, or at the latest when the next grant comes.
class ProvideControl {
public:
    struct Amount {  // the bonuses are part of the quantity
        int quantity = 0, SpecialBonus = 0, EventBonus = 0;
    };
    struct CardRaw {
        CardList Cards;
        ItemCategory ItemType{};
        int PackSpriteIndex = -1;
    };
    struct Data {
        std::list<CardRaw> CardPack;   // one for each pack
        std::list<CardRaw> CardSheet;  // all others together
        std::vector<std::vector<int32_t>> Profiles;
        std::map<ItemCategory, Amount> amounts;                 // that are still to be credited
        Amount Of(ItemCategory item) const;                     // nothing if it was not given
        Amount Of(ItemCategory paid, ItemCategory free) const;  // both together

        // Gives it to the player, and takes it off: what is credited once is not credited again.
        void Credit(ItemCategory item, int quantity = INT32_MAX);
        void CreditExp();  // with the new level, if the server has announced one
        void CreditRest();

        int64_t generation = 0;  // the player's numbers hold what an older one gives already
    };
    using DataRef = std::shared_ptr<Data>;  // who shows it keeps it, also while the next grant comes

    static void Open(), Close();
    static inline bool IsOpened = false;
    static void Clear();                             // before each new grant
    static DataRef GetData(const std::string& tag);  // null if there is nothing
    static void AddRewards(const std::vector<RecentProvide>& provides, const std::string& tag);
    static void Settle();  // the server has told anew what the player has: with all that it has given

    // The usual way from a server's answer to its rewards: clears, adds each list under its tag, and has the cards
    // registered in the book. What was given is kept whatever the book answers.
    //     co_await ProvideControl::Deliver({{"all", reply.result}});
    //     co_await ProvidePresenter::ShowAll("all");
    using Tagged = std::pair<std::string, std::vector<RecentProvide>>;
    static host::Async<void> Deliver(std::vector<Tagged> grants);
};

// A level that the server has announced, and the player has not seen yet.
struct LevelUp {
    const UserLevel *before, *after;
    static std::optional<LevelUp> Announced();
};

}
