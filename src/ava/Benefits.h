// Texts for the benefits of holding a building of the battlefield.
#pragma once
#include "ava/Battlefield.h"

struct AvABenefit {
    QString Name, Value;
};

std::vector<AvABenefit> PointsOf(const AvABuildingRequirement &requirement); // and the troops that taking it needs
std::vector<AvABenefit> BonusesOf(const AvABuilding &building);
std::vector<AvABenefit> TeleportsOf(const AvABuilding &building);
