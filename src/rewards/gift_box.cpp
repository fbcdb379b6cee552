/*
 * Leaves the gift panel's enable and disable hooks empty, so neither does anything.
 */
#include "rewards/gift_box.h"

void GiftOpenPAnel::onEnable() {}
void GiftOpenPAnel::onDisable() {}
