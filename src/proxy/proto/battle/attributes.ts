/** A fighter's attributes. Outside of battles, `AttrForm` is added to some of their numbers. */
export enum EAttrType_Battle_Enum {
  Atk = 1,
  Life = 2,
  Defence = 3,
  Speed = 4,
  Anger = 5,
  Crit = 11,
  CritHurt = 12,
  Toughness = 13,
  Hit = 14,
  Miss = 15,
  HurtRate = 16,
  FreeHurtRate = 17,
  Precise = 18,
  Parry = 19,
  ParryCoff = 20,
  FreeControl = 21,
  ArmorBreak = 22,
  SockBlood = 23,
  AntiInjury = 24,
  Crue = 25,
  BeCrue = 26,
  SkillHurt = 27,
  BeSkillHurt = 28,
  SkillHurtAdd = 29,
  SkillHurtFree = 30,
  BossHurtAdd = 31,
  FreeHurtRate2 = 32,
  BuffControl = 33,
  Tenacity = 34,
  HurtRate2 = 35,
  FinalHurtAdd = 36,
  FinalFreeHurt = 37,
  AngerSkillHurt = 38,
  CritHurtFree = 39,
  SockBloodFree = 40,
  FiringFree = 41,
  FrozenFree = 42,
  BenumbFree = 43,
  PosionedFree = 44,
  SkillHurtFreeWarrior = 45,
  SkillHurtFreeEnchanter = 46,
  SkillHurtFreeAssassinator = 47,
  SkillHurtFreePastor = 48,
  SkillHurtFreeAssistor = 49,
  SkillHurtFreeShooter = 50,
}
export { EAttrType_Battle_Enum as Attr };

/** Offsets from the number of an attribute to those of its other forms. */
export enum AttrForm {
  /** A share of the attribute, in ten-thousandths. */
  Share = 500,
  /** What a section, a star or a skin of a hero adds to the attribute, in ten-thousandths. */
  Bonus = 600,
  /** The same for the whole team. This is also added to the other forms. */
  Team = 1000,
}

export enum ESAttrType_Battle_Enum {
  Control = 1,
  Profession = 2,
  Race = 3,
}

export enum PropAttr_Battle_Enum {
  Miss = 1,
  BeCrit = 2,
  Parry = 3,
  BeMiss = 4,
  Crit = 5,
  BeParry = 6,
}

/** The attributes that halos change. */
export enum EHaleAttrType_Battle_Enum {
  Atk = 1,
  Life = 2,
  Defence = 3,
  Speed = 4,
  Anger = 5,
  Crit = 11,
  CritHurt = 12,
  Toughness = 13,
  Hit = 14,
  Miss = 15,
  HurtRate = 16,
  FreeHurtRate = 17,
  Precise = 18,
  Parry = 19,
  ParryCoff = 20,
  FreeControl = 21,
  ArmorBreak = 22,
  SockBlood = 23,
  AntiInjury = 24,
  Crue = 25,
  BeCrue = 26,
  SkillHurt = 27,
  BeSkillHurt = 28,
  SkillHurtAdd = 29,
  SkillHurtFree = 30,
  InitAngerFront = 31,
  InitAngerAll = 32,
  BloodResume = 33,
  BloodResumeMaxLifeRatio = 34,
}

export enum SkillEffectType_Battle_Enum {
  Team = 12,
  Single = 11,
  Normal = 0,
  Race = 1,
  Profession = 2,
}

export enum SkillStealType_Battle_Enum {
  Steal = 1,
  BeSteal = 2,
}
