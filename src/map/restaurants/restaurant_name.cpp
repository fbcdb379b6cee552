/*
 * Puts the current restaurant's name into its label whenever the component is enabled, if both
 * label and restaurant list exist.
 */
#include "map/restaurants/restaurant_name.h"

#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"

void TruckNameSetter::onEnable() { SetTruckNameText(); }

void TruckNameSetter::SetTruckNameText() {
    if (TruckNameText && TrucksLevelMaintain::instance)
        TruckNameText->set(words(numbering().CurrentTruckName(currentRestaurant())));
}
