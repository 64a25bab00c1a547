#pragma once
#include "masterdata/tables/user_levels.h"
#include "shell/answer.h"
#include "state/cards/card.h"

#include <list>
#include <map>

namespace velmorine {

// Rewards that the server has granted but the player hasn't seen yet, grouped by tag. ProvidePresenter
// (shared_ui/rewards) shows them. The player receives cards and profile pictures immediately. Everything else is
// credited later, usually after it has been shown.
class ProvideControl {
public:
    struct Amount {  // `quantity` includes the bonuses
        int quantity = 0, SpecialBonus = 0, EventBonus = 0;
    };
    struct CardRaw {
        CardList Cards;
        ItemCategory ItemType{};
        int PackSpriteIndex = -1;
    };
    struct Data {
        std::list<CardRaw> CardPack;   // one element per pack
        std::list<CardRaw> CardSheet;  // all other cards, in a single element
        std::vector<std::vector<int32_t>> Profiles;
        std::map<ItemCategory, Amount> amounts;  // not yet credited by the functions below
        // Returns zeros if the rewards don't include the item.
        Amount GetAmount(ItemCategory item) const;
        Amount GetAmount(ItemCategory paidItem, ItemCategory freeItem) const;  // the sum of paid and free

        // Moves up to `quantity` of an item from `amounts` to the player's balance. If the balance already includes the
        // item (see `walletVersion`), only removes it from `amounts`.
        void Credit(ItemCategory item, int quantity = INT32_MAX);
        void CreditExp();  // also applies any level-up that the server has announced
        void CreditAll();

        // Identifies the last reload of the player's balances before these rewards. After a newer reload, the balances
        // already include them.
        int64_t walletVersion = 0;
    };
    using DataRef = std::shared_ptr<Data>;  // shared, so that it stays valid while it is being shown

    static void Open(), Close();
    static inline bool IsOpened = false;
    static void Clear();                             // forgets all rewards, crediting those that aren't being shown
    static DataRef GetData(const std::string& tag);  // null if the last delivery had no rewards with this tag
    static void AddRewards(const std::vector<RecentProvide>& rewards, const std::string& tag);
    // Call this after reloading the player's balances from the server. They already include the pending rewards, which
    // then aren't credited again.
    static void OnWalletReloaded();

    // The usual way to process the rewards in a response. Clears earlier rewards, adds each list under its tag, and
    // registers new cards in the card book. The rewards are kept even if that registration fails.
    //     co_await ProvideControl::Deliver({{"all", response.result}});
    //     co_await ProvidePresenter::ShowAll("all");
    using TaggedRewards = std::pair<std::string, std::vector<RecentProvide>>;
    static host::Async<void> Deliver(std::vector<TaggedRewards> taggedRewards);
};

// A level-up that the server has announced but the game hasn't applied yet.
struct LevelUp {
    const UserLevel *oldLevel, *newLevel;
    static std::optional<LevelUp> GetPending();
};

}
