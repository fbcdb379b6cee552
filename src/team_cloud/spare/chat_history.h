// A team's whole chat, read once. The chats follow theirs by listening.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "team_cloud/documents/chat_message.h"

Task<std::optional<std::vector<MessageTypesClass>>> FetchChatHistory(std::string teamID);  // of cached senders
