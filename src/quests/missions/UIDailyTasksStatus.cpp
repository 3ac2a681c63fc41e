#include "quests/missions/UIDailyTasksStatus.h"
#include "events/GameEvent.h"
#include "items/ItemRewards.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestEvents.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UITooltip.h"

namespace Texts = ScriptLocalization;

static constexpr auto &thresholds = DailyTaskThreshold::DailyTasksThresholdValues;

static const DailyTaskThreshold *FindChest(int threshold) {
    const auto &chests = Game::Quests.dailyTaskThresholds;
    const auto chest = std::ranges::find(chests, threshold, &DailyTaskThreshold::Key);
    return chest == chests.end() ? nullptr : &*chest;
}

// The points that a running event gives for the day's chest.
static int EventPoints(int threshold) {
    const GameEvent *pass = Game::FindEvent([](const GameEvent &event) {
        return event.Is(EventType::BattlePass) && event.State() == GameEvent::EventState::Active;
    });
    const auto index = std::ranges::find(thresholds, threshold) - thresholds.begin();
    if (!pass || index >= std::ssize(pass->Requirements)) return 0;
    return static_cast<int>((pass->Requirements.begin() + index)->second);
}

static void ShowTooltip(const ChestButton &button, int threshold) {
    const DailyTaskThreshold *chest = FindChest(threshold);
    auto contents = chest ? ItemRewards::Name(chest->Rewards) : UIComponentNotification::Rewards();
    if (const int points = EventPoints(threshold))
        contents.emplace(contents.begin(), "battle-pass-points-icon",
                         Texts::BattlePassEventTitle() + " · " + Texts::Points() + ": " + Utils::FormatNumber(points));
    UITooltip::Show(button,
                    chest && chest->IsCollected
                        ? Texts::DailyTasksChestCollected()
                        : Texts::DailyTasksChestThresholds().replace("{AMOUNT}", QString::number(threshold)),
                    {}, contents);
}

static void SetChest(ChestButton &button, int number) {
    const int threshold = thresholds[static_cast<std::size_t>(number)];
    const DailyTaskThreshold *chest = FindChest(threshold);
    const bool canCollect = chest && chest->CanBeCollected();
    using enum ChestButton::State;
    button.Set(number, threshold / 100., chest && chest->IsCollected ? Collected : canCollect ? Ready : Shut);
    button.setText(QString::number(threshold));
    button.SetButtonActions([&button, threshold, canCollect] {
        if (canCollect)
            GameManager::CollectThresholdChest(threshold);
        else
            ShowTooltip(button, threshold);
    });
}

void UIDailyTasksStatus::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { Set(); }, UpdateDailyTaskPoints, UpdateDailyTaskThresholds);
}

void UIDailyTasksStatus::Set() {
    const std::uint32_t points = Game::Quests.m_dailyTasksPoints;
    const auto player = static_cast<std::size_t>(Game::m_User->Id);
    _slider->ShowProgress(player, 0, points / 100.);
    points_.Show(player, points, [this](std::int64_t shown) {
        _description->setText(Texts::Points() + ": " + Utils::FormatNumberKilo(shown));
    });
    _chests->Fill<ChestButton>(thresholds.size(), SetChest);
}

#include "moc_UIDailyTasksStatus.cpp"
