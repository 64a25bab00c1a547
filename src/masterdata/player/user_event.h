/*
 * Gives names to the events that announce changes to the player's account and items, so that
 * senders and listeners share one spelling. As static constexpr members they are implicitly
 * inline, so the header can be included in many source files without duplicate definitions. They
 * are plain C strings: compare their text, not their addresses, unless the code that receives them
 * converts them to a string type first.
 */
#pragma once

namespace velmorine {

// UpdateTunnel events, sent when the player's data may have changed. They don't contain the new values.
struct UserEvent {
    static constexpr const char* Nickname = "com.corvanthel.account.user.nickname";
    static constexpr const char* Profile = "com.corvanthel.account.user.profile";
    static constexpr const char* Nation = "com.corvanthel.account.user.nation";
    static constexpr const char* Platform = "com.corvanthel.account.user.platform";
    static constexpr const char* Level = "com.corvanthel.account.user.level";
    // Doesn't have the "account.user" part that most of the other names share, so a listener that
    // filters by that prefix would miss it.
    static constexpr const char* Advancement = "com.corvanthel.update.advancement";
    static constexpr const char* CardCount = "com.corvanthel.account.user.card.count";
    static constexpr const char* Ruby = "com.corvanthel.account.user.ruby";
    static constexpr const char* Diamond = "com.corvanthel.account.user.diamond";
    static constexpr const char* RhythmPoint = "com.corvanthel.account.user.rhythmpoint";
    static constexpr const char* Headphone = "com.corvanthel.account.user.headphone";
    static constexpr const char* StoreHeadphone = "com.corvanthel.store.user.headphone";
    static constexpr const char* RemainingTime = "com.corvanthel.account.user.remainingtime";
    static constexpr const char* QX47_Ruby = "com.corvanthel.account.user.qx47_ruby";
    static constexpr const char* QX47_Sapphire = "com.corvanthel.account.user.qx47_sapphire";
    static constexpr const char* QX47_Emerald = "com.corvanthel.account.user.qx47_emerald";
    static constexpr const char* VideoWatchItem = "com.corvanthel.account.user.videowatchitem";
    static constexpr const char* RaffleEventTicket = "com.corvanthel.account.user.raffleeventticket";
    // The only name with capital letters. Event names have to match exactly, so keep this
    // spelling.
    static constexpr const char* MarathonEventTicket = "com.corvanthel.account.user.marathonEventTicket";
};

}
