// Three fields for a kingdom and a place in it, and the jump there. Stands in a window of its own and in the search.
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
    // Kingdom, x and y of a place as the chat writes it: "~#107:88:6~". None when any of them is missing or out of
    // range.
    static std::optional<std::array<int, 3>> IsCoords(QString text);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void GoToCoordinates();
};
