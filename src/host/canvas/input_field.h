#pragma once
#include "host/canvas/selectable.h"
#include "host/canvas/text.h"

namespace velmorine::host {

// A text that the player types, in one line. Korean and Japanese are put together in place by the system's input
// method.
class InputField : public Selectable {
public:
    Ref<Text> label;               // shows the text; a Mask around it cuts off one that is too long
    Ref<SceneObject> placeholder;  // seen while it is empty
    Ref<SceneObject> frame;        // seen while it is typed into
    Color caretColor{1, 0.37f, 0.64f, 1};
    Vec2 caretOffset;                              // from the caret's place in the text
    int limit = 0;                                 // of UTF-16 units, as the servers count; 0 for none
    bool hidden = false;                           // shows dots, as for a password
    std::function<void()> change, end;             // the layout's: `void OnName(InputField& field)`
    Listeners<const std::string&> changed, ended;  // changed: written(). Ended: by Enter, or by a touch elsewhere
    Listeners<> selected, deselected, entered;     // entered: Enter, which ends it only where nobody listens
    Listeners<bool> tabbed;                        // Tab, and whether Shift is held, which leads back

    InputField() { pressedScale = 1; }
    const std::string& text() const { return text_; }
    bool isComposing() const { return !composing_.empty(); }
    std::string written() const { return isComposing() ? With(composing_) : text_; }  // what was typed if it ended now
    void Set(std::string text);  // where it differs, whoever listens hears of it, as when it is typed
    void SetQuietly(std::string text);

    void Created() override;
    void Draw(Place& place) override;
    void OnDown(const Pointer& pointer) override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnType(const Input& input) override;
    void Disabled() override;
    static void Fields(auto& f) {
        Selectable::Fields(f), f("label", &InputField::label), f("placeholder", &InputField::placeholder, true),
            f("frame", &InputField::frame, true);
        f("caretColor", &InputField::caretColor), f("limit", &InputField::limit), f("hidden", &InputField::hidden);
        f("text", &InputField::text_), f("change", &InputField::change), f("end", &InputField::end);
    }

private:
    class Caret;                                                      // draws what the text itself does not show
    std::string With(std::string typed) const;                        // in place of what is marked
    void Type(const std::string& typed, std::string composing = {});  // so, too
    void Tell();                                                      // who listens
    void MoveCaret(size_t to, bool marks);
    void Press(Key key, bool control, bool shift);
    std::string Shown() const;
    size_t ShownByte(size_t byte) const;
    float ShownX(size_t byte) const;    // of a byte of the text
    float XOfShown(size_t byte) const;  // of one of what is shown

    std::string text_, composing_;
    size_t caret_ = 0, mark_ = 0;  // bytes; what lies between them is marked
    double moved_ = 0;             // when the caret last did: it blinks from then on
    bool typing_ = false;
    Affine toScreen_;  // of the label
    Rect rect_;
    Ref<SceneObject> caretObject_;
    Vec2 home_;  // where the label stands
    float scrolled_ = 0;
};

}
