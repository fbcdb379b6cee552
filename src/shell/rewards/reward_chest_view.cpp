/*
 * Builds the chest popup's node tree and registers it under the name that `copyTemplate` asks for
 * in the pipeline. The nodes are stored in the fields of `RedChestGifter`, and the clicks lead to
 * `OpenClick`, `WatchAds` and `ClaimReward`. Box, tap area, rays, greeting and claim row start
 * inactive, so a fresh copy shows none of them until the chest turns them on. A second template
 * puts the `RewardSpriteController` on a node.
 */
#include "core/text_sound/localised_text.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"
#include "shell/popups/notice_view.h"
#include "shell/rewards/reward_chest.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/scene_parts.h"

static void addBox(RedChestGifter& chest, Node& node) {
    Node& box = node.add("Box", {0, -42}, {290, 249});  // stands on its foot
    box.setPivot({.5f, 0});
    box.setActive(false);
    chest.box = box.attach<Animator>(ClipSet::load("art/ui/moves/reward_box"), "ChestAppear", Clock::real);
    chest.boxPicture = box.attach<Picture>();
    chest.TresureyBoom = box.add("Boom", {0, 20}).attach<Particles>("treasure");
    // The burst waits for a call; becoming active together with the box doesn't start it.
    chest.TresureyBoom->playOnEnable = false;

    // The finger may tap the box as well as the words.
    Node& tap = node.add("Tap to open", {0, -118}, {280, 64});
    tap.setActive(false);
    tap.attach<Frame>("pill");
    // The area reaches from 188 below the middle to 212 above it, and so takes in the box, which
    // stands from -42 to 207.
    tap.attach<TouchArea>(Vec2{420, 400}, Vec2{0, 130});
    addLabel(tap, words("Tap to open"), style::heading(28), {0, 2}, {250, 44});
    tap.attach<Button>().clicked.add([&chest] { chest.OpenClick(); });
    chest.TapToOpenButton = tap;
}

static void buildRewardChest(Node& node) {
    node.stretch();
    node.setOrder(screen_order::popups + 10);  // over the popup that gives
    auto& chest = node.attach<RedChestGifter>();
    chest.canvasGroup = node.attach<Group>();
    Node& dark = node.add("Darkness");
    dark.stretch();
    dark.attach<Plain>(Color::hex(0x2a1206, .5f));
    dark.attach<Group>().alpha = 0;
    addDimmer(dark, 2);
    chest.BlackPanel = dark;

    Picture& rays = addPicture(node, "art/ui/big/rays", {0, 70}, {860, 860});
    rays.node().attach<Animator>(ClipSet::load("art/ui/moves/rays"), "Turn", Clock::real);
    rays.node().setActive(false);
    chest.rays = rays.node();

    Node& header = node.add("Header", {0, -65}, {1000, 78});
    header.setAnchor({.5f, 1});
    addRibbon(header, "green", {});
    chest.header = header;
    addBox(chest, node);
    chest.RewardParent = node.add("Rewards");
    chest.WelcomeBackText =
        addLabel(node, words("We have a nice surprice for you!"), style::heading(30), {0, 186}, {800, 40});
    chest.WelcomeBackText->node().setActive(false);

    Node& claim = node.add("Claim", {0, -256}, {540, 80});
    claim.attach<Layout>(Layout::row, 12);
    // Two buttons of 260 and the gap of 12 make 532, which fits the row's 540.
    claim.setActive(false);
    // One group over both buttons, so that a single alpha fades them together.
    chest.ClaimButtonParent = claim.attach<Group>();
    chest.ClaimButtonParent->alpha = 0;
    chest.ClaimWithAdAmountButton = addButton(claim, words("Collect x2"), "purple", {}, {260, 80}, "film");
    chest.ClaimWithAdAmountButton->clicked.add([&chest] { chest.WatchAds(); });
    chest.ClaimButton = addButton(claim, words("Collect"), "green", {}, {260, 80});
    chest.ClaimButton->clicked.add([&chest] { chest.ClaimReward(); });
}

static const TemplateDefinition rewardChest{"UI/RewardChest", buildRewardChest};
static const TemplateDefinition pipeline{"UI/Rewards", [](Node& node) { node.attach<RewardSpriteController>(); }};
