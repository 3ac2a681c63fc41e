// Frequently asked questions, and buttons that open a mail to the support.
#pragma once
#include "ui/controls/Button.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"

class UIModalSupport : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _languageButton)
    SCENE_REF(Button, _paymentsButton)
    SCENE_REF(Button, _lostAccountButton)
    SCENE_REF(Button, _reportBugButton)
    SCENE_REF(Button, _feedbackButton)
    SCENE_REF(Button, _deleteAccountButton)
    SCENE_REF(UILoadingNote, _note)
    Q_PROPERTY(QVariantList questions MEMBER questions NOTIFY questionsChanged)

  public:
    QVariantList questions; // pairs of "question" and "answer"

  signals:
    void questionsChanged();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Show(Node faq);
};

namespace GameManager {
Routine<Response> GetFrequentlyAskedQuestions(); // raises UpdateFrequentlyAskedQuestions
}
