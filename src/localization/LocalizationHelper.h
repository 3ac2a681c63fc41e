// Keeps the texts up to date with the translation file that the servers publish for each version of the game. The file
// is fetched when its entity tag has changed; otherwise the copy on the device is read, once.
#pragma once
#include "core/Singleton.h"

class LocalizationHelper : public Component, public Qorn::Singleton<LocalizationHelper> {
    Q_OBJECT
    QML_ELEMENT

  public:
    // Called whenever a session has loaded; returns at once. A development build reads the sheet that the translators
    // work on instead, when CLIENT_TEXTS names its address.
    void UpdateLocalizations();
    // What a player's build does then. An update that is asked for during another one follows it.
    Routine<> UpdateFromServers();

  protected:
    void Awake() override { BecomeInstance(); }

  private:
    Routine<> RefreshFromSpreadsheet(QString address);
    Routine<bool> CheckLocalizationVersion(); // whether a download is due
    Routine<> DownloadAndUpdateLocalizations();
    bool Localize(const QByteArray &content, bool callLocalize);

    QString _i18NFile, _remoteETag;
    std::optional<QString> _importedETag;
    bool updating_ = false, updateAgain_ = false;
};
