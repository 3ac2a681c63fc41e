// A general popup with a check box: "don't show this again", or a consent without which OK does nothing.
#pragma once
#include "ui/controls/Toggle.h"
#include "ui/notices/UIWindowGeneralPopup.h"

class UIWindowGeneralPopupToggle : public UIWindowGeneralPopup {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Toggle, _toggle)
    SCENE_REF(Label, _toggleText)
    Q_PROPERTY(bool isInverse MEMBER isInverse_ NOTIFY isInverseChanged) // OK and Cancel change places

  public:
    // Asks until the player ticks "don't show this again", and from then on proceeds at once.
    static void ConfirmUnlessDisabled(const QString &title, const QString &question, Action proceed,
                                      const QString &playerPrefsKey, const Premise &premise = {});
    // If the box is ticked, OK stores 1 under this key in the preferences. toggleTextKey is the key of a text; empty
    // means "don't show this again".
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
