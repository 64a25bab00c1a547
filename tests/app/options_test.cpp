/*
 * Passes command-line arguments through ReadOptions and hands the resulting link to
 * URLSchemeReceiver, to check which links are kept until the game can follow them.
 */
#include "app/options.h"

#include "shared_ui/links/uri_execute_control.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(Options, StartLinksWaitForLobby) {
    const struct {
        std::string argument, pendingLink;
        bool isInvalid = false;
    } cases[] = {
        {"qv://store?type=ruby", "qv://store?type=ruby"},
        {"jp.co.zevra.velmorinenerim://XXXXXX_qv://store", "qv://store"},
        {"https://velmorine.example", ""},
        {"store", "", true},
    };
    for (auto& [argument, pendingLink, isInvalid] : cases) {
        // The pending link is static, so the value of the previous case would otherwise still be
        // there.
        URLSchemeReceiver::strAnnounceReceived.clear();
        std::string program = "--headless", link = argument;
        char* arguments[] = {program.data(), link.data()};
        const Options options = ReadOptions(arguments);
        URLSchemeReceiver::Receive(options.link);
        EXPECT_EQ(URLSchemeReceiver::strAnnounceReceived, pendingLink) << argument;
        EXPECT_EQ(!options.error.empty(), isInvalid) << argument;
        EXPECT_TRUE(options.isHeadless);
    }
    URLSchemeReceiver::strAnnounceReceived.clear();
}

}
