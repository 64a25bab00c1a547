/*
 * Compares two separate implementations for every item in the item table: the builder's check of
 * which items a sheet may grant, and the server's code that grants them. Both outcomes are reduced
 * to success or failure and must agree. Items accepted for achievements are also sent as a message
 * and collected through the regular request handler.
 */
#include "content/builder/tables/gifts.h"

#include "network/command/messages.h"
#include "server/rules/goods.h"
#include "server/rules/messages.h"
#include "server/rules/sheets.h"
#include "server_test.h"

namespace velmorine::server {

// The builder accepts fewer items in tables whose rewards are sent as messages.
TEST_F(ServerTest, GivesExactlyTheItemsThatTheBuilderAccepts) {
    const std::string assets = SOURCES "/build/assets/";
    const content::Sheets sheets = content::ReadSheets(content::BuildContext(SOURCES, assets));
    const Content content(assets, server->key(), server->address(), now);
    Store store(testing::TempDir() + "/gifts");
    // Turns an exception into false, so that the builder's and the server's ways to refuse an item
    // can be compared.
    const auto succeeds = [](const auto& action) {
        try {
            return action(), true;
        } catch (...) { return false; }
    };
    int64_t account = 0;
    for (const ProvidableItemData& item : content.Rows(itemSheet)) {
        const auto isAccepted = [&](const char* sheet) {
            return succeeds([&] { content::RequireGrantableItem(sheets, sheet, std::to_string(item.code64)); });
        };
        // Each item goes to an account of its own, so that earlier gifts can't affect the result.
        // Nobody signs in here, so the player's level and card limit are set by hand.
        RequestContext context{.content = content, .store = store, .now = now, .account = {.id = ++account}};
        context.player.level = 1, context.player.maxCardInvenCount = 100;
        // An item that adds no reward counts as a failure too, even if nothing is thrown.
        const auto give = [&] {
            Rewards rewards;
            GiveItem(context, rewards, item.code64, 2);
            Require(!rewards.empty());
        };
        EXPECT_EQ(isAccepted("scheduledata"), succeeds(give)) << item.code64;
        // Skips items that can't be sent as a message. The others must yield exactly one reward,
        // although the amount is 2.
        if (!isAccepted("achievementdata")) continue;
        SendItem(context, MessageTemplate::Achievement, item.code64, 2);
        const auto request = PostBoxCommand::takeAttachmentAll.CreateRequest();
        EXPECT_EQ(AllRules().Find(request)->handler(context, request)->size(), 1) << item.code64;
    }
}

}
