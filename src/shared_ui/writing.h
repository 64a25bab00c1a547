#pragma once
#include "shell/answer.h"
#include "shell/popup/input_popup.h"

namespace velmorine {

// Helpers for popups in which players write something that others can read.

// Removes characters that the game doesn't allow, and tells the player. Waits until the input method has finished a
// word.
void KeepAllowed(InputPopup& popup, const std::string& text);
void BeginAnew(InputPopup& popup);  // shows a hidden popup again, with an empty text

// Waits for the response, and returns whether the server has accepted the text. If not, a popup has explained the
// reason; `refused` is its text if there was a forbidden word.
host::Async<bool> IsTaken(Answer<int> answer, int refused = 14);

// The message below a nickname. Guidance: nothing is wrong so far.
enum class NicknameLine { Guidance, WrongLength, NoSpaces };
std::string ToText(NicknameLine line);
// Call this after each change to a nickname. Enables OK if the nickname is valid. `say` returns the message to show.
void CheckNickname(InputPopup& popup, const std::string& text, std::string (*say)(NicknameLine line));

}
