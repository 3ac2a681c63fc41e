#include "city/buildings/UIWindowCastle.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/buildings/BuildingContent.h"
#include "commanders/CommanderDoors.h"
#include "commanders/CommanderEvents.h"
#include "commanders/gear/UICommanderItemAvatar.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "state/Resource.h"
#include "ui/notices/Ask.h"

static const BuildingContent content(BuildingContentType::Castle, "Client/City/UIWindowCastle.qml");

void CityDoors::OpenCastleSkins() {
    const auto tile = GameManager::GetBuildingTileId(BuildingsTypes::CASTLE);
    if (!tile) return;
    OpenPanel<UIWindowCastle>(*tile, [](UIWindowCastle &castle) { castle.ViewSkins(); });
}

// ---- Leaders

// Raised with the role whose commander is being chosen, and with None when the picker closes.
static Event<CommanderRole> OnSetState;

void UIComponentCastleLeader::Awake() {
    for (Button *button : {_switchButton, _vacantPortrait, static_cast<Button *>(_portrait)})
        button->SetButtonActions([this] { OpenPicker(); });
    _bonusesButton->SetButtonActions([this] { ShowBonuses(); });
}

void UIComponentCastleLeader::OnEnable() {
    WhileActive(OnSetState.Subscribe([this](CommanderRole changed) {
        _unfocusedIndicator->setVisible(changed != CommanderRole::None && changed != Role());
    }));
    _unfocusedIndicator->setVisible(false);
    KeepFresh([this] { Set(); }, GameManager::CommanderRefreshed); // a leader may march out, or rise
}

void UIComponentCastleLeader::Set() {
    const CommandersHandler &commanders = Game::CommandersHandler;
    const Commander *commander = isMayor_ ? commanders.GetMayor() : commanders.GetDefender();
    _commanderRole->setText(isMayor_ ? ScriptLocalization::Mayor() : ScriptLocalization::Sherrif());
    _bonusesButton->setEnabled(commander != nullptr);
    commander_ = commander ? commander->CommanderID : 0;
    _portrait->setVisible(commander);
    if (commander) _portrait->SetupForceEnabled(*commander, {});
    _talents->Fill<UICommanderItemAvatar>(
        commander ? Commander::MAX_TALENT_SLOTS : 0, [this](UICommanderItemAvatar &tile, int i) {
            if (const Commander *leader = Game::CommandersHandler.GetCommander(commander_))
                tile.SetAsTalent(*leader, i, false);
        });
    _commanderName->setText(commander ? commander->Name() : ScriptLocalization::NobodyAppointed());
    _switchButton->setText(commander ? ScriptLocalization::ChooseCommander() : ScriptLocalization::AppointCommander());
    _specializationItem->setSprite(commander ? commander->SpecializationIcon() : QString());
    _specializationName->setText(commander ? commander->SpecializationName() : QString());
}

void UIComponentCastleLeader::OpenPicker() {
    OnSetState(Role());
    CommanderDoors::ChooseCommander(
        commander_,
        [this](std::uint32_t id) {
            Ask(this, _switchButton, GameManager::SetCommanderRole(Role(), id), [this](Node) { Set(); });
        },
        [] { OnSetState(CommanderRole::None); });
    RequestManager::LogMetric("fortWindowAction", {{"change", isMayor_ ? "Mayor" : "Defender"}});
}

void UIComponentCastleLeader::ShowBonuses() { CityDoors::OpenCommanderStats(commander_); }

// ---- Economy

void UIViewCastleEconomics::OnEnable() {
    using namespace ResourcesTypes;
    using namespace ScriptLocalization;
    static constexpr std::pair<int, QString (*)()> resources[] = {{FOOD, FoodProduction},
                                                                  {SILVER, SilverProduction},
                                                                  {WOOD, WoodProduction},
                                                                  {IRON, IronProduction},
                                                                  {STONE, StoneProduction}};
    const auto show = [this] {
        _verticalGroup->Fill<UIComponentResourceEconomy>(
            std::size(resources),
            [](UIComponentResourceEconomy &panel, int i) { panel.Set(resources[i].first, resources[i].second()); });
    };
    KeepFresh(show, GameManager::UpdateResources);
    second_ = FrameLoop::Ticker(1, show); // the amounts grow all the time
}

void UIComponentResourceEconomy::Set(int resource, const QString &title) {
    using namespace ScriptLocalization;
    const Resource *own = Game::getResource(resource);
    const Resource city = own ? *own : Resource();
    std::vector<std::pair<QString, QString>> rows{
        {OverallHourlyIncome(), Utils::FormatNumber(city.OverallHourlyIncome)},
        {OwnItems(), Utils::FormatNumber(city.Amount())},
        {ResourcesTypes::GetLocalizedResourceCapacity(resource), Utils::FormatNumber(city.Capacity)}};
    if (resource == ResourcesTypes::FOOD)
        rows.insert(rows.begin() + 1, {TotalHourlyUpkeep(), Utils::FormatNumber(city.Upkeep)});
    _header->Set(title, ResourcesTypes::stringId[resource]);
    const std::size_t count = rows.size();
    _rows->Fill<UIComponentDynamicValuesRow>(count, [rows = std::move(rows)](UIComponentDynamicValuesRow &row, int i) {
        const auto &[text, value] = rows[static_cast<std::size_t>(i)];
        row.SetForDarkText(text, value);
    });
}

// ---- The panel

void UIWindowCastle::Awake() {
    _toggleGroup->SetTabs({ScriptLocalization::CastleTabLeaders(), ScriptLocalization::CastleSkinTabSkin(),
                           ScriptLocalization::Resources()});
    connect(_toggleGroup, &TabsControl::chosen, this, &UIWindowCastle::Select);
    Select(_toggleGroup->Current()); // may have been set by ViewSkins
}

void UIWindowCastle::Select(int tab) {
    _toggleGroup->SetCurrent(tab);
    _leadersView->setVisible(tab == Leaders);
    _skinsView->setVisible(tab == Skins);
    _economyView->setVisible(tab == Economy);
}

#include "moc_UIWindowCastle.cpp"
