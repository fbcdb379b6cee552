#include "devtools/cook.h"

std::string cook(float, const std::function<void()>&) { return "there is no level to cook yet"; }
