// Questions and answers, under headings. They stand in assets/faq.xml, a property list: a dictionary of headings, each
// with a dictionary of questions.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "core/engine.h"

class PopOpenCloseAnim;
namespace engine {
class Label;
}

struct FAQReader {
    struct Heading {
        std::string text;
        std::vector<std::pair<std::string, std::string>> questions;  // with their answers
    };
    std::vector<Heading> headings;
    explicit FAQReader(const std::string& text);  // none, and a line in the log, when it can't be read
};

class FAQPanelController : public First<FAQPanelController> {
  public:
    Ref<PopOpenCloseAnim> panel;
    Ref<Node> SelectionContent;  // the headings' buttons
    Ref<Label> headerText;
    Ref<Node> content;  // the questions of the chosen heading

    void OpenPanel();
    void ClosePanel();
    void ShowField(size_t heading);
    void ShowTextField(size_t question);  // unfolds its answer, or folds it

  private:
    std::vector<FAQReader::Heading> headings_;
    std::vector<Ref<Node>> questions_;
    int heading_ = -1, question_ = -1;  // chosen, unfolded
};

// The parts of its look that depend on the text.
void addHeadingButton(FAQPanelController& faq, size_t heading, const std::string& text);
void showHeadingChosen(Node& button, bool chosen);
Node& addQuestion(FAQPanelController& faq, size_t question, const std::string& text, const std::string& answer);
void showAnswer(Node& question, bool shown);
