// Icon and description of the job that a help request is for.
#pragma once
#include <QString>
#include <memory>

class HelpableTimer;
struct HelpRequest;

struct HelpedJob {
    QString icon, description;
};
HelpedJob JobOf(const HelpRequest &help);
QString ResultOfJob(const QString &type); // what is said of any job of this type when it has ended
// The player's own job of this type, if it is running and help was requested; otherwise null.
std::shared_ptr<HelpableTimer> FindHelpedJob(const QString &type);
