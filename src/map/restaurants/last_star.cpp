// The last star opens the bonus rounds: on the next map the player is told, and may go there at once.
#include "core/text_sound/localised_text.h"
#include "map/levels/level_configs.h"
#include "map/views.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/notice_view.h"
#include "shell/popups/popup.h"

namespace {

// The close callback runs the popup's close and then hands the turn back, so the popups that wait
// behind this one come up only once it has been answered.
class LastStarPopup : public Single<LastStarPopup>, public IBasePanelOpenConditionInterface {
  public:
    Ref<PopOpenCloseAnim> popup;

    void InitialPanelOpenCall(std::function<void()> closeCallback) override {
        turn_ = std::move(closeCallback);
        // The flag falls as soon as the popup opens, not when it closes. Otherwise the next map
        // would put the popup in the queue again.
        TruckLevelConfigs::isLastStarNew = false;
        popup->OpenPanel();
    }
    void close() {
        popup->ClosePanel();
        turn_();
    }
    void enter() {
        // This has to happen before close(), because turn_ gives control back to the queue, which
        // would go on to the panels still waiting. This popup's own entry and those that cannot
        // wait stay in the list.
        std::erase_if(UiPanelOpener::Instance->basePanelOpenConditionInterfaces, [this](auto& waiting) {
            return waiting.panel != this && waiting.urgency != UiPanelOpener::Urgency::cannotWait;
        });  // the player goes first: the others ask again at the next map
        LevelsAndTruckViewController::instance->StartLoadingBonusLevel();
        close();
    }

  private:
    PanelCloseCall turn_;
};

}  // namespace

static void build(Node& node) {
    auto& it = node.attach<LastStarPopup>();
    it.popup = node.attach<PopOpenCloseAnim>();
    auto close = [&it] { it.close(); };
    auto enter = [&it] { it.enter(); };
    addNotice(buildPopup(*it.popup, close), {words("BonusLevelEvent"),
                                             "purple",
                                             "star",
                                             words("Every star is yours! The bonus rounds are open."),
                                             {{words("Play"), "green", enter}},
                                             close});
}
static const TemplateDefinition lastStar{"Map/LastStar", build};

// Without a popup on the map nothing is queued and the flag stays set, so the news is kept for a
// later turn.
static const InTurn turn{UiPanelOpener::wishes, 5, [](UiPanelOpener& queue) {
                             if (TruckLevelConfigs::isLastStarNew && LastStarPopup::instance)
                                 queue.InsertInQueue(LastStarPopup::instance.get());
                         }};
