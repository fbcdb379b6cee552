// What a write in the cloud pays or costs on this device: a life that waited, a gift, the price of a team. The game may
// be killed, or the answer be lost, after the write has held. So the save notes first what is due, the write carries a
// mark, and whoever comes next looks whether that is there: it is settled once, or not at all.
//
//     static const CloudPayment gift{"PassGift", [](const std::string&) { MyDB::ChangeBalance(coins, 250); }};
//
//     auto claim = [=](const PaymentMark& mark) { return claimGift(message, mark); };  // which adds it to its batch
//     if (co_await gift.dueWith(claim)) show();
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "core/engine.h"
#include "platform/json_fwd.h"

namespace engine {
struct CloudBatch;
}

struct PaymentMark {
    std::string path{};
    std::shared_ptr<const Json> fields{};

    void addTo(CloudBatch& batch) const;  // one that isn't empty; for a write without a payment it adds nothing
    Task<bool> alone() const;             // when there was nothing else to write
};

class CloudPayment {
  public:
    using Write = std::function<Task<bool>(const PaymentMark&)>;

    // `settle` gets what was noted. It may be called on any screen, and at a later start.
    CloudPayment(std::string kind, std::function<void(const std::string& note)> settle);

    // `write` tells whether its batch has held; this one, whether it was settled.
    Task<bool> dueWith(Write write, std::string note = {}) const;
    bool isOpen() const;  // one of this kind

    static bool anyToSettle();       // whose answer was lost
    static Task<bool> settleOpen();  // all of them, also those under way; false when the cloud doesn't tell

  private:
    std::string kind_;
};
