#pragma once
#include "shell/answer.h"
#include "shell/popup/input_popup.h"

namespace velmorine {

// Helpers for popups where players write text that others can read.

// Removes any forbidden characters and notifies the player. Does nothing while the input method is still composing
// text.
void RemoveForbiddenCharacters(InputPopup& popup, const std::string& text);
void ShowWithEmptyField(InputPopup& popup);  // shows a hidden popup again, with an empty text field

// Waits for the server's response and returns whether the text was accepted. If not, shows an error popup.
// `rejectedTextId` is the code of the popup's texts if the player's text isn't allowed.
host::Async<bool> WaitForAcceptance(Answer<int> response, int rejectedTextId = 14);

// The hint next to a nickname field. Guidance is shown if the field is empty or the nickname is valid.
enum class NicknameHint { Guidance, WrongLength, NoSpaces };
std::string ToText(NicknameHint hint);
// Call this after each change to a nickname. Enables the OK button only if the nickname has a valid length and no
// spaces. `getHint` supplies the hint to display.
void CheckNickname(InputPopup& popup, const std::string& text, std::string (*getHint)(NicknameHint hint));

}
