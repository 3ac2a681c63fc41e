// A large document that is kept between sessions, in a file of the game's data folder. The preferences have its sum,
// which tells whether it is whole in a small part of the time that it takes to read it.
#pragma once
#include "platform/UnreadJson.h"

class DocumentFile {
  public:
    explicit DocumentFile(QString name) : name_(std::move(name)) {}

    UnreadJson Read() const; // no text when it is missing or damaged
    bool Write(const UnreadJson &document) const;
    void Remove() const;

  private:
    QString SumKey() const { return name_ + " sum"; }

    QString name_;
};
