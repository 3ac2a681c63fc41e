#include "research/UIExpandableTroopsItem.h"
#include "city/JobCommands.h"
#include "items/ItemDoors.h"
#include "localization/Format.h"
#include "localization/Units.h"
#include "research/Troop.h"
#include "ui/notices/WaitTogether.h"

void UIExpandableTroopsItem::Awake() {
    _toggleButton->SetButtonActions([this] { SetExpanded(!_isExpanded); });
}

void UIExpandableTroopsItem::SetData(ExpandableListItemData data) {
    const bool isOther = data.UserId != _data.UserId || data.Title != _data.Title;
    _data = std::move(data);
    // The strongest first.
    std::ranges::stable_sort(_data.TroopsData, [](const auto &a, const auto &b) {
        return std::pair(b.tier, a.type) < std::pair(a.tier, b.type);
    });
    _title->setText(_data.Title);
    _troopsAmount->setText(Utils::FormatTroops(Utils::FormatNumberKilo(_data.TroopAmount)));
    _timer->setVisible(_data.ArrivesAt.has_value());
    if (_data.ArrivesAt)
        _timer->CountTo(*_data.ArrivesAt);
    else
        _timer->Stop();
    _ralliedIndicator->setVisible(_data.IsRallied && !_data.ArrivesAt);
    _sendHomeButton->setVisible(static_cast<bool>(_data.SendHome));
    _sendHomeButton->setText(_data.SendHomeText);
    _sendHomeButton->SetButtonActions(_data.SendHome);
    if (_data.March)
        GameManager::SetJob({_sendHomeButton, _speedUpButton}, _data.March.get());
    else
        WaitTogether(QString("return of %1 %2").arg(_data.UserId).arg(_data.Title), {_sendHomeButton});
    _speedUpButton->setVisible(static_cast<bool>(_data.March));
    _speedUpButton->SetButtonActions([march = _data.March] { ItemDoors::OpenSpeedups(march, true); });
    SetExpanded(isOther ? _data.OpenExpanded : _isExpanded);
}

void UIExpandableTroopsItem::SetExpanded(bool isExpanded) {
    _grid->Fill<UIGarrisonTroopItem>(isExpanded ? _data.TroopsData.size() : 0,
                                     [this](UIGarrisonTroopItem &cell, int i) {
                                         cell.Setup(_data.TroopsData[static_cast<std::size_t>(i)], _data.AreEstimated);
                                     });
    if (isExpanded == _isExpanded) return;
    _isExpanded = isExpanded;
    emit expandedChanged();
}

void UIGarrisonTroopItem::Setup(const TroopsData::TroopData &troops, bool areEstimated) {
    const int tier = static_cast<int>(troops.tier), type = static_cast<int>(troops.type);
    _troopName->setText(TroopTypes::GetNameFromTierAndType(tier, type));
    _troopCount->setText((areEstimated ? "~ " : "") + Utils::FormatNumberKilo(troops.count));
    _troopImage->setSprite(TroopTypes::Sprite(tier, type));
}

#include "moc_UIExpandableTroopsItem.cpp"
