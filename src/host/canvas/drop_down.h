#pragma once
#include "host/canvas/button.h"
#include "host/canvas/text.h"

namespace velmorine::host {

// One of several texts. A touch opens a list of them over everything else.
class DropDown : public Button {
public:
    std::vector<std::string> options;
    Ref<Text> caption;             // shows the chosen one
    std::string list;              // the layout of what opens below it: a List, in whatever frame
    std::string option;            // that of a row: a Button with a Text in it
    std::function<void()> change;  // the layout's: `void OnAlbum(DropDown& albums)`
    // A touch beside the list has closed it.
    std::function<void()> dismiss;
    Listeners<int> changed;

    int value() const { return value_; }
    void Set(int value);  // whoever listens hears of a change at once
    void SetQuietly(int value) { value_ = value; }
    void Open();
    void Close();

    void OnClick(const Pointer& pointer) override;
    void Draw(Place& place) override;
    void Disabled() override;
    static void Fields(auto& f) {
        Button::Fields(f), f("options", &DropDown::options), f("caption", &DropDown::caption);
        f("list", &DropDown::list), f("option", &DropDown::option), f("value", &DropDown::value_);
        f("change", &DropDown::change), f("dismiss", &DropDown::dismiss);
    }

private:
    int value_ = 0;
    Ref<SceneObject> opened_;
    Vec2 below_, above_;  // the middles of its lower and upper edge, in pixels
};

}
