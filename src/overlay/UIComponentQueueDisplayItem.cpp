#include "overlay/UIComponentQueueDisplayItem.h"
#include "city/City.h"
#include "city/JobCommands.h"
#include "city/scene/CityGuides.h"
#include "items/ItemDoors.h"
#include "items/speedups/JobDisplay.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchDoors.h"
#include "marches/OwnMarches.h"
#include "quests/QuestGuide.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/VideoAds.h"
#include "ui/framework/OverlayActions.h"

namespace {

template<class T> const T *As(const QueueTimer &timer) { return dynamic_cast<const T *>(&timer); }

// true for jobs that the player can't influence.
bool HasNoButton(const QueueTimer &timer) {
    const auto *march = As<MarchTimer>(timer);
    return As<GatheringTimer>(timer) || (march && march->MarchType == March::Type::Rally);
}

struct IdleRowContent {
    QString text, button;
    const char *icon;
    const char *metric, *timerType;
    int order; // sorts it behind all jobs that end within a year
};

// The building that does the work; NONE for the builders.
int BuildingOf(UIComponentQueueDisplayItem::Idle queue) {
    using Idle = UIComponentQueueDisplayItem::Idle;
    return queue == Idle::Train      ? BuildingsTypes::BARRACKS
           : queue == Idle::Research ? BuildingsTypes::UNIVERSITY
                                     : BuildingsTypes::NONE;
}

IdleRowContent ContentOf(UIComponentQueueDisplayItem::Idle queue) {
    using namespace ScriptLocalization;
    using Idle = UIComponentQueueDisplayItem::Idle;
    const bool isBuilt = Game::HasBuildingBuilt(BuildingOf(queue));
    if (queue == Idle::Train)
        return {isBuilt ? TrainingQueueIdle() : NoBarracksTitle(),
                isBuilt ? ScriptLocalization::Train() : Build(),
                "train_icon",
                "train",
                "train",
                31557602};
    if (queue == Idle::Research)
        return {isBuilt ? ResearchQueueIdle() : NoCollegeTitle(),
                isBuilt ? ScriptLocalization::Research() : Build(),
                "research_icon",
                "research",
                "research",
                31557601};
    return {BuildingQueueIdle(), Build(), "construction_icon", "build", "upgrade", 31557600};
}

// The text of the button and the colours of the row, by the job's state.
struct StateStyle {
    QString text;
    Button::Kind button;
    ProgressBar::Kind bar;
    bool hasVideo = false;
};

StateStyle StyleOf(UIComponentQueueDisplayItem::State state) {
    using namespace ScriptLocalization;
    using enum UIComponentQueueDisplayItem::State;
    switch (state) {
    case FreeSpeedUpAvailable:
        return {Free(), Button::Green, ProgressBar::Green};
    case HelpAvailable:
        return {Help(), Button::Gold, ProgressBar::Gold};
    case FreeVideoAdAvailable:
        return {Free(), Button::Purple, ProgressBar::Green, true};
    case VideoAdAvailable:
        return {SpeedUp(), Button::Blue, ProgressBar::Blue, true};
    case SpeedUpAvailable:
        return {SpeedUp(), Button::Blue, ProgressBar::Blue};
    default:
        return {View(), Button::Plain, ProgressBar::Blue};
    }
}

} // namespace

void UIComponentQueueDisplayItem::Awake() {
    _actionButton->SetButtonActions([this] { OnClick(); });
}

void UIComponentQueueDisplayItem::SetupTimer(std::shared_ptr<QueueTimer> next) {
    timer = std::move(next);
    idle = Idle::None;
    state_ = State::None;
    GameManager::SetJob({_actionButton}, timer.get());
    _progressBar->setVisible(true);
    OnUpdateTimer();
}

void UIComponentQueueDisplayItem::SetupDummyTimer(Idle queue) {
    timer = nullptr;
    idle = queue;
    GameManager::SetJob({_actionButton}, nullptr);
    const IdleRowContent content = ContentOf(queue);
    _description->setText(content.text);
    const int building = BuildingOf(queue);
    const bool canWork = building == BuildingsTypes::NONE || Game::HasBuildingBuilt(building);
    _timerLabel->setText(canWork ? "Zzz..." : QString());
    _icon->setSprite(content.icon);
    _progressBar->setVisible(false);
    _videoAdIndicator->setVisible(false);
    _actionButton->setVisible(true);
    _actionButton->setKind(Button::Plain);
    _actionButton->setText(content.button);
}

bool UIComponentQueueDisplayItem::HasArrived() const {
    using enum March::Type;
    constexpr March::Type outward[] = {Attack, Gather, Scout, Trade, AttackMonster, Rally};
    const auto *march = timer ? As<MarchTimer>(*timer) : nullptr;
    return march && march->TimeLeft() < 1 && std::ranges::count(outward, march->MarchType);
}

int UIComponentQueueDisplayItem::QueueIndex() const {
    if (IsDummyTimer()) return ContentOf(idle).order;
    switch (state_) {
    case State::FreeSpeedUpAvailable:
        return 1;
    case State::HelpAvailable:
        return 2;
    case State::FreeVideoAdAvailable:
        return 3;
    default:
        return timer->TimeLeft();
    }
}

bool UIComponentQueueDisplayItem::OnUpdateTimer() {
    if (!timer || !Game::m_User) return false;
    _description->setText(timer->Description); // an army may have turned back
    _icon->setSprite(JobDisplay::IconOf(*timer));
    const int left = std::max(timer->TimeLeft(), 0);
    _timerLabel->setText(Utils::FormatTime(left));
    _progressBar->setFillAmount(JobDisplay::Progress(*timer));
    _actionButton->setVisible(left > 0 && !HasNoButton(*timer));
    const State state = CurrentState();
    if (state == state_) return false;
    OnChangeState(state);
    return true;
}

UIComponentQueueDisplayItem::State UIComponentQueueDisplayItem::CurrentState() const {
    if (As<UpgradeBuildingTimer>(*timer) && timer->TimeLeft() <= Game::Store.VipState.FreeSpeedUpSeconds())
        return State::FreeSpeedUpAvailable;
    if (JobDisplay::CanRequestHelp(*timer)) return State::HelpAvailable;
    if (timer->HasVideoAdIndicator && VideoAdHandler::CanShowVideoAd())
        return timer->TimeLeft() > Game::VideoAdsMinTimer ? State::VideoAdAvailable : State::FreeVideoAdAvailable;
    if (As<StartRallyTimer>(*timer) || As<LiberateTroopsTimer>(*timer)) return State::ViewDetails;
    return State::SpeedUpAvailable;
}

void UIComponentQueueDisplayItem::OnChangeState(State state) {
    state_ = state;
    const StateStyle style = StyleOf(state);
    _actionButton->setText(style.text);
    _actionButton->setKind(style.button);
    _progressBar->setKind(style.bar);
    _videoAdIndicator->setVisible(style.hasVideo);
}

void UIComponentQueueDisplayItem::OnClick() {
    if (IsDummyTimer())
        BeginWork();
    else
        AdvanceJob();
}

void UIComponentQueueDisplayItem::LogActionButton(const char *buttonType, std::optional<bool> hasBuilding) const {
    const std::string timerType = timer ? timer->GetStringType().toStdString() : ContentOf(idle).timerType;
    json::object parameters{{"timerType", timerType}, {"buttonType", buttonType}};
    if (hasBuilding) parameters["hasBuilding"] = *hasBuilding;
    Overlay::LogMetric("tapProgressBarButton", std::move(parameters));
}

void UIComponentQueueDisplayItem::BeginWork() {
    const int type = BuildingOf(idle);
    const bool isBuilt = Game::HasBuildingBuilt(type);
    LogActionButton(ContentOf(idle).metric, isBuilt);
    if (type == BuildingsTypes::NONE)
        GameManager::GuideNextBuilding();
    else if (isBuilt)
        GameManager::OpenBuilding(type);
    else
        GameManager::GuideConstruction(type);
}

void UIComponentQueueDisplayItem::AdvanceJob() {
    switch (state_) {
    case State::FreeSpeedUpAvailable:
        LogActionButton("free");
        return GameManager::UseFreeSpeedUp(timer);
    case State::HelpAvailable:
        if (!JobDisplay::CanRequestHelp(*timer)) return; // just asked: the button changes with the next second
        LogActionButton("help");
        return GameManager::RequestHelp(timer, _actionButton);
    case State::SpeedUpAvailable:
    case State::VideoAdAvailable:
    case State::FreeVideoAdAvailable:
        LogActionButton(state_ == State::SpeedUpAvailable   ? "speedUp"
                        : state_ == State::VideoAdAvailable ? "videoAd"
                                                            : "freeVideoAd");
        return ItemDoors::OpenSpeedups(timer);
    default:
        break;
    }
    if (const auto *rally = As<StartRallyTimer>(*timer)) {
        LogActionButton("rallyDetails");
        const auto id = rally->RallyId;
        if (!Game::Marches.OffensiveRallies.Contains(id)
            && !Game::Marches.DefensiveRallies.Contains(id)) // cancelled meanwhile
            return GameManager::OpenBuilding(BuildingsTypes::HALL_OF_WAR);
        MarchDoors::OpenRally(id);
    } else {
        LogActionButton("openPrisonCamp");
        GameManager::OpenBuilding(BuildingsTypes::PRISON_CAMP);
    }
}

#include "moc_UIComponentQueueDisplayItem.cpp"
