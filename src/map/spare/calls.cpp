#include "map/spare/calls.h"
