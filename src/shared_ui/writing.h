#pragma once
#include "shell/answer.h"
#include "shell/popup/input_popup.h"

namespace velmorine {

// Helpers for popups in which players write something that others can read.

// Removes characters that the game doesn't allow, and notifies the player. Does nothing while a word is still being
// composed with the input method.
void RemoveForbiddenCharacters(InputPopup& popup, const std::string& text);
void ShowEmptyAgain(InputPopup& popup);  // shows a hidden popup again, with an empty text

// Waits for the server's response, and returns whether the server has accepted the text. If it hasn't, a popup first
// explains the reason. `rejectedTexts` is the code of its texts if the text contains a forbidden word.
host::Async<bool> IsAccepted(Answer<int> response, int rejectedTexts = 14);

// The hint below a nickname field. Guidance is shown while nothing is wrong.
enum class NicknameHint { Guidance, WrongLength, NoSpaces };
std::string ToText(NicknameHint hint);
// Call this after each change to a nickname. Enables OK if the nickname is valid. `getHint` returns the hint to show.
void CheckNickname(InputPopup& popup, const std::string& text, std::string (*getHint)(NicknameHint hint));

}
