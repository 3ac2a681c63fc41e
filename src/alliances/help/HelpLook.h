// How the job is named and pictured that a member asks help for.
#pragma once
#include <QString>

struct HelpRequest;

struct HelpLook {
    QString icon, description;
};
HelpLook LookOf(const HelpRequest &help);
bool IsJobRunning(const HelpRequest &own); // nobody tells when a request is over
