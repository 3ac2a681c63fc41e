// Icon and description of the job that a help request is for.
#pragma once
#include <QString>

struct HelpRequest;

struct HelpedJob {
    QString icon, description;
};
HelpedJob JobOf(const HelpRequest &help);
bool IsJobRunning(const HelpRequest &own); // the servers don't report when a request ends
