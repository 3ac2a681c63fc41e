#include "messaging/mail/window/UIMailListingView.h"
#include "core/utils/Enums.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingEvents.h"
#include "messaging/mail/MailCommands.h"
#include "messaging/reports/messages/UIReportComponentMessage.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/User.h"
#include <ranges>

using HeaderType = MailThreadHeader::HeaderTypeDefinition;

constexpr std::size_t fullView = 7; // rows

QString MailThreadHeader::GetTitle() const {
    using namespace ScriptLocalization;
    constexpr QString (*titles[])() = {MessageSystemGroupPvP, MessageSystemGroupPvE, MessageSystemGroupScout,
                                       MessageSystemGroupOther};
    return titles[static_cast<int>(HeaderType)]();
}

HeaderType MailThreadHeader::TypeOf(const MailThread &thread) {
    using enum MailThreadReport::ReportType;
    const auto *report = dynamic_cast<const MailThreadReport *>(&thread);
    switch (report ? report->ClientType : None) {
    case RallyPlayer:
    case Attack:
        return HeaderType::PvP;
    case RallyFort:
    case MonsterAttack:
        return HeaderType::PvE;
    case Scout:
        return HeaderType::Scout;
    default:
        return HeaderType::Other;
    }
}

void UIMailListing::Set(const MailThreadData &data, bool isSelecting, std::function<void()> onClick) {
    _button->SetButtonActions(std::move(onClick));
    isThread_ = true;
    isExpanded_ = isRead_ = isSelecting_ = isSelected_ = hasGift_ = hasNotification_ = false;
    for (Label *label : {_title, _subtitle, _date, _count}) label->setText({});
    _icon->setSprite({});
    if (const auto *thread = dynamic_cast<const MailThread *>(&data)) {
        isSelecting_ = isSelecting;
        SetAsThread(*thread);
    } else if (const auto *message = dynamic_cast<const MailThreadSystemMessage *>(&data)) {
        SetAsSystemMessage(*message);
    } else if (const auto *header = dynamic_cast<const MailThreadHeader *>(&data)) {
        isThread_ = false;
        isExpanded_ = header->IsExpanded;
        _title->setText(header->GetTitle());
    } else {
        isRead_ = true;
        _title->setText(Game::Mail.HasOlderThreads ? ScriptLocalization::MessageSystemSwipeUp()
                                                   : ScriptLocalization::InventoryEmpty());
    }
    emit changed();
}

void UIMailListing::SetAsThread(const MailThread &thread) {
    isRead_ = thread.IsRead;
    isSelected_ = thread.IsSelected;
    _title->setText(thread.GetTitle());
    _subtitle->setText(thread.GetSubtitle());
    _date->setText(thread.UpdatedAtString());
    if (const auto *report = dynamic_cast<const MailThreadReport *>(&thread)) {
        _title->setText(report->GetListTitle());
        const QString icon = report->GetListIcon();
        _icon->setSprite(!icon.isEmpty()                      ? icon
                         : !report->GetIconSprite().isEmpty() ? report->GetIconSprite()
                                                              : "copy");
    } else if (const auto *group = dynamic_cast<const MailThreadGroup *>(&thread)) {
        const bool isTrade = group->GroupType == MailThreadGroup::GroupTypeDefinition::Trade;
        _icon->setSprite(isTrade ? "alliance_trade_resources" : "gather_icon");
        if (group->Reports.size() > 1) _count->setText(Utils::FormatNumber(group->Reports.size()));
    } else if (const auto *conversation = dynamic_cast<const MailThreadConversation *>(&thread)) {
        if (conversation->Messages.empty()) return;
        _icon->setSprite(conversation->IsAllianceConversation() ? "alliance_icon"
                                                                : conversation->Messages.back().Sender.Portrait());
        const QString all = Utils::FormatNumber(conversation->CountMessages());
        const int unread = conversation->GetUnreadMessagesCount();
        _count->setText(unread < 1 ? all
                                   : Label::Marked("<color=#CC0000>{UNREAD}</color>/" + all,
                                                   {{"{UNREAD}", Utils::FormatNumber(unread)}}));
    }
}

void UIMailListing::SetAsSystemMessage(const MailThreadSystemMessage &message) {
    isRead_ = message.IsRead;
    hasGift_ = !message.Items.empty() && !message.IsRewardClaimed;
    hasNotification_ = UIReportComponentMessage::HasNotification(message);
    _icon->setSprite(Game::m_User->GetAdvisorSprite());
    _title->setText(message.GetTitle().toHtmlEscaped());
    _date->setText(Utils::FormatTimeToLocal(message.Timestamp));
}

void UIMailListingView::Awake() {
    LoadOnPull(
        *_list, ScrollEnd::Bottom, [] { return Game::Mail.HasOlderThreads; }, [this] { return LoadOlder(); });
}

void UIMailListingView::Ask() {
    _note->Ask(GameManager::MailGetThreads, [this](Node) {
        selectsOlder_ = false; // the new threads aren't selected
        return !ThreadListData.empty();
    });
}

void UIMailListingView::OnEnable() {
    KeepFresh([this] { LoadView(); }, GameManager::UpdateInbox);
}

void UIMailListingView::Reset() {
    isGrouped_ = isSelecting_ = selectsOlder_ = false;
    expanded_.reset();
    LoadView();
    ReturnToStart(*_list);
}

Routine<> UIMailListingView::LoadOlder() {
    const auto type = expanded_;
    const auto &threads = Game::Mail.MailThreads;
    const auto countRows = [&] {
        return std::ranges::count_if(
            threads, [&](const auto &entry) { return MailThreadHeader::TypeOf(*entry.second) == type; });
    };
    const auto rows = countRows();
    std::size_t known = 0;
    int pages = 10; // for one pull, as hundreds of reports in a row may be of other kinds, or are to be deleted
    do {
        known = threads.size();
        co_await GameManager::MailGetOlderThreads();
        if (selectsOlder_) {
            for (const auto &[id, thread] : threads | std::views::drop(known)) thread->IsSelected = true;
            _list->Refresh();
            OnChange();
        }
    } while (--pages > 0 && type == expanded_ && isVisible() && (selectsOlder_ || (type && countRows() == rows))
             && threads.size() > known && Game::Mail.HasOlderThreads);
}

// Headings are new each time.
static std::size_t KeyOf(const UIMailListingView::Row &row) {
    const auto *heading = dynamic_cast<const MailThreadHeader *>(row.get());
    return heading ? static_cast<std::size_t>(heading->HeaderType) : qHash(row.get());
}

void UIMailListingView::LoadView() {
    ThreadListData.clear();
    const auto &threads = Game::Mail.MailThreads;
    if (!isGrouped_) {
        for (const auto &[id, message] : Game::Mail.MailThreadSystemMessages) ThreadListData.push_back(message);
        for (const auto &[id, thread] : threads) ThreadListData.push_back(thread);
    } else {
        for (const HeaderType type : {HeaderType::PvP, HeaderType::PvE, HeaderType::Scout, HeaderType::Other}) {
            const bool isExpanded = type == expanded_;
            ThreadListData.push_back(std::make_shared<MailThreadHeader>(type, isExpanded));
            if (!isExpanded) continue;
            const std::size_t heading = ThreadListData.size();
            for (const auto &[id, thread] : threads)
                if (MailThreadHeader::TypeOf(*thread) == type) ThreadListData.push_back(thread);
            if (ThreadListData.size() == heading) ThreadListData.push_back(std::make_shared<MailThreadInfo>());
        }
    }
    _list->Fill<UIMailListing>(KeysOf(ThreadListData, KeyOf), [this](UIMailListing &row, int index) {
        const Row data = ThreadListData[static_cast<std::size_t>(index)];
        row.Set(*data, isSelecting_, [this, data] { OnClick(data); });
    });
    _note->SetEmpty(ThreadListData.empty());
    OnChange();
}

void UIMailListingView::OnClick(const Row &row) {
    if (const auto header = std::dynamic_pointer_cast<MailThreadHeader>(row)) {
        RequestManager::LogMetric(
            "TapOnSortReports",
            {{"category", Extensions::NameOf(header->HeaderType).toStdString()}, {"isExpanded", !header->IsExpanded}});
        return Expand(header->IsExpanded ? std::nullopt : std::optional(header->HeaderType));
    }
    const auto thread = std::dynamic_pointer_cast<MailThread>(row);
    if (thread && isSelecting_) {
        thread->IsSelected = !thread->IsSelected;
        selectsOlder_ = false;
        _list->Refresh();
        OnChange();
    } else if (!std::dynamic_pointer_cast<MailThreadInfo>(row)) {
        OnOpen(row);
    }
}

void UIMailListingView::Expand(std::optional<HeaderType> type) {
    expanded_ = type;
    Deselect();
    LoadView();
    ReturnToStart(*_list);
    // With so few rows the player can't tell whether there are more.
    if (type && ThreadListData.size() < 4 + fullView && Game::Mail.HasOlderThreads)
        StartRoutine(GameManager::MailGetOlderThreads());
}

void UIMailListingView::SetGrouped(bool isGrouped) {
    isGrouped_ = isGrouped;
    expanded_.reset();
    Deselect();
    LoadView();
    ReturnToStart(*_list);
}

// Also what is below folded headings.
void UIMailListingView::Deselect() {
    selectsOlder_ = false;
    for (const auto &[id, thread] : Game::Mail.MailThreads) thread->IsSelected = false;
}

void UIMailListingView::SetSelecting(bool isSelecting) {
    isSelecting_ = isSelecting;
    Deselect();
    _list->Refresh();
    OnChange();
}

void UIMailListingView::SelectAllThreads(bool selected) {
    selectsOlder_ = selected;
    for (const Row &row : ThreadListData)
        if (const auto thread = std::dynamic_pointer_cast<MailThread>(row)) thread->IsSelected = selected;
    _list->Refresh();
    OnChange();
}

std::vector<std::uint32_t> UIMailListingView::GetAllSelectedThreads() const {
    std::vector<std::uint32_t> ids;
    for (const Row &row : ThreadListData)
        if (const auto thread = std::dynamic_pointer_cast<MailThread>(row); thread && thread->IsSelected)
            ids.push_back(thread->ThreadId);
    return ids;
}

bool UIMailListingView::IsEveryThreadSelected() const {
    return std::ranges::all_of(ThreadListData, [](const Row &row) {
        const auto thread = std::dynamic_pointer_cast<MailThread>(row);
        return !thread || thread->IsSelected;
    });
}

#include "moc_UIMailListingView.cpp"
