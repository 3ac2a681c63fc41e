#include "commanders/gear/UIModalCommanderItemSetDetails.h"
#include "bonuses/Bonuses.h"
#include "core/ChangeEvents.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UITooltip.h"

static const ScreenAsset asset("Commander Item Set Details", "Client/Commanders/UIModalCommanderItemSetDetails.qml");

void UIModalCommanderItemSetDetails::Open(int setId, std::uint32_t commanderId, int presetSlot) {
    const auto prepare = [=](UIModalCommanderItemSetDetails &window) {
        window._setId = setId;
        window.commanderId_ = commanderId;
        window.presetSlot_ = presetSlot;
        window.Refresh();
    };
    ScreenManager::Instance()->OpenScreen<UIModalCommanderItemSetDetails>("Commander Item Set Details", prepare, false);
}

void UIModalCommanderItemSetDetails::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::OnRefreshEquipmentOrSupply, GameManager::OnUpdateCommanderPreset);
}

void UIModalCommanderItemSetDetails::Refresh() {
    const Commander *commander = Game::CommandersHandler.GetCommander(commanderId_);
    if (!commander || _setId == 0) return;
    _title->setText(Localization::Text(QString("EquipmentSetName%1").arg(_setId)));
    const Commander::Preset *preset = presetSlot_ ? commander->GetPresetBySlot(presetSlot_) : nullptr;
    std::vector<int> pieces;
    int worn = 0;
    const auto isWorn = [=, this](int id) {
        const auto *piece = Game::GetEquipmentItemState(id);
        return presetSlot_ ? preset && preset->Equipments.Contains(id) : piece && piece->CommanderId == commanderId_;
    };
    for (const EquipmentItem &item : Game::EquipmentItemsDefinitions)
        if (item.Set == _setId) {
            pieces.push_back(item.ItemId);
            worn += isWorn(item.ItemId);
        }
    _equipmentsGroup->Fill<UICommanderItemAvatar>(pieces.size(), [pieces, isWorn](UICommanderItemAvatar &tile, int i) {
        const int id = pieces[static_cast<std::size_t>(i)];
        const EquipmentItem *definition = Game::GetEquipmentItemDefinition(id);
        if (!definition) return;
        if (const auto *piece = Game::GetEquipmentItemState(id))
            tile.Set(*piece, false);
        else
            tile.SetDefinition(*definition);
        const QString status = isWorn(id)                        ? ScriptLocalization::EquipmentEquipped()
                               : Game::GetEquipmentItemState(id) ? ScriptLocalization::EquipmentNotEquipped()
                                                                 : ScriptLocalization::EquipmentNotFound();
        tile.SetButtonActions([&tile, name = definition->GetName(), status] { UITooltip::Show(tile, name, status); });
    });

    const auto set = std::ranges::find(Game::CommanderSetsBonuses, _setId, &CommanderSetBonuses::SetId);
    std::vector<std::pair<QString, bool>> tiers;
    if (set != Game::CommanderSetsBonuses.end())
        for (const CommanderSetItemsBonuses &tier : set->BonusesPerItemsCount) {
            QStringList bonuses;
            for (const auto &[type, value] : tier.Bonuses)
                bonuses.append(Bonuses::GetBonusLocalizedName(type) + " +" + QString::number(value) + "%");
            tiers.emplace_back(
                ScriptLocalization::EquiupmentSetItemsCounter().replace("{NUMBER}", QString::number(tier.ItemsCount))
                    + " " + bonuses.join(", "),
                tier.ItemsCount <= worn);
        }
    _bonusesGroup->Fill<Label>(tiers.size(), [tiers](Label &label, int i) {
        const auto &[text, isReached] = tiers[static_cast<std::size_t>(i)];
        label.setText(text);
        label.setTone(isReached ? Label::Ready : Label::SoftInk);
    });
}

#include "moc_UIModalCommanderItemSetDetails.cpp"
