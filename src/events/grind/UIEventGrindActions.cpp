#include "events/grind/UIEventGrindActions.h"
#include "core/ChangeEvents.h"
#include "items/ItemCommands.h"
#include "items/ItemEvents.h"
#include "items/ItemRewards.h"
#include "items/ItemsHandler.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "platform/Tween.h"
#include "store/Spending.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

static const EventContent content(EventType::Grind, "Client/Events/UIEventGrindActions.qml");

namespace Texts = ScriptLocalization;

static bool IsAlliance(const GameEvent &event) { return event.GameEventScope == GameEvent::EventScope::AllianceEvent; }

// Some seasons have their own button caption; the others show `other`.
static QString ActionName(const GameEvent &event, const QString &action, const QString &other) {
    const QString text = SeasonText("Grind", event.EventTheme, action + "ButtonTitle");
    return text.isEmpty() ? other : text;
}

static bool CanUseTokens(const GameEvent &event, const GameEventComponent &details) {
    return !details.HasGotAllRewards() && event.State() != GameEvent::EventState::Announced;
}

// How many more tokens bring something, if each of them only counts towards the next level.
static std::int64_t UsefulTokens(const GameEvent &event, const GameEventComponent &details) {
    const bool bringsMore = !event.RewardItems.empty() || !details.TopPrizes.empty();
    if (bringsMore || details.Rewards.empty() || event.SpendTokenPoints <= 0)
        return std::numeric_limits<std::int64_t>::max();
    const auto missing = static_cast<double>(details.Rewards.back().PointsNeeded - details.Points);
    return std::llround(std::ceil(missing / static_cast<double>(event.SpendTokenPoints)));
}

const GameEventComponent *UIEventGrindActions::Details(const GameEvent &event) const {
    const auto &details = IsAlliance(event) ? event.AllianceDetails : event.SoloDetails;
    return details ? &*details : nullptr;
}

void UIEventGrindActions::Awake() {
    _feedButton->SetButtonActions(
        [this] {
            canFeedMany_ = true;
            Feed(1);
        },
        [this] { ExplainWhyNot(false); });
    _buyButton->SetButtonActions(
        [this] {
            canBuyMany_ = true;
            Buy(1);
        },
        [this] { ExplainWhyNot(true); });
}

void UIEventGrindActions::OnEnable() {
    canFeedMany_ = canBuyMany_ = false;
    lastEventPoints_ = -1;
    _critText->setVisible(false);
    WhileActive([this] { SetButtons(); }, GameManager::OnRefreshPlayerItems, GameManager::UpdateGoldAmount);
    WhileActive(UINotification::FailureShown.Subscribe([this] { unshownTokens_ = 0; }));
    WhileActive(GameManager::OnRefreshPlayerItemsList.Subscribe(
        [this](const std::vector<QString> &items) { ShowNewRewards(items); }));
}

void UIEventGrindActions::Set(const GameEvent &event) {
    eventId_ = event.Id;
    WaitTogether(QString("tokens for event %1").arg(event.Id),
                 {_feedButton, _multipleFeedButton, _buyButton, _multipleBuyButton});
    const GameEventComponent *details = Details(event);
    if (!details) return;
    _eventIcon->setGray(event.State() == GameEvent::EventState::Finished && event.EventTheme != EventTheme::gettysburg);
    SetLevel(event, *details);
    SetButtons();
    ItemRewards::Show(*_rewards, event.RewardItems);
    if (lastEventPoints_ >= 0 && details->Points > lastEventPoints_)
        ShowPointsGained(details->Points - lastEventPoints_, event.SpendTokenPoints);
    lastEventPoints_ = details->Points;
}

void UIEventGrindActions::SetLevel(const GameEvent &event, const GameEventComponent &details) {
    const auto &prizes = details.Rewards;
    if (prizes.empty()) return;
    const auto step = static_cast<std::size_t>(details.GetCurrentRewardStep());
    const std::int64_t from = step > 0 ? prizes[step - 1].PointsNeeded : 0, length = prizes[step].PointsNeeded - from,
                       gone = std::min(details.Points - from, length);
    const std::size_t level = step + (details.Points >= prizes[step].PointsNeeded ? 1 : 0);
    _levelText->setText(QString("%1: %2/%3").arg(Texts::Level()).arg(level).arg(prizes.size()));
    _levelSlider->ShowProgress(static_cast<std::size_t>(event.Id), static_cast<int>(step),
                               length > 0 ? static_cast<double>(gone) / static_cast<double>(length) : 1);
    _levelPointsText->setText(Utils::FormatOutOf(gone, length));
    constexpr std::size_t from2 = 6, from3 = 12, from4 = 18, from5 = 25;
    const int picture = level < from2 ? 1 : level < from3 ? 2 : level < from4 ? 3 : level < from5 ? 4 : 5;
    const QString sprite =
        QString("event-icon-Grind-%1-lvl%2").arg(TermOf(event.EventTheme).toLower(), QString::number(picture));
    if (lastEventPoints_ >= 0 && details.Points > lastEventPoints_ && _eventIcon->sprite() != sprite) _glory->Shine();
    _eventIcon->setSprite(sprite);
}

void UIEventGrindActions::SetButtons() {
    const GameEvent *event = Event();
    const GameEventComponent *details = event ? Details(*event) : nullptr;
    if (!details) return;
    const auto token = Game::m_Items.GetItem(event->SpendTokenId);
    _actions->setVisible(token.has_value()); // a new one is only defined at the next login
    if (!token) return;
    const bool canUse = CanUseTokens(*event, *details), isAlliance = IsAlliance(*event);
    _eventTokenIcon->setSprite(token->GetIconSpriteName());
    _eventCurrencyAmount->setText(Utils::FormatNumber(token->Amount));
    const QString use = ActionName(*event, "Feed", Texts::Use());
    _feedButton->setText(isAlliance ? ActionName(*event, "AllianceFeed", use) : use);
    _feedButton->setDimmed(!canUse || token->Amount < 1);
    const std::int64_t useful = UsefulTokens(*event, *details);
    const int many = static_cast<int>(std::min<std::int64_t>({token->Amount, maxUsedAtOnce, useful}));
    _multipleFeedButton->setVisible(isAlliance && canUse && canFeedMany_ && many > 1);
    _multipleFeedButton->setText("× " + Utils::FormatNumber(many));
    _multipleFeedButton->SetButtonActions([this, many] { Feed(many); });

    const std::int64_t price = Game::m_Items.storeItemsDict.Get(token->IntegerId()),
                       gold = GameManager::AmountOf(GameManager::Currency::Gold);
    _buyButton->setVisible(isAlliance && price > 0);
    _buyButton->setText(ActionName(*event, "GoldFeed", Texts::BuyAndUse()));
    _buyButton->setDimmed(!canUse || gold < price);
    _buyButtonAmount->setText(Utils::FormatNumber(price));
    const int bought = static_cast<int>(std::min<std::int64_t>(boughtAtOnce, useful));
    _multipleBuyButton->setVisible(_buyButton->isVisible() && canUse && canBuyMany_ && bought > 1
                                   && gold >= bought * price);
    _multipleBuyButton->setText("× " + Utils::FormatNumber(bought));
    _multipleBuyAmount->setText(Utils::FormatNumber(bought * price));
    _multipleBuyButton->SetButtonActions([this, bought] { Buy(bought); });
}

void UIEventGrindActions::Feed(int amount) {
    const GameEvent *event = Event();
    unshownTokens_ = amount;
    if (const auto token = event ? Game::m_Items.GetItem(event->SpendTokenId) : std::nullopt)
        GameManager::UseItem(
            *token, {.amount = static_cast<uint>(amount), .button = amount > 1 ? _multipleFeedButton : _feedButton});
}

void UIEventGrindActions::Buy(int amount) {
    const GameEvent *event = Event();
    auto token = event ? Game::m_Items.GetItem(event->SpendTokenId) : std::nullopt;
    if (!token) return;
    unshownTokens_ = amount;
    token->GoldCost = Game::m_Items.storeItemsDict.Get(token->IntegerId());
    if (GameManager::CheckIfEnoughGoldAvailable(std::int64_t{token->GoldCost} * amount))
        GameManager::BuyAndUseItem(
            *token, {.amount = static_cast<uint>(amount), .button = amount > 1 ? _multipleBuyButton : _buyButton});
}

void UIEventGrindActions::ExplainWhyNot(bool isForGold) {
    const GameEvent *event = Event();
    const GameEventComponent *details = event ? Details(*event) : nullptr;
    if (!details) return;
    if (details->HasGotAllRewards()) return UINotification::ShowFailure(Texts::Notice(), Texts::MaxLevelReached());
    const auto token = Game::m_Items.GetItem(event->SpendTokenId);
    if (!token || !CanUseTokens(*event, *details)) return;
    if (isForGold) {
        GameManager::CheckIfEnoughGoldAvailable(Game::m_Items.storeItemsDict.Get(token->IntegerId()));
        return;
    }
    UINotification::Show(Texts::GrindEventFeedNotificationTitle().replace("{TOKEN_GRIND}", token->GetTitle()),
                         Texts::GrindEventFeedNotificationText().replace("{TOKEN_GRIND}", token->GetTitle()),
                         "advisor_circle");
}

// In some events each token used also gives items. Notifies the player of them.
void UIEventGrindActions::ShowNewRewards(const std::vector<QString> &changedItems) {
    const GameEvent *event = Event();
    if (!event || unshownTokens_ == 0) return;
    std::vector<ItemModel> rewards;
    for (ItemModel reward : event->RewardItems)
        if (std::ranges::count(changedItems, reward.Id)) {
            reward.Amount *= static_cast<std::uint64_t>(unshownTokens_);
            rewards.push_back(std::move(reward));
        }
    if (rewards.empty()) return;
    unshownTokens_ = 0;
    ItemRewards::ShowNotice(rewards);
}

// Animates the picture, and shows the multiplier if a token has counted for several.
void UIEventGrindActions::ShowPointsGained(std::int64_t gained, float each) {
    const auto times = each > 0 ? static_cast<int>(static_cast<float>(gained) / each) : 1;
    _critText->setText("× " + QString::number(times));
    _critText->setVisible(times > 1);
    StartRoutine([](UIEventGrindActions *panel) -> Routine<> {
        co_await Tween(0.8, QEasingCurve::OutElastic,
                       [panel](double done) { panel->_eventIcon->setScale(1.25 - 0.25 * done); });
        panel->_critText->setVisible(false);
    }(this));
}

#include "moc_UIEventGrindActions.cpp"
