// "Tavern Window": two chests with random rewards. Each opens for free several times a day, and otherwise with keys.
#pragma once
#include "items/ItemsHandler.h"
#include "net/Response.h"
#include "research/tavern/TavernState.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/AmountControl.h"
#include "ui/widgets/Countdown.h"

// One of the chests. Drawn by TavernChest.qml.
class UITavernChest : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _chest)
    SCENE_REF(Button, _chestButton)
    SCENE_REF(Countdown, _label)
    SCENE_REF(Button, _openButton) // for free
    SCENE_REF(Button, _openButtonKey)
    SCENE_REF(Button, _openMultipleButton)
    SCENE_REF(Button, _keyButton)
    SCENE_REF(Label, _keysText)
    Q_PROPERTY(bool isMystery MEMBER isMystery_ NOTIFY isMysteryChanged)

  public:
    void Refresh();
    void OpenWithKeys(int count);
    int Keys() const;

    Event<> onManyKeys; // the player wants to choose how many keys to use

  signals:
    void isMysteryChanged();

  protected:
    void Awake() override;

  private:
    TavernState::ChestKind Kind() const {
        return isMystery_ ? TavernState::ChestKind::Mystery : TavernState::ChestKind::Secret;
    }
    ItemFilter ItsKeys() const;
    std::optional<Item> Key() const; // one that the player owns, or else one from the store
    void OpenWithKey();
    void Open(Button *button, Routine<Response> command);
    QString Picture() const { return isMystery_ ? "crateGold_tavern" : "crateSilver_tavern"; }
    Routine<Response> IShowOpen(Routine<Response> command); // shows the chest open after the reply

    bool isMystery_ = false, isOpen_ = false;
    FrameLoop::Pending lid_; // closes the chest again
};

class UIWindowTavern : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UITavernChest, _secret)
    SCENE_REF(UITavernChest, _mystery)
    SCENE_REF(QQuickItem, _keysSheet)
    SCENE_REF(AmountControl, _keysAmount)
    SCENE_REF(Button, _useKeysButton)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowUIData();
    void AskHowMany(UITavernChest &chest);

    UITavernChest *asked_ = nullptr; // the chest whose number of keys is being chosen
};
