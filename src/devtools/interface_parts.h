// Every part of the interface in its states, on one screen, to be looked at whenever a part or a frame changes.
#pragma once

void showInterfaceParts();
