#pragma once
// What a fighter is doing. It is in exactly one of these at a time.

enum class ActionState {
  NONE,
  EMERGING,  // comes on stage, or sleeps
  IDLE,
  WALKING,
  WANDERING,  // walks without a goal: IsWalking() does not count it
  ON_PATH,
  ATTACKING,    // standing: shoots or casts
  WALK_ATTACK,  // shoots the way it walks
  RETREATING,   // walks backwards
  KICKING,
  DASHING,  // runs at full speed until told otherwise
  JUMPING,
  BACK_DASH,
  FORWARD_DASH,
  JUMP_ATTACK,
  FLINCHING,
  KNOCKED_DOWN,
  // Idle, and held by a buff until the next action.
  DIZZY,
  IMMOBILE,
  BLIND,
  WINNING,
  DYING,
  DEAD,
};
