// The chat of all players, in which strangers can give each other lives. The manager holds its messages while the map
// is open; the panel is the hub's tab.
#pragma once
#include "social/chat/chat_room.h"

class GlobalChatManager : public Single<GlobalChatManager> {
  public:
    static inline Signal<> onGlobalChatDataChanged, onHelpsChanged;
    static constexpr int maxLivesUserCanRequest = 3, livesRequestRestTimeInMinutes = 120;
    static constexpr size_t maxMessagesForFirestoreDatabase = 200, showMessages = 50;
    static constexpr int64_t secondsALifeWaits = 30 * 24 * 3600;  // for its asker to come back

    std::vector<ChatLine> currentGlobalChatData;  // by time
    std::vector<ChatLine> heartHelpsChats;        // lives for the player that they have yet to collect
    bool isInitializing = false, isInitialized = false;

    void InitializeGlobalChatManager();                                        // once players are loaded
    std::vector<ChatLine> GetGlobalChatMessagesData(int64_t alsoSince) const;  // the newest, and all from that time on
    Task<bool> OnSendGlobalChatMessage(MessageType kind, std::string text, const PaymentMark& mark = {});
    Task<bool> help(ChatLine request);
    // Collects a life, which thereby leaves the room. False also when another device has had it.
    static Task<bool> OnDeleteHeartHelpRequest(std::string sentFromUser, int64_t messageTime, PaymentMark mark);
    static Task<bool> DeleteGlobalChatMessage(const std::vector<ChatLine>& messages);

    void onWake() override;
    void onStart() override { InitializeGlobalChatManager(); }
    void onDestroy() override { GlobalChatListener::RemoveGlobalChatListeners(); }

  private:
    void take(const ChatLine& message);
    void OnInitializationFinished();
    void trim();
    void forgetHelp(const std::string& sender, int64_t time);
    void loadHelps();
    void saveHelps();
    ChatLine newMessage(MessageType kind, std::string text);

    std::vector<ChatLine> usedHelpsChats;
    std::string owner_;  // whose helps these are
    int64_t lastSent_ = 0;
    bool telling_ = false;
    Subscriptions changes_;
};

class GlobalChatUIPanel : public ChatRoom {
  public:
    Ref<Node> chatWarning;
    void build();
    void CloseChatWarning();
    void onEnable() override;
    void onDisable() override;

  private:
    Task<bool> post(MessageType kind, std::string text, const PaymentMark& mark) override;
    Task<bool> SendHelpAndRequestMessage(ChatLine request, Vec2) override;
    RestTime restOfRequests() const override;
    int livesInARequest() const override { return GlobalChatManager::maxLivesUserCanRequest; }
    void refresh();
    int64_t shownSince_ = 0;  // what is listed stays while the tab is open, or it would move under its reader
    Subscriptions changes_;
};
