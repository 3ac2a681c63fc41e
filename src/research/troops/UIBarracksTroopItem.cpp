#include "research/troops/UIBarracksTroopItem.h"
#include "localization/Format.h"
#include "research/PlayerTroops.h"
#include "research/TroopCounts.h"

void UIBarracksTroopItem::Setup(const Troop &troop, bool showUpgradeArrow) {
    _troop = troop;
    _showUpgradeArrow = showUpgradeArrow;
    setIcon(troop.Sprite());
    setText(troop.Name());
    emit troopChanged();
}

std::int64_t UIBarracksTroopItem::TroopCount() const {
    return Game::CalculateTotalTroops(_troop.Tier, _troop.Type, true);
}
QString UIBarracksTroopItem::Count() const { return Utils::FormatNumberKilo(TroopCount()); }
bool UIBarracksTroopItem::CanRise() const { return _showUpgradeArrow && _troop.CanUpgrade() && TroopCount() > 0; }

#include "moc_UIBarracksTroopItem.cpp"
