// What lies in the player's mailbox: conversations (MailConversation.h), reports, and groups of small reports of one
// sort.
//
// Every type of report has a class of its own, which reads what the servers tell in "details". One line beside it makes
// it known; reports/ReportStaminaRefund is one to copy, and reports/UIMailReportView.h tells how it is shown:
//
//     static const ReportPayload<ReportStaminaRefund> payload(MailThreadReport::ReportType::StaminaRefund);
#pragma once
#include "messaging/mail/UnreadMail.h"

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

    // All texts of the mail are markup, so that they can stress something. Whatever players wrote goes through
    // Label::Marked(term, {{"{PLAYER_NAME}", name}}), which makes none of it markup.
    virtual QString GetTitle() const { return {}; }
    virtual QString GetSubtitle() const { return {}; }
    virtual QString GetBody() const { return {}; }
    virtual void SetRead(); // by the player, now
    // One from a kingdom that the client does not know shows nothing, and stays unread.
    virtual bool IsFromKnownKingdom() const { return true; }

    std::uint32_t Id = 0;       // of what it stands for: the conversation, the report
    std::uint32_t ThreadId = 0; // its own
    MailCategory ThreadCategory = MailCategory::None;
    ThreadTypeDefinition ThreadType = ThreadTypeDefinition::None;
    DateTime UpdatedAt, ReadAt; // as the player reads them: UpdatedAtString()
    bool IsRead = false;
    bool IsSelected = false; // to be read or deleted with others

    QString UpdatedAtString() const;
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
    ReportType ClientType = ReportType::None; // None for what the game does not know

    virtual void TellArrival() const {} // of one that has just come, beside the count of what is new

    // In the list: what stands there for the title, where it differs, and a sprite for some.
    virtual QString GetListTitle() const { return GetTitle(); }
    virtual QString GetListIcon() const { return {}; }

    // Above the open report.
    enum class GradientType : std::int32_t { Default, Victory, Defeated };
    struct Heading {
        QString Title, Subtitle, Picture = {}; // the picture is a sprite
        GradientType Gradient = GradientType::Default;
        QString Outcome = {}; // of a fight, before the title
    };
    virtual Heading GetHeading() const { return {GetTitle(), GetSubtitle()}; }

    // What its view tells first, and a sprite beside it.
    virtual QString GetDescription() const { return GetBody(); }
    virtual QString GetIconSprite() const { return {}; }
};

namespace Game {
using ReadReport = std::shared_ptr<MailThreadReport> (*)(Node entry);
void AddReportPayload(MailThreadReport::ReportType type, ReadReport read);
std::shared_ptr<MailThreadReport> MakeReport(Node entry); // none for what the game does not know
} // namespace Game

// Tells which class reads the reports of a type, or of several.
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

    void SetGroupReportsList(Node reports); // adds those that it does not have yet
};

namespace Game {
void AddNewMailThread(std::shared_ptr<MailThread> thread); // nothing when there is one of that id
void CreateNewMailThread(Node entry);                      // nothing for what there is nothing to show of
void SortMailThreads();

// What a page of the servers holds, the next one or the only one. What can't be read is left out. Gives those of it
// that nobody has read and nobody will: the game has nothing to show of them.
std::vector<std::uint32_t> SetMailThreads(Node threads, bool loadMoreData);
void SetSystemMessages(Node messages);

// The oldest one that the client has, and all of that time: where the next page begins.
QString GetLastUpdatedAtDate();
std::vector<std::uint32_t> GetLastUpdatedThreadIds();
} // namespace Game

namespace Mail {
// The servers write a name of the list, or its place in it.
template<class Enum> Enum ReadName(Node json, std::initializer_list<const char *> names) {
    const std::string text = ConvertJson::ToUtf8(json);
    for (std::size_t value = 0; value < names.size(); ++value)
        if (text == names.begin()[value] || text == std::to_string(value)) return static_cast<Enum>(value);
    return Enum();
}
DateTime ReadDate(Node json); // a date, or the seconds since 1970
} // namespace Mail
