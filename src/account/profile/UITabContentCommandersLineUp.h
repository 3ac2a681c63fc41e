// Up to three commanders that players show in their profile, chosen among the recruited ones.
#pragma once
#include "commanders/CommanderPopupButton.h"
#include "platform/Component.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/notices/UILoadingNote.h"

// One place of the line-up. Drawn by LineUpCommander.qml.
class UILineUpCommander : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(CommanderPopupButton, _portrait)
    SCENE_REF(QQuickItem, _empty)
    SCENE_REF(Label, _rarity)

  public:
    void SetLineUpCommander(const Commander *commander, CommanderPopupButton::Shown shown); // null for an empty place
};

class UITabContentCommandersLineUp : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _commanderSlots)
    SCENE_REF(Button, _actionButton) // begins to edit, or saves
    SCENE_REF(Button, _cancelButton)
    SCENE_REF(ScrollGrid, _commandersPopup)
    SCENE_REF(UILoadingNote, _note)

  public:
    static constexpr std::size_t most = 3;

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    struct Slot {
        std::uint32_t CommanderId = 0; // 0 for an empty place
        CommanderPopupButton::Shown Shown = {};
    };
    void LoadLineUp();
    void SetGuestCommandersLineUp(Node list);
    void SetEditing(bool isEditing);
    void ShowSlots();
    void OnCommanderSelected(std::uint32_t commanderId);
    void OnAction();
    void Save();
    std::size_t CountChosen() const;

    std::array<Slot, most> slots_;
    std::vector<std::uint32_t> commanders_; // to choose from
    bool isEditing_ = false;
};
