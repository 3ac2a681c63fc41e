// Questions and notices that the player has to answer. Each opens as a screen of its own, runs the action of the button
// that was tapped and closes.
//
//     UIWindowGeneralPopup::Confirm(title, question, [] { Demolish(); });
#pragma once
#include "ui/controls/Button.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/Premise.h"

class UIWindowGeneralPopup : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, okButton)
    SCENE_REF(Button, cancelButton)
    SCENE_REF(Label, header)
    SCENE_REF(Label, content)

  public:
    using Action = std::function<void()>;

    // Proceeds if the player agrees while the premise holds. Empty button texts mean OK and Cancel.
    static UIWindowGeneralPopup *Confirm(const QString &title, const QString &question, Action proceed,
                                         const Premise &premise = {}, const QString &okText = {},
                                         const QString &cancelText = {});
    // Without a cancel action there is only an OK button.
    static UIWindowGeneralPopup *ShowGeneral(Action okAction, Action cancelAction, const QString &headerText,
                                             const QString &contentText);
    static UIWindowGeneralPopup *ShowGeneralWithCustomButtons(Action okAction, Action cancelAction,
                                                              const QString &headerText, const QString &contentText,
                                                              const QString &okText, const QString &cancelText);

    // Empty button texts mean OK and Cancel.
    UIWindowGeneralPopup *SetValues(Action okAction, Action cancelAction, const QString &headerText,
                                    const QString &contentText, const QString &okButtonText = {},
                                    const QString &cancelButtonText = {});
    void DependOn(const Premise &premise); // only as long as it holds, the question stays open and OK does something
    void CloseModal();

  protected:
    void Awake() override;
    void OnHide() override { premiseEnds_.End(); } // also without an answer
    virtual void OnOk();
    void Answer(const Action &action); // runs it and closes

    Action okAction_, cancelAction_;

  private:
    Subscription premiseEnds_;
};

namespace GameManager {
void ShowGeneralModal(const QString &title, const QString &description); // at the next frame; has an OK button only
}
