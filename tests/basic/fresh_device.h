#pragma once
#include "foundation/folders.h"
#include "foundation/preferences.h"
#include "records/storage/storage.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace velmorine {

// Simulates a device on which the game has never run. Tests must open the tables they need.
struct FreshDevice : testing::Test {
    FreshDevice() {
        std::filesystem::remove_all(Folders::persistent);
        Preferences::Load();
    }
    ~FreshDevice() override {
        network::DisposeMap::DisposeAllByTag("Asset");
        Folders::persistent = previousFolder_;
        Preferences::Load();
    }
    template <class T> static void Open(std::vector<T> rows) {
        network::Storage<decltype(KeyOf(std::declval<T>())), T>::Open(std::move(rows), "Asset");
    }

private:
    std::string previousFolder_ = std::exchange(Folders::persistent, testing::TempDir() + "fresh_device/");
};

}
