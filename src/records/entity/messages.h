#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// A message in the player's inbox.
struct Message {
    int64_t objectID = 0;
    std::optional<ItemCategory> provideItem;  // attached item
    std::optional<int32_t> quantity;
    std::string sender;
    MessageType type{};
    std::string subject, description;
    MessageStatus status{};
    UnixMs expiredAt = 0;
    static void Fields(auto& field) {
        using T = Message;
        field("objectID", &T::objectID), field("provideItem", &T::provideItem), field("quantity", &T::quantity);
        field("sender", &T::sender), field("type", &T::type), field("subject", &T::subject);
        field("description", &T::description), field("status", &T::status), field("expiredAt", &T::expiredAt);
    }
};
inline int64_t KeyOf(const Message& row) { return row.objectID; }

// An announcement that pops up in the lobby.
struct Notice : ISorted, ITiming {
    int16_t code = 0;
    Language targetLanguage{};
    std::string imageUrl, clickUrl, btnImage;
    static void Fields(auto& field) {
        using T = Notice;
        field("code", &T::code), field("targetLanguage", &T::targetLanguage), field("imageUrl", &T::imageUrl);
        field("clickUrl", &T::clickUrl), field("btnImage", &T::btnImage), field("orderIndex", &T::index);
        field("startAt", &T::timeStartAt), field("endAt", &T::timeEndAt);
    }
};

// A banner in the lobby.
struct News : ISorted, ITiming {
    int64_t objectID = 0;
    Language targetLanguage{};
    std::string image, uri;
    static void Fields(auto& field) {
        using T = News;
        field("objectID", &T::objectID), field("targetLanguage", &T::targetLanguage), field("image", &T::image);
        field("uri", &T::uri), field("orderIndex", &T::index), field("startAt", &T::timeStartAt);
        field("endAt", &T::timeEndAt);
    }
};

}
