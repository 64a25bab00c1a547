/*
 * Operates toggles, a slider, text fields and a drop-down list through simulated touches, keys and
 * typing. The layouts connect the controls' events to a Form, which writes them into one string,
 * so a test can compare both their order and their number. Changes made by code and by listeners
 * that act during a notification are checked as well.
 */
#include "host/canvas/drop_down.h"
#include "host/canvas/input_field.h"
#include "host/canvas/slider.h"
#include "host/canvas/toggle.h"
#include "host/device/device.h"
#include "support/own_layouts.h"

#include <fmt/format.h>

namespace velmorine::host {

namespace {
struct Form : Component {
    std::string events;
    void OnToggle(Toggle& toggle) { events += fmt::format("{}{} ", toggle.object().name, toggle.isOn() ? "+" : "-"); }
    void OnSlide(Slider& slider) { events += fmt::format("{} ", slider.value()); }
    // Includes characters that are still being composed, unlike the final text reported by OnEnd.
    void OnText(InputField& field) { events += fmt::format("<{}> ", field.textWithComposition()); }
    void OnEnd(InputField& field) { events += fmt::format("end {} ", field.text()); }
    void OnChoice(DropDown& choice) { events += fmt::format("choice {} ", choice.selectedIndex()); }
    // Links the names used in layouts, such as change="OnToggle", to the methods.
    static void VisitFields(auto& visit) {
        visit("OnToggle", &Form::OnToggle), visit("OnSlide", &Form::OnSlide), visit("OnText", &Form::OnText);
        visit("OnEnd", &Form::OnEnd), visit("OnChoice", &Form::OnChoice);
    }
};
}

class ControlsTest : public testing::Test {
protected:
    // The layouts use Form as a tag, so it must be registered before the first call of Open.
    ControlsTest() { Register<Form>("Form"); }
    SceneObject& Open(const std::string& content) {
        currentForm = &Show(player, "<Form anchor=\"0,0,1,1\">" + content + "</Form>");
        return *currentForm;
    }
    // Empties the record, so each check sees only the events since the previous one. Reads the
    // form that was opened last.
    std::string TakeEvents() { return std::exchange(currentForm->Get<Form>()->events, ""); }
    Player player;
    SceneObject* currentForm = nullptr;
};

TEST_F(ControlsTest, GroupHasAtMostOneActiveToggle) {
    auto& form = Open(R"(<ToggleGroup size="300,50">
        <Toggle name="a" on="true" change="OnToggle" pos="-100,0" size="50,50"/>
        <Toggle name="b" change="OnToggle" size="50,50"/>
        <Toggle name="c" change="OnToggle" pos="100,0" size="50,50"/></ToggleGroup>)");
    auto& group = *form.GetInChildren<ToggleGroup>();
    auto getToggle = [&](const char* name) -> Toggle& { return *form.Find(name)->Get<Toggle>(); };
    // The toggle that starts switched on reports nothing.
    EXPECT_EQ(TakeEvents(), "");
    player.Press("b");
    EXPECT_EQ(TakeEvents(), "a- b+ ");
    player.Press("b");  // no effect: one toggle must be on
    EXPECT_EQ(TakeEvents(), "");
    getToggle("c").Set(true);  // notifies listeners, as a touch does
    EXPECT_EQ(TakeEvents(), "b- c+ ");
    getToggle("a").SetWithoutNotifying(true);
    EXPECT_EQ(TakeEvents(), "");
    EXPECT_EQ(group.ActiveToggle(), &getToggle("a"));
    getToggle("a").SetWithoutNotifying(false);
    group.allowsAllOff = true;
    // c is still on, because the silent changes to a left it alone. With allowsAllOff set, a press
    // may now switch it off with no other taking its place.
    player.Press("c");
    EXPECT_EQ(TakeEvents(), "c- ");
    EXPECT_EQ(group.ActiveToggle(), nullptr);
    getToggle("a").onChanged.Add([&](bool isOn) {  // a listener may switch the toggle off again
        if (isOn) getToggle("b").Set(true);
    });
    getToggle("a").Set(true);
    // The form hears "a+" before the listener switches to b, which in turn switches a off.
    EXPECT_EQ(TakeEvents(), "a+ a- b+ ");
}

TEST_F(ControlsTest, SliderFollowsFinger) {
    auto& form = Open(R"(<Slider name="s" max="10" whole="true" change="OnSlide" size="200,40"/>)");
    const Vec2 middle = player.canvas.ToPixels({0, 0});
    // Ten steps share 200 units, so 41 is just over two steps of 20. The press itself first sets
    // 5, and the movement upwards has no effect.
    player.Drag(middle, middle + Vec2{41, 90});
    EXPECT_EQ(TakeEvents(), "5 6 7 ");
    player.Drag(middle, middle + Vec2{-500, 0});
    EXPECT_EQ(TakeEvents(), "5 0 ");
    auto& slider = *form.Find("s")->Get<Slider>();
    // Limited to 10, so the next call changes nothing and only one event follows.
    slider.Set(99);
    slider.Set(10);
    EXPECT_EQ(TakeEvents(), "10 ");
}

static constexpr const char* kField = R"(
    <InputField name="field" limit="6" change="OnText" end="OnEnd" size="200,40">
        <Text bind="placeholder" text="이름" anchor="0,0,1,1"/><Text bind="label" anchor="0,0,1,1" align="0,0.5"/>
    </InputField>)";

TEST_F(ControlsTest, FieldAcceptsTypedAndComposedText) {
    auto& form = Open(kField);
    auto& field = *form.Find("field")->Get<InputField>();
    // Typing has no effect until the field is selected.
    player.Type("not selected yet");
    EXPECT_EQ(field.text(), "");
    player.Press("field");
    Input composingInput;
    composingInput.composition = "하";
    player.engine.RunFrame(composingInput, 0.1, false);
    EXPECT_EQ(player.Read("label"), "하");  // visible, but still being composed
    EXPECT_EQ(field.text(), "");
    player.Type("한");
    // The line break is dropped, and the rest fills the limit exactly: 2 for 한글, 2 for the emoji
    // and 2 for "ab". The c and d that follow are therefore refused without an event.
    player.Type("글\n😀ab");  // the emoji counts as two characters
    EXPECT_EQ(TakeEvents(), "<하> <한> <한글😀ab> ");
    player.Type("c");
    player.Type("d");
    EXPECT_EQ(TakeEvents(), "");
    EXPECT_FALSE(form.Find("placeholder")->visible);

    // The caret moves to just before "ab". One Backspace removes the whole emoji, never half of
    // its two units.
    player.PressKey(Key::Left), player.PressKey(Key::Left), player.PressKey(Key::Backspace);
    EXPECT_EQ(field.text(), "한글ab");
    // Selects and copies everything, then replaces the selection by typing.
    player.PressKey(Key::A, true), player.PressKey(Key::C, true), player.Type("가");
    EXPECT_EQ(field.text(), "가");
    player.PressKey(Key::V, true);
    EXPECT_EQ(field.text(), "가한글ab");
    TakeEvents();
    // Return ends the input, so the x is ignored.
    player.PressKey(Key::Return);
    player.Type("x");
    EXPECT_EQ(TakeEvents(), "end 가한글ab ");
    // Setting the same text again is not a change and causes no event.
    field.Set("가한글ab");
    EXPECT_EQ(TakeEvents(), "");
    field.Set("1234567890");
    EXPECT_EQ(TakeEvents(), "<123456> ");
    player.Press("field");  // the test ends while the player is typing, which must not cause errors
}

TEST_F(ControlsTest, ListenersCanRemoveComposedCharacters) {
    auto& form = Open(kField);
    auto& field = *form.Find("field")->Get<InputField>();
    field.onChanged.Add([&](const std::string& text) {
        const size_t position = text.find("１");
        // Changing the text during composition would disturb the unfinished characters, so the
        // listener waits until they are typed.
        if (position != text.npos && !field.isComposing())
            field.Set(std::string(text).erase(position, std::strlen("１")));
    });
    const auto composeAndType = [&](const std::string& text) {
        // The caret is at the start each time, so the composed characters appear in front of the
        // existing text.
        player.engine.RunFrame({.composition = text}, 0.1, false);
        EXPECT_EQ(player.Read("label"), text + field.text()) << "must not change while it is being composed";
        player.Type(text);
    };
    player.Press("field");
    composeAndType("１");
    EXPECT_EQ(field.text(), "");
    // Skips the listener, which would remove the character at once.
    field.SetWithoutNotifying("１");
    player.PressKey(Key::Left);
    composeAndType("笑b");  // the listener removes the "１" after the caret
    player.Type("c"), player.Type("d");
    // The caret must stay behind "笑b" when the listener removes the character after it, or c and d
    // would land in the wrong place.
    EXPECT_EQ(field.text(), "笑bcd");
}

TEST_F(ControlsTest, FieldCanBeClearedWhileTyping) {
    auto& form = Open(kField);
    auto& field = *form.Find("field")->Get<InputField>();
    player.Press("field");
    field.onChanged.Add([&](const std::string& text) {
        // Clears the field from within its own notification, so the caret must go back to the
        // start for the next character.
        if (text.ends_with("!")) field.Set("");
    });
    player.Type("ab!");
    player.Type("c");
    EXPECT_EQ(field.text(), "c");
    form.SetActive(false);  // hiding the form ends typing
    player.Run();
    EXPECT_EQ(player.canvas.selectedObject(), nullptr);
}

TEST_F(ControlsTest, DropDownOpensOnTopAndCloses) {
    auto& dropDown = *player.scene.root.AddChild(LoadLayout("drop_down")).Get<DropDown>();
    dropDown.options = {"모두", "음악", "춤"};
    int selectedIndex = -1;
    dropDown.onChanged.Add([&](int value) { selectedIndex = value; });
    Open(R"(<Touchable anchor="0,0,1,0.4"/>)");  // the list overlaps this object and must open on top of it
    dropDown.Open();
    player.Run(0.1);
    player.SaveScreenshot("drop_down");
    auto pointAt = [&](float y) { return player.canvas.ToPixels({0, y}); };
    // A drag without distance is a tap; this one hits the second option.
    player.Drag(pointAt(-106), pointAt(-106));
    EXPECT_EQ(selectedIndex, 1);
    dropDown.Open();
    player.Run(0.1);
    player.Drag(pointAt(200), pointAt(200));  // a touch outside the list closes it
    player.Run();
    // Only the drop-down and the form remain, so the list is gone from the root.
    EXPECT_EQ(player.scene.root.children().size(), 2u);
    // Closing the list by a touch outside keeps the earlier choice.
    EXPECT_EQ(dropDown.caption->text, "음악");
}

}
