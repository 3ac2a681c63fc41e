#include "ui/overlay/UIComponentQueueDisplayItem.h"
#include "city/City.h"
#include "commanders/PlayerItems.h"
#include "core/GameManager.h"
#include "core/utils/Format.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchTimers.h"
#include "quests/PlayerQuests.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/JobCommands.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "ui/overlay/OverlayActions.h"

namespace {

template<class T> const T *As(const QueueTimer &timer) { return dynamic_cast<const T *>(&timer); }

const char *MarchIcon(March::Type type) {
    using enum March::Type;
    switch (type) {
    case Scout:
    case ScoutReturn: return "scout_icon";
    case Trade:
    case ReturningTrade: return "gather_icon";
    case Reinforce:
    case ReturningReinforce: return "queue_reinforce_icon";
    case Rally: return "queue_rally_icon";
    default: return "attack_icon";
    }
}

const char *IconOf(const QueueTimer &timer) {
    if (const auto *building = As<UpgradeBuildingTimer>(timer)) return building->IconName();
    if (const auto *training = As<TrainTroopsTimer>(timer))
        return training->IsUpgrade ? "upgrade_troops_icon" : "train_icon";
    if (const auto *march = As<MarchTimer>(timer)) return MarchIcon(march->MarchType);
    if (As<HealTroopsTimer>(timer)) return "heal_icon";
    if (As<ResearchTimer>(timer)) return "research_icon";
    if (As<GatheringTimer>(timer)) return "gather_icon";
    if (As<StartRallyTimer>(timer)) return "queue_rally_icon";
    if (As<UpgradeHeroEquipmentTimer>(timer)) return "construction_icon";
    if (As<LiberateTroopsTimer>(timer)) return "prison_icon";
    return "quest_icon";
}

bool HasHelpRequest(const QueueTimer &timer) {
    const auto *healing = As<HealTroopsTimer>(timer);
    return As<HelpableTimer>(timer) && !(healing && healing->IsAvAHeal);
}

// Nothing can be done about them.
bool HasNoButton(const QueueTimer &timer) {
    const auto *march = As<MarchTimer>(timer);
    return As<GatheringTimer>(timer) || (march && march->MarchType == March::Type::Rally);
}

int FreeSeconds() {
    constexpr int ordinary = 5;
    const VIPState &vip = Game::VipState;
    const bool isKnown = vip.IsActive && Game::VIPLevels.Contains(vip.Level);
    return 60 * (isKnown ? static_cast<int>(Game::VIPLevels.Get(vip.Level).FreeSpeedUp) : ordinary);
}

struct IdleLook {
    QString text, button;
    const char *icon;
    const char *metric;
    int order;
};

IdleLook LookOf(UIComponentQueueDisplayItem::Idle queue) {
    using enum UIComponentQueueDisplayItem::Idle;
    switch (queue) {
    case Train:
        return {ScriptLocalization::TrainingQueueIdle(), ScriptLocalization::Train(), "train_icon", "train", 31557602};
    case Research:
        return {ScriptLocalization::ResearchQueueIdle(), ScriptLocalization::Research(), "research_icon", "research",
                31557601};
    default:
        return {ScriptLocalization::BuildingQueueIdle(), ScriptLocalization::Build(), "construction_icon", "build",
                31557600};
    }
}

} // namespace

void UIComponentQueueDisplayItem::Awake() {
    connect(_actionButton, &Button::clicked, this, &UIComponentQueueDisplayItem::OnClick);
}

void UIComponentQueueDisplayItem::SetupTimer(std::shared_ptr<QueueTimer> next) {
    timer = std::move(next);
    idle = Idle::None;
    state_ = State::None;
    _description->setText(timer->Description);
    _icon->setSprite(IconOf(*timer));
    _actionButton->setEnabled(!HasNoButton(*timer));
    _progressBar->setVisible(true);
    OnUpdateTimer();
}

void UIComponentQueueDisplayItem::SetupDummyTimer(Idle queue) {
    timer = nullptr;
    idle = queue;
    const IdleLook look = LookOf(queue);
    _description->setText(look.text);
    _timerLabel->setText("Zzz...");
    _icon->setSprite(look.icon);
    _progressBar->setVisible(false);
    _actionButton->setEnabled(true);
    _actionButton->setVisible(true);
    _actionButton->setKind(Button::Plain);
    _actionButton->setText(look.button);
}

int UIComponentQueueDisplayItem::QueueIndex() const {
    if (IsDummyTimer()) return LookOf(idle).order;
    switch (state_) {
    case State::FreeSpeedUpAvailable: return 1;
    case State::HelpAvailable: return 2;
    default: return timer->TimeLeft();
    }
}

bool UIComponentQueueDisplayItem::OnUpdateTimer() {
    if (!timer || !Game::m_User) return false;
    const int left = std::max(timer->TimeLeft(), 0);
    _timerLabel->setText(Utils::FormatTime(left));
    _progressBar->setFillAmount(timer->RealTime > 0 ? 1 - static_cast<double>(left) / timer->RealTime : 0);
    const State state = Decide();
    if (state == state_) return false;
    OnChangeState(state);
    return true;
}

UIComponentQueueDisplayItem::State UIComponentQueueDisplayItem::Decide() const {
    if (As<UpgradeBuildingTimer>(*timer) && timer->TimeLeft() <= FreeSeconds()) return State::FreeSpeedUpAvailable;
    if (!timer->isHelpRequested() && Game::m_User->IsInAlliance() && HasHelpRequest(*timer))
        return State::HelpAvailable;
    if (As<StartRallyTimer>(*timer) || As<LiberateTroopsTimer>(*timer)) return State::ViewDetails;
    return State::SpeedUpAvailable;
}

void UIComponentQueueDisplayItem::OnChangeState(State state) {
    state_ = state;
    struct Look {
        QString text;
        Button::Kind button;
        ProgressBar::Kind bar;
    };
    const Look look = state == State::FreeSpeedUpAvailable
                          ? Look{ScriptLocalization::Free(), Button::Green, ProgressBar::Green}
                      : state == State::HelpAvailable ? Look{ScriptLocalization::Help(), Button::Gold, ProgressBar::Gold}
                      : state == State::SpeedUpAvailable
                          ? Look{ScriptLocalization::SpeedUp(), Button::Blue, ProgressBar::Blue}
                          : Look{ScriptLocalization::View(), Button::Plain, ProgressBar::Blue};
    _actionButton->setVisible(_actionButton->isEnabled());
    _actionButton->setText(look.text);
    _actionButton->setKind(look.button);
    _progressBar->setKind(look.bar);
}

void UIComponentQueueDisplayItem::OnClick() {
    const auto log = [this](const char *button) {
        Overlay::LogMetric("tapProgressBarButton", {{"timerType", timer->GetStringType().toStdString()},
                                                    {"buttonType", button}});
    };
    if (IsDummyTimer()) {
        const bool isBuilder = idle == Idle::FirstBuilder || idle == Idle::SecondBuilder;
        const int type = idle == Idle::Train ? BuildingsTypes::BARRACKS : BuildingsTypes::UNIVERSITY;
        Overlay::LogMetric("tapProgressBarButton", {{"buttonType", LookOf(idle).metric},
                                                    {"hasBuilding", !isBuilder && Game::HasBuildingBuilt(type)}});
        if (isBuilder)
            GameManager::ShowComingSoonNotification();
        else if (idle == Idle::Train)
            Overlay::OpenBuilding(type, ScriptLocalization::NoBarracksTitle(), ScriptLocalization::NoBarracksDescription());
        else
            Overlay::OpenBuilding(type, ScriptLocalization::NoCollegeTitle(), ScriptLocalization::NoCollegeDescription());
        return;
    }
    switch (state_) {
    case State::FreeSpeedUpAvailable:
        log("free");
        GameManager::UseFreeSpeedUp(timer);
        break;
    case State::HelpAvailable:
        log("help");
        GameManager::RequestHelp(timer);
        break;
    case State::SpeedUpAvailable:
        log("speedUp");
        Overlay::Open("SpeedUps");
        break;
    default:
        if (As<StartRallyTimer>(*timer)) {
            log("rallyDetails");
            Overlay::Open("Rally Details");
        } else {
            log("openPrisonCamp");
            Overlay::OpenBuilding(BuildingsTypes::PRISON_CAMP, ScriptLocalization::FeatureUnavailable(),
                                  ScriptLocalization::ComingSoon());
        }
    }
}

#include "moc_UIComponentQueueDisplayItem.cpp"
