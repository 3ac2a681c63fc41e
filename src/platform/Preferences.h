// Small persistent values: texts and whole numbers by key.
// Secret() holds whatever identifies the player's account; its file is encrypted and readable by this user alone.
#pragma once
#include "platform/FrameLoop.h"
#include <QString>
#include <boost/json/object.hpp>

class Preferences {
  public:
    static Preferences &Plain();
    static Preferences &Secret();

    bool Has(const QString &key) const;
    QString GetText(const QString &key, const QString &absent = {}) const;
    int GetInt(const QString &key, int absent = 0) const;
    void Set(const QString &key, const QString &text);
    void Set(const QString &key, const char *text) { Set(key, QString(text)); }
    void Set(const QString &key, int number);
    void Delete(const QString &key);
    void DeleteAll();

    // Changes are written soon after they are made; Save writes them now.
    void Save();
    void Reload(); // after the data folder has changed

  private:
    Preferences(QString fileName, bool secret);
    void Keep(const QString &key, const boost::json::value &value);
    void Changed();

    QString fileName_;
    bool secret_;
    bool unsaved_ = false;
    FrameLoop::Pending again_; // retries after a failed write
    boost::json::object values_;
};
