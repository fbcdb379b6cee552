/*
 * Builds the messages of a team's chat and translates them to and from the entries of the sender's
 * document. ToDictionary_NewLurnaCreate writes kind and text as one value under the time;
 * ChatEntry::allOf reads a whole document back and leaves out the entries that ChatEntry::of
 * refuses.
 */
#include "team_cloud/documents/chat_message.h"

#include "core/enum_names.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "team_cloud/chat/chat_handler.h"

using enum MessageType;

static const char* sentenceOf(MessageType kind) {
    switch (kind) {
        case StartNewTeamType: return " has started a new Team";
        case JoinedTeamType: return " joined the Team";
        case Typing: return " is Typing";
        case LeaveType: return " has left the Team";
        case RequestToJoinTeamType: return " wants to join the Team";
        case ModifyTeamType: return " has modify the Team";
        default: return nullptr;
    }
}

// Username is declared before Message and so is already set when the sentence is built from it;
// the parameter name has been moved from by then. For JoinedTeamType "Ana" gives "Ana joined the
// Team", and the given text is dropped.
MessageTypesClass::MessageTypesClass(std::string team, std::string user, std::string name, int64_t time,
                                     MessageType kind, std::string text)
    : UserID(std::move(user)),
      Username(std::move(name)),
      TeamID(std::move(team)),
      Messagetime(time),
      Messagetype(nameOf(kind)),
      Message(sentenceOf(kind) ? Username + sentenceOf(kind) : std::move(text)) {}

MessageType MessageTypesClass::kind() const { return ChatHandler::GetMessageTypeFromString(Messagetype); }

Json MessageTypesClass::ToDictionary_NewLurnaCreate() const {
    return Json::object({{key(), Messagetype + ":" + Message}});
}
Json MessageTypesClass::ToDictionary() const {
    return {{"TeamID", TeamID},           {"UserID", UserID},           {"Username", Username},
            {"Messagetime", Messagetime}, {"Messagetype", Messagetype}, {"Message", Message}};
}

static std::string without(std::string_view text, std::string_view word) {
    std::string rest;
    // An empty word, as from the value ":hi", would be found at 0 again and again and the loop
    // would never end, hence the first test.
    for (size_t at; !word.empty() && (at = text.find(word)) != text.npos; text.remove_prefix(at + word.size()))
        rest += text.substr(0, at);
    return rest += text;
}

std::optional<ChatEntry> ChatEntry::of(std::string_view key, const Json& value) {
    auto time = wholeNumber(key);
    if (!time || !value.is_string()) return {};
    std::string_view whole = value.get_ref<const std::string&>();
    size_t colon = whole.find(':');
    if (colon == whole.npos) return {};
    std::string_view name = whole.substr(0, colon);
    std::string text = without(whole, name);
    // Of "ChatType:hello" the step before leaves ":hello", and this one "hello". If only colons
    // are left, the search gives npos and all of them go.
    text.erase(0, text.find_first_not_of(':'));
    return ChatEntry{*time, ChatHandler::GetMessageTypeFromString(name), text};
}

std::vector<ChatEntry> ChatEntry::allOf(const CloudDocument& document) {
    std::vector<ChatEntry> entries;
    for (auto field = document.fields->begin(); field != document.fields->end(); ++field)
        if (auto entry = of(field.key(), *field)) entries.push_back(std::move(*entry));
    return entries;
}
