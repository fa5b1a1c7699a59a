export enum HeroSpecialCostType_Hero_Enum {
  Zero = 0,
  Appoint = 1,
  Condition = 2,
}

export enum HeroRaceType_Hero_Enum {
  Common = 0,
  Fire = 1,
  Water = 2,
  Soil = 3,
  Wind = 4,
  None = 5,
  Pet = 6,
}
export { HeroRaceType_Hero_Enum as Race };

export enum HeroProfessionType_Hero_Enum {
  Common = 0,
  Warrior = 1,
  Enchanter = 2,
  Assassinator = 3,
  Pastor = 4,
  Assistor = 5,
  Shooter = 6,
}
export { HeroProfessionType_Hero_Enum as Profession };

export enum HeroProfessionSubType_Hero_Enum {
  Common = 0,
  DefenseWarrior = 101,
  MadWarrior = 102,
  ElementEnchanter = 201,
  RiotEnchanter = 202,
  WizardEnchanter = 203,
  FetePastor = 301,
  Warlock = 302,
  RiotHunter = 501,
  NightHunter = 502,
  Forest = 601,
}

export enum HeroUpStarCostType_Hero_Enum {
  Zero = 0,
  Appoint = 1,
  Condition = 2,
  Color = 3,
}

export enum HeroHaloType_Hero_Enum {
  Zero = 0,
  Race = 1,
  Profession = 2,
  Department = 3,
  SpecialRace = 4,
}

export enum HaloType_Hero_Enum {
  Normal = 1,
  Chess = 2,
}

export enum HeroGemType_Hero_Enum {
  Zero = 0,
  Storm = 1,
  Guard = 2,
  AirFlow = 3,
  Energy = 4,
}

export enum ESexType_Hero_Enum {
  ESexTypeNone = 0,
  ESexTypeMale = 1,
  ESexTypeFemale = 2,
  ESexTypeDif = 3,
}

/** What happens to a hero that leaves the team. */
export enum HeroPutDownType_Hero_Enum {
  Normal = 0,
  /** The hero is reset. */
  Rollback = 1,
  /** Another hero takes over the place. */
  Change = 2,
}
export { HeroPutDownType_Hero_Enum as PutDownType };

export enum HeroTransformType_Hero_Enum {
  Little = 0,
  Large = 1,
}
