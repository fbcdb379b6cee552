// Questions and answers, under headings. They stand in assets/faq.xml, a property list: a dictionary of headings, each
// with a dictionary of questions.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

class PopOpenCloseAnim;
namespace engine {
class Label;
class Scroll;
class Tabs;
}  // namespace engine

struct FAQReader {
    struct Heading {
        std::string text;
        std::vector<std::pair<std::string, std::string>> questions;  // with their answers
    };
    std::vector<Heading> headings;
    bool Read = false;  // the text could be read
    explicit FAQReader(const std::string& text);
};

class FAQPanelController : public Component {
  public:
    static inline Ref<FAQPanelController> instance;
    Ref<PopOpenCloseAnim> panel;

    void OpenPanel();
    void ClosePanel();
    void ShowField(int heading);
    void ShowTextField(int question);  // unfolds its answer, or folds it

    void onWake() override {
        if (!instance) instance = this;
    }
};
