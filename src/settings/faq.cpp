/*
 * Reads the questions from their property list and runs the help popup with them. They are loaded
 * at an opening that finds headings_ empty; choosing a heading then destroys the old question rows
 * and builds new ones. The questions_ list has to match those rows, since unfolding finds a row by
 * its index.
 */
#include "settings/faq.h"

#include <pugixml.hpp>

#include "core/text_sound/localised_text.h"
#include "platform/resources.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"

// The n-th key belongs to the n-th value, whatever stands between them.
FAQReader::FAQReader(const std::string& text) {
    pugi::xml_document document;
    auto result = document.load_string(text.c_str());
    if (!result) logError("Exception importing xml file: " + std::string(result.description()));
    // In pugixml a missing child is a null node with no children, so after a failed parse the
    // loops find nothing and headings stays empty.
    auto top = document.child("plist").child("dict");
    auto contents = top.children("dict").begin();
    for (auto heading : top.children("key")) {
        if (contents == top.children("dict").end()) return;
        headings.push_back({heading.text().get(), {}});
        auto answers = contents->children("string").begin();
        for (auto question : contents->children("key")) {
            // With three keys and two strings the third question gets an empty answer, and the
            // iterator never moves past the end.
            bool answered = answers != contents->children("string").end();
            headings.back().questions.push_back({question.text().get(), answered ? answers->text().get() : ""});
            if (answered) ++answers;
        }
        ++contents;
    }
}

void FAQPanelController::OpenPanel() {
    if (headings_.empty()) {
        headings_ = FAQReader(Resources::text("faq.xml").value_or("")).headings;
        for (size_t i = 0; i < headings_.size(); ++i) addHeadingButton(*this, i, headings_[i].text);
        if (!headings_.empty()) ShowField(0);
    }
    panel->OpenPanel();
}
void FAQPanelController::ClosePanel() { panel->ClosePanel(); }

void FAQPanelController::ShowField(size_t heading) {
    if (heading_ == int(heading)) return;
    if (heading_ >= 0) showHeadingChosen(SelectionContent->child(heading_), false);
    heading_ = int(heading);
    // The unfolded row is destroyed below; its old index would make the next tap fold a row of the
    // new heading.
    question_ = -1;
    showHeadingChosen(SelectionContent->child(heading_), true);
    headerText->set(words(headings_[heading].text));
    content->destroyChildren();
    questions_.clear();
    for (auto& [question, answer] : headings_[heading].questions)
        questions_.push_back(addQuestion(*this, questions_.size(), question, answer));
    Layout::settle(*content);
}

void FAQPanelController::ShowTextField(size_t question) {
    if (question_ >= 0) showAnswer(*questions_[size_t(question_)], false);
    // With question 2 unfolded, a tap on 2 gives -1 and a tap on 4 gives 4, so at most one answer
    // is open.
    question_ = question_ == int(question) ? -1 : int(question);
    if (question_ >= 0) showAnswer(*questions_[size_t(question_)], true);
    Layout::settle(*content);
}
