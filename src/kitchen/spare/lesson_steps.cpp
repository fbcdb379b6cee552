/*
 * Instantiates the step templates, so that their bodies are compiled for these steps.
 */
#include "kitchen/spare/lesson_steps.h"

template class LastingViewStep<PauseBtnClickStep>;
template class UpgradedItemStep<ItemClicked>;
template class UpgradedItemStep<TimerItemClicked>;
template class UpgradedItemStep<TimerItemClickPMBtn>;
