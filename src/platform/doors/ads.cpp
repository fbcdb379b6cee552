/*
 * Plays the part of an advertising service on a desktop: `service` and the flags set by
 * Ads::steer() decide how long things take and how they end. Ads::load() hands out a FullScreenAd,
 * whose play() covers and holds the game, counts down, and gives the game back through leave(). A
 * BannerAd shows its card while it is loaded and not hidden. Consent goes from updateConsent() to
 * askConsentIfRequired(), whose answer is kept in Preferences, where mayRequest() looks for it.
 */
#include "platform/doors/ads.h"

#include "platform/app.h"
#include "platform/doors/device.h"
#include "platform/doors/internal/device_screen.h"
#include "platform/doors/preferences.h"
#include "platform/doors/stand_in.h"
#include "platform/log.h"
#include "platform/ui/ui.h"

namespace engine {

static StandIn service;
static bool neverOpens = false, neverCloses = false;
static bool hasAdvertisers = false;  // nobody advertises on a desktop, until a script says how the service answers

// Why nothing can be loaded now, "" when something can. What the player chooses for a reward needs no advertiser.
static std::string problemNow(bool chosen) {
    if (!Device::online()) return "Offline";
    return service.ready && (chosen || hasAdvertisers) ? "" : "NoFill";
}

// `service.wait` is in seconds and delay() takes thousandths: 0.5 becomes 500.
Task<> Ads::start() { return delay(int(service.wait * 1000)); }

Task<Ads::Loaded> Ads::load(std::string, bool rewarded) {
    // Settled before the wait, so going offline or a new steering word during it no longer changes
    // this answer.
    std::string problem = problemNow(rewarded);
    co_await delay(int(service.wait * 1000));
    if (!problem.empty()) co_return Loaded{nullptr, problem};
    co_return Loaded{Scenes::lasting().add("Advertisement").attach<FullScreenAd>(rewarded), ""};
}

// ------------------------------------------------------------------ Full-screen

static constexpr float filmSeconds = 6;

void FullScreenAd::show() {
    if (shown_) return failed("it was shown before");
    // Set before anything can go wrong, so a film that fails to open is used up as well.
    shown_ = true;
    run(play());
}

Routine FullScreenAd::play() {
    // A copy, so that steering during the film doesn't change how this one ends.
    auto decided = service.decided;
    // The listeners hear `opened` or `failed` only after show() has returned.
    co_await nextFrame();
    if (neverOpens) co_return;
    if (decided == ServiceOutcome::failed) {
        failed("InternalError");
        co_return;
    }
    // One name stands for the cover, the held time and the pause; leave() must release the latter
    // two under the same one.
    const std::string who(App::heard);
    Node& cover = coverGame(who, [this] { closing_ = true; });
    cover_ = cover;
    holdTime(who);
    App::pause(true, who);
    fill(cover);
    opened();

    const Ref clock = cover.findBelow("Clock")->need<Label>();
    // Real time, because the game's own is held. A cancelled film is cut after one second of its
    // six, so it misses `end` and earns nothing; otherwise `cut` lies behind `end` and has no
    // effect.
    double end = realTime() + filmSeconds, cut = decided == ServiceOutcome::cancelled ? realTime() + 1 : end + 1;
    while (realTime() < end && realTime() < cut && !closing_) {
        // Rounded up, so that 5.2 seconds show as 6 and the last one as 1, not 0.
        const std::string left = std::to_string(int(std::ceil(end - realTime())));
        clock->set(deviceWords(rewarded_ ? "Reward in {0}" : "Ends in {0}", left));
        co_await nextFrame();
    }
    if (realTime() >= end) {
        clock->set(deviceWords(rewarded_ ? "The reward is yours" : "The end"));
        if (rewarded_) earned();
        // A steered outcome closes the film by itself; without one it stays until the player
        // closes it.
        co_await until([this, decided] { return closing_ || decided; });
    }
    if (neverCloses) co_return;
    // The game runs again before `closed` tells anyone, so a listener may go straight on with it.
    leave();
    closed();
}

void FullScreenAd::leave() {
    // play() and onDestroy() both come here. Without a cover there is nothing to give back, so a
    // second call, or one for a film that never opened, does nothing.
    if (!cover_) return;
    releaseTime(App::heard);
    App::pause(false, App::heard);
    uncoverGame(*cover_);
    cover_ = nullptr;
}

void FullScreenAd::fill(Node& cover) {
    Plain& curtain = cover.at("Curtain").need<Plain>();
    curtain.color = Color::hex(0x3a1d0b);
    curtain.node().attach<Button>().clicked.add([this] { clicked(); });
    if (Ads::film) guarded("the film", [&] { Ads::film(cover); });

    Node& top = addFrame(cover, "pill", {0, -34}, {300, 48});
    top.setAnchor({.5f, 1});
    // play() finds the countdown by this name, so both places must agree on it.
    addLabel(top, "", style::heading(24), {}, {270, 40}).node().name = "Clock";
    Button& cross = addButton(cover, {}, "red", {-44, -44}, {56, 56}, "cross");
    cross.node().setAnchor({1, 1});
    // Only a flag, which play() looks at once a frame; it does the closing, in its own order.
    cross.clicked.add([this] { closing_ = true; });
}

// ------------------------------------------------------------------ Banners

BannerAd& Ads::addBanner(std::string, Vec2 size) {
    // On a narrow screen no larger than the room beside a popup.
    Vec2 units = size * std::min(1.25f, Device::dpi() / 160 / Drawing::shape().pixelsPerUnit());
    Node& layer = addOverGame("Banner");
    // The size is in 1/160 inch. At 320 dpi and one pixel per unit the factor would be 2 and is
    // held at 1.25, so 320 by 50 becomes 400 by 62.5 units.
    Node& card = addFrame(layer, "card_white", {}, units);
    card.name = "Card";
    addPicture(card, "art/ui/big/billboard", {0, units.y * .08f}, units * .76f).keepShape = true;
    addLabel(card, "", style::body(20), {0, units.y * -.36f}, {units.x - 24, units.y * .2f});
    card.need<Frame>().catchesTouch = true;
    // The layer with the BannerAd stays active, so load() can run there while the card is still
    // out of sight.
    card.setActive(false);
    auto& banner = layer.attach<BannerAd>();
    card.attach<Button>().clicked.add([&banner] { banner.run(banner.leadAway()); });
    banner.move(BannerPlace::bottomLeft);
    return banner;
}

void BannerAd::load() { run(loadSoon()); }

Routine BannerAd::loadSoon() {
    std::string problem = problemNow(false);
    co_await realSeconds(service.wait);
    if (!problem.empty()) {
        failed(problem);
        co_return;
    }
    loaded_ = true;
    // The card is up to date before `loaded` is heard. A hide() from before the loading still
    // counts.
    update();
    loaded();
}

void BannerAd::show() {
    hidden_ = false;
    update();
}
void BannerAd::hide() {
    hidden_ = true;
    update();
}
void BannerAd::update() {
    Node& card = node().at("Card");
    card.needBelow<Label>().set(deviceWords("Advertisement"));  // the language may have changed
    card.setActive(loaded_ && !hidden_);
}

void BannerAd::move(BannerPlace place) {
    // In the order of BannerPlace, with y upwards: bottomLeft is number 4 and gives {0, 0}. The
    // same share as anchor and pivot lays the card's corner on the screen's corner.
    static constexpr Vec2 shares[] = {{.5f, 1}, {.5f, 0}, {0, 1}, {1, 1}, {0, 0}, {1, 0}, {.5f, .5f}};
    Node& card = *node().find("Card");
    card.setAnchor(shares[int(place)]);
    card.setPivot(shares[int(place)]);
    card.setPosition({});
}

void BannerAd::move(Vec2 pixels) {
    // This comes first, as it sets the position back to zero. Pixels count downwards and units
    // upwards: {100, 50} at two pixels per unit becomes {50, -25}.
    move(BannerPlace::topLeft);
    node().at("Card").setPosition(Vec2{pixels.x, -pixels.y} / Drawing::shape().pixelsPerUnit());
}

Routine BannerAd::leadAway() {
    clicked();
    SystemQuestion page{deviceWords("Advertisement"),
                        deviceWords("This is where its page would open."),
                        {deviceWords("Back to the game")}};
    Task<int> answer = askPlayer(page);
    // Which button was pressed doesn't matter, only that the page is gone.
    co_await until([&answer] { return answer.done(); });
    returned();
}

// ------------------------------------------------------------------ Consent

static bool wanted = false;  // by the player's country
static bool asked = false;   // the service, whether it is

static const char* const consentKey = "device/consent";

Task<std::string> Ads::updateConsent() {
    co_await delay(int(service.wait * 1000));
    if (!Device::online()) co_return "Offline";
    asked = true;
    co_return "";
}

// Any stored answer will do, a refusal too, but the service must have been asked in this run
// first.
bool Ads::mayRequest() { return asked && (!wanted || Preferences::has(consentKey)); }

Ads::PrivacyOptions Ads::privacyOptions() {
    // Comes before `asked`, so that a player who has answered once can change it even when the
    // service hasn't been reached.
    if (Preferences::has(consentKey)) return PrivacyOptions::required;
    if (!asked) return PrivacyOptions::unknown;
    return wanted ? PrivacyOptions::required : PrivacyOptions::notRequired;
}

static Task<std::string> askConsent(SystemQuestion question) {
    StandIn::Reply reply = co_await service.ask(question);
    if (reply.outcome == ServiceOutcome::failed) co_return "the form can't be shown";
    // A failed form returned above and stores nothing, so the question stays open. Any outcome but
    // success counts as the least.
    Preferences::set(consentKey, reply.outcome == ServiceOutcome::success ? "all" : "necessary");
    co_return "";
}

Task<std::string> Ads::askConsentIfRequired() {
    // This is also false before updateConsent() has succeeded, so that call belongs before this
    // one.
    if (mayRequest()) co_return "";
    co_return co_await askConsent({deviceWords("Your data"),
                                   deviceWords("Show ads based on your interests?"),
                                   {deviceWords("Yes"), deviceWords("No")}});
}

Task<std::string> Ads::showPrivacyOptions() {
    if (privacyOptions() != PrivacyOptions::required) co_return "";
    co_return co_await askConsent(
        {deviceWords("Privacy options"),
         deviceWords("What may advertisers know about you? You can change this in the settings."),
         {deviceWords("All"), deviceWords("The least")}});
}

void Ads::resetConsent() { Preferences::remove(consentKey); }

bool Ads::steer(std::string_view words) {
    // Any first word but "late" brings advertisers, "silent" and "stuck" included, and nothing
    // takes them away again.
    hasAdvertisers |= firstWord(words).first != "late";
    // An assignment, not a comparison: it sets the flag and answers true. The two below do the
    // same.
    if (words == "consent") return wanted = true;
    if (words == "silent") return neverOpens = true;
    if (words == "stuck") return neverCloses = true;
    return service.steer(words);
}

}  // namespace engine
