#include "shell/overlay/screen_lock.h"
#include "shell/popup/input_popup.h"
#include "shell/popup/popup_root.h"
#include "shell/shell_test.h"
#include "support/own_layouts.h"

namespace velmorine {

struct PopupTest : ShellTest {
    static constexpr auto notice = "Popup_Notice_2Btn";
    Popup& Open(MessagePopup::Param param = {}) {
        param.btnOkText = "OK", param.btnCancelText = "Cancel";
        Popup* popup = Popup::Open(notice, param, [this](Popup*, const Popup::Result& result) {
            answers += std::string(result.isOk ? "ok" : "no") + (result.isUserAction ? " by hand. " : " by itself. ");
        });
        player.Run(0.5);
        return *popup;
    }
    std::string Answer() {
        player.Run(0.4);
        return std::exchange(answers, "");
    }
    std::string answers;
};

TEST_F(PopupTest, IsVisibleInFirstFrame) {
    Popup::Open(notice, MessagePopup::Param{.message = "Hello"});
    player.Run();
    EXPECT_TRUE(player.scene.root.Find(notice)->Get<MessagePopup>()->IsShown());
    EXPECT_TRUE(SceneControl::IsHideScene());
}

TEST_F(PopupTest, ReportsResultOnce) {
    Open();
    EXPECT_TRUE(player.Press("btnOk"));
    EXPECT_EQ(Answer(), "ok by hand. ");
    Open();
    EXPECT_TRUE(player.Press("btnCancel"));
    EXPECT_EQ(Answer(), "no by hand. ");
    Popup& popup = Open();
    popup.Ok(), popup.Close(), popup.OnBack();
    EXPECT_EQ(Answer(), "ok by itself. ");
    Open().Abort();
    EXPECT_EQ(Answer(), "");
    EXPECT_EQ(Popup::OpenCount(), 0);
    EXPECT_FALSE(SceneControl::IsHideScene());

    bool isAnswered = false;
    const LogListener log;
    EXPECT_FALSE(Popup::Open("Popup_Nowhere", {}, [&](Popup* none, const Popup::Result& result) {
        isAnswered = !none && result.ToString() == "{isOk: False, isUserAction: False}";
    }));
    EXPECT_TRUE(isAnswered);
}

TEST_F(PopupTest, DoubleClickAnswersOnlyOnePopup) {
    Open(), Open();  // two popups, one on top of the other
    for (const char* said : {"ok by hand. ", ""}) {
        EXPECT_TRUE(player.Press("btnOk"));
        EXPECT_EQ(Answer(), said);
    }
    EXPECT_TRUE(player.Press("btnOk"));
    EXPECT_EQ(Answer(), "ok by hand. ");
}

TEST_F(PopupTest, BackKeyFollowsParameters) {
    const auto press = [&](MessagePopup::Param param) {
        Open(param);
        SceneControl::Back();
        return Answer();
    };
    MessagePopup::Param param;
    EXPECT_EQ(press(param), "no by itself. ");
    param.backBtnIsOk = true;
    EXPECT_EQ(press(param), "ok by itself. ");
    param.backBtnLock = true;
    EXPECT_EQ(press(param), "");
    EXPECT_EQ(Popup::OpenCount(), 1);
}

TEST_F(PopupTest, IsRecycledShortlyAfterClosing) {
    Popup* before = &Open();
    before->BindEvent(1, [] {});
    before->Close();
    while (before->IsOpened()) player.Run();
    EXPECT_EQ(Popup::Open(notice, MessagePopup::Param()), before);
    before->BindEvent(1, [] {});  // doesn't throw, because earlier bindings are removed
    before->Abort();
    player.Run(0.5);
    EXPECT_FALSE(player.scene.root.Find(notice));
}

TEST_F(PopupTest, BlocksTouchesWhileClosing) {
    Open().Close();
    player.Run();
    EXPECT_TRUE(player.canvas.locked());
    player.scene.root.Find(notice)->DestroyNow();
    player.Run(0.05);
    EXPECT_FALSE(player.canvas.locked());
    EXPECT_FALSE(SceneControl::IsHideScene());
}

TEST_F(PopupTest, LayerHidesAllPopups) {
    std::string told;
    const auto listens = ScreenLock::Add(Popup::SCREEN_LOCK, [&](bool covers) { told += covers ? "1" : "0"; });
    const Ref<Popup> first = Open();
    Popup::SetLayerActive(false);
    EXPECT_FALSE(SceneControl::IsHideScene());
    Popup& second = Open();  // open, but hidden with its layer
    EXPECT_FALSE(player.Press("btnOk"));
    second.Close();
    player.Run(0.4);
    EXPECT_FALSE(SceneControl::IsHideScene());
    Popup::SetLayerActive(true);
    EXPECT_EQ(told, "1");
    player.Run();
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(0.5);
    EXPECT_FALSE(first);
    EXPECT_FALSE(SceneControl::IsHideScene());
}

TEST_F(PopupTest, ShowsEachMessageInItsOwnText) {
    const auto read = [&](std::string message, std::vector<std::string> messages) {
        MessagePopup::Param param;
        param.message = message, param.messages = messages;
        auto& popup = dynamic_cast<MessagePopup&>(Open(param));
        std::string shown = popup.MessageVisible() ? "" : "hidden";
        for (int i = 0; i < 3; ++i)
            if (auto* text = popup.GetMessageText(i); text && text->object().active()) shown += text->text + "|";
        popup.Abort();
        player.Run(0.5);
        return shown;
    };
    EXPECT_EQ(read("one", {}), "one|");
    EXPECT_EQ(read("", {}), "hidden");
    EXPECT_EQ(read("unused", {"", "two", "too many"}), "two|");
}

// A popup with four buttons that close it, and one that only raises an event.
struct ManyWays : Popup {
    enum class EVENT { Look };
    static constexpr auto layout = "Popup_Many_Ways";
    void Look() { DoEvent(EVENT::Look, {.number = 7}); }
    static void VisitFields(auto& visit) { Popup::VisitFields(visit), visit("Look", &ManyWays::Look); }
};

TEST_F(PopupTest, HasButtonForEachTextAndRaisesEvents) {
    host::Register<ManyWays>("ManyWays");
    const host::OwnLayouts layouts;
    std::string buttons = R"(<Button name="look" size="50,50" pos="0,200" click="Look"/>)";
    for (const char* name : {"btnOk", "btnCancel", "btn2", "btn3"})
        buttons += fmt::format(R"(<ExpandButton name="{}" size="100,50"><Text bind="label"/></ExpandButton>)", name);
    layouts.Write(ManyWays::layout, R"(<Column size="400,400" add="ManyWays">)" + buttons + "</Column>");
    PopupLocaleData texts;
    texts.code64 = 987'654, texts.btns = {20404001, 20404002, 31600009};
    network::Storage<int64_t, PopupLocaleData>::Add(987'654, texts);

    std::string heard;
    const auto ask = [](std::string* heard) -> host::Routine {
        const auto answer = co_await Show<ManyWays>({}, 987'654, [heard](ManyWays& popup) {
            popup.BindEvent(ManyWays::EVENT::Look, [heard](int number) { *heard += fmt::format("look {} ", number); });
        });
        *heard += fmt::format("{} {}", answer.button, answer.isOk);
    };
    const std::pair<const char*, const char*> ways[] = {
        {"btnOk", "look 7 0 true"}, {"btnCancel", "look 7 1 false"}, {"btn2", "look 7 2 false"}};
    for (auto& [button, expected] : ways) {  // the second and third time, the popup is reused
        player.scene.routines.Start(ask(&heard)), player.Run(0.1);
        EXPECT_EQ(Popup::Focused()->GetButton(2)->Text(), LocaleControl::GetString(31600009));
        EXPECT_FALSE(player.Press("btn3"));  // hidden, because it has no text
        player.Press("look"), player.Press(button), player.Run(0.05);
        EXPECT_EQ(std::exchange(heard, ""), expected);
    }
}

struct InputPopupTest : PopupTest {
    InputPopupTest() {
        layouts.Write("inner/Popup_Name", R"(
            <Box anchor="0,0,1,1" add="InputPopup">
              <InputField bind="input[0]" pos="0,100" size="100,50"><Text bind="label"/></InputField>
              <InputField bind="input[1]" size="100,50"><Text bind="label"/></InputField>
              <ExpandButton name="btnOk" pos="0,-100" size="100,50"><Text bind="label"/></ExpandButton>
            </Box>)");
    }
    const host::OwnLayouts layouts;
};

TEST_F(InputPopupTest, ValidatesInput) {
    InputPopup::Param param;
    std::string heard;
    bool isValid = false;
    param.btnOkText = "OK", param.isAutoDisableIfEmpty = true;
    param.defaultInputValues = {{.characterLimit = 4, .text = "ab"}};
    param.updateListeners = {{}, [&](InputPopup&, const std::string& text) { heard += text + " "; }};
    param.validCheckListener = [&](InputPopup&) { return isValid; };
    param.onClikedBackListener = [&](InputPopup&) { heard += "back "; };
    for (int turn = 0; turn < 2; ++turn) {  // the second time, the popup is reused
        auto& popup = dynamic_cast<InputPopup&>(*Popup::Open("Popup_Name", param));
        player.Run();
        EXPECT_FALSE(popup.BtnOkEnable());
        popup.SetInputString(1, "x");
        EXPECT_TRUE(popup.BtnOkEnable());
        EXPECT_TRUE(player.Press("btnOk"));
        EXPECT_TRUE(popup.IsOpened());
        isValid = true;
        popup.OnBack();
        EXPECT_FALSE(popup.IsOpened());
        popup.OnBack();
        EXPECT_EQ(std::exchange(heard, ""), "x back ");
        isValid = false;
    }
}

TEST_F(InputPopupTest, FirstFieldHasFocus) {
    InputPopup::Param param;
    param.btnOkText = "OK", param.validCheckListener = [](InputPopup& popup) { return popup.Hide(), false; };
    auto& popup = dynamic_cast<InputPopup&>(*Popup::Open("Popup_Name", param));
    player.Run(0.1), player.Type("a");
    EXPECT_TRUE(player.Press("btnOk"));
    popup.Show();
    player.Run(0.1), player.Type("b");
    EXPECT_EQ(popup.InputString(), "ab");
    player.Press("input[1]"), player.Type("c");
    EXPECT_EQ(popup.GetInputString(1), "c");
}

TEST_F(InputPopupTest, OkIsIgnoredIfTheClickChangesTheText) {
    int asked = 0;
    InputPopup::Param param;
    param.btnOkText = "OK", param.validCheckListener = [&](InputPopup&) { return ++asked, false; };
    param.updateListeners = {[](InputPopup& popup, const std::string& text) {
        if (!popup.Input()->isComposing()) popup.SetInputString(text.substr(0, text.find('!')));
    }};
    auto& popup = dynamic_cast<InputPopup&>(*Popup::Open("Popup_Name", param));
    player.Run(0.1);
    player.engine.RunFrame({.composition = "a!b"}, 0.1, false);
    EXPECT_TRUE(player.Press("btnOk"));
    EXPECT_EQ(popup.InputString(), "a");
    EXPECT_EQ(asked, 0);
    player.Run(0.1);
    EXPECT_TRUE(player.Press("btnOk"));
    EXPECT_EQ(asked, 1);

    player.Run(0.1), player.engine.RunFrame({.composition = "b!"}, 0.1, false);
    player.Press("input[1]");  // ends typing, so the next click on OK isn't ignored
    EXPECT_TRUE(player.Press("btnOk"));
    EXPECT_EQ(asked, 2);
}

TEST_F(InputPopupTest, EnterConfirmsCompleteInput) {
    int asked = 0;
    InputPopup::Param param;
    param.btnOkText = "OK", param.validCheckListener = [&](InputPopup&) { return ++asked, false; };
    auto& popup = dynamic_cast<InputPopup&>(*Popup::Open("Popup_Name", param));
    player.Run(0.1);
    const auto enter = [&] { return player.Stroke(host::Key::Return), asked; };
    player.Type("a");
    EXPECT_EQ(enter(), 0);
    EXPECT_EQ(enter(), 0) << "the second field is still empty";
    host::Input composing;
    composing.composition = "ㅂ";
    player.engine.RunFrame(composing, 0.1, false);
    composing = {.keystrokes = {host::Key::Return}, .typedText = "ㅂ"};
    player.engine.RunFrame(composing, 0.1, false);
    EXPECT_EQ(popup.GetInputString(1), "ㅂ");
    EXPECT_EQ(asked, 0) << "the input method has used this key press";
    EXPECT_EQ(enter(), 1);
    player.engine.RunFrame({.keystrokes = {host::Key::Return}}, 0.1, false);
    EXPECT_EQ(asked, 1) << "the key was only held down";

    player.Type("b");  // the first field has the focus again after the rejection
    popup.SetBtnOkEnable(false);
    EXPECT_EQ(enter(), 1);
    player.Type("c");
    EXPECT_EQ(popup.InputString(), "abc");

    popup.SetBtnOkEnable(true);
    popup.SetInputString(0, ""), popup.SetInputString(1, "");
    popup.GetInputField(1)->object().SetActive(false);
    EXPECT_EQ(enter(), 2) << "the only field may stay empty";
}

TEST_F(InputPopupTest, TabCyclesThroughUsableFields) {
    std::string fields;
    for (int i = 0; i < 5; ++i)
        fields += fmt::format(R"(<InputField bind="input[{}]"><Text bind="label"/></InputField>)", i);
    layouts.Write("inner/Popup_Name", R"(<Box add="InputPopup">)" + fields + "</Box>");
    auto& popup = dynamic_cast<InputPopup&>(*Popup::Open("Popup_Name", InputPopup::Param()));
    player.Run(0.1);
    popup.GetInputField(1)->object().SetActive(false), popup.GetInputField(2)->SetUsable(false);
    const auto tab = [&](host::Key with, bool isKeptDown = false) {
        host::Input input{.keystrokes = {host::Key::Tab}};
        input.down[size_t(host::Key::Tab)] = !isKeptDown, input.held[size_t(with)] = true;
        player.engine.RunFrame(input, 0.1, false);
    };
    player.Type("a"), tab({}), player.Type("b"), tab({}), player.Type("c"), tab({}), player.Type("d");
    tab(host::Key::LeftShift), player.Type("e"), tab(host::Key::RightShift), player.Type("f");
    tab({}, true), player.Type("g");
    player.engine.RunFrame({.composition = "ㅂ"}, 0.1, false), tab({}), player.Type("h");
    std::string typed;
    for (int i = 0; i < popup.InputCount(); ++i) typed += popup.GetInputString(i) + "|";
    EXPECT_EQ(typed, "ad|||bfgh|ce|");

    for (int i : {0, 4}) popup.GetInputField(i)->object().SetActive(false);
    tab({}), player.Type("!");
    EXPECT_EQ(popup.GetInputString(3), "bfgh!") << "there is no other field";
}

}
