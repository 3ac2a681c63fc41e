// Drawer to choose the language of the game or the chat.
//
//     UIDrawerChangeLanguage::OpenForGame();
#pragma once
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include <QQmlComponent>

class UIDrawerChangeLanguage : public BaseScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Button, _closeButton)
    SCENE_REF(QQuickItem, _gameLanguages)
    SCENE_REF(QQuickFlickable, _chatLanguages)
    SCENE_REF(QQuickItem, _gameGroup)
    SCENE_REF(QQuickItem, _chatGroup)
    SCENE_REF(QQmlComponent, _languageButton)

  public:
    static void OpenForGame();
    void SetGameLanguages();
    void SetChatLanguages();

  protected:
    void Awake() override;
    void OnHide() override;

  private:
    void Add(QQuickItem *group, const QString &name, const QString &label,
             void (UIDrawerChangeLanguage::*choose)(QString));
    Routine<> IShowChosen(); // scrolls to the chosen chat language in the long list
    void ChooseGameLanguage(QString name);
    void ChooseChatLanguage(QString name);
};
