// Input fields for a kingdom and a place in it, with a button to go there. Used in its own window and the map search.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Label.h"
#include <array>

class UIComponentGoToCoordinates : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(InputField, kingdomInput)
    SCENE_REF(InputField, xInput)
    SCENE_REF(InputField, yInput)
    SCENE_REF(Label, errorOutput)
    SCENE_REF(Button, pasteButton)
    SCENE_REF(Button, goButton)

  public:
    // Finds kingdom, x and y in a text, written as in the chat, "#107:88:6", or as in the game, "[K:107  X:88  Y:6]".
    // Empty if any of them is missing or out of range.
    static std::optional<std::array<int, 3>> IsCoords(const QString &text);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Show(const std::array<int, 3> &place);
    void UpdatePasteButton();
    void GoToCoordinates();
};
