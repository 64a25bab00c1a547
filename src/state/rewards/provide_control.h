#pragma once
#include "shell/answer.h"
#include "state/cards/card.h"

#include <list>
#include <map>

namespace velmorine {

// What the server has just given, by tag, until it has been shown (shared_ui/rewards/provide_presenter.h), which
// credits it. Cards are in the inventory at once.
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
        std::map<ItemCategory, Amount> amounts;
        Amount Of(ItemCategory item) const;                     // nothing if it was not given
        Amount Of(ItemCategory paid, ItemCategory free) const;  // both together
    };

    static void Open(), Close();
    static inline bool IsOpened = false;
    static void Clear();                           // before each new grant
    static Data* GetData(const std::string& tag);  // null if there is nothing
    static void AddRewards(const std::vector<RecentProvide>& provides, const std::string& tag);

    // The usual way from a server's answer to its rewards: registers cards in the book, clears, and adds each list
    // under its tag. What was given is kept whatever the book answers.
    //     co_await ProvideControl::Deliver({{"all", reply.result}});
    //     co_await ProvidePresenter::ShowAll("all");
    using Tagged = std::pair<std::string, std::vector<RecentProvide>>;
    static host::Async<void> Deliver(std::vector<Tagged> grants);
};

}
