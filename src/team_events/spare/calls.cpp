#include "team_events/spare/calls.h"
