// A march against a monster, or a rally against a fort. Drawn by UIMailReportMonster.qml.
#pragma once
#include "messaging/reports/UIMailReportView.h"
#include "messaging/reports/blocks/UIReportComponentItems.h"
#include "messaging/reports/fights/UIReportComponentBattlePlayer.h"
#include "messaging/reports/fights/UIReportNextSteps.h"

class UIMailReportMonster : public UIMailReportView {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _titleLabel)
    SCENE_REF(Image, _monster)
    SCENE_REF(Button, _coordinatesButton)
    SCENE_REF(UIReportArmyBar, _army)
    SCENE_REF(UIReportNextSteps, _nextSteps)
    SCENE_REF(RowRepeater, _rows)
    SCENE_REF(Button, _detailsButton)
    SCENE_REF(RowRepeater, _lootItems) // one block for each participant

  protected:
    void Set() override;

  private:
    struct Loot {
        QString title;
        std::vector<ItemModel> items;
        std::int64_t xpEarned = 0, xpBonus = 0;

        void ShowIn(UIReportComponentItems &block) const;
    };
    void ShowFight(const QString &title, const QString &picture, const FightLosses &losses, GridPosition place);
    void ShowLoot(std::vector<Loot> loot);
    Routine<> IShowLootFrom(std::size_t first, std::shared_ptr<const std::vector<Loot>> loot); // a block each frame

    routine::Owner others_;
};
