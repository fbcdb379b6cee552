// Scripts play in marked English: invisible letters enclose every text that the game looks up. Words outside them would
// be English in every language.
#pragma once
#include <string>

void playInMarkedTexts();  // from the next start on
std::string withMarks(const std::string& text);
std::string withoutMarks(std::string text);
// What the screen has shown for some time, though nobody looked it up and no player wrote it; "" for nothing. To be
// asked every now and then.
std::string unmarkedWords();
