#include "messaging/mail/window/UIWindowMail.h"
#include "account/AccountEvents.h"
#include "account/PlayerAccount.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingDoors.h"
#include "messaging/MessagingEvents.h"
#include "messaging/MessagingRequests.h"
#include "messaging/mail/MailCommands.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

using namespace ScriptLocalization;

static const ScreenAsset asset("Window - Mail", "Client/Messaging/UIWindowMail.qml");

void MessagingDoors::OpenMail() { ScreenManager::Instance()->OpenScreen("Window - Mail"); }

namespace {

void LogMetric(const char *name, json::object parameters = {}) {
    parameters["tab"] = Game::NameOf(Game::Mail.SelectedMailCategory.value_or(MailCategory::None)).toStdString();
    RequestManager::LogMetric(name, std::move(parameters));
}

void ShowNotice(const QString &title, const QString &text) { UINotification::Show(title, text, "_empty"); }

} // namespace

void UIWindowMail::Awake() {
    _tabs->SetTabs({"mail", "attack_icon", "alliance_icon", "info", "star"});
    connect(_tabs, &TabsControl::chosen, this, [this](int tab) { SelectCategory(static_cast<MailCategory>(tab + 1)); });
    _backButton->SetButtonActions([this] { Back(); });
    _selectButton->SetButtonActions([this] {
        LogMetric("TapOnSelect");
        _listingView->SetSelecting(true);
    });
    _groupButton->SetButtonActions([this] {
        _listingView->SetGrouped(!_listingView->IsGrouped());
        LogMetric("TapOnSortReports", {{"threadsSorted", _listingView->IsGrouped()}});
    });
    _selectAllButton->SetButtonActions([this] {
        const bool all = !_listingView->IsEveryThreadSelected();
        _listingView->SelectAllThreads(all);
        LogMetric("TapOnSelectAll", {{"allThreadsSelected", all}});
    });
    const std::pair<Button *, void (UIWindowMail::*)()> actions[] = {{_markAsReadButton, &UIWindowMail::MarkAsRead},
                                                                     {_deleteButton, &UIWindowMail::Delete},
                                                                     {_favoriteButton, &UIWindowMail::AddToFavorites},
                                                                     {_blockButton, &UIWindowMail::BlockOrUnblock},
                                                                     {_leaveButton, &UIWindowMail::Leave}};
    for (const auto &[button, action] : actions) button->SetButtonActions([this, run = action] { (this->*run)(); });
    WhileAlive(_listingView->OnOpen.Subscribe([this](const Item &item) { LoadThread(item); }));
    WhileAlive(_listingView->OnChange.Subscribe([this] { SetControls(); }));
    WhileAlive(_conversationView->OnStep.Subscribe([this](int direction) { Step(direction); }));
    WhileAlive(_reportView->Header().OnStep.Subscribe([this](int direction) { Step(direction); }));
}

void MessagingDoors::OpenMail(MailCategory category, std::uint32_t id) {
    ScreenManager::Instance()->OpenScreen<UIWindowMail>(
        "Window - Mail", [category, id](UIWindowMail &mail) { mail.OpenWhenLoaded(category, id); });
}

void UIWindowMail::OpenWhenLoaded(MailCategory category, std::uint32_t id) {
    requested_ = {category, id};
    if (IsShown() && isVisible()) ShowRequested();
}

void UIWindowMail::ShowRequested() {
    _tabs->SetCurrent(static_cast<int>(requested_->first) - 1);
    SelectCategory(requested_->first);
}

void UIWindowMail::OnShow() {
    KeepFresh([this] { SetRedDotNotifications(); }, GameManager::UpdateUnreadThreads);
    KeepFresh([this] { SetControls(); }, GameManager::BlockUserEvent, GameManager::UnblockUserEvent);
    WhileActive(GameManager::OnNewSystemMessage.Subscribe([this] {
        if (Game::Mail.SelectedMailCategory == MailCategory::System) _listingView->AskAgainSoon();
    }));
    inbox_ = GameManager::UpdateInbox.Subscribe([this] {
        if (requested_) StartRoutine(IOpenRequested());
    });
    if (requested_) return ShowRequested();
    const int category = std::max(Game::GetMailCategoryWithMostUnreadThreads(), 1);
    _tabs->SetCurrent(category - 1);
    SelectCategory(static_cast<MailCategory>(category));
}

void UIWindowMail::OnHide() {
    inbox_.End();
    requested_.reset(); // otherwise the item would open with the window the next time
}

void UIWindowMail::SelectCategory(MailCategory category) {
    if (requested_ && requested_->first != category) requested_.reset(); // the player looks elsewhere
    Game::Mail.SelectedMailCategory = category;
    // Otherwise the previous category's threads could be mistaken for this one's, and deleted.
    Game::Mail.MailThreads.clear();
    Game::Mail.MailThreadSystemMessages.clear();
    Game::Mail.HasFirstPage = Game::Mail.HasOlderThreads = false;
    ShowListing();
    _listingView->Reset();
    _listingView->Ask();
}

void UIWindowMail::SetRedDotNotifications() {
    for (int category = 1; category <= Game::mailCategories; ++category)
        _tabs->SetBadge(category - 1, Game::CountUnreadMail(category));
}

// Begins when the first page of the category is loaded. After a busy night, the item may be on another one.
Routine<> UIWindowMail::IOpenRequested() {
    constexpr std::size_t most = 100; // threads to look through
    const auto [category, id] = *std::exchange(requested_, {});
    const auto &threads = Game::Mail.MailThreads;
    const auto find = [isMessage = category == MailCategory::System](std::uint32_t wanted) {
        return isMessage ? Item(Game::Mail.MailThreadSystemMessages.Get(wanted)) : Item(threads.Get(wanted));
    };
    while (id && !find(id) && Game::Mail.HasOlderThreads && threads.size() < most) {
        const std::size_t known = threads.size();
        co_await GameManager::MailGetOlderThreads();
        const bool hasFailed = threads.size() == known && Game::Mail.HasOlderThreads; // the player has been told
        if (hasFailed || category != Game::Mail.SelectedMailCategory || Game::Mail.Open || requested_) co_return;
    }
    _listingView->LoadView(); // the arrows lead through its rows, and it is about to be hidden
    if (const Item item = find(id))
        LoadThread(item);
    else if (id) // deleted since
        UINotification::ShowFailure(Notice(), DeleteMessageNotificationText());
}

void UIWindowMail::ShowListing() {
    Game::Mail.Open.reset();
    _conversationView->setVisible(false);
    _reportView->setVisible(false);
    _listingView->setVisible(true);
    SetControls();
}

void UIWindowMail::LoadThread(const Item &item) {
    Game::Mail.Open = item;
    const auto conversation = std::dynamic_pointer_cast<MailThreadConversation>(item);
    if (const auto message = std::dynamic_pointer_cast<MailThreadSystemMessage>(item)) {
        LogMetric("ReadSystemMessage",
                  {{"id", std::to_string(message->Id)}, {"timestamp", Utils::ToUnixTime(message->Timestamp)}});
        GameManager::MarkSystemMessageAsRead(message);
    }
    _listingView->setVisible(false);
    _conversationView->setVisible(conversation != nullptr);
    _reportView->setVisible(conversation == nullptr);
    if (conversation)
        _conversationView->SetConversation(conversation);
    else if (const auto group = std::dynamic_pointer_cast<MailThreadGroup>(item))
        _reportView->SetGroup(group);
    else
        _reportView->SetWindowContentType(item);
    if (const auto thread = std::dynamic_pointer_cast<MailThread>(item); thread && !conversation)
        GameManager::MarkThreadAsRead(thread);
    const bool hasOthers = std::ranges::any_of(ListedItems(), [&item](const Item &other) { return other != item; });
    _conversationView->EnableArrows(hasOthers);
    _reportView->Header().EnableArrows(hasOthers);
    SetControls();
}

// The list without headings. While hidden, it keeps its order, but also what has been deleted since.
std::vector<UIWindowMail::Item> UIWindowMail::ListedItems() const {
    std::vector<Item> items;
    for (const Item &row : _listingView->Rows()) {
        Item held;
        if (const auto thread = std::dynamic_pointer_cast<MailThread>(row))
            held = Game::Mail.MailThreads.Get(thread->ThreadId);
        else if (const auto message = std::dynamic_pointer_cast<MailThreadSystemMessage>(row))
            held = Game::Mail.MailThreadSystemMessages.Get(message->Id);
        if (held) items.push_back(held);
    }
    return items;
}

void UIWindowMail::Step(int direction) {
    LogMetric(direction < 0 ? "TapOnLeft" : "TapOnRight");
    const std::vector<Item> items = ListedItems();
    if (items.empty()) return;
    const auto size = std::ssize(items);
    const auto open = std::ranges::find(items, Game::Mail.Open) - items.begin();
    LoadThread(items[static_cast<std::size_t>(open == size ? 0 : (open + direction + size) % size)]);
}

void UIWindowMail::Back() {
    if (Game::Mail.Open) {
        RequestManager::LogMetric("TapOnBackMessage");
        ShowListing();
    } else {
        LogMetric("TapOnBackSelect");
        _listingView->SetSelecting(false);
    }
}

void UIWindowMail::SetControls() {
    const bool isListing = !Game::Mail.Open, isSelecting = isListing && _listingView->IsSelecting();
    const bool isReports = Game::Mail.SelectedMailCategory == MailCategory::Reports;
    const auto thread = std::dynamic_pointer_cast<MailThread>(Game::Mail.Open);
    const auto conversation = std::dynamic_pointer_cast<MailThreadConversation>(Game::Mail.Open);
    const bool isPlain = conversation && conversation->CanReplyToConversation();
    const auto *other = conversation ? conversation->GetMessageSender() : nullptr;
    const bool isBlocked = other && GameManager::CheckIfUserIsBlocked(other->Id);
    WaitTogether(QString("thread %1").arg(thread ? thread->ThreadId : 0),
                 {_deleteButton, _favoriteButton, _blockButton, _leaveButton});
    _backButton->setVisible(!isListing || isSelecting);
    const bool canChoose = isListing && !isSelecting && !Game::Mail.MailThreads.empty();
    _selectButton->setVisible(canChoose);
    _groupButton->setVisible(canChoose && isReports);
    _groupButton->setKind(_listingView->IsGrouped() ? Button::Gold : Button::Plain);
    _selectAllButton->setVisible(isSelecting);
    const bool hasSelection = isSelecting && !_listingView->GetAllSelectedThreads().empty();
    _selectAllButton->setKind(hasSelection && _listingView->IsEveryThreadSelected() ? Button::Gold : Button::Plain);
    _selectAllButton->setDimmed(isSelecting && !hasSelection && _listingView->IsEveryThreadSelected()); // none in sight
    _markAsReadButton->setVisible(isSelecting);
    _markAsReadButton->setDimmed(!hasSelection);
    _deleteButton->setVisible(isSelecting || thread);
    _deleteButton->setDimmed(isSelecting && !hasSelection);
    _favoriteButton->setVisible(thread && Game::Mail.SelectedMailCategory != MailCategory::Favorites
                                && thread->ThreadType != MailThread::ThreadTypeDefinition::Group);
    _blockButton->setVisible(isPlain && other && !conversation->IsAllianceConversation());
    _blockButton->setText(isBlocked ? UnblockUser() : BlockUser());
    _leaveButton->setVisible(isPlain && conversation->IsAllianceConversation());
}

void UIWindowMail::MarkAsRead() {
    LogMetric("TapOnMarkAsRead");
    const auto ids = _listingView->GetAllSelectedThreads();
    if (ids.empty()) return;
    Ask(this, _markAsReadButton, GameManager::MarkThreadsAsRead(ids), [this](Node) {
        _listingView->SetSelecting(false);
        ShowNotice(MarkAsReadMessageNotificationTitle(), MarkAsReadMessageNotificationText());
    });
}

void UIWindowMail::Delete() {
    const auto thread = std::dynamic_pointer_cast<MailThread>(Game::Mail.Open);
    const auto ids = thread ? std::vector{thread->ThreadId} : _listingView->GetAllSelectedThreads();
    if (ids.empty()) return;
    const auto act = [this, ids, isOne = thread != nullptr] {
        Ask(this, _deleteButton, RequestManager::DeleteMailThreads(ids), [this, ids, isOne](Node) {
            _listingView->SetSelecting(false);
            if (isOne)
                FinishThreads(ids, DeleteMessageNotificationTitle(), DeleteMessageNotificationText());
            else
                FinishThreads(ids, DeleteMultipleMessageNotificationTitle(), DeleteMultipleMessageNotificationText());
        });
    };
    const bool losesGift = std::ranges::any_of(ids, [](std::uint32_t id) {
        const auto held = Game::Mail.MailThreads.Get(id);
        return held && held->HasPendingGift();
    });
    if (losesGift)
        UIWindowGeneralPopup::Confirm(Warning(), DeleteMessageGiftsLost(), act);
    else
        act();
}

void UIWindowMail::AddToFavorites() {
    const auto thread = std::dynamic_pointer_cast<MailThread>(Game::Mail.Open);
    Ask(this, _favoriteButton, RequestManager::AddThreadToFavorites(thread->ThreadId), [this, thread](Node) {
        FinishThreads({thread->ThreadId}, FavoriteMessageNotificationTitle(), FavoriteMessageNotificationText());
    });
}

// The threads have left this list. Another one may be open by now, and stays so.
void UIWindowMail::FinishThreads(const std::vector<std::uint32_t> &ids, const QString &title, const QString &text) {
    constexpr std::size_t page = 10;
    auto &held = Game::Mail.MailThreads;
    const auto open = std::dynamic_pointer_cast<MailThread>(Game::Mail.Open);
    if (open && std::ranges::count(ids, open->ThreadId)) ShowListing();
    // Loading the list again would take away the older pages, and with them the player's place.
    std::size_t removed = 0;
    for (const std::uint32_t id : ids) removed += held.Remove(id);
    GameManager::RefreshInbox();
    if (removed < ids.size() || held.size() < page) _listingView->Ask();
    ShowNotice(title, text);
}

void UIWindowMail::BlockOrUnblock() {
    const auto conversation = std::dynamic_pointer_cast<MailThreadConversation>(Game::Mail.Open);
    const MailConversationMessageSender other = *conversation->GetMessageSender();
    const QString name = other.FullName();
    const bool isBlocked = GameManager::CheckIfUserIsBlocked(other.Id);
    const auto done = [name, isBlocked](Node) {
        ShowNotice(isBlocked ? UnBlockedUserNotificationTitle() : BlockedUserNotificationTitle(),
                   (isBlocked ? UnNlockedUserNotificationMessage() : BlockedUserNotificationMessage())
                       .replace("{PLAYER_NAME}", name));
    };
    const auto act = [this, other, isBlocked, done] {
        Ask(this, _blockButton,
            isBlocked ? GameManager::UnblockUser(other.Id)
                      : GameManager::BlockUser(other.Id, other.Name, other.AllianceAcronym),
            done);
    };
    UIWindowGeneralPopup::Confirm(
        isBlocked ? UnblockUserPopUpTitle() : ScriptLocalization::BlockUser(),
        isBlocked ? UnblockUserPopUpMessage() : BlockUserMessagePopUp().replace("{PLAYER_NAME}", name), act);
}

void UIWindowMail::Leave() {
    const auto conversation = std::dynamic_pointer_cast<MailThreadConversation>(Game::Mail.Open);
    const auto leave = [this, conversation] {
        Ask(this, _leaveButton, RequestManager::LeaveConversation(conversation->Id), [this, conversation](Node) {
            FinishThreads({conversation->ThreadId}, LeaveConversationMessageNotificationTitle(),
                          LeaveConversationMessageNotificationText());
        });
    };
    UIWindowGeneralPopup::Confirm(LeaveConversation(), LeaveConversationConfirmation(), leave);
}

#include "moc_UIWindowMail.cpp"
