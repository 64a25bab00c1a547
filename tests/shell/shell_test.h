/*
 * Provides the fixture that the shell's tests derive from: it starts sound, texts, layers and
 * scene control, and shuts them down again after each test. A component on the scene root drives
 * the shell, so it advances only while a test runs the player.
 */
#pragma once
#include "basic/basic_data.h"
#include "basic/locale_control.h"
#include "foundation/folders.h"
#include "foundation/json.h"
#include "host/layout/layout.h"
#include "native/sound/output.h"
#include "native/sound/sound_fx.h"
#include "records/storage/storage.h"
#include "shell/register.h"
#include "shell/scene/scene_control.h"
#include "shell/time_control.h"
#include "support/log_listener.h"
#include "support/player.h"

#include <gtest/gtest.h>

#include <fstream>

namespace velmorine {

// Updates the shell in every frame, as the game does.
struct ShellLoop : host::Component {
    // Time goes first, so that scenes see the time of this frame and not of the last one.
    void Update() override { TimeControl::Update(), SceneControl::Update(); }
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }
};

// The shell with all its layers and the game's texts, but without a scene.
struct ShellTest : testing::Test {
    ShellTest() {
        // Drops the sound it receives. It is set before StartUp and removed after CleanUp, so it
        // is in place for as long as the sound runs.
        Output::testSink = [](std::span<const Frame>) {};
        MinaAudio::StartUp(nullptr, nullptr, nullptr);
        SoundFx::Create(Folders::assets + "new_soundfx");
        OpenTexts();
        player.scene.root.Add<ShellLoop>();
        player.scene.root.AddChild(host::LoadLayout("shell/layers"));
        SceneControl::Open();
        player.Run();
    }
    ~ShellTest() override {
        // The player is a member and is destroyed after this body, so the scene root still exists
        // while the scenes close.
        SceneControl::Close(), LocaleControl::Close();
        SoundFx::Destroy(), MinaAudio::CleanUp();
        Output::testSink = nullptr;
    }

    static void OpenTexts(Language language = Language::Korean) {
        std::ifstream stream(Folders::assets + "qv/data/b.json");
        BasicData data;
        std::string faults;
        ParseJson(ValueOf(data), std::string(std::istreambuf_iterator(stream), {}), faults);
        network::Storage<int64_t, GameConfigData>::Open(std::move(data.config));
        network::Storage<int64_t, LocaleData>::Open(std::move(data.locale));
        network::Storage<int64_t, PopupLocaleData>::Open(std::move(data.popupLocale));
        // The rows and the language are in place before LocaleControl opens.
        LocaleControl::SetLanguageBuiltInType(language);
        LocaleControl::Open("");
    }

    // An initializer runs before the constructor's body, and this member is declared before the
    // player, so the shell is registered before either is set up.
    const bool isShellRegistered = (RegisterShell(), true);
    Player player;
};

}
