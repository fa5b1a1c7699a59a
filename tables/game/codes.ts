import type { Triple } from '#config/column/columns';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { codeOf } from '#rules/growth/entityCodes';

/** Codes of items that other rows name. The client knows some of them by number. */
export enum Item {
  Honey = 30000001,
  Horn = 30000002,
  Iron = 30000003,
  Leather = 30000004,
  SummonTicket = 30000016,
  GearStone = 30000020,
  FishingPower = 30000021,
  Rivet = 30000029,
  Thread = 30000042,
  ArenaTicket = 30000116,
  QuickBattleTicket = 30000117,
  FriendPower = 30000120,
  ChampionTicket = 30000123,
  FortressTicket = 30000125,
  ToyTicket = 30000127,
  SummonerFeather = 30000131,
  Torch = 30000136,
  /** For the summoner's handbook. */
  BookPage = 30000138,
  WishStar = 30000156,
  ServerArenaTicket = 30000159,
  Voucher = 30000170,
  RenameCard = 30000171,
  /** Pays for the smallest pack of diamonds. */
  FirstCoupon = 30000172,
  GuildTicket = 30000184,
  TransformDust = 30000186,
  /** Shortens the wait for a transformed hero. */
  Hourglass = 30000187,
  BaitWorm = 30000226,
  BaitShrimp = 30000227,
  /** Changes an order for fish. */
  OrderTicket = 30000228,
  /** For refining fishing tackle. */
  TackleWax = 30000229,
  /** Items for one try at a board or a draw, and presents for heroes. */
  LuckyDie = 30000401,
  Fuel = 30000402,
  FlowerToken = 30000403,
  BambooToken = 30000404,
  SpringBag = 30000405,
  Rose = 30000406,
  Lollipop = 30000407,
  Tulips = 30000408,
  Chocolate = 30000409,
  CrystalBall = 30000410,
  /** Items for a step in the maze, and for a try in the garden. */
  Apple = 30000348,
  Seedling = 30000356,
  /** Opens jars. */
  Mallet = 30000340,
  /** Items for the snow field and for contests, and festival food. */
  Snowflake = 30000421,
  Coal = 30000422,
  RoastChicken = 30000423,
  MoonCake = 30000424,
  SweetDumpling = 30000425,
  BeginnersGift = 30000501,
  Chest = 30000502,
  ChoiceBox = 30000503,
  /** Ten of them make a chest. */
  KeyPiece = 30000504,
  /** Portraits of the player, and frames for them. */
  FoxPortrait = 30000701,
  PandaPortrait = 30000702,
  RabbitPortrait = 30000703,
  OwlPortrait = 30000704,
  RosetteFrame = 30000721,
  CrownFrame = 30000722,
  BlossomFrame = 30000723,
  /** Becomes the shard of a random red hero. */
  RedShard = 30801050,
  GreenCrystal = 34200001,
  BlueCrystal = 34200002,
  PurpleCrystal = 34200003,
  OrangeCrystal = 34200004,
  RedCrystal = 34200005,
  GoldVoucher = 34800001,
}

export const gold = (num: number): Triple => [EntityType.EEntityTypeMoney, Currency.EPropertyTypeGold, num];
export const diamonds = (num: number): Triple => [
  EntityType.EEntityTypeMoney,
  Currency.EPropertyTypeDiamond,
  num,
];
export const fishCoins = (num: number): Triple => [
  EntityType.EEntityTypeMoney,
  Currency.EPropertyTypeFishGold,
  num,
];
export const crystalScore = (num: number): Triple => [
  EntityType.EEntityTypeMoney,
  Currency.EPropertyTypeCrystalTower,
  num,
];
/** What members earn for their guild, and spend on its skills. */
export const merit = (num: number): Triple => [
  EntityType.EEntityTypeMoney,
  Currency.EPropertyTypeDevote,
  num,
];
export const experience = (num: number): Triple => [
  EntityType.EEntityTypeExp,
  Experience.EExpTypePlayer,
  num,
];
export const item = (code: number, num: number): Triple => [EntityType.EEntityTypeItem, code, num];

const FIRST_HERO = 1e6;
/** The code of a hero with this number of stars. The client shows some of the first heroes by their codes. */
export const heroCode = (kind: number, star: number): number =>
  codeOf(EntityType.EEntityTypeHero, FIRST_HERO + kind * 100 + star);
export const chipCode = (kind: number): number => codeOf(EntityType.EEntityTypeItem, 1000 + kind);

/** Things that later stages give more of. Each has a share item, which stands for a hundredth of what a stage gives. */
export const growing: readonly Triple[] = [
  gold(1),
  ...[Item.Honey, Item.Horn, Item.Iron, Item.Leather, Item.Rivet, Item.Thread, Item.SummonerFeather].map(
    (code) => item(code, 1),
  ),
];
const FIRST_SHARE = 30000981;
export const shareCode = (place: number): number => FIRST_SHARE + place;
const GOLD = gold(0)[1];

/** A reward in hundredths of what the player's own stage gives of a thing, by default gold: `share(50, Item.Honey)`. */
export function share(hundredths: number, thing: number = GOLD): Triple {
  const place = growing.findIndex(([, code]) => code === thing);
  if (place < 0) throw new Error(`Item ${thing} has no share: stages don't give more and more of it`);
  return item(shareCode(place), hundredths);
}
