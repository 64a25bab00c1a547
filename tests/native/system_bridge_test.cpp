#include "native/system/system_bridge.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(SystemBridge, GivesTheSettingsOnceItIsOpen) {
    QVNative::Setup();
    QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, "a key");
    EXPECT_EQ(SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER), "");
    SystemBridge::Open();
    EXPECT_EQ(SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER), "a key");
    EXPECT_EQ(SystemBridge::BundleVersion(), "");
    SystemBridge::Close();
}

}
