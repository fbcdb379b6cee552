/*
 * Settles payments that hang on a cloud write whose answer may be lost. dueWith() notes the
 * payment on the device, sends a mark along with the write, and pays when the write has held. If
 * it seems to have failed, settleOpen() reads the marks in the cloud and pays or drops each open
 * note accordingly. A note thus goes from open to settled (null) to gone, or from open straight to
 * gone.
 */
#include "accounts/cloud_payments.h"

#include <map>
#include <set>

#include "accounts/cloud_save.h"
#include "accounts/unique_id.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "platform/doors/cloud.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "shell/rewards/reward_pipeline.h"

// {mark: {"kind", "note"}}. A settled one is null, until a later write has taken its mark out of the cloud.
static constexpr const char* notesKey = "CloudPayments";

static Json payments() {
    Json saved = jsonOrNull(SPrefs::GetString(notesKey));
    return saved.is_object() ? saved : Json::object();
}
static void keep(const Json& payments) { SPrefs::SetString(notesKey, jsonText(payments)); }

// Built at first use, so that payments declared as statics in other files can register in whatever
// order they are initialised.
static auto& kinds() {
    static std::map<std::string, std::function<void(const std::string&)>> all;
    return all;
}

namespace {

// Kept in memory only: after a restart it is empty, and a payment noted before can be settled from
// the cloud.
std::set<std::string> underWay;  // the answers to these will come

struct Awaiting {
    std::string mark;
    explicit Awaiting(std::string it) : mark(std::move(it)) { underWay.insert(mark); }
    ~Awaiting() { underWay.erase(mark); }
};

}  // namespace

CloudPayment::CloudPayment(std::string kind, std::function<void(const std::string&)> settle) : kind_(std::move(kind)) {
    kinds()[kind_] = std::move(settle);
}

void PaymentMark::addTo(CloudBatch& batch) const {
    if (fields) batch.merge(path, *fields);
}
Task<bool> PaymentMark::alone() const {
    CloudBatch batch;
    addTo(batch);
    return Cloud::commit(batch);
}

// It is paid in the frame that forgets it.
static void conclude(const std::string& mark, bool held) {
    Json all = payments();
    // Null for an unknown mark as for a settled one, so concluding twice pays once.
    const Json payment = all.value(mark, Json());
    if (payment.is_null()) return;
    if (held)
        all[mark] = nullptr;
    else
        all.erase(mark);
    // Saved before paying, so that a payment noted by the callback isn't overwritten with this
    // older copy.
    keep(all);
    if (held) guarded("a payment", [&] { kinds().at(payment.at("kind"))(payment.at("note").get<std::string>()); });
}

Task<bool> CloudPayment::dueWith(Write write, std::string note) const {
    const std::string mark = newMark() + newMark();
    Json all = payments(), fields = {{mark, true}};
    // Marks already settled are deleted by the same write that brings the new one.
    for (auto& [earlier, payment] : all.items())
        if (payment.is_null()) fields[earlier] = Cloud::deleteField();
    all[mark] = {{"kind", kind_}, {"note", std::move(note)}};
    keep(all);
    if (!Preferences::commit()) {  // before the write can hold
        all.erase(mark);
        keep(all);
        co_return false;
    }

    const PaymentMark carried{LoginServerReadWriteController::pathOf("Payments"), std::make_shared<Json>(fields)};
    bool held = false;
    {
        // Ends with this block, also when the write throws. settleOpen() below waits until no mark
        // is under way, and would wait for this one forever.
        const Awaiting until(mark);
        held = co_await write(carried);
    }
    if (held)
        conclude(mark, true);
    else
        co_await settleOpen();
    // Read anew, as other payments may have changed the notes during the waits. Here null means
    // paid, a missing mark that the write didn't hold, and an open note that the cloud gave no
    // answer.
    all = payments();
    if (!all.contains(mark) || !all[mark].is_null()) co_return false;
    // The write held, so the earlier marks have left the cloud and their notes can go. Its own
    // stays null until a later write deletes it.
    for (auto& [gone, field] : fields.items())
        if (gone != mark) all.erase(gone);
    keep(all);
    co_return true;
}

bool CloudPayment::isOpen() const {
    const Json all = payments();
    return std::ranges::any_of(all, [&](const Json& it) { return !it.is_null() && it.value("kind", "") == kind_; });
}

static std::vector<std::string> toSettle() {
    std::vector<std::string> marks;
    const Json all = payments();
    for (auto& [mark, payment] : all.items())
        if (!payment.is_null() && !underWay.contains(mark)) marks.push_back(mark);
    return marks;
}

bool CloudPayment::anyToSettle() { return !toSettle().empty(); }

Task<bool> CloudPayment::settleOpen() {
    auto answered = [] { return underWay.empty(); };
    if (!answered()) co_await TaskUtils::WaitUntil(answered);
    // Listed before the cloud is read: a payment noted during the read may be missing from the
    // answer though its write holds.
    const std::vector<std::string> marks = toSettle();
    if (marks.empty()) co_return true;
    const std::string path = LoginServerReadWriteController::pathOf("Payments");
    const CloudRead read = co_await Cloud::get(path);
    // If the player has changed meanwhile, the answer is about somebody else's marks.
    if (read.outcome == CloudRead::failed || path != LoginServerReadWriteController::pathOf("Payments"))
        co_return false;
    // A missing document counts like a missing mark: the note is dropped unpaid.
    for (const std::string& mark : marks) conclude(mark, read.document.fields && read.document.fields->contains(mark));
    RewardSpriteController::UpdateValues();
    co_return true;
}
