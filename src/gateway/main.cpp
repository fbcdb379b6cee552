// The operator's program that stands between many games and their server; see docs/server.md.
#include <cstdlib>
#include <iostream>

#include "gateway/gateway.h"

int main(int count, char** words) {
    const char* server = std::getenv("BRISOLO_CLOUD");
    if (!server || count < 4 || count > 5) {
        std::cerr << "usage: BRISOLO_CLOUD=ADDRESS_OF_THE_SERVER brisolo-gateway PORT CERTIFICATE KEY [HOST]\n";
        return 2;
    }
    try {
        gateway::Gateway gateway({server, count > 4 ? words[4] : "", words[1], words[2], words[3]});
        std::cout << "ready" << std::endl;
        gateway.run();
    } catch (const std::exception& why) {
        std::cerr << why.what() << '\n';
        return 1;
    }
}
