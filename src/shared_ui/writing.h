#pragma once
#include "shell/answer.h"
#include "shell/popup/input_popup.h"

namespace velmorine {

// What the popups share in which a player writes something for others to read.

// Leaves out letters that the game does not allow, and says so. What is still being put together may become one.
void KeepAllowed(InputPopup& popup, const std::string& text);
void BeginAnew(InputPopup& popup);  // without a text, after it was hidden

// Whether the server has taken it. If not, the player has been told why; `refused` is the popup text for a bad one.
host::Async<bool> IsTaken(Answer<int> answer, int refused = 14);

// What is said below a nickname: Guidance while nothing is wrong with it.
enum class NicknameLine { Guidance, WrongLength, NoSpaces };
std::string ToText(NicknameLine line);
// At each letter of one: OK can be touched while the server can be asked for it. `say` writes the line.
void CheckNickname(InputPopup& popup, const std::string& text, std::string (*say)(NicknameLine line));

}
