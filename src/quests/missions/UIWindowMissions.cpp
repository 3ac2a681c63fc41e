#include "quests/missions/UIWindowMissions.h"
#include "alliances/AllianceCommands.h"
#include "core/ServerClock.h"
#include "items/ItemDoors.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "quests/QuestDoors.h"
#include "quests/QuestEvents.h"
#include "quests/missions/UIComponentExpandableMission.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "store/VipPrompt.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

static const ScreenAsset asset("Window - Missions", "Client/Quests/UIWindowMissions.qml");

namespace Texts = ScriptLocalization;
using enum UIWindowMissions::MissionsTab;

namespace {

struct TabInfo {
    const char *name, *icon;
    QString (*title)();
};
const TabInfo tabInfos[] = {{"Town", "city_quests", Texts::Quests},
                            {"DailyTasks", "daily_tasks", Texts::DailyTasks},
                            {"Commander", "daily_quests", Texts::DailyQuests},
                            {"Alliance", "alliance_quests", Texts::AllianceQuests},
                            {"Vip", "vip_quests", Texts::VipQuests}};
const TabInfo &InfoOf(UIWindowMissions::MissionsTab tab) { return tabInfos[static_cast<std::size_t>(tab)]; }

} // namespace

static void Open(UIWindowMissions::MissionsTab tab) {
    ScreenManager::Instance()->OpenScreen<UIWindowMissions>(
        "Window - Missions", [tab](UIWindowMissions &window) { window.ForceAndSetTab(tab); });
}
void QuestDoors::OpenMissions() { Open(Town); }
void QuestDoors::OpenDailyTasks() { Open(DailyTasks); }
void QuestDoors::OpenQuests(TimeBasedQuestType type) {
    Open(static_cast<UIWindowMissions::MissionsTab>(static_cast<int>(Commander) + static_cast<int>(type)));
}
void QuestDoors::OpenQuestsFor(const Item &item) {
    static constexpr UIWindowMissions::MissionsTab tabs[] = {Town, Commander, Alliance, Vip}; // by the item's type
    const auto *quests = item.As<BaseItemRefreshQuests>();
    Open(tabs[quests ? static_cast<std::size_t>(quests->QuestType) : 0]);
}

bool QuestDoors::AreMissionsOpen() {
    return std::ranges::any_of(ScreenManager::Instance()->Breadcrumbs(),
                               [](BaseScreen *screen) { return qobject_cast<UIWindowMissions *>(screen); });
}

std::optional<TimeBasedQuestType> UIWindowMissions::QuestType() const {
    if (_selectedTab < Commander) return {};
    return static_cast<TimeBasedQuestType>(static_cast<int>(_selectedTab) - static_cast<int>(Commander));
}

void UIWindowMissions::Awake() {
    QStringList icons;
    for (const TabInfo &tab : tabInfos) icons.append(tab.icon);
    _tabs->SetTabs(icons);
    connect(_tabs, &TabsControl::chosen, this, [this](int tab) { Choose(static_cast<MissionsTab>(tab)); });
    const auto collectAll = [this] { CollectAllMissions(); };
    _collectAllButton->SetButtonActions(collectAll, collectAll); // when dimmed, tells what is missing
    _refreshButton->SetButtonActions([this] { RefreshMissions(); });
}

void UIWindowMissions::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { Set(); }, OnUpdateTownMissions, OnUpdateTimeBasedMissions, UpdateDailyTasks,
              UpdateDailyTaskPoints, UpdateDailyTaskThresholds, UpdateVipData);
    KeepFresh([this] { SetRedDots(); }, UpdateAvailableQuests);
    // If the player has activated VIP for its quests, show them. When VIP ends, their tab closes.
    WhileActive(UpdateVipData.Subscribe([this] {
        if (Game::Store.VipState.IsActive && std::exchange(wantsVip_, false)) ForceAndSetTab(Vip);
        if (!Game::Store.VipState.IsActive && _selectedTab == Vip) ForceAndSetTab(Town);
    }));
}

void UIWindowMissions::OnClosed() {
    ForceAndSetTab(Town);
    expanded_.clear();
    wantsVip_ = false;
}

void UIWindowMissions::ForceAndSetTab(MissionsTab tab) {
    _selectedTab = tab;
    _tabs->SetCurrent(static_cast<int>(tab));
    if (!IsActive()) return;
    Set();
    ReturnToStart(*_scroller);
}

// Some tabs are only for members of an alliance, or only available while VIP is active.
void UIWindowMissions::Choose(MissionsTab tab) {
    _tabs->SetCurrent(static_cast<int>(_selectedTab));
    if (tab == Vip && !CanDoQuests(TimeBasedQuestType::VIP)) {
        wantsVip_ = true;
        return GameManager::OpenActivateVip([self = QPointer(this)] {
            if (self) self->wantsVip_ = false;
        });
    }
    if (tab == Alliance && !CanDoQuests(TimeBasedQuestType::Alliance)) {
        UIWindowGeneralPopup::Confirm(Texts::Warning(), Texts::MissionsJoinAlliance(),
                                      GameManager::LaunchJoinAllianceOrAllianceWindow);
        return;
    }
    std::string type = InfoOf(tab).name;
    type[0] = static_cast<char>(std::tolower(type[0]));
    RequestManager::LogMetric("tapMissionsType", {{"type", type}});
    ForceAndSetTab(tab);
}

void UIWindowMissions::Set() {
    _titleText->setText(InfoOf(_selectedTab).title());
    _dailyTasksStatus->setVisible(_selectedTab == DailyTasks);
    const auto type = QuestType();
    _timerProgress->Set(type ? Game::QuestsOf(*type).timer : nullptr);
    SetMissions();
    SetFooter();
}

// ---- The list

void UIWindowMissions::SetMissions() {
    if (_selectedTab == Town) {
        SetTownMissions();
    } else if (const auto type = QuestType()) {
        const std::vector<TimeBasedQuest> quests = Game::QuestsOf(*type).quests;
        _scroller->Fill<UIComponentExpandableMission>(KeysOf(quests, &TimeBasedQuest::Id),
                                                      [quests, type = *type](UIComponentExpandableMission &row, int i) {
                                                          row.SetTimeBased(quests[static_cast<std::size_t>(i)], type);
                                                      });
    } else {
        const std::vector<DailyTask> tasks = Game::Quests.dailyTasks;
        const auto keys = KeysOf(tasks, &DailyTask::Id);
        _scroller->Fill<UIComponentExpandableMission>(keys, [tasks](UIComponentExpandableMission &row, int i) {
            row.SetDailyTask(tasks[static_cast<std::size_t>(i)]);
        });
    }
    _noMissionsText->setVisible(_scroller->RowCount() == 0);
    _noMissionsText->setText(Localization::Text(QString("NoAvailableMissions") + InfoOf(_selectedTab).name));
}

// The recommended quest, then the completed ones, then the open ones under a heading for each category: the first few
// of each.
void UIWindowMissions::SetTownMissions() {
    using Category = CityQuest::Category;
    constexpr std::ptrdiff_t mostOfCategory = 5;
    struct Row {
        QString header;
        std::optional<CityQuest> quest;
        bool isRecommended = false;
    };
    const auto isAbove = [](const CityQuest &quest) {
        return Game::Quests.recommendedQuest && Game::Quests.recommendedQuest->ID == quest.ID;
    };
    std::vector<Row> rows;
    if (const auto &recommended = Game::Quests.recommendedQuest) rows.push_back({{}, recommended, true});
    const std::pair<Category, QString> categories[] = {{Category::Completed, {}},
                                                       {Category::Build, Texts::BuildQuests()},
                                                       {Category::Train, Texts::TrainQuests()},
                                                       {Category::Research, Texts::ResearchQuests()},
                                                       {Category::Miscellaneous, Texts::MiscellaneousQuests()}};
    for (const auto &[category, header] : categories) {
        if (!header.isEmpty()) rows.push_back({header, {}});
        std::ptrdiff_t count = 0;
        for (const CityQuest &quest : Game::Quests.cityQuests) {
            if (quest.QuestCategory != category || (category != Category::Completed && isAbove(quest))) continue;
            if (++count <= mostOfCategory) rows.push_back({{}, quest});
        }
    }
    if (std::ranges::none_of(rows, [](const Row &row) { return row.quest.has_value(); })) rows.clear(); // only headings
    const auto keys = KeysOf(rows, [](const Row &row) {
        return std::pair(row.header, row.quest && !row.isRecommended ? row.quest->ID : 0);
    });
    _scroller->Fill<UIComponentExpandableMission>(keys, [this, rows](UIComponentExpandableMission &row, int i) {
        const auto &[header, quest, isRecommended] = rows[static_cast<std::size_t>(i)];
        if (!quest) return row.SetHeader(header);
        const int id = isRecommended ? 0 : quest->ID;
        const auto toggle = [this, id] {
            if (!expanded_.erase(id)) expanded_.insert(id);
            _scroller->Refresh();
        };
        const auto set = isRecommended ? &UIComponentExpandableMission::SetRecommendedQuest
                                       : &UIComponentExpandableMission::SetTownQuest;
        (row.*set)(*quest, expanded_.contains(id), toggle);
    });
}

// ---- Footer and badges

// The item that replaces the quests of that type.
static std::optional<Item> RefreshItemOf(TimeBasedQuestType type) {
    const auto wanted = static_cast<BaseItemRefreshQuests::Type>(static_cast<int>(type) + 1);
    return Game::m_Items.FindItem([wanted](const BaseItem &data) {
        const auto *quests = dynamic_cast<const BaseItemRefreshQuests *>(&data);
        return quests && quests->QuestType == wanted;
    });
}

void UIWindowMissions::SetFooter() {
    const PlayerQuests &quests = Game::Quests;
    const auto type = QuestType();
    const auto countTo = [this](DateTime end, const QString &term) {
        _refreshStatus->CountTo(
            end, [this] { _selectedTab == DailyTasks ? SetFooter() : _refreshStatus->Stop(); },
            [term](int seconds) { return QString(term).replace("{TIME}", Utils::FormatTime(seconds)); });
    };
    _refreshStatus->setVisible(_selectedTab != Town);
    const std::optional<Item> refreshItem = type ? RefreshItemOf(*type) : std::nullopt;
    _refreshButton->setVisible(refreshItem.has_value());
    bool canCollect = false;
    if (type) {
        countTo(Game::QuestsOf(*type).refreshDate, Texts::DailyQuestRefreshQuestsTimer());
        canCollect = VipCompletesQuests(*type) && !Game::QuestsOf(*type).quests.empty();
    } else if (_selectedTab == DailyTasks) {
        countTo(Game::NextDay(), Texts::DailyTasksRefreshTimer());
        canCollect = quests.CollectableDailyTasks() > 0;
    } else {
        canCollect = std::ranges::count(quests.cityQuests, CityQuest::Category::Completed, &CityQuest::QuestCategory);
    }
    _collectAllButton->setVisible(canCollect);
    WaitTogether(QString("all of ") + InfoOf(_selectedTab).name, {_collectAllButton});
    _collectAllButton->setDimmed(type && !GameManager::HasVipPrivilege(&VipLevel::CompleteAllQuests));
    _refreshButton->setText(refreshItem && !canCollect ? refreshItem->GetTitle() : QString());
}

void UIWindowMissions::SetRedDots() {
    const PlayerQuests &quests = Game::Quests;
    const auto show = [this](MissionsTab tab, std::ptrdiff_t count) { _tabs->SetBadge(static_cast<int>(tab), count); };
    show(Town, std::ranges::count(quests.cityQuests, CityQuest::Category::Completed, &CityQuest::QuestCategory));
    show(DailyTasks, quests.CollectableDailyTasks());
    const auto showQuests = [&show](MissionsTab tab, TimeBasedQuestType type) {
        show(tab, CanDoQuests(type) ? std::ssize(Game::QuestsOf(type).quests) : 0);
    };
    showQuests(Commander, TimeBasedQuestType::Daily);
    showQuests(Alliance, TimeBasedQuestType::Alliance);
    showQuests(Vip, TimeBasedQuestType::VIP);
}

void UIWindowMissions::CollectAllMissions() {
    if (const auto type = QuestType())
        GameManager::CollectAllTimeBasedQuests(*type);
    else if (_selectedTab == DailyTasks)
        GameManager::CollectAllDailyTasks();
    else
        GameManager::CollectAllCityQuests();
}

void UIWindowMissions::RefreshMissions() {
    const auto item = RefreshItemOf(*QuestType());
    if (!item) return;
    ItemDoors::OpenQuestItems(*item);
}

#include "moc_UIWindowMissions.cpp"
