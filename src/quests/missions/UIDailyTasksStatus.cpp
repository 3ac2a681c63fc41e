#include "quests/missions/UIDailyTasksStatus.h"
#include "core/ChangeEvents.h"
#include "events/GameEvent.h"
#include "items/ItemRewards.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "quests/PlayerQuests.h"
#include "ui/notices/UITooltip.h"

namespace Texts = ScriptLocalization;

static constexpr auto &thresholds = DailyTaskThreshold::DailyTasksThresholdValues;

static const DailyTaskThreshold *FindChest(int threshold) {
    const auto &chests = Game::Quests.dailyTaskThresholds;
    const auto chest = std::ranges::find(chests, threshold, &DailyTaskThreshold::Key);
    return chest == chests.end() ? nullptr : &*chest;
}

void UIDailyTaskChest::Set(int threshold) {
    threshold_ = threshold;
    const DailyTaskThreshold *chest = FindChest(threshold);
    isCollected_ = chest && chest->IsCollected;
    canCollect_ = chest && chest->CanBeCollected();
    setIcon(QString("dailytask_threshold_%1%2").arg(threshold).arg(isCollected_ ? "_open" : ""));
    SetButtonActions([this] {
        if (canCollect_)
            GameManager::CollectThresholdChest(threshold_, this);
        else
            ShowTooltip();
    });
    emit changed();
}

// An event may reward the day's chests, too.
static int EventPoints(int threshold) {
    const GameEvent *pass = Game::FindEvent([](const GameEvent &event) { return event.Type == "battlePass"; });
    const auto index = std::ranges::find(thresholds, threshold) - thresholds.begin();
    if (!pass || pass->State() != GameEvent::EventState::Active || index >= std::ssize(pass->Requirements)) return 0;
    return static_cast<int>((pass->Requirements.begin() + index)->second);
}

void UIDailyTaskChest::ShowTooltip() const {
    const DailyTaskThreshold *chest = FindChest(threshold_);
    auto contents = chest ? ItemRewards::Name(chest->Rewards) : UIComponentNotification::Rewards();
    if (const int points = EventPoints(threshold_))
        contents.emplace(contents.begin(), "battle-pass-points-icon",
                         Utils::FormatNumber(points) + " " + Texts::BattlePassEventTitle() + " " + Texts::Points());
    UITooltip::Show(*this,
                    isCollected_ ? Texts::DailyTasksChestCollected()
                                 : Texts::DailyTasksChestThresholds().replace("{AMOUNT}", QString::number(threshold_)),
                    {}, contents);
}

void UIDailyTasksStatus::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { Set(); }, UpdateDailyTaskPoints, UpdateDailyTaskThresholds);
}

void UIDailyTasksStatus::Set() {
    const std::uint32_t points = Game::Quests.m_dailyTasksPoints;
    _slider->setFillAmount(points / 100.);
    _description->setText(Texts::Points() + ": " + Utils::FormatNumberKilo(points));
    _chests->Fill<UIDailyTaskChest>(
        thresholds.size(), [](UIDailyTaskChest &chest, int i) { chest.Set(thresholds[static_cast<std::size_t>(i)]); });
}

#include "moc_UIDailyTasksStatus.cpp"
