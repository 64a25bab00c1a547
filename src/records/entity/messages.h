/*
 * Content shown to the player outside of songs: inbox messages, pop-up announcements and banners.
 * Messages are looked up by object id through KeyOf. Notices and news instead inherit a sort index
 * and a start and end time, and their VisitFields maps the keys "orderIndex", "startAt" and
 * "endAt" to those inherited members.
 */
#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// A message in the player's inbox.
struct Message {
    int64_t objectID = 0;
    // Check that this has a value before reading it, as a message can come without an item; the
    // same goes for `quantity`.
    std::optional<ItemCategory> provideItem;  // attached item
    std::optional<int32_t> quantity;
    std::string sender;
    MessageType type{};
    std::string subject, description;
    MessageStatus status{};
    UnixMs expiredAt = 0;
    static void VisitFields(auto& visit) {
        using Self = Message;
        visit("objectID", &Self::objectID), visit("provideItem", &Self::provideItem);
        visit("quantity", &Self::quantity), visit("sender", &Self::sender), visit("type", &Self::type);
        visit("subject", &Self::subject), visit("description", &Self::description), visit("status", &Self::status);
        visit("expiredAt", &Self::expiredAt);
    }
};
// Lives in the row's namespace so that an unqualified KeyOf(row) finds it by argument-dependent
// lookup.
inline int64_t KeyOf(const Message& row) { return row.objectID; }

// An announcement that pops up in the lobby.
struct Notice : ISorted, ITiming {
    int16_t code = 0;
    Language targetLanguage{};
    std::string imageUrl, clickUrl, btnImage;
    static void VisitFields(auto& visit) {
        using Self = Notice;
        visit("code", &Self::code), visit("targetLanguage", &Self::targetLanguage), visit("imageUrl", &Self::imageUrl);
        // `index` comes from a base class, so the visitor must accept a pointer to a base class
        // member.
        visit("clickUrl", &Self::clickUrl), visit("btnImage", &Self::btnImage), visit("orderIndex", &Self::index);
        visit("startAt", &Self::timeStartAt), visit("endAt", &Self::timeEndAt);
    }
};

// A banner in the lobby.
struct News : ISorted, ITiming {
    int64_t objectID = 0;
    Language targetLanguage{};
    std::string image, uri;
    static void VisitFields(auto& visit) {
        using Self = News;
        visit("objectID", &Self::objectID), visit("targetLanguage", &Self::targetLanguage);
        visit("image", &Self::image), visit("uri", &Self::uri), visit("orderIndex", &Self::index);
        visit("startAt", &Self::timeStartAt), visit("endAt", &Self::timeEndAt);
    }
};

}
