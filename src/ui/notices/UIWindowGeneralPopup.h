// Questions and notices that the player has to answer. Each opens as a screen of its own, runs the action of the button
// that was tapped and closes.
//
//     UIWindowGeneralPopup::ShowGeneral([] { Demolish(); }, [] {}, title, question); // without a cancel action: OK
//     only
#pragma once
#include "ui/controls/InputField.h"
#include "ui/controls/Toggle.h"
#include "ui/framework/BaseScreen.h"

class UIWindowGeneralPopup : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, okButton)
    SCENE_REF(Button, cancelButton)
    SCENE_REF(Label, header)
    SCENE_REF(Label, content)

  public:
    using Action = std::function<void()>;

    static UIWindowGeneralPopup *ShowGeneral(Action okAction, Action cancelAction, const QString &headerText,
                                             const QString &contentText);
    static UIWindowGeneralPopup *ShowGeneralWithCustomButtons(Action okAction, Action cancelAction,
                                                              const QString &headerText, const QString &contentText,
                                                              const QString &okText, const QString &cancelText);
    static UIWindowGeneralPopup *ShowGoToStore(); // there is not enough gold

    // Empty button texts mean OK and Cancel.
    UIWindowGeneralPopup *SetValues(Action okAction, Action cancelAction, const QString &headerText,
                                    const QString &contentText, const QString &okButtonText = {},
                                    const QString &cancelButtonText = {});
    void CloseModal();

  protected:
    void Awake() override;
    virtual void OnOk(); // runs the action and closes

    Action okAction_, cancelAction_;
};

// Shows below the text how long it is until the next day of the game.
class UIWindowGeneralPopupTimer : public UIWindowGeneralPopup {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, timer)

  public:
    enum TimerType { DayChange };

    static UIWindowGeneralPopupTimer *ShowGeneralTimer(Action okAction, Action cancelAction, const QString &headerText,
                                                       const QString &contentText, TimerType type = DayChange,
                                                       const QString &okButtonText = {},
                                                       const QString &cancelButtonText = {});

  protected:
    void OnEnable() override;
    void OnDisable() override { _timerObservable.Stop(); }

  private:
    void UpdateDayChangeRefreshTimer();
    FrameLoop::Timer _timerObservable;
};

// Has a box to tick: "don't show this again", or a consent without which OK does nothing.
class UIWindowGeneralPopupToggle : public UIWindowGeneralPopup {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Toggle, _toggle)
    SCENE_REF(Label, _toggleText)
    Q_PROPERTY(bool isInverse MEMBER isInverse_ NOTIFY isInverseChanged) // Cancel stands where OK does

  public:
    // With the box ticked, OK stores 1 under the key in the preferences; callers ask for it before they open the
    // pop-up. The toggle's text is a term; empty means "don't show this again".
    static UIWindowGeneralPopupToggle *
    ShowGeneralToggle(Action okAction, Action cancelAction, const QString &headerText, const QString &contentText,
                      const QString &playerPrefsKey, const QString &toggleTextKey = {}, bool isToggleRequired = false);
    static UIWindowGeneralPopupToggle *ShowInverseGeneralToggle(Action okAction, Action cancelAction,
                                                                const QString &headerText, const QString &contentText,
                                                                const QString &playerPrefsKey,
                                                                const QString &toggleTextKey = {},
                                                                bool isToggleRequired = false);

  signals:
    void isInverseChanged();

  protected:
    void Awake() override;
    void OnOk() override;

  private:
    void OnToggle();
    Routine<> IWarn();

    QString playerPrefsKey_;
    bool isInverse_ = false, isToggleRequired_ = false;
    routine::Owner warning_;
};

// Asks the player to type the own name before something that cannot be undone.
class UIModalTextInputConfirmation : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _okButton)
    SCENE_REF(Button, _cancelButton)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(InputField, _inputField)

  public:
    using Action = std::function<void()>;
    // For the screen "Modal - Input Confirmation", once it is shown. Without a cancel action Cancel just closes.
    void Set(Action okAction, const QString &title, const QString &description, Action cancelAction = {});

  protected:
    void Awake() override;
    void OnShow() override;

  private:
    bool IsNameCorrect() const;
    Action okAction_, cancelAction_;
};
