// Looks over the player's shoulder in every script: what the results of a won level show is what its win has put into
// the save.
#pragma once

namespace script {

void checkResults();  // after every frame; throws a Failure

}  // namespace script
