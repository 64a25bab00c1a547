#pragma once
#include "host/canvas/button.h"
#include "host/canvas/text.h"

namespace velmorine::host {

// A drop-down control: a touch opens a list of options above everything else.
class DropDown : public Button {
public:
    std::vector<std::string> options;
    Ref<Text> caption;   // shows the chosen option
    std::string list;    // name of the layout for the popup, which must contain a List
    std::string option;  // name of the layout for a row: a Button that contains a Text
    // Called when the value changes, except by SetWithoutNotifying().
    std::function<void()> change;
    // Called when the list is closed by a touch outside it.
    std::function<void()> dismiss;
    Listeners<int> changed;

    int value() const { return value_; }
    void Set(int value);  // calls the listeners if the value changes
    void SetWithoutNotifying(int value) { value_ = value; }
    void Open();
    void Close();

    void OnClick(const Pointer& pointer) override;
    void Draw(DrawContext& context) override;
    void OnDisabled() override;
    static void VisitFields(auto& visit) {
        Button::VisitFields(visit), visit("options", &DropDown::options), visit("caption", &DropDown::caption);
        visit("list", &DropDown::list), visit("option", &DropDown::option), visit("value", &DropDown::value_);
        visit("change", &DropDown::change), visit("dismiss", &DropDown::dismiss);
    }

private:
    int value_ = 0;
    Ref<SceneObject> overlay_;
    // Where the list can be attached: the centres of the control's lower and upper edges, in window pixels.
    Vec2 bottomEdge_, topEdge_;
};

}
