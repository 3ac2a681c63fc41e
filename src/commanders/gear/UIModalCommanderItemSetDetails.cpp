#include "commanders/gear/UIModalCommanderItemSetDetails.h"
#include "bonuses/Bonuses.h"
#include "commanders/CommanderEvents.h"
#include "commanders/gear/UIWindowCommanderItems.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Commander Item Set Details", "Client/Commanders/UIModalCommanderItemSetDetails.qml");

void UIModalCommanderItemSetDetails::Open(int setId, const Outfit &outfit) {
    const auto prepare = [=](UIModalCommanderItemSetDetails &window) {
        window._setId = setId;
        window.outfit_ = outfit;
        window.Refresh();
    };
    ScreenManager::Instance()->OpenScreen<UIModalCommanderItemSetDetails>("Commander Item Set Details", prepare);
}

void UIModalCommanderItemSetDetails::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::OnRefreshEquipmentOrSupply, GameManager::OnUpdateCommanderPreset,
              GameManager::CommanderRefreshed);
}

void UIModalCommanderItemSetDetails::Refresh() {
    if (_setId == 0) return;
    const QString name = Localization::Text(QString("EquipmentSetName%1").arg(_setId));
    _title->setText(name.isEmpty() ? ScriptLocalization::EquipmentSetMenuBonuses() : name);
    std::vector<const EquipmentItem *> pieces;
    for (const EquipmentItem &item : Game::EquipmentItemsDefinitions)
        if (item.Set == _setId) pieces.push_back(&item);
    ShowTiers(static_cast<int>(
        std::ranges::count_if(pieces, [this](const EquipmentItem *item) { return outfit_.Wears(item->ItemId); })));
    const auto show = [this, pieces](UICommanderItemListing &row, int i) {
        const EquipmentItem &definition = *pieces[static_cast<std::size_t>(i)];
        const int id = definition.ItemId;
        UICommanderItemListing::Data data;
        data.title = definition.GetName();
        data.description = definition.GetDescription();
        data.rarity = definition.RarityName();
        data.isWorn = outfit_.Wears(id);
        data.status = outfit_.StatusOf(id);
        if (const auto *piece = Game::GetEquipmentItemState(id)) {
            row._commanderItemAvatar->SetToWear(*piece);
            const int place = outfit_.PlaceFor(id);
            data.canEquip = outfit_.CanChange(id, place);
            data.equipText = ScriptLocalization::AutoequipButton();
            if (!data.isWorn) data.equip = [=, this](Button &) { outfit_.PutOn(id, place); };
        } else {
            row._commanderItemAvatar->SetDefinition(definition);
        }
        row.Set(data);
    };
    _equipmentsGroup->Fill<UICommanderItemListing>(pieces.size(), show);
}

// A bonus counts only at the highest tier that is reached and gives it; a single piece earns nothing.
static bool Counts(const CommanderSetItemsBonuses &tier, const std::vector<CommanderSetItemsBonuses> &tiers, int worn) {
    const auto isReplaced = [&](const auto &bonus) {
        return std::ranges::any_of(tiers, [&](const CommanderSetItemsBonuses &other) {
            return other.ItemsCount > tier.ItemsCount && other.ItemsCount <= worn
                   && other.Bonuses.Contains(bonus.first);
        });
    };
    return worn >= 2 && tier.ItemsCount <= worn && !std::ranges::all_of(tier.Bonuses, isReplaced);
}

void UIModalCommanderItemSetDetails::ShowTiers(int worn) {
    const auto set = std::ranges::find(Game::CommanderSetsBonuses, _setId, &CommanderSetBonuses::SetId);
    if (set == Game::CommanderSetsBonuses.end()) return void(_bonusesGroup->Fill<Label>(0, [](Label &, int) {}));
    _bonusesGroup->Fill<Label>(
        set->BonusesPerItemsCount.size(), [tiers = set->BonusesPerItemsCount, worn](Label &label, int i) {
            const CommanderSetItemsBonuses &tier = tiers[static_cast<std::size_t>(i)];
            QStringList bonuses;
            for (const auto &[type, value] : tier.Bonuses)
                bonuses.append(Bonuses::GetBonusLocalizedName(type) + " " + Bonuses::GetBonusValueText(type, value));
            label.setText(
                ScriptLocalization::EquiupmentSetItemsCounter().replace("{NUMBER}", QString::number(tier.ItemsCount))
                + " " + bonuses.join(ScriptLocalization::ListSeparator()));
            label.setTone(Counts(tier, tiers, worn) ? Label::Ready : Label::SoftInk);
        });
}

#include "moc_UIModalCommanderItemSetDetails.cpp"
