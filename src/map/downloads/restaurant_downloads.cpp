#include "map/downloads/restaurant_downloads.h"

#include "core/text_sound/localised_text.h"
#include "platform/text/text.h"
#include "social/toast.h"

void TruckDownloader::DownloadTruck(int /*restaurant*/, std::function<void()> closed) {
    showToast("This restaurant opens soon!");
    if (closed) closed();
}

// ------------------------------------------------------------------ A few words

void DownloadAlreadyRunningPop::InitMessage(const std::string& textKey) { Message->set(words(textKey)); }

void DownloadAlreadyRunningPop::onEnable() {
    node().setScale(0);
    sequence()
        .append(tween::scale(node(), 1.1f, .15f))
        .append(tween::scale(node(), .95f, .15f))
        .append(tween::scale(node(), 1, .15f))
        .wait(.5f)
        .append(tween::scale(node(), 1.2f, .1f))
        .append(tween::scale(node(), 0, .1f))
        .done([this] { node().destroy(); });
}

// ------------------------------------------------------------------ How far a download is

void DownloadingPanelHandler::onEnable() { PercentageText->set("0%"); }

void DownloadingPanelHandler::IncreaseGreenFiller(float share) {
    char text[32];
    std::snprintf(text, sizeof text, "%g", double(share) * 100);
    PercentageText->set(std::string(text).substr(0, 4) + "%");
    if (Filler) Filler->setFillAmount(share);
}
