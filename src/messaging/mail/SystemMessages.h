// Messages from the operators of the game to players, some with gifts. They aren't threads: the servers send them with
// every page of threads.
#pragma once
#include "items/ItemModel.h"
#include "messaging/mail/MailThread.h"

// What has happened to a player's side, kingdom and alliance since the last login.
struct WelcomeBackLetter {
    int PreviousLogin = 0; // days ago
    int CurrentKingdomId = 0;
    std::optional<DateTime> KvkLastWon;       // by the kingdom
    int AllianceId = 0;                       // 0 for none at present
    QString AllianceAcronym;                  // of the present or last one
    std::optional<int> LastAllianceEventRank; // of the last event that the alliance won
    QString LastAllianceEventType;
    bool UserCurrentlyNotInAlliance = false, UserWasNeverInAlliance = false;
    std::optional<DateTime> SuperWonderEventDate; // end of the present or last one
    bool IsSuperWonderCurrentlyActive = false;

    void Read(Node details);
};

class MailThreadSystemMessage : public MailThreadData {
  public:
    enum class SystemMessageType : std::int32_t { Normal, Link, Promotion };

    explicit MailThreadSystemMessage(Node entry);

    std::uint32_t Id = 0;
    bool IsRead = false, IsExpired = false, IsRewardClaimed = false;
    bool CanClaimReward = true; // false if this version of the game is too old
    QString Subject, Body, ButtonText;
    std::vector<ItemModel> Items;
    DateTime Timestamp;
    SystemMessageType MessageType = SystemMessageType::Normal;
    QString Link;   // a web page
    int PackId = 0; // a pack in the store
    std::optional<::WelcomeBackLetter> WelcomeBackLetter;

    bool IsWelcomeBack() const { return WelcomeBackLetter.has_value(); }
    MailThreadReport::ReportType ClientType() const {
        return IsWelcomeBack() ? MailThreadReport::ReportType::SystemWelcomeBackMessage
                               : MailThreadReport::ReportType::SystemMessage;
    }
    QString GetTitle() const; // plain text, not markup
};
