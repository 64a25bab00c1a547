/*
 * Checks popups from opening to their answer, by pressing buttons and keys and running frames.
 * PopupTest opens a message popup with two buttons and gathers the answers from its callback in
 * one string, which tells whether an answer came, which one, and whether the user's click gave it.
 * InputPopupTest builds on it with a small layout of its own that has two input fields and an OK
 * button. Popups take time to close and are reused afterwards, so many checks depend on how long a
 * test runs before them.
 */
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
    // Runs long enough for a closing popup to report, then returns the answers and clears them, so
    // each call covers just what happened since the last one.
    std::string TakeAnswers() {
        player.Run(0.4);
        return std::exchange(answers, "");
    }
    std::string answers;
};

TEST_F(PopupTest, IsVisibleInFirstFrame) {
    Popup::Open(notice, MessagePopup::Param{.message = "Hello"});
    // Runs a single frame, unlike Open, because the popup must not need time to appear.
    player.Run();
    EXPECT_TRUE(player.scene.root.Find(notice)->Get<MessagePopup>()->IsShown());
    EXPECT_TRUE(SceneControl::IsHideScene());
}

TEST_F(PopupTest, ReportsResultOnce) {
    Open();
    EXPECT_TRUE(player.Press("btnOk"));
    EXPECT_EQ(TakeAnswers(), "ok by hand. ");
    Open();
    EXPECT_TRUE(player.Press("btnCancel"));
    EXPECT_EQ(TakeAnswers(), "no by hand. ");
    Popup& popup = Open();
    // The first call decides the answer and the other two are ignored. Calls from code are
    // reported as no user action.
    popup.Ok(), popup.Close(), popup.OnBack();
    EXPECT_EQ(TakeAnswers(), "ok by itself. ");
    // Abort closes the popup without calling back.
    Open().Abort();
    EXPECT_EQ(TakeAnswers(), "");
    EXPECT_EQ(Popup::OpenCount(), 0);
    EXPECT_FALSE(SceneControl::IsHideScene());

    bool isAnswered = false;
    const LogListener log;
    // If the popup can't be opened, Open returns null but still calls back, with a null popup and
    // a result that is neither OK nor a user action. Code that waits for an answer therefore isn't
    // left hanging.
    EXPECT_FALSE(Popup::Open("Popup_Nowhere", {}, [&](Popup* popup, const Popup::Result& result) {
        isAnswered = !popup && result.ToString() == "{isOk: False, isUserAction: False}";
    }));
    EXPECT_TRUE(isAnswered);
}

TEST_F(PopupTest, DoubleClickAnswersOnlyOnePopup) {
    Open(), Open();  // two popups, one on top of the other
    // The second press comes 0.4 s after the first and finds a button, but answers nothing. After
    // another 0.4 s the remaining popup accepts a press.
    for (const char* expectedAnswer : {"ok by hand. ", ""}) {
        EXPECT_TRUE(player.Press("btnOk"));
        EXPECT_EQ(TakeAnswers(), expectedAnswer);
    }
    EXPECT_TRUE(player.Press("btnOk"));
    EXPECT_EQ(TakeAnswers(), "ok by hand. ");
}

TEST_F(PopupTest, BackKeyFollowsParameters) {
    const auto press = [&](MessagePopup::Param param) {
        Open(param);
        SceneControl::Back();
        return TakeAnswers();
    };
    // The same parameters are used throughout, so backBtnIsOk is still set when backBtnLock is
    // added. The lock wins: there is no answer and the popup stays open.
    MessagePopup::Param param;
    EXPECT_EQ(press(param), "no by itself. ");
    param.backBtnIsOk = true;
    EXPECT_EQ(press(param), "ok by itself. ");
    param.backBtnLock = true;
    EXPECT_EQ(press(param), "");
    EXPECT_EQ(Popup::OpenCount(), 1);
}

TEST_F(PopupTest, IsRecycledShortlyAfterClosing) {
    Popup* popup = &Open();
    popup->BindEvent(1, [] {});
    popup->Close();
    while (popup->IsOpened()) player.Run();
    // Opening the same popup right after it has closed returns the same object instead of a new
    // one.
    EXPECT_EQ(Popup::Open(notice, MessagePopup::Param()), popup);
    popup->BindEvent(1, [] {});  // doesn't throw, because earlier bindings are removed
    popup->Abort();
    player.Run(0.5);
    EXPECT_FALSE(player.scene.root.Find(notice));
}

TEST_F(PopupTest, BlocksTouchesWhileClosing) {
    Open().Close();
    player.Run();
    EXPECT_TRUE(player.canvas.isLocked());
    // Destroying the popup before it has finished closing must also release the touch lock and let
    // the scene show again.
    player.scene.root.Find(notice)->DestroyNow();
    player.Run(0.05);
    EXPECT_FALSE(player.canvas.isLocked());
    EXPECT_FALSE(SceneControl::IsHideScene());
}

TEST_F(PopupTest, LayerHidesAllPopups) {
    std::string notifications;
    const auto subscription =
        ScreenLock::Add(Popup::SCREEN_LOCK, [&](bool isCovered) { notifications += isCovered ? "1" : "0"; });
    // A Ref becomes empty when its popup is destroyed, which the end of the test relies on.
    const Ref<Popup> firstPopup = Open();
    Popup::SetLayerActive(false);
    EXPECT_FALSE(SceneControl::IsHideScene());
    Popup& secondPopup = Open();  // open, but hidden with its layer
    EXPECT_FALSE(player.Press("btnOk"));
    secondPopup.Close();
    player.Run(0.4);
    EXPECT_FALSE(SceneControl::IsHideScene());
    Popup::SetLayerActive(true);
    // Neither hiding the layer nor opening and closing a popup in it sends a notification, so
    // there is still just the 1 from the first popup.
    EXPECT_EQ(notifications, "1");
    player.Run();
    // The second popup was closed while hidden, so this press reaches the first one.
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(0.5);
    EXPECT_FALSE(firstPopup);
    EXPECT_FALSE(SceneControl::IsHideScene());
}

TEST_F(PopupTest, ShowsEachMessageInItsOwnText) {
    // Returns the visible message texts, each followed by a bar, with "hidden" in front if the
    // popup shows no message at all.
    const auto readTexts = [&](std::string message, std::vector<std::string> messages) {
        MessagePopup::Param param;
        param.message = message, param.messages = messages;
        auto& popup = dynamic_cast<MessagePopup&>(Open(param));
        std::string visibleTexts = popup.MessageVisible() ? "" : "hidden";
        for (int i = 0; i < 3; ++i)
            if (auto* text = popup.GetMessageText(i); text && text->object().isActive())
                visibleTexts += text->text + "|";
        popup.Abort();
        player.Run(0.5);
        return visibleTexts;
    };
    EXPECT_EQ(readTexts("one", {}), "one|");
    EXPECT_EQ(readTexts("", {}), "hidden");
    // A list of messages replaces the single message. Its empty entry hides the first text, and
    // the third entry has no text in the layout to go to, which leaves "two".
    EXPECT_EQ(readTexts("unused", {"", "two", "too many"}), "two|");
}

// A popup with four buttons that close it, and one that only raises an event.
struct ManyButtonsPopup : Popup {
    enum class EVENT { Look };
    static constexpr auto layout = "Popup_Many_Buttons";
    // The number travels with the event, so a handler that takes an int receives 7.
    void Look() { DoEvent(EVENT::Look, {.number = 7}); }
    // The fields of Popup must be visited too, or the layout couldn't bind the standard buttons.
    // Visiting Look under its name lets click="Look" in the layout find it.
    static void VisitFields(auto& visit) { Popup::VisitFields(visit), visit("Look", &ManyButtonsPopup::Look); }
};

TEST_F(PopupTest, HasButtonForEachTextAndRaisesEvents) {
    host::Register<ManyButtonsPopup>("ManyButtonsPopup");
    const host::OwnLayouts layouts;
    std::string buttons = R"(<Button name="look" size="50,50" pos="0,200" click="Look"/>)";
    for (const char* name : {"btnOk", "btnCancel", "btn2", "btn3"})
        buttons += fmt::format(R"(<ExpandButton name="{}" size="100,50"><Text bind="label"/></ExpandButton>)", name);
    layouts.Write(ManyButtonsPopup::layout,
                  R"(<Column size="400,400" add="ManyButtonsPopup">)" + buttons + "</Column>");
    PopupLocaleData texts;
    // Three texts for four buttons: btnOk, btnCancel and btn2 get one each, and btn3 is left
    // without.
    texts.code64 = 987'654, texts.btns = {20404001, 20404002, 31600009};
    network::Storage<int64_t, PopupLocaleData>::Add(987'654, texts);

    std::string events;
    // The string is passed as a parameter and not captured, because a coroutine keeps its
    // parameters but not the lambda object that holds the captures. The coroutine waits in Show
    // until the popup is answered.
    const auto runPopup = [](std::string* events) -> host::Routine {
        const auto answer = co_await Show<ManyButtonsPopup>({}, 987'654, [events](ManyButtonsPopup& popup) {
            // Binds the event anew at each opening, since a reused popup has lost its earlier
            // bindings.
            popup.BindEvent(ManyButtonsPopup::EVENT::Look,
                            [events](int number) { *events += fmt::format("look {} ", number); });
        });
        *events += fmt::format("{} {}", answer.button, answer.isOk);
    };
    // The answer holds the index of the button, from 0 for btnOk to 2 for btn2, and isOk is true
    // for index 0 alone.
    const std::pair<const char*, const char*> cases[] = {
        {"btnOk", "look 7 0 true"}, {"btnCancel", "look 7 1 false"}, {"btn2", "look 7 2 false"}};
    for (auto& [button, expectedEvents] : cases) {  // the second and third time, the popup is reused
        player.scene.routines.Start(runPopup(&events)), player.Run(0.1);
        EXPECT_EQ(Popup::Focused()->GetButton(2)->Text(), LocaleControl::GetString(31600009));
        EXPECT_FALSE(player.Press("btn3"));  // hidden, because it has no text
        player.Press("look"), player.Press(button), player.Run(0.05);
        EXPECT_EQ(std::exchange(events, ""), expectedEvents);
    }
}

struct InputPopupTest : PopupTest {
    InputPopupTest() {
        // The layout lies in a folder, but the tests open the popup by the bare name.
        layouts.Write("inner/Popup_Name", R"(
            <Box anchor="0,0,1,1" add="InputPopup">
              <InputField bind="input[0]" pos="0,100" size="100,50"><Text bind="label"/></InputField>
              <InputField bind="input[1]" size="100,50"><Text bind="label"/></InputField>
              <ExpandButton name="btnOk" pos="0,-100" size="100,50"><Text bind="label"/></ExpandButton>
            </Box>)");
    }
    // Initialised before the constructor body runs, which already writes a layout with it.
    const host::OwnLayouts layouts;
};

TEST_F(InputPopupTest, ValidatesInput) {
    InputPopup::Param param;
    std::string events;
    bool isValid = false;
    param.btnOkText = "OK", param.isAutoDisableIfEmpty = true;
    // One entry for two fields: the first starts with "ab" and the second empty. Because of
    // isAutoDisableIfEmpty, the empty field keeps OK disabled until SetInputString fills it.
    param.defaultInputValues = {{.characterLimit = 4, .text = "ab"}};
    // The listeners belong to the fields by position. The first is left empty, so just changes to
    // the second field are recorded.
    param.updateListeners = {{}, [&](InputPopup&, const std::string& text) { events += text + " "; }};
    param.validCheckListener = [&](InputPopup&) { return isValid; };
    param.onClikedBackListener = [&](InputPopup&) { events += "back "; };
    for (int round = 0; round < 2; ++round) {  // the second time, the popup is reused
        auto& popup = dynamic_cast<InputPopup&>(*Popup::Open("Popup_Name", param));
        player.Run();
        EXPECT_FALSE(popup.BtnOkEnable());
        popup.SetInputString(1, "x");
        EXPECT_TRUE(popup.BtnOkEnable());
        // The button works, but the check returns false, so the popup stays open.
        EXPECT_TRUE(player.Press("btnOk"));
        EXPECT_TRUE(popup.IsOpened());
        isValid = true;
        popup.OnBack();
        EXPECT_FALSE(popup.IsOpened());
        // The popup is already closed, so this adds no second "back " to the events.
        popup.OnBack();
        EXPECT_EQ(std::exchange(events, ""), "x back ");
        isValid = false;
    }
}

TEST_F(InputPopupTest, FirstFieldHasFocus) {
    InputPopup::Param param;
    // Hides the popup from within the check and rejects the input, so the popup is hidden but not
    // closed and can be shown again with its text.
    param.btnOkText = "OK", param.validCheckListener = [](InputPopup& popup) { return popup.Hide(), false; };
    auto& popup = dynamic_cast<InputPopup&>(*Popup::Open("Popup_Name", param));
    player.Run(0.1), player.Type("a");
    EXPECT_TRUE(player.Press("btnOk"));
    popup.Show();
    player.Run(0.1), player.Type("b");
    // Showing the popup again has returned the focus to the first field, behind the "a" typed
    // before.
    EXPECT_EQ(popup.InputString(), "ab");
    player.Press("input[1]"), player.Type("c");
    EXPECT_EQ(popup.GetInputString(1), "c");
}

TEST_F(InputPopupTest, OkIsIgnoredIfTheClickChangesTheText) {
    int checkCount = 0;
    InputPopup::Param param;
    param.btnOkText = "OK", param.validCheckListener = [&](InputPopup&) { return ++checkCount, false; };
    // Cuts the text at the first exclamation mark, so "a!b" becomes "a". Without a mark, find
    // returns npos and substr keeps the whole text. Text that is still being composed is left
    // alone.
    param.updateListeners = {[](InputPopup& popup, const std::string& text) {
        if (!popup.Input()->isComposing()) popup.SetInputString(text.substr(0, text.find('!')));
    }};
    auto& popup = dynamic_cast<InputPopup&>(*Popup::Open("Popup_Name", param));
    player.Run(0.1);
    player.engine.RunFrame({.composition = "a!b"}, 0.1, false);
    // The click ends the composition, which enters "a!b", and the listener shortens it to "a". The
    // player hasn't seen this text yet, so the click must not confirm it.
    EXPECT_TRUE(player.Press("btnOk"));
    EXPECT_EQ(popup.InputString(), "a");
    EXPECT_EQ(checkCount, 0);
    player.Run(0.1);
    EXPECT_TRUE(player.Press("btnOk"));
    EXPECT_EQ(checkCount, 1);

    player.Run(0.1), player.engine.RunFrame({.composition = "b!"}, 0.1, false);
    player.Press("input[1]");  // ends typing, so the next click on OK isn't ignored
    EXPECT_TRUE(player.Press("btnOk"));
    EXPECT_EQ(checkCount, 2);
}

TEST_F(InputPopupTest, EnterConfirmsCompleteInput) {
    int checkCount = 0;
    InputPopup::Param param;
    param.btnOkText = "OK", param.validCheckListener = [&](InputPopup&) { return ++checkCount, false; };
    auto& popup = dynamic_cast<InputPopup&>(*Popup::Open("Popup_Name", param));
    player.Run(0.1);
    // The comma operator presses the key first and then returns the count as it is after the
    // press.
    const auto pressEnter = [&] { return player.PressKey(host::Key::Return), checkCount; };
    player.Type("a");
    // The second field is empty, so Enter moves the focus there instead of confirming. The text
    // composed below therefore lands in field 1.
    EXPECT_EQ(pressEnter(), 0);
    EXPECT_EQ(pressEnter(), 0) << "the second field is still empty";
    host::Input composingInput;
    composingInput.composition = "ㅂ";
    player.engine.RunFrame(composingInput, 0.1, false);
    // The input method ends the composition with Enter: the key and the finished text arrive in
    // the same frame.
    composingInput = {.keystrokes = {host::Key::Return}, .typedText = "ㅂ"};
    player.engine.RunFrame(composingInput, 0.1, false);
    EXPECT_EQ(popup.GetInputString(1), "ㅂ");
    EXPECT_EQ(checkCount, 0) << "the input method has used this key press";
    EXPECT_EQ(pressEnter(), 1);
    // Reports a keystroke without marking the key as newly pressed, as happens when a key repeats.
    player.engine.RunFrame({.keystrokes = {host::Key::Return}}, 0.1, false);
    EXPECT_EQ(checkCount, 1) << "the key was only held down";

    player.Type("b");  // the first field has the focus again after the rejection
    popup.SetBtnOkEnable(false);
    // Enter must not get around a disabled OK button. The focus stays in the first field, where
    // "c" is typed next.
    EXPECT_EQ(pressEnter(), 1);
    player.Type("c");
    EXPECT_EQ(popup.InputString(), "abc");

    popup.SetBtnOkEnable(true);
    popup.SetInputString(0, ""), popup.SetInputString(1, "");
    popup.GetInputField(1)->object().SetActive(false);
    EXPECT_EQ(pressEnter(), 2) << "the only field may stay empty";
}

TEST_F(InputPopupTest, TabCyclesThroughUsableFields) {
    std::string fields;
    for (int i = 0; i < 5; ++i)
        fields += fmt::format(R"(<InputField bind="input[{}]"><Text bind="label"/></InputField>)", i);
    // Replaces the layout of the fixture before the popup is opened, this time with five fields.
    layouts.Write("inner/Popup_Name", R"(<Box add="InputPopup">)" + fields + "</Box>");
    auto& popup = dynamic_cast<InputPopup&>(*Popup::Open("Popup_Name", InputPopup::Param()));
    player.Run(0.1);
    // Fields 0, 3 and 4 remain for Tab, since field 1 is inactive and field 2 is not usable.
    popup.GetInputField(1)->object().SetActive(false), popup.GetInputField(2)->SetUsable(false);
    const auto pressTab = [&](host::Key modifier, bool isKeptDown = false) {
        host::Input input{.keystrokes = {host::Key::Tab}};
        // A key that is kept down still gives a keystroke, but isn't marked as newly pressed.
        input.pressedKeys[size_t(host::Key::Tab)] = !isKeptDown, input.heldKeys[size_t(modifier)] = true;
        player.engine.RunFrame(input, 0.1, false);
    };
    // Going forward, a enters field 0, b field 3 and c field 4, then Tab wraps around and d joins
    // a in field 0.
    player.Type("a"), pressTab({}), player.Type("b"), pressTab({}), player.Type("c"), pressTab({}), player.Type("d");
    // Either Shift key reverses the direction: from field 0 back to 4 for e, then to 3 for f.
    pressTab(host::Key::LeftShift), player.Type("e"), pressTab(host::Key::RightShift), player.Type("f");
    // Neither a repeated Tab nor one that ends a composition moves the focus, so g and h both
    // follow f in field 3.
    pressTab({}, true), player.Type("g");
    player.engine.RunFrame({.composition = "ㅂ"}, 0.1, false), pressTab({}), player.Type("h");
    std::string texts;
    for (int i = 0; i < popup.InputCount(); ++i) texts += popup.GetInputString(i) + "|";
    EXPECT_EQ(texts, "ad|||bfgh|ce|");

    for (int i : {0, 4}) popup.GetInputField(i)->object().SetActive(false);
    pressTab({}), player.Type("!");
    EXPECT_EQ(popup.GetInputString(3), "bfgh!") << "there is no other field";
}

}
