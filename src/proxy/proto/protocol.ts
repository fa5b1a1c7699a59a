/**
 * Numbers shared with the server. They can only be changed on both sides at once. Field numbers are declared with the
 * messages. A message's command number is its place in its module's file, from 1.
 */

/** Protocol modules: one a feature, with a number that fits one byte. `Bag` is the module of `UseProp_Bag_C2S`. */
export enum ProtocolId {
  Login = 1,
  LoginGame = 2,
  Bag = 3,
  Test = 4,
  PlayerInfo = 5,
  Friend = 6,
  Hero = 7,
  Gashapon = 9,
  Chat = 10,
  Guild = 12,
  Shop = 20,
  Task = 23,
  GuildTranscript = 43,
  HangUpSystem = 61,
  TouchGoldHand = 65,
  ToyMaker = 67,
  Rune = 69,
  FriendPet = 70,
  Canyon = 71,
  Magical = 73,
  Qualifying = 83,
  Fishing = 84,
  TransformHero = 85,
  FishTank = 86,

  GameDef = 100,
  BattleDef = 101,
  Battle = 102,
  Activity = 103,
  Ranking = 104,
  Mail = 105,
  Summoner = 106,
  SummonerDerma = 107,
  Equip = 108,
  HeroDerma = 109,
  HeroArtifact = 110,
  BattleFormation = 111,
  ModuleTeam = 112,
  CrystalTower = 113,
  Decompose = 114,
  Replacement = 115,
  Champion = 116,
  DailyFortress = 117,
  AbyssMaze = 118,
  AbyssMazeHero = 119,
  SeasonArena = 120,
  ServerArena = 121,
  GuildSkill = 122,
  GuildWar = 123,
  HangUpSubscriber = 124,
  TeamExpedition = 125,
  TrialBoss = 126,
  ServerBoss = 127,
}

/** Byte order of the 16-bit numbers in frames. */
export const LITTLE_ENDIAN = false;
