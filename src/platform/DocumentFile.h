// A large document that is kept between sessions, in a file of the game's data folder. Its checksum is stored in the
// preferences: comparing it detects a damaged file much faster than parsing would.
#pragma once
#include "platform/UnreadJson.h"

class DocumentFile {
  public:
    explicit DocumentFile(QString name) : name_(std::move(name)) {}

    UnreadJson Read() const; // empty if the file is missing or damaged
    bool Write(const UnreadJson &document) const;
    void Remove() const;

  private:
    QString SumKey() const { return name_ + " sum"; }

    QString name_;
};
