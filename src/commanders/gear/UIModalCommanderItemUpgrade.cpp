#include "commanders/gear/UIModalCommanderItemUpgrade.h"
#include "bonuses/BonusEvents.h"
#include "city/construction/Requirements.h"
#include "commanders/CommanderCommands.h"
#include "commanders/CommanderEvents.h"
#include "commanders/PlayerItems.h"
#include "commanders/gear/SupplyCraft.h"
#include "core/ChangeEvents.h"
#include "items/ItemDoors.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Resource.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"
#include "ui/widgets/ResourcesWindow.h"

static const ScreenAsset asset("Commander Item Upgrade", "Client/Commanders/UIModalCommanderItemUpgrade.qml");

constexpr int silver = 5;

static void OpenWindow(std::function<void(UIModalCommanderItemUpgrade &)> prepare) {
    ScreenManager::Instance()->OpenScreen<UIModalCommanderItemUpgrade>("Commander Item Upgrade", std::move(prepare));
}

void UIModalCommanderItemUpgrade::OpenForEquipment(int itemId) {
    OpenWindow([itemId](UIModalCommanderItemUpgrade &window) { window.Setup(itemId, false, 0); });
}

void UIModalCommanderItemUpgrade::OpenForSupply(int itemId, int level) {
    OpenWindow([=](UIModalCommanderItemUpgrade &window) { window.Setup(itemId, true, level); });
}

void UIModalCommanderItemUpgrade::ShowUpgraded(int equipmentId, int level) {
    const EquipmentItem *definition = Game::GetEquipmentItemDefinition(equipmentId);
    const bool isHighest = definition && !definition->AtLevel(level + 1);
    UINotification::Show(ScriptLocalization::EquipmentUpgradedNotificationTitle(),
                         ScriptLocalization::EquipmentUpgradedNotificationDescription()
                             .replace("{ITEM_NAME}", definition ? definition->GetName() : "")
                             .replace("{LEVEL}", QString::number(level)),
                         "construction_icon", isHighest);
}

void UIModalCommanderItemUpgrade::Awake() {
    const auto showMissing = [this] {
        using namespace ScriptLocalization;
        UINotification::ShowFailure(isSupply_ ? SupplyUpgradeNotEnoughPartsNotificationTitle()
                                              : EquipmentUpgradeNotEnoughPartsNotificationTitle(),
                                    isSupply_ ? SupplyUpgradeNotEnoughPartsNotificationText()
                                              : EquipmentUpgradeNotEnoughPartsNotificationText());
    };
    _upgradeButton->SetButtonActions([this] { Upgrade(); }, showMissing);
    _instantUpgradeButton->SetButtonActions([this] { InstantUpgrade(); }, showMissing);
}

void UIModalCommanderItemUpgrade::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::OnRefreshEquipmentOrSupply, GameManager::UpdateResources,
              GameManager::UpdateGoldAmount, GameManager::UpdateBonuses);
    // Opened again before a slow reply, it would sell the level that is being made.
    WhileActive(GameManager::OnRefreshEquipmentOrSupply.Subscribe([this] {
        const auto &job = Game::Commanders.UpgradeEquipmentTimer;
        if (!isSupply_ && GameManager::IsRunning(job) && job->EquipmentId == itemId_) Close();
    }));
}

const CommanderItem *UIModalCommanderItemUpgrade::Definition() const {
    if (isSupply_) return Game::GetSupplyItemDefinition(itemId_);
    return Game::GetEquipmentItemDefinition(itemId_);
}

int UIModalCommanderItemUpgrade::CurrentLevel() const {
    const auto *piece = isSupply_ ? nullptr : Game::GetEquipmentItemState(itemId_);
    return piece ? piece->CurrentLevel : 1;
}

bool UIModalCommanderItemUpgrade::IsReachable(int level) const {
    if (const SupplyItem *supply = isSupply_ ? Game::GetSupplyItemDefinition(itemId_) : nullptr)
        return SupplyCraft::Plan(*supply, level).IsPossible();
    const auto *piece = Game::GetEquipmentItemState(itemId_);
    const CommanderItem *definition = Definition();
    return piece && definition && piece->ItemsOwned >= definition->CostOf(piece->CurrentLevel, level).QuantityRequired;
}

void UIModalCommanderItemUpgrade::Setup(int itemId, bool isSupply, int level) {
    WaitTogether(QString("%1 %2").arg(isSupply ? "supply" : "equipment").arg(itemId),
                 {_upgradeButton, _instantUpgradeButton});
    itemId_ = itemId;
    isSupply_ = isSupply;
    const CommanderItem *definition = Definition();
    if (!definition) return;
    comparedLevel_ = level;
    // Preselects the highest level that the player can reach now, or else the next one. A supply's level can be out of
    // reach although a higher one isn't.
    _selectedLevel = std::max(level, CurrentLevel()) + 1;
    for (int next = _selectedLevel; definition->AtLevel(next); ++next)
        if (IsReachable(next)) _selectedLevel = next;
    Refresh();
}

void UIModalCommanderItemUpgrade::Refresh() {
    const CommanderItem *definition = Definition();
    if (!definition) return;
    const int now = CurrentLevel();
    const bool isDone = !isSupply_ && !definition->AtLevel(now + 1);
    if (!isSupply_ && _selectedLevel <= now) _selectedLevel = now + 1; // it was upgraded meanwhile

    if (const auto *piece = isSupply_ ? nullptr : Game::GetEquipmentItemState(itemId_)) {
        _titleLabel->setText(piece->GetItemDefinition()->GetName());
        _commanderItemAvatar->Set(*piece);
        _descriptionLabel->setText(piece->GetItemDefinition()->GetDescription());
    } else if (const SupplyItem *supply = isSupply_ ? Game::GetSupplyItemDefinition(itemId_) : nullptr) {
        _titleLabel->setText(supply->GetName());
        _commanderItemAvatar->SetDefinition(*supply, _selectedLevel);
    }
    _rarityLabel->setText(definition->RarityName());
    _descriptionLabel->setVisible(!isSupply_);
    _modalScopeLabel->setText(isDone      ? ScriptLocalization::MaxLevelReached()
                              : isSupply_ ? ScriptLocalization::SuppliesUpgradeLevelSelector()
                                          : ScriptLocalization::EquipmentUpgradeLevelSelector());
    ShowLevels(now, static_cast<int>(definition->Levels.size()));
    ShowBonuses(*definition, isDone);
    const int seconds = ShowNeeds(*definition, isDone);

    // The price in gold covers only the last level's time, even for several levels.
    const CommanderItemLevel *to = definition->AtLevel(_selectedLevel);
    const auto gold = Game::m_InstantBuildCosts.ToFinish(to ? to->UpgradeTime : 0);
    goldCost_ = gold.value_or(0);
    _upgradeButton->setVisible(!isDone);
    _upgradeButton->setDimmed(!canUpgrade_);
    _upgradeButtonLabel->setText(seconds > 0 ? Utils::FormatTime(seconds) : QString());
    _instantUpgradeButton->setVisible(!isDone && !isSupply_ && gold);
    _instantUpgradeButton->setDimmed(!canUpgrade_);
    _instantUpgradeButtonLabel->setText(Utils::FormatNumber(goldCost_));
    _instantUpgradeButtonLabel->setTone(!canUpgrade_                                          ? Label::Light
                                        : std::cmp_less(Game::Wallet.m_GoldAmount, goldCost_) ? Label::Missing
                                                                                              : Label::Ink);
}

void UIModalCommanderItemUpgrade::ShowLevels(int now, int last) {
    _levelSelectors->Fill<Toggle>(static_cast<std::size_t>(std::max(0, last - 1)), [this, now](Toggle &toggle, int i) {
        const int level = i + 2;
        toggle.setText(QString::number(level));
        toggle.setEnabled(level > now); // the others are done
        toggle.setIsOn(level == _selectedLevel);
        toggle.setDimmed(level != _selectedLevel && !IsReachable(level));
        const auto choose = [this, level] {
            _selectedLevel = level;
            Refresh();
        };
        toggle.SetButtonActions(choose, choose);
    });
}

void UIModalCommanderItemUpgrade::ShowBonuses(const CommanderItem &definition, bool isDone) {
    const CommanderItemLevel *from = definition.AtLevel(isSupply_ ? std::min(comparedLevel_, _selectedLevel - 1)
                                                                  : CurrentLevel()),
                             *to = definition.AtLevel(_selectedLevel);
    std::vector<std::tuple<int, float, float>> bonuses;
    if (from)
        for (const auto &[type, value] : from->BonusesList)
            bonuses.emplace_back(type, value, to ? to->BonusesList.Get(type) : value);
    if (to)
        for (const auto &[type, value] : to->BonusesList)
            if (!from || !from->BonusesList.Contains(type)) bonuses.emplace_back(type, 0, value);
    const SupplyItem *made = isSupply_ ? Game::GetSupplyItemDefinition(itemId_) : nullptr;
    const int lasts = made ? made->GetRealTimeForLevel(_selectedLevel) : 0;
    _bonusesGroup->Fill<UIComponentDynamicValuesRow>(
        bonuses.size() + (made ? 1 : 0), [bonuses, isDone, lasts](UIComponentDynamicValuesRow &row, int i) {
            if (static_cast<std::size_t>(i) == bonuses.size())
                return row.SetForTime(ScriptLocalization::SuppliesActiveTime(), lasts);
            const auto &[type, value, next] = bonuses[static_cast<std::size_t>(i)];
            row.SetForCommanderItemUpgrade(type, value, next, isDone);
        });
}

int UIModalCommanderItemUpgrade::ShowNeeds(const CommanderItem &definition, bool isDone) {
    std::vector<std::shared_ptr<UpgradeRequirementRowData>> needs;
    const auto need = [&](const QString &icon, const QString &text, bool isMet) {
        auto data = std::make_shared<UpgradeRequirementRowData>();
        data->IconName = icon;
        data->Text = text;
        data->Status = isMet;
        needs.push_back(std::move(data));
    };
    int seconds = 0;
    if (const SupplyItem *made = isSupply_ ? Game::GetSupplyItemDefinition(itemId_) : nullptr) {
        const SupplyCraft plan = SupplyCraft::Plan(*made, _selectedLevel);
        for (const auto &[level, owned] : plan.owned) {
            const int missing = plan.missing.Get(level), needed = plan.consumed.Get(level) + missing;
            if (needed > 0)
                need(made->GetIconSpriteName(),
                     ScriptLocalization::Level() + " " + QString::number(level) + ": "
                         + Utils::FormatOutOf(owned, needed),
                     missing == 0);
        }
        _silverCost = plan.silver;
        canUpgrade_ = plan.IsPossible();
    } else if (const auto *piece = Game::GetEquipmentItemState(itemId_)) {
        const CommanderItemLevel cost = definition.CostOf(piece->CurrentLevel, _selectedLevel);
        canUpgrade_ = piece->ItemsOwned >= cost.QuantityRequired;
        if (!isDone)
            need(piece->GetItemDefinition()->GetIconSpriteName(),
                 Utils::FormatOutOf(piece->ItemsOwned, cost.QuantityRequired), canUpgrade_);
        _silverCost = cost.SilverCost;
        seconds = cost.UpgradeTime;
    }
    const std::size_t count = needs.size() + (isDone ? 0 : 1);
    _requirements->Fill<UIComponentDynamicValuesRow>(count, [needs, cost = _silverCost](
                                                                UIComponentDynamicValuesRow &row, int i) {
        if (static_cast<std::size_t>(i) < needs.size())
            return row.SetForUpgradeRequirement(UIComponentDynamicValuesRow::Item, needs[static_cast<std::size_t>(i)]);
        auto data = std::make_shared<UpgradeRequirementRowData>();
        data->IconName = "silver_l";
        data->Resource = {silver, cost};
        row.SetForUpgradeRequirement(UIComponentDynamicValuesRow::Resource, std::move(data));
    });
    return seconds;
}

bool UIModalCommanderItemUpgrade::HasSilver() {
    const auto has = static_cast<std::int64_t>(Game::ResourceAmount(silver));
    if (has >= _silverCost) return true;
    ResourcesWindow::Open(silver, _silverCost - has);
    return false;
}

void UIModalCommanderItemUpgrade::Upgrade() {
    if (!HasSilver()) return;
    const auto close = [this, own = OpenScreens()](Node) { own.Close(*this); };
    if (const SupplyItem *supply = isSupply_ ? Game::GetSupplyItemDefinition(itemId_) : nullptr) {
        const SupplyCraft plan = SupplyCraft::Plan(*supply, _selectedLevel);
        const auto showResult = [close, name = supply->GetName(), level = _selectedLevel](Node message) {
            close(message);
            if (!Game::HasNewSupplies) return; // the upgrade has only begun
            UINotification::Show(ScriptLocalization::SuppliesUpgradedNotificationTitle(),
                                 ScriptLocalization::SuppliesUpgradedNotificationDescription()
                                     .replace("{SUPPLY_NAME}", name)
                                     .replace("{LEVEL}", QString::number(level)),
                                 "construction_icon");
        };
        return Ask(this, _upgradeButton,
                   GameManager::UpgradeSupply(itemId_, _selectedLevel, plan.silver, plan.consumed), showResult);
    }
    if (GameManager::isEquipmentUpgradeInProgress())
        return ItemDoors::OfferSpeedup(ScriptLocalization::EquipmentUpgradeInProgressPopupTitle(),
                                       ScriptLocalization::EquipmentUpgradeInProgressPopupDescription(),
                                       [] { return Game::Commanders.UpgradeEquipmentTimer; });
    Ask(this, _upgradeButton, GameManager::UpgradeEquipment(itemId_, _selectedLevel), close);
}

void UIModalCommanderItemUpgrade::InstantUpgrade() {
    if (!HasSilver()) return;
    const auto upgrade = [self = QPointer(this), id = itemId_, level = _selectedLevel, cost = goldCost_] {
        if (self)
            Ask(self, self->_instantUpgradeButton, GameManager::InstantUpgradeEquipment(id, level, cost),
                [=, own = OpenScreens()](Node) {
                    own.Close(*self);
                    ShowUpgraded(id, level);
                });
    };
    const auto isLower = [id = itemId_, level = _selectedLevel] {
        const CommanderEquipmentItem *piece = Game::GetEquipmentItemState(id);
        return piece && piece->CurrentLevel < level;
    };
    GameManager::PayGold(goldCost_, upgrade, Premise(isLower, GameManager::OnRefreshEquipmentOrSupply));
}

#include "moc_UIModalCommanderItemUpgrade.cpp"
