// Alliances that the servers suggest, or found by name. Players who have an alliance can look at them but not join.
#pragma once
#include "alliances/membership/Alliance.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/notices/UILoadingNote.h"

// Drawn by AllianceRow.qml.
class UIComponentAllianceItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _flag)
    SCENE_REF(Label, _allianceName)
    SCENE_REF(Label, _allianceLeader)
    SCENE_REF(Label, _power)
    SCENE_REF(Label, _members)
    SCENE_REF(Label, _giftLevel)
    SCENE_REF(Button, _button)
    SCENE_REF(Button, _fullButton)

  public:
    void Set(const Alliance &alliance);
};

// Drawn by AlliancesList.qml.
class UIViewAlliancesList : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(InputField, _inputField)
    SCENE_REF(Button, _searchButton)
    SCENE_REF(Button, _cancelSearchButton)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(UILoadingNote, _note)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void UpdateButtons();
    void Search(const QString &key);
    void LoadAlliances(const std::vector<Alliance> &alliances);

    std::vector<Alliance> _data;
};
