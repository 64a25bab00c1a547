#pragma once
#include "host/canvas/button.h"
#include "host/canvas/text.h"

namespace velmorine::host {

// A drop-down control. Clicking it opens a list of its options.
class DropDown : public Button {
public:
    std::vector<std::string> options;
    Ref<Text> caption;             // displays the selected option
    std::string listLayoutName;    // name of the layout for the popup, which must contain a List
    std::string optionLayoutName;  // name of the layout for each option: a Button that contains a Text
    // Called when another option is selected, except by SetWithoutNotifying().
    std::function<void()> changeAction;
    // Called when the player closes the list by clicking outside it.
    std::function<void()> dismissAction;
    Listeners<int> onChanged;

    int selectedIndex() const { return selectedIndex_; }
    void Set(int index);  // selects an option and calls the listeners if the selection changes
    void SetWithoutNotifying(int index) { selectedIndex_ = index; }
    void Open();
    void Close();

    void OnClick(const Pointer& pointer) override;
    void Draw(DrawContext& context) override;
    void OnDisabled() override;
    static void VisitFields(auto& visit) {
        Button::VisitFields(visit), visit("options", &DropDown::options), visit("caption", &DropDown::caption);
        visit("list", &DropDown::listLayoutName), visit("option", &DropDown::optionLayoutName),
            visit("value", &DropDown::selectedIndex_);
        visit("change", &DropDown::changeAction), visit("dismiss", &DropDown::dismissAction);
    }

private:
    int selectedIndex_ = 0;
    Ref<SceneObject> overlay_;
    // Where the list can be attached: the centres of the control's lower and upper edges, in window pixels.
    Vec2 bottomCenter_, topCenter_;
};

}
