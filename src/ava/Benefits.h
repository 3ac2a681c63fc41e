// What a building of the battlefield brings to those who hold it, in words.
#pragma once
#include "ava/Battlefield.h"

struct AvABenefit {
    QString Name, Value;
};

std::vector<AvABenefit> PointsOf(const AvABuildingRequirement &requirement);
std::vector<AvABenefit> BonusesOf(const AvABuilding &building);
std::vector<AvABenefit> TeleportsOf(const AvABuilding &building);
