#pragma once
// The names of what fighters tell their listeners. The sender is the fighter, or an eng::Text where
// a comment names one.

#include <string_view>

struct FighterEvents {
  // --- Key frames of the figure. Every key frame is passed on, also those not named here.
  static constexpr std::string_view ATK_ACTION_KEY_FRAME = "atk_key";
  static constexpr std::string_view SKILL_CAST_FRAME = "skill_cast_eff";
  static constexpr std::string_view GUN_POINT_EFF_KEY_FRAME = "gun_point_eff_key";
  static constexpr std::string_view JUMP_ATK_END_KET_FRAME = "jump_end_key";
  static constexpr std::string_view FIRE_EVENT = "fire_event";  // a hero raises it for every shot
  static constexpr std::string_view KICK_EVENT = "kick_frame";
  static constexpr std::string_view EXCLUSIVE_ONE_BEGIN_FRAME = "begin_the_one";
  static constexpr std::string_view EXCLUSIVE_ONE_END_FRAME = "end_the_one";
  static constexpr std::string_view ENLARGE_FRAME = "enlarge_frame";
  static constexpr std::string_view SHRINK_FRAME = "shrink_frame";
  static constexpr std::string_view BEGIN_SLIDE_FRAME = "begin_slide_frame";
  static constexpr std::string_view CEASE_SLIDE_FRAME = "cease_slide_frame";
  static constexpr std::string_view DIE_EFF_FRAME = "die_eff_frame";  // never of the living
  static constexpr std::string_view DIE_EFF_SOUND_EVENT = "die_eff_sound_event";  // its DieVoice

  // --- Of every fighter
  // The text "1" when a skill or a dodge begins, "0" when it is over.
  static constexpr std::string_view SKILL_CAST_IN_ACTION = "skill_cast_action";
  static constexpr std::string_view HERO_CAST_SKILL_EVENT = "hero_cast_skill_event";  // its id
  static constexpr std::string_view DASH_COMPLETE_EVENT = "dash_complete_event";
  static constexpr std::string_view HERO_DASH_COMPLETE_EVENT = "hero_dash_complete_event";
  static constexpr std::string_view WALK_DONE_EVENT = "walk_done";
  static constexpr std::string_view WIN_COMPLETE_EVENT = "win_complete_event";
  static constexpr std::string_view ADD_ANI_EFF_EVENT = "add_ani_eff_event";
  static constexpr std::string_view DIE_MOMENT_EVENT = "die_moment_event";
  // An enemy was hit by the main hero's bullet; one of the player's side by an enemy's.
  static constexpr std::string_view HERO_EP_ADD_EVENT = "hero_epvalue_add_event";
  static constexpr std::string_view OPPONENT_EP_ADD_EVENT = "opponent_epvalue_add_event";

  // --- Of monsters
  static constexpr std::string_view ACTIVE_COMPLETE_EVENT = "active_complete";
  static constexpr std::string_view ENEMY_HURT_EVENT = "enemy_hurt_event";
  static constexpr std::string_view HERO_HARM_VALUE_EVENT = "hero_harmvalue_change";  // the loss
  static constexpr std::string_view DIE_COMPLETE_EVENT = "die_complete_event";

  // --- Of heroes
  static constexpr std::string_view HERO_EMERGE_COMPLETE_EVENT = "hero_emerge_complete_event";
  static constexpr std::string_view HERO_HP_CHANGE_EVENT = "hero_hp_change_event";
  static constexpr std::string_view HERO_LOSE_VALUE_EVENT = "hero_losevalue_change";  // the loss
  static constexpr std::string_view FRIEND_HURT_EVENT = "friend_hurt_event";
  static constexpr std::string_view HERO_EP_COST_EVENT = "hero_epvalue_cost_event";  // the cost
  static constexpr std::string_view TRY_KICK_ENIMY_EVENT = "try_kick_enimy_event";
  static constexpr std::string_view HERO_KILLED_EVENT = "hero_killed_event";  // has fallen
};
