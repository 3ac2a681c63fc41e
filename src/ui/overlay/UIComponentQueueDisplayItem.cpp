#include "ui/overlay/UIComponentQueueDisplayItem.h"
#include "city/City.h"
#include "city/CityGuides.h"
#include "core/GameManager.h"
#include "core/utils/Format.h"
#include "items/UIWindowSpeedup.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchTimers.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/JobCommands.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "ui/overlay/JobLook.h"
#include "ui/framework/ScreenManager.h"
#include "ui/overlay/OverlayActions.h"

namespace {

template<class T> const T *As(const QueueTimer &timer) { return dynamic_cast<const T *>(&timer); }

// Nothing can be done about them.
bool HasNoButton(const QueueTimer &timer) {
    const auto *march = As<MarchTimer>(timer);
    return As<GatheringTimer>(timer) || (march && march->MarchType == March::Type::Rally);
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
    _icon->setSprite(JobLook::IconOf(*timer));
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
    case State::FreeSpeedUpAvailable:
        return 1;
    case State::HelpAvailable:
        return 2;
    default:
        return timer->TimeLeft();
    }
}

bool UIComponentQueueDisplayItem::OnUpdateTimer() {
    if (!timer || !Game::m_User) return false;
    const int left = std::max(timer->TimeLeft(), 0);
    _timerLabel->setText(Utils::FormatTime(left));
    _progressBar->setFillAmount(JobLook::Progress(*timer));
    const State state = Decide();
    if (state == state_) return false;
    OnChangeState(state);
    return true;
}

UIComponentQueueDisplayItem::State UIComponentQueueDisplayItem::Decide() const {
    if (As<UpgradeBuildingTimer>(*timer) && timer->TimeLeft() <= Game::VipState.FreeSpeedUpSeconds())
        return State::FreeSpeedUpAvailable;
    if (JobLook::CanRequestHelp(*timer)) return State::HelpAvailable;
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
    const Look look =
        state == State::FreeSpeedUpAvailable ? Look{ScriptLocalization::Free(), Button::Green, ProgressBar::Green}
        : state == State::HelpAvailable      ? Look{ScriptLocalization::Help(), Button::Gold, ProgressBar::Gold}
        : state == State::SpeedUpAvailable   ? Look{ScriptLocalization::SpeedUp(), Button::Blue, ProgressBar::Blue}
                                             : Look{ScriptLocalization::View(), Button::Plain, ProgressBar::Blue};
    _actionButton->setVisible(_actionButton->isEnabled());
    _actionButton->setText(look.text);
    _actionButton->setKind(look.button);
    _progressBar->setKind(look.bar);
}

void UIComponentQueueDisplayItem::OnClick() {
    const auto log = [this](const char *button) {
        Overlay::LogMetric("tapProgressBarButton",
                           {{"timerType", timer->GetStringType().toStdString()}, {"buttonType", button}});
    };
    if (IsDummyTimer()) {
        const bool isBuilder = idle == Idle::FirstBuilder || idle == Idle::SecondBuilder;
        const int type = idle == Idle::Train ? BuildingsTypes::BARRACKS : BuildingsTypes::UNIVERSITY;
        Overlay::LogMetric("tapProgressBarButton", {{"buttonType", LookOf(idle).metric},
                                                    {"hasBuilding", !isBuilder && Game::HasBuildingBuilt(type)}});
        if (isBuilder)
            GameManager::ShowNextBuilding();
        else if (idle == Idle::Train)
            Overlay::OpenBuilding(type, ScriptLocalization::NoBarracksTitle(),
                                  ScriptLocalization::NoBarracksDescription());
        else
            Overlay::OpenBuilding(type, ScriptLocalization::NoCollegeTitle(),
                                  ScriptLocalization::NoCollegeDescription());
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
        UIWindowSpeedup::Open(timer);
        break;
    default:
        if (As<StartRallyTimer>(*timer)) {
            log("rallyDetails");
            ScreenManager::Instance()->OpenScreen("Rally Details");
        } else {
            log("openPrisonCamp");
            Overlay::OpenBuilding(BuildingsTypes::PRISON_CAMP, ScriptLocalization::FeatureUnavailable(),
                                  ScriptLocalization::ComingSoon());
        }
    }
}

#include "moc_UIComponentQueueDisplayItem.cpp"
