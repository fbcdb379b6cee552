// The map of a player at level 40, on 2 March 2026, with all that a claim needs around it.
#pragma once
#include "../map/map_fixture.h"
#include "core/time/date_time.h"
#include "platform/doors/device.h"
#include "platform/ui/ui.h"
#include "shell/notices/time_guard.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup.h"

struct RewardsMap : RunningMap {
    RewardsMap() {
        // Set before the templates are copied, so that they start with this date.
        setClock(DateTime::of(2026, 3, 2, 10));
        Drawing::openOffscreen({});
        copyTemplate("FirstScreenObjects/Database", &Scenes::lasting());
        copyTemplate("IAPCanvas/SideDiamondCanvas");
        copyTemplate("UI/TimeMismatch");
        Scenes::lasting().add("Guard").attach<TimeCheck>();
        put({{DBKeys::LastHighestLevelUnlocked, 40}, {DBKeys::FirstTimeUnlockedLevel, 40}});
    }
    // What opens by itself is sent away.
    void open(const Save& values = {}) {
        put({{"IsFirstTimeUnlocked_Candy", 1}});
        RunningMap::open(values);
        // Two seconds bring up what opens by itself. The queue is stopped and emptied before the
        // popups are closed, or a closing one could make room for the next.
        step(2 * 60);
        UiPanelOpener::Instance->stopRoutines();
        UiPanelOpener::Instance->basePanelOpenConditionInterfaces.clear();
        // Goes through a copy, since closing a panel may take it off the list.
        for (auto popup : std::vector(OpenPopupContainer::instance->QueList))
            if (auto* panel = popup->get<PopOpenCloseAnim>()) panel->ClosePanel();
        step(30);
    }
    // The device clock is steered in microseconds.
    static void setClock(DateTime now) { steerDeviceClock(now.unixSeconds() * 1'000'000); }
    // Counts from the steered clock as it stands, so calls add up. Fractions and negative numbers
    // are fine: 1.5 / 24 is an hour and a half, -3 goes back three days.
    static void passDays(double days) { setClock(DateTime::device() + TimeSpan::days(days)); }
    static void wait(float seconds) { step(int(seconds * 60)); }
    static Button& button(const std::string& name) {
        Node* found = Scenes::find(name);
        if (!found) throw std::runtime_error("there is no button " + name);
        return found->need<Button>();
    }
};
