/*
 * Keeps the world chat in memory, in step with the cloud, and shows it in a tab. Each sender has
 * one document with a field per message, named by its second. What the listener hears goes through
 * take into a list sorted by time; the panel is then signalled and fetches its part in refresh.
 * Sending and helping write only to the cloud, and the list changes when the listener reports
 * back. Lives for the player are also saved, apart from those already used, so that a collected
 * one isn't offered again.
 */
#include "social/chat/global_chat.h"

#include "accounts/data_deletion.h"
#include "accounts/saved_keys.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/game_events.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/users/user_manager.h"

static constexpr const char* HeartHelpsLocalDBKey = "HeartHelpsLocalDB";
static const SavedKeys saved{{{DBKeys::IsGlobalChatWarningShowen, SavedKey::seen},
                              {"GlobalChatUserWarningShowed", SavedKey::seen},
                              {HeartHelpsLocalDBKey, SavedKey::player}}};

using Manager = GlobalChatManager;

// The same text stands in `saved` above, so the two must change together.
static constexpr const char* UserChatWarningSaveKey = "GlobalChatUserWarningShowed";
static const TemplateDefinition manager{"Social/GlobalChat", [](Node& node) { node.attach<Manager>(); }};

static std::string documentOf(const ChatLine& message) { return Paths::GetGlobalChatUserDoc(message.chatUserID); }
// A single field, so merging it leaves the sender's other messages as they are.
static Json entryOf(const ChatLine& message) {
    return Json::object({{std::to_string(message.chatTime), message.toText()}});
}

// ------------------------------------------------------------------ Following the room

void Manager::onWake() {
    // These can come repeatedly and before the user is known; InitializeGlobalChatManager turns
    // away what is too early or already done.
    for (Signal<>* loaded :
         {&GameDelegates::onUpdateLeaderBoardUsers, &GameDelegates::onUserDataParsed, &GameDelegates::onUserDataChaged})
        changes_.add(*loaded, [this] { InitializeGlobalChatManager(); });
    for (auto* heard : {&GlobalChatListener::GlobalChatDataAdded, &GlobalChatListener::GlobalChatDataModified})
        changes_.add(*heard, [this](const ChatLine& message) { take(message); });
}

void Manager::InitializeGlobalChatManager() {
    const std::string& me = CurrentUser::User().ID;
    // Another user's ID starts everything afresh, while the same ID is let through only if
    // listening is neither under way nor finished. When listening can't begin, both flags stay
    // down and the next call tries again.
    if (me.empty() || ((isInitializing || isInitialized) && owner_ == me)) return;
    owner_ = me;
    currentGlobalChatData.clear();
    // Has to come before listening, because take checks each life against these lists.
    loadHelps();
    isInitialized = false;
    isInitializing = GlobalChatListener::ListenGlobalChatData([this] { OnInitializationFinished(); });
}

void Manager::OnInitializationFinished() {
    isInitializing = false;
    // Raised before saveHelps, which drops lives missing from the room only when this is set.
    isInitialized = true;
    trim();
    saveHelps();
    onGlobalChatDataChanged();
}

void Manager::trim() {
    std::vector<ChatLine> messages = currentGlobalChatData;
    // Lives younger than 30 days are taken out of the count, so they are neither deleted nor push
    // others out.
    std::erase_if(messages, [earliest = deviceSeconds() - secondsALifeWaits](const ChatLine& message) {
        return message.chatMessageType == MessageType::HelpType && message.chatTime >= earliest;
    });
    if (messages.size() <= maxMessagesForFirestoreDatabase) return;
    // The list is by time, so cutting its end leaves the oldest: of 230 messages the first 30
    // remain here and are deleted.
    messages.resize(messages.size() - maxMessagesForFirestoreDatabase);
    DeleteGlobalChatMessage(messages);
}

void Manager::take(const ChatLine& message) {
    // Time and sender together identify a message; several senders may share a second.
    auto sameSecond = std::ranges::equal_range(currentGlobalChatData, message.chatTime, {}, &ChatLine::chatTime);
    auto held = std::ranges::find(sameSecond, message.chatUserID, &ChatLine::chatUserID);
    if (held != sameSecond.end() && *held == message) return;
    // If nothing was found, held is the end of that second's range, which is where an insertion
    // keeps the order by time.
    held != sameSecond.end() ? void(*held = message) : void(currentGlobalChatData.insert(held, message));

    // The text of a life is the ID of the player it is for. Both lists are searched, since a life
    // loaded from the save or already used is heard again from the cloud.
    if (message.chatMessageType == MessageType::HelpType && message.chatMessage == owner_ &&
        !std::ranges::count(heartHelpsChats, message) && !std::ranges::count(usedHelpsChats, message)) {
        heartHelpsChats.push_back(message);
        saveHelps();
    }
    if (isInitialized && !std::exchange(telling_, true))  // once for all that come together
        after(0, [this] {
            // Lowered before the signal, so that a message taken during it orders another round.
            telling_ = false;
            onGlobalChatDataChanged();
        });
}

std::vector<ChatLine> Manager::GetGlobalChatMessagesData(int64_t alsoSince) const {
    // Limited by the size, so the start can't fall before the list: 20 messages give all 20, and
    // 200 give the last 50.
    const auto newest = currentGlobalChatData.end() - ptrdiff_t(std::min(showMessages, currentGlobalChatData.size()));
    // The earlier of two starts wins: if 70 messages are as recent as alsoSince, all 70 are
    // returned and not just 50.
    return {std::min(newest, std::ranges::lower_bound(currentGlobalChatData, alsoSince, {}, &ChatLine::chatTime)),
            currentGlobalChatData.end()};
}

// ------------------------------------------------------------------ Lives for the player

void Manager::loadHelps() {
    // A list missing from the save stays empty, and an entry that can't be read is passed over.
    heartHelpsChats.clear();
    usedHelpsChats.clear();
    const Json saved = jsonOrNull(SPrefs::GetString(HeartHelpsLocalDBKey));
    for (auto [name, list] : {std::pair{"savedHeartHelps", &heartHelpsChats}, {"usedHeartHelps", &usedHelpsChats}})
        if (saved.contains(name))
            for (const Json& entry : saved[name])
                if (auto help = ChatLine::fromText(jsonText(entry))) list->push_back(*help);
}

void Manager::saveHelps() {
    if (isInitialized)  // only then is it known which have left the room for good: those can't be collected any more
        for (auto* list : {&heartHelpsChats, &usedHelpsChats})
            std::erase_if(*list, [this](auto& help) { return !std::ranges::count(currentGlobalChatData, help); });
    Json saved;
    for (auto [name, list] : {std::pair{"savedHeartHelps", &heartHelpsChats}, {"usedHeartHelps", &usedHelpsChats}}) {
        // Set even for an empty list, so that the save has an array under both names.
        saved[name] = Json::array();
        for (const ChatLine& help : *list) saved[name].push_back(parseJson(help.toText()));
    }
    SPrefs::SetString(HeartHelpsLocalDBKey, jsonText(saved));
    onHelpsChanged();
}

Task<bool> Manager::OnDeleteHeartHelpRequest(std::string sender, int64_t time, PaymentMark mark) {
    const std::vector<std::string> paths{Paths::GetGlobalChatUserDoc(sender)};
    if (paths[0].empty()) co_return false;
    // The decision can return only a batch, so it reports through this shared flag whether the
    // life was still there.
    auto wasThere = std::make_shared<bool>();
    Cloud::Decision remove = [=, key = std::to_string(time)](const std::vector<CloudDocument>& documents) {
        *wasThere = !documents[0].text(key).empty();
        CloudBatch batch;
        // The payment's mark is written only together with the removal; a life already gone gives
        // an empty batch.
        if (*wasThere) mark.addTo(batch.update(paths[0], Json::object({{key, Cloud::deleteField()}})));
        return batch;
    };
    if (!co_await Cloud::transact(paths, remove)) co_return false;
    // Forgotten even when the field was already gone, since another device has then had it. The
    // manager itself may have gone during the wait.
    if (Instance) Instance->forgetHelp(sender, time);
    co_return *wasThere;
}

void Manager::forgetHelp(const std::string& sender, int64_t time) {
    auto help =
        std::ranges::find_if(heartHelpsChats, [&](auto& it) { return it.chatUserID == sender && it.chatTime == time; });
    if (help == heartHelpsChats.end()) return;
    // Kept as used instead of just dropped, or take could add it again while its message is still
    // about. The copy comes before the erase, which invalidates help.
    usedHelpsChats.push_back(*help);
    heartHelpsChats.erase(help);
    saveHelps();
}

// ------------------------------------------------------------------ Writing

// A sender has one message a second.
ChatLine Manager::newMessage(MessageType kind, std::string text) {
    // Two messages within second 100 get 100 and 101. As the second names the field, an equal one
    // would replace the message before it; this also holds when the device's clock is set back.
    lastSent_ = std::max(deviceSeconds(), lastSent_ + 1);
    return {CurrentUser::User().ID, lastSent_, kind, std::move(text)};
}

Task<bool> Manager::OnSendGlobalChatMessage(MessageType kind, std::string text, const PaymentMark& mark) {
    const ChatLine message = newMessage(kind, std::move(text));
    if (documentOf(message).empty()) return notWritten();
    CloudBatch batch;
    mark.addTo(batch.merge(documentOf(message), entryOf(message)));
    return Cloud::commit(batch);
}

Task<bool> Manager::help(ChatLine request) {
    // Made once, outside the decision, so that its time is the same however often the decision
    // runs.
    const ChatLine answer = newMessage(MessageType::HelpType, request.chatUserID);
    auto helped = std::make_shared<bool>();
    Cloud::Decision decide = [=](const std::vector<CloudDocument>& documents) {
        // The request is read from the cloud again, because the one that was tapped may be out of
        // date and others may have filled it since.
        auto asked = ChatLine::fromText(documents[0].text(std::to_string(request.chatTime)));
        auto body = asked ? withOwnHelp(asked->chatMessage) : std::nullopt;
        // A request that has gone, is full or already had this player's help today gives an empty
        // batch, and `helped` says so.
        if (!(*helped = body.has_value())) return CloudBatch();
        asked->chatMessage = *body;
        // The higher count and the life itself go in one batch, so that neither is written without
        // the other. Merging also works for a helper who has no document yet.
        return CloudBatch().update(documentOf(request), entryOf(*asked)).merge(documentOf(answer), entryOf(answer));
    };
    const std::vector<std::string> paths{documentOf(request)};
    // A transaction can hold without having written anything, so its success alone doesn't mean
    // that help was given.
    if (!co_await Cloud::transact(paths, decide) || !*helped) co_return false;
    // Added in 64 bits, so the sum can't overflow before boundedInt limits it.
    CurrentUser::User().Help = boundedInt(CurrentUser::User().Help + 1LL);  // goes with the next write
    GameDelegates::Raise_SendHeartHelp();
    co_return true;
}

// One document by one, however much each sender has written, and whoever has left meanwhile.
static Task<bool> removeAll(std::map<std::string, Json> removals) {
    bool all = true;
    // A failed document doesn't stop the loop, but it makes the final answer false. Nothing to
    // remove counts as success.
    for (auto& [path, fields] : removals) all &= co_await Cloud::update(path, fields);
    co_return all;
}

Task<bool> Manager::DeleteGlobalChatMessage(const std::vector<ChatLine>& messages) {
    // Grouped by document, so that several messages of one sender take a single update.
    std::map<std::string, Json> removals;
    for (const ChatLine& message : messages)
        removals[documentOf(message)][std::to_string(message.chatTime)] = Cloud::deleteField();
    return removeAll(std::move(removals));
}

// Of a player who has deleted their data stays only what is another's: the lives that wait for their askers.
static Task<bool> leaveRoom(std::string me) {
    const auto documents = co_await Cloud::find({Paths::GetGlobalChatCollection()});
    if (!documents) co_return false;
    std::map<std::string, Json> removals;
    for (const CloudDocument& document : *documents) {
        Json removal = Json::object();
        for (auto field = document.fields->begin(); field != document.fields->end(); ++field) {
            const auto message = ChatLine::fromText(document.text(field.key()));
            const bool isLife = message && message->chatMessageType == MessageType::HelpType;
            // A life belongs to the player named in its text, anything else to the document's
            // owner. So lives for this player go from other senders' documents too, while those
            // they gave to others stay. A field that can't be read goes if it is in their own
            // document.
            if (isLife ? message->chatMessage == me : document.id == me) removal[field.key()] = Cloud::deleteField();
        }
        if (!removal.empty()) removals[Paths::GetGlobalChatUserDoc(document.id)] = std::move(removal);
    }
    co_return co_await removeAll(std::move(removals));
}
static const DeletedWithPlayer messages{leaveRoom};

// ------------------------------------------------------------------ The tab

void GlobalChatUIPanel::onEnable() {
    changes_.add(Manager::onGlobalChatDataChanged, [this] { refresh(); });
    // The second key is set just below, so from the next opening on the first alone decides, and
    // the warning returns until that one is set.
    chatWarning->setActive(SPrefs::GetInt(DBKeys::IsGlobalChatWarningShowen) == 0 ||
                           SPrefs::GetInt(UserChatWarningSaveKey) != 1);
    SPrefs::SetInt(UserChatWarningSaveKey, 1);
    // Starting from now, the first list is simply the newest 50; refresh then moves this back to
    // the first of them.
    shownSince_ = deviceSeconds();
    Manager::Instance->InitializeGlobalChatManager();
    refresh();
    GoToBottom();
}

void GlobalChatUIPanel::onDisable() {
    // The subscription goes first, because a later refresh would hurry the listener again.
    changes_.clear();
    GlobalChatListener::hurry(false);
}

void GlobalChatUIPanel::refresh() {
    GlobalChatListener::hurry(true);
    std::vector<ChatLine> lines = Manager::Instance->GetGlobalChatMessagesData(shownSince_);
    // Holds the top of the list in place: with 50 listed and 5 new ones, the next list has 55.
    // During the first load it waits, as the first message held then may not be the one the
    // finished list begins with.
    if (!lines.empty() && Manager::Instance->isInitialized) shownSince_ = std::min(shownSince_, lines[0].chatTime);
    show(std::move(lines));
    // show has just set the notice by the list alone, but an empty list means nothing until
    // loading is done.
    if (Manager::Instance->isInitializing) NoRecordFound->setActive(false);
}

void GlobalChatUIPanel::CloseChatWarning() {
    MyDB::SETDATA(DBKeys::IsGlobalChatWarningShowen, 1);
    chatWarning->setActive(false);
}

Task<bool> GlobalChatUIPanel::post(MessageType kind, std::string text, const PaymentMark& mark) {
    return Manager::Instance->OnSendGlobalChatMessage(kind, std::move(text), mark);
}
Task<bool> GlobalChatUIPanel::SendHelpAndRequestMessage(ChatLine request, Vec2) {
    return Manager::Instance->help(request);
}
RestTime GlobalChatUIPanel::restOfRequests() const {
    return {"AskHeart_TimerGlobalChat", Manager::livesRequestRestTimeInMinutes, CurrentUser::User().GlobalLifetime};
}

void GlobalChatUIPanel::build() {
    ChatRoom::build();
    // Made after the chat's own parts and 4 wider on each side, so that it covers them, and it
    // takes the touches meant for them.
    chatWarning = addFrame(node(), "card_white", {}, node().size() + Vec2{8, 8});
    chatWarning->need<Frame>().catchesTouch = true;
    addPicture(*chatWarning, "social/stickers/10", {0, 130}, {150, 150});
    addLabel(
        *chatWarning,
        words("Everybody can read this chat. Be kind, and never share your address, your phone number or a password."),
        style::body(26), {0, -10}, {600, 130});
    addAction(*chatWarning, "CloseChatWarning", words("OK"), "green", {0, -140}, {240, 72},
              [this](Button&) { CloseChatWarning(); });
}
