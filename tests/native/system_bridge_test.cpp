/*
 * Checks that a stored text reads as empty until the bridge is opened, and that numbers come from
 * one provider per type, with the caller's default as the fallback.
 */
#include "native/system/system_bridge.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(SystemBridge, ProvidesSettingsOnceItIsOpen) {
    QVNative::Setup();
    QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, "a key");
    EXPECT_EQ(SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER), "");
    SystemBridge::Open();
    EXPECT_EQ(SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER), "a key");
    EXPECT_EQ(SystemBridge::BundleVersion(), "");

    // Only key 3 has a value here, so BundleVersionCode must ask for key 3, and key 4 yields the
    // default 8.
    SystemBridge::Register<int32_t>([](int key) { return key == 3 ? std::optional(-70) : std::nullopt; });
    SystemBridge::Register<double>([](int) { return 0.5; });
    EXPECT_EQ(SystemBridge::BundleVersionCode(), -70);
    EXPECT_EQ(SystemBridge::GetIntManaged(4, 8), 8);
    EXPECT_EQ(SystemBridge::GetFloatManaged(3, 1.5f), 1.5f) << "each type has its own provider";
    EXPECT_EQ(SystemBridge::GetDoubleManaged(3, 1.5), 0.5);
    SystemBridge::Close();
    EXPECT_EQ(SystemBridge::GetDoubleManaged(3, 1.5), 1.5);
}

}
