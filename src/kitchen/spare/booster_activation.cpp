/*
 * Plays a short show in which booster pictures unfold in a row and jump to their icons in the
 * header. SetObjects() stops the level and builds the panel, popUp() unfolds the pictures,
 * MoveObjs() sends them off, and the last flight calls EndCall(), which clears up and lets the
 * level go on. BoosterActivatedAimation is set from start to end. The tweens and waits run in real
 * time, because the level's time is held.
 */
#include "kitchen/spare/booster_activation.h"

#include "core/services/debug_log.h"
#include "core/state/boosters.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/aids/booster_icons.h"
#include "level/game_controller.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/scene_parts.h"
#include "shell/widgets/input_switch.h"

static constexpr const char* boostersFlyIn = "boosters fly in";
static constexpr float rowY = -123;
// Row n - 1 holds the x positions for n pictures: three use slots[2], at -260, 0 and 260. The
// number of rows is also the limit for pictures.
static const std::vector<float> slots[] = {{0}, {-125, 125}, {-260, 0, 260}, {-350, -115, 115, 350}};

void GameplayBoosterActivation::SetObjects(bool isInstaCook, bool noBurn, bool doubleCoins, bool autoServe) {
    using enum RewardType;
    std::vector<std::string> sprites;
    for (auto [on, booster] :
         {std::pair{isInstaCook, InstaCook}, {noBurn, NoBurn}, {doubleCoins, TwoXCoin}, {autoServe, AutoServeBooster}})
        if (on) sprites.push_back(BoosterKind::of(booster).picture());
    SetObjects(sprites);
}

void GameplayBoosterActivation::SetObjects(const std::vector<std::string>& sprites) {
    // A call during a show is dropped, not queued.
    if (BoosterActivatedAimation) return;
    // Of five pictures the fifth is left out. An empty list returns before anything is blocked, so
    // the level runs on.
    count = int(std::min(sprites.size(), std::size(slots)));
    if (count == 0) return;
    BoosterActivatedAimation = true;
    DebugClass::DebugNormalMessage("IsSet-----------------------------------: True");
    // The input blocker, the held time and the disabled inputs are undone in EndCall(); whatever
    // is added here needs its counterpart there.
    GameController::instance->SetOnInputBlocker();
    holdTime(boostersFlyIn);
    enableInputs(false);

    panel_ = node().add("Boosters");
    panel_->stretch();
    panel_->attach<Plain>(Color::hex(0x2a1206, .7f));
    objs.clear();
    for (float x : slots[count - 1]) {
        Node& holder = panel_->add("Booster", {x, rowY});
        // The order of frame and picture matters: MoveObjs() fades child 0 and reads the sprite
        // from child 1.
        addFrame(holder, "card_gold", {}, {150, 150});
        addPicture(holder, sprites[objs.size()], {}, {124, 124});
        // No height yet, so that popUp() can unfold it.
        holder.setScale({1, 0});
        objs.push_back(holder);
    }
    run(popUp());
}

Routine GameplayBoosterActivation::popUp() {
    for (auto& holder : objs) tween::scale(*holder, 1, offset * .8f).ease(Ease::backOut).real();
    co_await realSeconds(offset * .8f);
    playEffect(&SoundManager::BOOSTER_IMAGE_APPEAR);
    MoveObjs();
}

Vec2 GameplayBoosterActivation::GetPos(const std::string& sprite) {
    for (const BoosterKind& booster : BoosterKind::beforeLevel())
        if (booster.picture() == sprite) return BoosterHandler::Instance->GetPosition(*booster.choice)->worldPosition();
    // A sprite that belongs to no booster of beforeLevel() gets the zero point as its goal.
    return {};
}

void GameplayBoosterActivation::MoveObjs() {
    tween::wait(offset * .8f).real().with(*panel_).done([] { playEffect(&SoundManager::BOOSTER_IMAGE_SPARKLE); });
    for (auto& holder : objs) {
        const Vec2 home = GetPos(holder->child(1).need<Picture>().sprite());
        auto burst = [this, home] { node().add("Burst", node().toLocal(home)).attach<Particles>("stars"); };
        // With an offset of .8 the picture dips and recovers in .28 + .12 seconds, waits .2, and
        // jumps for .8, landing after 1.4. Shrinking and fading are joined to the jump and run
        // beside it.
        Sequence flight = sequence();
        flight.append(tween::scale(*holder, .6f, offset * .35f))
            .append(tween::scale(*holder, 1, offset * .15f))
            .wait(offset * .25f)
            .append(tween::jump(*holder, home, .2f * worldUnit, 1, offset).ease(Ease::quadOut).done(burst))
            .join(tween::scale(*holder, .35f, offset))
            .join(tween::fade(holder->child(0), 0, offset * .9f))
            .real();
        // The flights are equally long, so the last one speaks for them all and EndCall() runs
        // once. It adds .48 seconds of fading and .4 of waiting.
        if (holder != objs.back()) continue;
        flight.append(tween::fade(*panel_, .1f, offset * .6f)).wait(offset * .5f).done([this] { EndCall(); });
    }
    if (auto& side = SideDiamondCoinPanel::instance; side && side->IsSidePanelOpen) {
        side->CloseSideStorage();
        side->CloseSideBoosterStoragePanel();
    }
}

void GameplayBoosterActivation::EndCall() {
    releaseTime(boostersFlyIn);
    GameController::instance->SetOffInputBlocker();
    // Takes the panel with its pictures away; the icons in the header are then shown in their
    // place.
    node().destroyChildren();
    BoosterHandler::Instance->ShowChildObject(true);
    BoosterActivatedAimation = false;
    GameController::instance->EndCall();
    enableInputs(true);
}

static const TemplateDefinition show{"Level/BoosterShow", [](Node& node) {
                                         node.attach<Screen>(screen_order::popups);
                                         node.attach<GameplayBoosterActivation>();
                                     }};
