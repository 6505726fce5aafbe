#pragma once

#include "engine/Component.h"

class ConditionObject;
class JPoolObject;

/// Friends play together by marks: one marks a foe or friend, others raise that mark's counter, and others again turn
/// it into a condition. A template of its own, as a ConditionObject is.
class SynergyConditionObject : public Component {
public:
    enum class eType {
        Marking,  // for `duration` seconds
        Stack,    // adds 1 to the mark's counter
        Buff,     // gives the condition at the counter's place, or the last
    };

    eType type = eType::Marking;
    int32_t sysnergy = 0;         // the mark that it is about; an actor has one of each number
    float rate = 0;               // its chance, from 0 to 1
    float duration = 0;           // seconds
    Ref<JPoolObject> holdEffect;  // shown at who is marked
    bool isBuff = false;          // how its label looks
    std::string text;             // its label's string id
    bool isTargetMaster = false;  // the condition is for the caster, not for who is marked
    std::vector<Ref<ConditionObject>> conditionObjects;

    /// In percent.
    float Rate() const { return rate * 100; }
    /// In the player's language.
    std::string Text() const;

    FIELDS(SynergyConditionObject, type, sysnergy, rate, duration, holdEffect, isBuff, text, isTargetMaster,
           conditionObjects);
};
NAMES(SynergyConditionObject::eType, Marking, Stack, Buff);
