#include "account/services/UIGoldMineWindow.h"
#include "account/AccountDefinitions.h"
#include "account/AccountDoors.h"
#include "account/AccountEvents.h"
#include "account/AccountManager.h"
#include "account/AccountRequests.h"
#include "account/PlayerAccount.h"
#include "account/signin/LinkedAccounts.h"
#include "city/City.h"
#include "city/buildings/BuildingContent.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

static const BuildingContent content(BuildingContentType::GoldMine, "Client/Account/UIGoldMineWindow.qml");

static constexpr char order[] = "gold for friends"; // for all at once; the order for a single friend is a part of it
static constexpr int goldOfGift = 10;
static constexpr auto betweenGifts = std::chrono::hours(24); // to the same friend

static bool IsLive(const FBGoldReceived &gift) { return !gift.IsCollected && gift.ExpireTime > Game::ServerNow(); }

bool UIGoldMineWindow::Friend::CanReceive() const { return GiftAgainAt <= Game::ServerNow(); }

void UIGoldMineWindow::Awake() {
    connect(_tabs, &TabsControl::chosen, this, [this] {
        Show();
        ReturnToStart(*_list);
    });
    _connectButton->SetButtonActions(AccountDoors::ConnectFacebook);
    _collectAllButton->SetButtonActions([this] { CollectAll(); });
    _giftAllButton->SetButtonActions([this] {
        std::vector<QString> ids;
        for (const Friend &one : friends_)
            if (one.CanReceive()) ids.push_back(one.UserId);
        Send(_giftAllButton, std::move(ids));
    });
    WaitTogether(order, {_giftAllButton});
}

void UIGoldMineWindow::OnEnable() {
    _tabs->SetTabs({Texts::CollectGiftsTitle(), Texts::GiftYourFriends()});
    _tabs->SetCurrent(Collect);
    areFriendsKnown_ = false;
    KeepFresh([this] { Refresh(); }, GameManager::OnUpdateFacebookConnect);
    WhileActive(GameManager::UpdateFriendsGold.Subscribe([this] { Show(); }));
}

void UIGoldMineWindow::Refresh() {
    _note->SetEmpty(AccountManager::IsFbAuthenticated);
    Show();
    if (AccountManager::IsFbAuthenticated && !areFriendsKnown_)
        _note->Ask([this] { return ILoadFriends(this); }, [this](Node) { return _list->RowCount() > 0; });
}

// The friends come from Facebook, and the times when they can be sent gold again from the servers.
Routine<Response> UIGoldMineWindow::ILoadFriends(QPointer<UIGoldMineWindow> window) {
    if (co_await GameManager::CallFBLogin() != SignInService::Outcome::SignedIn) co_return Response();
    const auto people = co_await SignIn::Facebook.Friends();
    const Response sent = co_await RequestManager::RequestGoldSent();
    if (window && sent.IsOk()) window->SetFriends(people, sent.Message()["goldSent"]);
    co_return sent;
}

void UIGoldMineWindow::SetFriends(const std::vector<SignInService::Person> &people, Node goldSent) {
    std::map<QString, int> timeLeft;
    ForEach(goldSent, [&timeLeft](Node entry) {
        timeLeft[ConvertJson::ToString(entry["receiverId"])] = ConvertJson::ToInt32(entry["timeLeft"]);
    });
    friends_.clear();
    for (const SignInService::Person &person : people)
        friends_.push_back({person.userId, person.name, person.picture,
                            Game::ServerNow() + std::chrono::seconds(timeLeft[person.userId])});
    std::ranges::stable_sort(friends_, {},
                             [](const Friend &one) { return std::pair(!one.CanReceive(), one.Name.toLower()); });
    areFriendsKnown_ = true;
    Show();
}

UIGoldMineWindow::Friend UIGoldMineWindow::Find(const QString &userId) const {
    const auto known = std::ranges::find(friends_, userId, &Friend::UserId);
    return known == friends_.end() ? Friend{userId, {}, {}, {}} : *known;
}

void UIGoldMineWindow::Show() {
    const bool isLinked = AccountManager::IsFbAuthenticated, isGift = _tabs->Current() == Gift;
    _connectButton->setVisible(!isLinked);
    _collectAllButton->setVisible(isLinked && !isGift);
    _giftAllButton->setVisible(isLinked && isGift);
    _collectLimit->setVisible(isLinked && !isGift);
    const std::uint32_t reward = Game::GoldRewardInvite; // 0 if a new friend brings no gold
    if (!isLinked) {
        _description->setText(reward ? Texts::GoldMineConnectFB().replace("{GOLD_AMOUNT}", Utils::FormatGold(reward))
                                     : Texts::GoldMineBuildingTip());
        _list->Fill<UIGoldMineRow>(0, [](UIGoldMineRow &, int) {});
    } else if (isGift) {
        _description->setText(reward
                                  ? Texts::GoldMineInviteFriend().replace("{GOLD_AMOUNT}", Utils::FormatNumber(reward))
                                  : Texts::GoldMineBuildingTip());
        ShowFriends();
    } else {
        ShowGifts();
    }
    if (areFriendsKnown_) _note->SetEmpty(_list->RowCount() == 0);
}

void UIGoldMineWindow::ShowFriends() {
    _giftAllButton->setEnabled(std::ranges::any_of(friends_, &Friend::CanReceive));
    _list->Fill<UIGoldMineRow>(areFriendsKnown_ ? friends_.size() : 0, [this](UIGoldMineRow &row, int i) {
        const Friend &receiver = friends_[static_cast<std::size_t>(i)];
        row.SetFriend(
            receiver, [this, id = receiver.UserId](Button *button) { Send(button, {id}); }, [this] { Show(); });
    });
}

void UIGoldMineWindow::ShowGifts() {
    const int limit = static_cast<int>(Game::GoldCollectLimit()), collected = Game::Account.FBGoldCollectedCount;
    std::vector<FBGoldReceived> gifts;
    std::ranges::copy_if(Game::Account.fbGoldReceived, std::back_inserter(gifts), IsLive);
    _collectLimit->setText(QString("%1: %2 / %3").arg(Texts::GoldGiftCollected()).arg(collected).arg(limit));
    _description->setText(!Game::HasBuilding(BuildingsTypes::GOLD_MINE) ? Texts::NoGoldMine()
                          : collected >= limit                          ? Texts::GiftsCollectedLimit()
                                                                        : Texts::CollectGiftsInfoTip());
    _collectAllButton->setEnabled(Game::HasBuilding(BuildingsTypes::GOLD_MINE) && collected < limit && !gifts.empty());
    const std::size_t count = areFriendsKnown_ ? gifts.size() : 0;
    _list->Fill<UIGoldMineRow>(count, [this, gifts = std::move(gifts)](UIGoldMineRow &row, int i) {
        const FBGoldReceived &gift = gifts[static_cast<std::size_t>(i)];
        row.SetGift(Find(gift.SenderId), gift.ExpireTime, [this] { Show(); });
    });
}

static Routine<Response> SendGold(std::vector<QString> ids) {
    const Response response = co_await RequestManager::SendGold(ids, Game::FacebookUserName);
    if (!response.IsRefused()) co_return response;
    UINotification::ShowFailure(Texts::Error(), Texts::GoldMineErrorMessage());
    co_return Response::Repeated(); // the player has been told already
}

void UIGoldMineWindow::Send(Button *button, std::vector<QString> ids) {
    Ask(this, button, SendGold(ids), [this, ids](Node) {
        for (Friend &one : friends_)
            if (std::ranges::count(ids, one.UserId)) one.GiftAgainAt = Game::ServerNow() + betweenGifts;
        const QString name = ids.size() == 1 ? Find(ids[0]).Name : QString();
        if (!name.isEmpty())
            UINotification::Show(Texts::GoldGiftSentNotificationTitle(),
                                 Texts::GoldGiftSentNotificationMessage().replace("{FRIEND_NAME}", name), "gold_l");
        else
            UINotification::Show(Texts::GoldGiftSentNotificationsTitle(), Texts::GoldGiftSentNotificationsMessage(),
                                 "gold_l");
        Show();
    });
}

static Routine<Response> CollectGoldReceived() {
    const Response response = co_await RequestManager::CollectGoldReceived();
    if (!response.IsOk()) co_return response;
    const int count = ConvertJson::ToInt32(response.Message()["collectCount"]);
    Game::Account.FBGoldCollectedCount += count;
    int left = count; // the oldest first
    std::erase_if(Game::Account.fbGoldReceived,
                  [&left](const FBGoldReceived &gift) { return IsLive(gift) && left-- > 0; });
    UINotification::Show(Texts::GoldGiftsCollectedTitle(),
                         Texts::GoldGiftsCollectedMessage() + " " + Utils::FormatGold(count * goldOfGift), "gold_l");
    GameManager::UpdateFriendsGold();
    co_return response;
}

void UIGoldMineWindow::CollectAll() {
    Ask(this, _collectAllButton, CollectGoldReceived(), [this](Node) {
        _tabs->SetCurrent(Gift); // suggests sending something back
        Show();
    });
}

void UIGoldMineRow::SetFace(const QString &face) {
    if (std::exchange(face_, face) != face) faceChanged();
}

void UIGoldMineRow::SetFriend(const UIGoldMineWindow::Friend &receiver, std::function<void(Button *)> send,
                              std::function<void()> atEnd) {
    const bool canReceive = receiver.CanReceive();
    SetFace(receiver.Face);
    _title->setText(receiver.Name);
    _giftButton->setVisible(canReceive);
    _giftButton->SetButtonActions([this, send = std::move(send)] { send(_giftButton); });
    WaitTogether(QString("%1/%2").arg(order, receiver.UserId), {_giftButton});
    if (canReceive) return _status->Stop();
    _status->CountTo(receiver.GiftAgainAt, std::move(atEnd),
                     [](int seconds) { return Texts::GiftAgainIn() + " " + Utils::FormatTime(seconds); });
}

void UIGoldMineRow::SetGift(const UIGoldMineWindow::Friend &sender, DateTime expireTime, std::function<void()> atEnd) {
    SetFace(sender.Face);
    _title->setText(sender.Name.isEmpty() ? Texts::GoldGiftReceivedTitle()
                                          : Texts::FriendSentGold().replace("{FRIEND_NAME}", sender.Name));
    _giftButton->setVisible(false);
    _status->CountTo(expireTime, std::move(atEnd),
                     [](int seconds) { return Texts::ExpiresIn() + ": " + Utils::FormatTime(seconds); });
}

#include "moc_UIGoldMineWindow.cpp"
