#include "bonuses/UIBonusListing.h"
#include "ui/theme/Theme.h"

static bool IsAlmost(double a, double b) {
    return std::abs(a - b) < std::max(1e-6 * std::max(std::abs(a), std::abs(b)), 1e-44);
}

// Small bonuses get a star for each ten percent; large ones are compared with the larger of the two.
static int CountStars(double bonus, double maxBonus) {
    if (maxBonus < 0.3) return (bonus >= 0.1) + (bonus >= 0.2);
    if (IsAlmost(bonus, maxBonus)) return 3;
    const double part = bonus / maxBonus;
    return (part > 0.165) + (part > 0.5) + (part > 0.825);
}

static void ShowStars(const QQuickItem &row, int count, const QColor &color) {
    int i = 0;
    for (QQuickItem *item : row.childItems())
        if (auto *star = qobject_cast<Image *>(item)) star->setTint(i++ < count ? color : Theme::softLight);
}

void UIBonusListing::Set(const QString &bonusName, double attackerBonus, double defenderBonus,
                         ReportBattleSide playerSide) {
    const bool isAttacker = playerSide == ReportBattleSide::Attacker;
    const double maxBonus = std::max(attackerBonus, defenderBonus);
    bonusLabel->setText(bonusName);
    attackerStars = CountStars(attackerBonus, maxBonus);
    defenderStars = CountStars(defenderBonus, maxBonus);
    ShowStars(*userStatus, attackerStars, isAttacker ? Theme::link : Theme::missing);
    ShowStars(*opponentStatus, defenderStars, isAttacker ? Theme::missing : Theme::link);

    const bool isClose = attackerStars == defenderStars && !IsAlmost(attackerBonus, defenderBonus);
    attackerDiferential->setVisible(isClose && isAttacker);
    defenderDiferential->setVisible(isClose && !isAttacker);
    const bool isAhead = isAttacker == (attackerBonus > defenderBonus);
    for (Image *mark : {attackerDiferential, defenderDiferential}) {
        mark->setTint(isAhead ? Theme::ready : Theme::missing);
        mark->setRotation(isAhead ? 0 : 180);
    }
}

#include "moc_UIBonusListing.cpp"
