#include "messaging/mail/MailThread.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingDoors.h"
#include "messaging/mail/MailConversation.h"
#include "messaging/mail/SystemMessages.h"
#include "ui/notices/UINotification.h"
#include <QDateTime>
#include <QTextDocumentFragment>

DateTime Mail::ReadDate(Node json) {
    if (const auto date = Utils::GetDateValue(json)) return *date;
    const QDateTime date = QDateTime::fromString(ConvertJson::ToString(json), Qt::ISODate); // without milliseconds
    return Utils::FromUnixTime(date.isValid() ? date.toSecsSinceEpoch() : ConvertJson::ToInt64(json));
}

QString Mail::WriteDate(DateTime date) {
    return QDateTime::fromSecsSinceEpoch(Utils::ToUnixTime(date), Qt::UTC).toString("MM/dd/yyyy HH:mm:ss '+00:00'");
}

using Mail::ReadDate, Mail::ReadEach, Mail::ReadName;

namespace {

using ReportType = MailThreadReport::ReportType;

constexpr std::pair<const char *, ReportType> reportTypes[] = {
    {"dailyAllianceResearch", ReportType::DailyAllianceResearch},
    {"weeklyAllianceResearch", ReportType::WeeklyAllianceResearch},
    {"allianceGiftLevel", ReportType::AllianceGiftLevel},
    {"rally", ReportType::RallyPlayer},
    {"attack", ReportType::Attack},
    {"scout", ReportType::Scout},
    {"monsterAttack", ReportType::MonsterAttack},
    {"acceptedInvite", ReportType::AcceptedInvite},
    {"kingTax", ReportType::KingTax},
    {"kingdomPassExpired", ReportType::KingdomPassExpired},
    {"shieldDeactivated", ReportType::ShieldDeactivated},
    {"shopEventExchange", ReportType::ShopEventExchange},
    {"shopEventRewards", ReportType::ShopEventReward},
    {"staminaRefund", ReportType::StaminaRefund},
    {"purchase", ReportType::PurchasePack},
    {"supplyExpired", ReportType::SupplyExpired},
    {"trade", ReportType::Trade},
    {"unlockedAllianceResearch", ReportType::UnlockAllianceResearch},
    {"avaEvent", ReportType::AvAMatchmaking},
    {"activatedAllianceExpertise", ReportType::ActivatedAllianceExpertise},
    {"pendingBuyForAFriend", ReportType::PendingBuyForAFriend},
    {"buyForAFriendResult", ReportType::BuyForAFriendResult},
    {"buyerBuyForAFriend", ReportType::BuyForAFriendResult},
};

ReportType ReadReportType(Node json) {
    const std::string text = ConvertJson::ToUtf8(json["type"]);
    if (text == "rally" && ReadName<int>(json["details"]["targetType"], {"Gathering", "Wonder", "Player", "Fort"}) == 3)
        return ReportType::RallyFort;
    const auto known = std::find_if(std::begin(reportTypes), std::end(reportTypes),
                                    [&text](const auto &row) { return text == row.first; });
    return known == std::end(reportTypes) ? ReportType::None : known->second;
}

} // namespace

MailThread::MailThread(Node entry) {
    Fields{entry}("threadId", ThreadId);
    Id = ConvertJson::ToUInt32(entry["id"] ? entry["id"] : entry["itemId"]);
    ThreadCategory = Game::ReadMailCategory(entry["threadType"]); // the servers' threadType is our category
    ThreadType = ReadName<ThreadTypeDefinition>(entry["itemType"], {"", "Conversation", "Report", "Group"});
    UpdatedAt = ReadDate(entry["updatedAt"]);
    ReadAt = ReadDate(entry["readAt"]);
    IsRead = ConvertJson::ToUtf8(entry["status"]) == "read";
}

void MailThread::SetRead() {
    IsRead = true;
    ReadAt = std::max(Game::ServerNow(), UpdatedAt);
}

QString MailThread::UpdatedAtString() const { return Utils::FormatTimeToLocal(UpdatedAt); }

QString MailThread::WithoutMarkup(const QString &text) { return QTextDocumentFragment::fromHtml(text).toPlainText(); }

std::function<void()> MailThread::Door() const {
    return [category = ThreadCategory, id = ThreadId] { MessagingDoors::OpenMail(category, id); };
}

void MailThread::ShowNews(const QString &title, const QString &text, const QString &icon) const {
    UINotification::Show(
        {.title = WithoutMarkup(title), .description = WithoutMarkup(text), .iconName = icon, .open = Door()});
}

MailThreadReport::MailThreadReport(Node entry)
    : MailThread(entry)
    , ServerType(ConvertJson::ToString(entry["type"]))
    , ClientType(ReadReportType(entry)) {}

MailThreadGroup::MailThreadGroup(Node entry) : MailThread(entry) {
    GroupType = ReadName<GroupTypeDefinition>(entry["itemId"], {"", "Gather", "Trade"});
    SetGroupReportsList(entry["details"]);
}

QString MailThreadGroup::GetTitle() const {
    return GroupType == GroupTypeDefinition::Trade ? ScriptLocalization::TradeReportTitle()
                                                   : ScriptLocalization::ResourceGatheringReportTitle();
}

QString MailThreadGroup::GetSubtitle() const {
    return GroupType == GroupTypeDefinition::Trade ? ScriptLocalization::TradeReportSubTitle()
                                                   : ScriptLocalization::MarchReturnGatherReportInsideText();
}

void MailThreadGroup::SetRead() {
    MailThread::SetRead();
    for (ReportGroup &report : Reports) report.IsRead = true;
}

void MailThreadGroup::SetGroupReportsList(Node reports) {
    if (GroupType == GroupTypeDefinition::None) return;
    ForEach(reports, [this](Node json) {
        const std::uint32_t id = ConvertJson::ToUInt32(json["id"]);
        if (std::ranges::find(Reports, id, &ReportGroup::Id) != Reports.end()) return;
        const DateTime written = ReadDate(json["timestamp"]);
        Reports.push_back({id, written, ReadAt >= written, Copy(json["details"])});
    });
    if (Reports.empty()) return;
    std::ranges::stable_sort(Reports, std::greater(), &ReportGroup::Timestamp);
    IsRead = Reports.front().IsRead;
    UpdatedAt = Reports.front().Timestamp;
}

namespace Game {

void AddNewMailThread(std::shared_ptr<MailThread> thread) {
    const std::uint32_t id = thread->ThreadId;
    if (!Game::Mail.MailThreads.Contains(id)) Game::Mail.MailThreads.Add(id, std::move(thread));
}

static std::map<ReportType, ReadReport> &Payloads() {
    static std::map<ReportType, ReadReport> payloads;
    return payloads;
}

void AddReportPayload(ReportType type, ReadReport read) { Payloads()[type] = read; }

std::shared_ptr<MailThreadReport> MakeReport(Node entry) {
    const auto payload = Payloads().find(ReadReportType(entry));
    return payload == Payloads().end() ? nullptr : payload->second(entry);
}

void CreateNewMailThread(Node entry) {
    using Type = MailThread::ThreadTypeDefinition;
    const Type type = MailThread(entry).ThreadType;
    if (type == Type::Conversation) {
        if (auto thread = std::make_shared<MailThreadConversation>(entry); !thread->Subject.isEmpty())
            AddNewMailThread(std::move(thread));
    } else if (type == Type::Group) {
        if (auto thread = std::make_shared<MailThreadGroup>(entry); !thread->Reports.empty())
            AddNewMailThread(std::move(thread));
    } else if (type == Type::Report) {
        // Trades have no class: they come in groups.
        if (auto report = MakeReport(entry)) AddNewMailThread(std::move(report));
    }
}

static void Sort(auto &mail, auto time) {
    auto entries = std::exchange(mail, {});
    std::ranges::stable_sort(entries, std::greater(), [&](const auto &entry) { return (*entry.second).*time; });
    for (auto &[id, entry] : entries) mail.Add(id, std::move(entry));
}

void SortMailThreads() { Sort(Game::Mail.MailThreads, &MailThread::UpdatedAt); }

// What the player is reading stays the same object, so that its view gets the news.
template<class Entry> static void KeepOpen(auto &mail, std::uint32_t Entry::*id) {
    const auto open = std::dynamic_pointer_cast<Entry>(Game::Mail.Open);
    if (auto *held = open ? mail.Find((*open).*id) : nullptr) *held = open;
}

std::vector<std::uint32_t> SetMailThreads(Node threads, bool loadMoreData) {
    constexpr std::size_t pageSize = 10;
    auto &held = Game::Mail.MailThreads;
    auto &unreadable = Game::Mail.UnreadableThreads;
    if (!loadMoreData) {
        held.clear();
        unreadable.clear();
    }
    const std::size_t before = held.size() + unreadable.size();
    ReadEach(threads, CreateNewMailThread);
    KeepOpen(held, &MailThread::ThreadId);
    std::vector<std::uint32_t> unread;
    ReadEach(threads, [&](Node entry) {
        const MailThread thread(entry);
        if (held.Contains(thread.ThreadId)) return;
        if (thread.UpdatedAt > DateTime()) unreadable[thread.ThreadId] = thread.UpdatedAt;
        if (!thread.IsRead) unread.push_back(thread.ThreadId);
    });
    Game::Mail.HasFirstPage = true;
    Game::Mail.HasOlderThreads = before + threads.Size() >= pageSize && held.size() + unreadable.size() > before;
    SortMailThreads();
    return unread;
}

void SetSystemMessages(Node messages) {
    auto &held = Game::Mail.MailThreadSystemMessages;
    held.clear();
    ReadEach(messages, [&](Node entry) {
        auto message = std::make_shared<MailThreadSystemMessage>(entry);
        if (!message->IsExpired && !held.Contains(message->Id)) held.Add(message->Id, std::move(message));
    });
    KeepOpen(held, &MailThreadSystemMessage::Id);
    Sort(held, &MailThreadSystemMessage::Timestamp);
}

static std::optional<DateTime> OldestUpdate() {
    std::optional<DateTime> oldest;
    if (!Game::Mail.MailThreads.empty()) oldest = std::prev(Game::Mail.MailThreads.end())->second->UpdatedAt;
    for (const auto &[id, updated] : Game::Mail.UnreadableThreads) oldest = std::min(oldest.value_or(updated), updated);
    return oldest;
}

QString GetLastUpdatedAtDate() {
    const auto last = OldestUpdate();
    return last ? Mail::WriteDate(*last) : QString();
}

std::vector<std::uint32_t> GetLastUpdatedThreadIds() {
    const auto last = OldestUpdate();
    std::vector<std::uint32_t> ids;
    for (const auto &[id, thread] : Game::Mail.MailThreads)
        if (thread->UpdatedAt == last) ids.push_back(id);
    for (const auto &[id, updated] : Game::Mail.UnreadableThreads)
        if (updated == last) ids.push_back(id);
    return ids;
}

} // namespace Game
