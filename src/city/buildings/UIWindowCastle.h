// The panel of the castle: the commanders who lead the city, the castle's skins, and the city's income.
#pragma once
#include "commanders/CommanderCommands.h"
#include "commanders/CommanderPopupButton.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Rows.h"
#include "ui/widgets/TabsControl.h"

// The mayor or the defender. Drawn by CastleLeader.qml.
class UIComponentCastleLeader : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(CommanderPopupButton, _portrait)
    SCENE_REF(Button, _vacantPortrait)
    SCENE_REF(RowRepeater, _talents)
    SCENE_REF(Label, _commanderName)
    SCENE_REF(Label, _commanderRole)
    SCENE_REF(Image, _specializationItem)
    SCENE_REF(Label, _specializationName)
    SCENE_REF(Button, _switchButton)
    SCENE_REF(Button, _bonusesButton)
    SCENE_REF(QQuickItem, _unfocusedIndicator) // dims the card while the other one is being changed
    Q_PROPERTY(bool isMayor MEMBER isMayor_)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    CommanderRole Role() const { return isMayor_ ? CommanderRole::Mayor : CommanderRole::Defender; }
    void Set();
    void OpenPicker();
    void ShowBonuses();

    bool isMayor_ = false;
    std::uint32_t commander_ = 0; // 0 for none
};

class UIViewCastleEconomics : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _verticalGroup) // one panel for each resource

  protected:
    void OnEnable() override;
    void OnDisable() override { second_.Stop(); }

  private:
    FrameLoop::Ticker second_;
};

// The income, amount and capacity of one resource. Drawn by EconomyPanel.qml.
class UIComponentResourceEconomy : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _header)
    SCENE_REF(RowRepeater, _rows)

  public:
    void Set(int resource, const QString &title);
};

class UIWindowCastle : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _toggleGroup)
    SCENE_REF(QQuickItem, _leadersView)
    SCENE_REF(QQuickItem, _skinsView)
    SCENE_REF(QQuickItem, _economyView)

  public:
    enum CastleTabs { Leaders, Skins, Economy };
    void ViewSkins() { Select(Skins); }

  protected:
    void Awake() override;

  private:
    void Select(int tab);
};
