#include "app/options.h"

#include "shared_ui/links/uri_execute_control.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(Options, StartLinksWaitForLobby) {
    const struct {
        std::string word, waits;
        bool isInvalid = false;
    } cases[] = {
        {"qv://store?type=ruby", "qv://store?type=ruby"},
        {"jp.co.zevra.velmorinenerim://XXXXXX_qv://store", "qv://store"},
        {"https://velmorine.example", ""},
        {"store", "", true},
    };
    for (auto& [word, waits, isInvalid] : cases) {
        URLSchemeReceiver::strAnnounceReceived.clear();
        std::string program = "--headless", link = word;
        char* words[] = {program.data(), link.data()};
        const Options options = ReadOptions(words);
        URLSchemeReceiver::Receive(options.link);
        EXPECT_EQ(URLSchemeReceiver::strAnnounceReceived, waits) << word;
        EXPECT_EQ(!options.error.empty(), isInvalid) << word;
        EXPECT_TRUE(options.isHeadless);
    }
    URLSchemeReceiver::strAnnounceReceived.clear();
}

}
