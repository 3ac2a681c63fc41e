#include "quests/chapters/UIModalChapterBook.h"
#include "core/utils/Enums.h"
#include "items/ItemRewards.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "quests/QuestEvents.h"
#include "quests/QuestGuide.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/WaitTogether.h"
#include "ui/theme/Theme.h"

static const ScreenAsset asset("Modal - Chapter Book", "Client/Quests/UIModalChapterBook.qml");

namespace {

// The picture above a chapter, and whether the name of its chest depends on the player's side.
struct ChapterHeader {
    const char *picture;
    bool hasSide = false;
};
const ChapterHeader &HeaderOf(int chapter) {
    static constexpr ChapterHeader headers[] = {
        {"header_castle", true}, {"header_farms"},    {"header_war", true},      {"header_journey"},
        {"alliance_header"},     {"header_gate"},     {"header_monsters", true}, {"header_wonders"},
        {"header_victory"},      {"header_market"},   {"header_training", true}, {"header_castle"},
        {"header_fort", true},   {"alliance_header"}, {"header_wonder"}};
    return headers[static_cast<std::size_t>(std::max(0, chapter - 1)) % std::size(headers)];
}

QString ChestTitle(int chapter) {
    const QString side = HeaderOf(chapter).hasSide ? "Side" + Extensions::NameOf(Game::m_User->PlayerSide) : QString();
    return Localization::Text(QString("ChapterBookChapterReward%1%2").arg(chapter).arg(side));
}

void LogMetric(const char *trigger, int chapter, int task) {
    RequestManager::LogMetric(
        "chapterBook", {{"chapterBookId", chapter}, {"chapterBookTaskId", task}, {"chapterBookTrigger", trigger}});
}

} // namespace

// ---- A task

void UIChapterBookMissionListing::Set(const ChapterBookTask &task, int chapterId) {
    const auto needed = task.ChapterBookTaskRequirements.HowMany;
    // The servers may report the end of a task without its last count.
    const bool isDone = task.TaskIsCompleted || task.TaskIsClaimed;
    const auto counted = std::max(static_cast<std::int64_t>(task.TaskCounterValue), isDone ? needed : 0);
    const QString count = "[" + Utils::FormatNumberKilo(counted) + "/" + Utils::FormatNumberKilo(needed) + "]";
    const QColor colour = counted < needed ? Theme::missing : Theme::ready;
    _title->setText(Label::Marked(task.GetShortDescription() + " {COUNT}",
                                  {{"{COUNT}", needed > 0 ? count : QString(), "color=" + colour.name()}}));
    isReady_ = task.TaskIsCompleted;
    _goButton->setVisible(!isDone);
    _claimButton->setVisible(task.TaskIsCompleted);
    WaitTogether(QString("task %1 of chapter %2").arg(task.ID).arg(chapterId), {_claimButton});
    _claimedMark->setVisible(task.TaskIsClaimed);
    setOpacity(task.TaskIsClaimed ? 0.6 : 1);

    const std::size_t items = task.ChapterBookTaskRewardItems.size();
    _rewards->Fill<UIDisplayAmountItem>(
        items + task.ChapterBookTaskRewardResources.size(), [task, items](UIDisplayAmountItem &tile, int i) {
            const auto index = static_cast<std::size_t>(i);
            if (index < items) return tile.SetData(task.ChapterBookTaskRewardItems[index]);
            const auto &[resource, amount] = task.ChapterBookTaskRewardResources.begin()[index - items];
            const QString name = ResourcesTypes::GetLocalizedResourceName(resource);
            tile.SetItem({}, amount, resource + "_l");
            tile.setAmount(Utils::FormatNumberKilo(amount)); // the tooltip has the whole number
            tile.SetTooltip(name, ScriptLocalization::ItemsResourceTitle()
                                      .replace("{AMOUNT}", Utils::FormatNumber(amount))
                                      .replace("{RESOURCE}", name));
        });

    _goButton->SetButtonActions([chapterId, requirements = task.ChapterBookTaskRequirements] {
        LogMetric("chapterBookTaskGuide", chapterId, requirements.OwnerId);
        GameManager::GuideQuest(requirements);
    });
    _claimButton->SetButtonActions([this, chapterId, id = task.ID] {
        LogMetric("chapterBookTaskClaim", chapterId, id);
        GameManager::ChapterBookClaimTask(chapterId, id, _claimButton);
    });
    emit changed();
}

// ---- The chapter

void UIModalChapterBook::Awake() {
    _chestButton->SetButtonActions([this] { OnChestClick(); });
}

void UIModalChapterBook::OnEnable() {
    chapter_ = {};
    WhileActive(GameTutorial::IsActive.Subscribe([this](bool leads) { _scroller->setInteractive(!leads); }));
    KeepFresh([this] { SetData(); }, GameManager::UpdateChapterBookData);
}

void UIModalChapterBook::SetData() {
    const ChapterBook *current = Game::CurrentChapter();
    if (!current || !Game::m_User) return;
    const bool isNew = current->ID != chapter_.ID, isNext = isNew && chapter_.ID > 0;
    chapter_ = *current;
    canOpenChest_ = chapter_.IsChapterCompleted() && !chapter_.IsChapterCompletedAndClaimed;
    _chapterTitle->setText(chapter_.GetChapterBookTitle());
    _chapterNumber->setText(chapter_.GetChapterBookNumber());
    _header->setSprite(HeaderOf(chapter_.ID).picture);
    _adviser->setSprite(Game::m_User->GetAdvisorSprite());
    _chestTitle->setText(ChestTitle(chapter_.ID));
    _scroller->Fill<UIChapterBookMissionListing>(
        chapter_.ChapterBookTasks.size(), [this](UIChapterBookMissionListing &row, int i) {
            row.Set(chapter_.ChapterBookTasks[static_cast<std::size_t>(i)], chapter_.ID);
        });
    if (isNew) ShowWhatIsNext();
    emit changed();
    if (!isNext) return;
    _scroller->FlyIn();
    emit turned();
}

// Scrolls to the first collectable task or else the first open one, which may be out of sight below completed tasks.
void UIModalChapterBook::ShowWhatIsNext() {
    const std::vector<ChapterBookTask> &tasks = chapter_.ChapterBookTasks;
    auto next = std::ranges::find_if(tasks, &ChapterBookTask::TaskIsCompleted);
    if (next == tasks.end()) next = std::ranges::find(tasks, false, &ChapterBookTask::TaskIsClaimed);
    ReturnToStart(*_scroller);
    if (next != tasks.end())
        _scroller->positionViewAtIndex(static_cast<int>(next - tasks.begin()), QQuickItemView::Contain);
}

void UIModalChapterBook::OnChestClick() {
    if (canOpenChest_) {
        RequestManager::LogMetric("chapterBook", {{"chapterBookNumber", std::to_string(chapter_.ID)},
                                                  {"chapterBookTrigger", "chapterBookChestClaim"}});
        return GameManager::ChapterBookClaimChestReward(chapter_.ID, _chestButton);
    }
    UITooltip::Show(*_chestButton, ChestTitle(chapter_.ID), ScriptLocalization::ChapterBookChapterRewardDescription(),
                    ItemRewards::Name(chapter_.ChapterBookRewards.ChapterBookRewardItems));
}

#include "moc_UIModalChapterBook.cpp"
