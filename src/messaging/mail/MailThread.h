// The contents of the player's mailbox: conversations (MailConversation.h), reports, and groups of similar reports.
//
// Each type of report has its own class, which reads the "details" from the servers. One line next to the class
// registers it. Copy reports/ReportStaminaRefund; reports/UIMailReportView.h explains how a report is shown:
//
//     static const ReportPayload<ReportStaminaRefund> payload(MailThreadReport::ReportType::StaminaRefund);
#pragma once
#include "messaging/mail/Mailbox.h"

// A row of the mail window's list.
class MailThreadData {
  public:
    MailThreadData() = default;
    MailThreadData(const MailThreadData &) = default;
    MailThreadData &operator=(const MailThreadData &) = default;
    virtual ~MailThreadData() = default;
};

class MailThread : public MailThreadData {
  public:
    enum class ThreadTypeDefinition : std::int32_t { None, Conversation, Report, Group };

    explicit MailThread(Node entry);

    // All texts of the mail are markup, so that they can emphasize something. Insert anything that players wrote with
    // Label::Marked(term, {{"{PLAYER_NAME}", name}}), which escapes it.
    virtual QString GetTitle() const { return {}; }
    virtual QString GetSubtitle() const { return {}; }
    virtual QString GetBody() const { return {}; }
    virtual void SetRead(); // marks it as read now
    // A thread from an unknown kingdom shows nothing and stays unread.
    virtual bool IsFromKnownKingdom() const { return true; }
    virtual bool HasPendingGift() const { return false; } // which the player would lose with the thread

    std::uint32_t Id = 0;       // id of the conversation or the report
    std::uint32_t ThreadId = 0; // id of the thread itself
    MailCategory ThreadCategory = MailCategory::None;
    ThreadTypeDefinition ThreadType = ThreadTypeDefinition::None;
    DateTime UpdatedAt, ReadAt; // for display, use UpdatedAtString()
    bool IsRead = false;
    bool IsSelected = false; // to mark or delete several threads at once

    QString UpdatedAtString() const;

    // For notices.
    void ShowNews(const QString &title, const QString &text, const QString &icon) const; // leads to the thread
    std::function<void()> Door() const;                                                  // opens the mail there
    static QString WithoutMarkup(const QString &text);
};

class MailThreadReport : public MailThread {
  public:
    enum class ReportType : std::int32_t {
        None,
        DailyAllianceResearch,
        WeeklyAllianceResearch,
        AllianceGiftLevel,
        RallyPlayer,
        RallyFort,
        Attack,
        Scout,
        MonsterAttack,
        AcceptedInvite,
        KingTax,
        KingdomPassExpired,
        ShieldDeactivated,
        ShopEventExchange,
        ShopEventReward,
        StaminaRefund,
        PurchasePack,
        SupplyExpired,
        Trade,
        UnlockAllianceResearch,
        SystemMessage,
        AvAMatchmaking,
        SystemWelcomeBackMessage,
        ActivatedAllianceExpertise,
        PendingBuyForAFriend,
        BuyForAFriendResult
    };

    explicit MailThreadReport(Node entry);

    QString ServerType;                       // as the servers write it
    ReportType ClientType = ReportType::None; // None if the game doesn't know it

    virtual void ShowNotice() const {} // shows a notice for a new report, in addition to the unread count

    // For the list: the title, if it differs there, and an optional sprite.
    virtual QString GetListTitle() const { return GetTitle(); }
    virtual QString GetListIcon() const { return {}; }

    // Above the open report.
    enum class GradientType : std::int32_t { Default, Victory, Defeated };
    struct Heading {
        QString Title, Subtitle, Picture = {}; // the picture is a sprite
        GradientType Gradient = GradientType::Default;
        QString Outcome = {}; // of a fight; shown before the title
    };
    virtual Heading GetHeading() const { return {GetTitle(), GetSubtitle()}; }

    // The text at the top of its view, and a sprite beside it.
    virtual QString GetDescription() const { return GetBody(); }
    virtual QString GetIconSprite() const { return {}; }
};

namespace Game {
using ReadReport = std::shared_ptr<MailThreadReport> (*)(Node entry);
void AddReportPayload(MailThreadReport::ReportType type, ReadReport read);
std::shared_ptr<MailThreadReport> MakeReport(Node entry); // null if the game doesn't know its type
} // namespace Game

// Registers the class that reads the reports of one or more types.
template<class Report> class ReportPayload {
  public:
    explicit ReportPayload(std::same_as<MailThreadReport::ReportType> auto... types) {
        const auto read = [](Node entry) -> std::shared_ptr<MailThreadReport> {
            return std::make_shared<Report>(entry);
        };
        (Game::AddReportPayload(types, read), ...);
    }
};

class MailThreadGroup : public MailThread {
  public:
    enum class GroupTypeDefinition : std::int32_t { None, Gather, Trade };
    struct ReportGroup {
        std::uint32_t Id = 0;
        DateTime Timestamp;
        bool IsRead = false;
        JsonPtr Details;
    };

    explicit MailThreadGroup(Node entry);

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    void SetRead() override;

    GroupTypeDefinition GroupType = GroupTypeDefinition::None;
    std::vector<ReportGroup> Reports; // newest first

    void SetGroupReportsList(Node reports); // adds those that are new
};

namespace Game {
void AddNewMailThread(std::shared_ptr<MailThread> thread); // ignores a known id
void CreateNewMailThread(Node entry);                      // ignores threads without anything to show
void SortMailThreads();

// Stores a page of threads: the next one with loadMoreData, otherwise the only one. Skips what can't be read. Returns
// the unread threads that the game can't show, since the player will never read them.
std::vector<std::uint32_t> SetMailThreads(Node threads, bool loadMoreData);
void SetSystemMessages(Node messages);

// The time of the oldest loaded thread, and all threads of that time: the next page begins there.
QString GetLastUpdatedAtDate();
std::vector<std::uint32_t> GetLastUpdatedThreadIds();
} // namespace Game

namespace Mail {
// The servers send either a name of the list or its index.
template<class Enum> Enum ReadName(Node json, std::initializer_list<const char *> names) {
    const std::string text = ConvertJson::ToUtf8(json);
    for (std::size_t value = 0; value < names.size(); ++value)
        if (text == names.begin()[value] || text == std::to_string(value)) return static_cast<Enum>(value);
    return Enum();
}
DateTime ReadDate(Node json);     // a date or Unix seconds
QString WriteDate(DateTime date); // for requests
// The servers send threads as an array or an object.
void ReadEach(Node threads, const auto &read) {
    ForEach(threads, read);
    ForEach(threads, [&read](std::string_view, Node entry) { read(entry); });
}
} // namespace Mail
