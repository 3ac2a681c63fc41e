// Components of the alliance research windows.
#pragma once
#include "alliances/research/AllianceResearch.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Rows.h"

// An icon with an amount; a tap shows a tooltip. Drawn by ResearchItem.qml.
class UIAllianceResearchItemListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _button)
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _amount)
    SCENE_REF(Label, _needed) // shown below what the alliance has stored, if that isn't enough

  public:
    void Set(const QString &icon, std::int64_t amount, const QString &title, const QString &description);
    void Set(const QString &resourceId, int neededAmount);

  private:
    void SetTooltip(const QString &title, const QString &description);
};

// The bonus of the next level. Drawn by ResearchBonuses.qml.
class UIComponentAllianceResearchBonuses : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _levels)
    SCENE_REF(Button, _infoButton)
    SCENE_REF(BonusItem, _bonus)

  public:
    void Set(const AllianceResearch &research); // must not be at its highest level
};

// The costs of the next level and the button that starts it. Drawn by ResearchCosts.qml.
class UIComponentAllianceResearchResources : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _listings)
    SCENE_REF(Button, _researchButton)
    SCENE_REF(Label, _researchTime)
    SCENE_REF(QQuickItem, _neededRank)

  public:
    void SetResources(const AllianceResearch &research);

  private:
    void StartResearch();

    AllianceResearchType type_ = AllianceResearchType::None;
};
