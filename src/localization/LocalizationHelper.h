// Updates the texts from the translation file that the servers publish for each version of the game. The file is
// downloaded if its ETag has changed; otherwise the copy on the device is read, once.
#pragma once
#include "core/Singleton.h"

class LocalizationHelper : public Component, public Qorn::Singleton<LocalizationHelper> {
    Q_OBJECT
    QML_ELEMENT

  public:
    // Called whenever a session has loaded; returns immediately. A development build only reads the translators'
    // spreadsheet, if the environment variable CLIENT_TEXTS contains its address.
    void UpdateLocalizations();
    // The update in release builds. If it is requested during another update, it runs after that.
    Routine<> UpdateFromServers();

  protected:
    void Awake() override { BecomeInstance(); }

  private:
    Routine<> RefreshFromSpreadsheet(QString address);
    Routine<bool> CheckLocalizationVersion(); // returns whether a download is needed
    Routine<> DownloadAndUpdateLocalizations();
    bool Localize(const QByteArray &content, bool callLocalize);

    QString _i18NFile, _remoteETag;
    std::optional<QString> importedETag_;
    bool updating_ = false, updateAgain_ = false;
};
