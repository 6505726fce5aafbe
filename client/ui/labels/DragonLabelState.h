#pragma once

/// What a dragon's label shows: its life, its price as a target, or that of healing it.
enum class DragonLabelState { Normal, Attack, Recovery, RecoveryDetail };
