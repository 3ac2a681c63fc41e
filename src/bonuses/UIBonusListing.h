// Compares a bonus of the two sides of a battle, with up to three stars for each side. Drawn by BonusComparison.qml.
#pragma once
#include "ui/widgets/Rows.h"

enum class ReportBattleSide { Attacker, Defender };

class UIBonusListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, bonusLabel)
    SCENE_REF(QQuickItem, userStatus)     // the attacker's stars
    SCENE_REF(QQuickItem, opponentStatus) // the defender's
    SCENE_REF(Image, attackerDiferential) // who is ahead if both have equally many stars
    SCENE_REF(Image, defenderDiferential)

  public:
    // The bonuses are fractions: 0.1 for ten percent.
    void Set(const QString &bonusName, double attackerBonus, double defenderBonus, ReportBattleSide playerSide);

    int attackerStars = 0, defenderStars = 0;
};
