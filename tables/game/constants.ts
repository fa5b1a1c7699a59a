import { ErrorCodeLO } from '#config/table/ErrorCodeLO';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { DREAM_CARD } from '#rules/activities/cards';
import { errorTexts } from '#server/ErrorCode';
import { rows } from '../format/TableContent';
import { diamonds, gold, Item, item, share } from './codes';
import { constantRows } from './constantRows';
import { range } from './curves';
import { AWAKENING } from './heroes';
import { roster } from './roster';
import { say } from './say';
import { universalChip } from './shards';

/** Heroes who don't come by chance at first, but one by one in this order. Every element has a red one among them. */
const guests = [
  ...['zebra', 'deer', 'llama', 'peacock', 'moose', 'owl', 't-rex', 'black-cat', 'person-genie', 'giraffe'],
  ...[
    'orangutan',
    'robot',
    'octopus',
    'sloth',
    'sauropod',
    'koala',
    'unicorn',
    'raccoon',
    'ninja',
    'gorilla',
  ],
  ...['swan', 'elephant', 'otter', 'flamingo'],
];

const MINUTE = 60;
const HOUR = 60 * MINUTE;
/** The Monday on which the first of four weeks begins, in seconds by the wall clock of the servers' time zone. */
const FIRST_WEEK = 1765756800;

export const guildWar = {
  EnrollDiffGuildDtLimit: HOUR,
  RocketTime: 1,
  EnrollMemberNum: 10,
  EnrollFightCapNum: 100000,
  EnrollActiveNum: 500,
  // Rewards for a player who takes part in about three of the 56 rounds a day.
  WinRewards: [diamonds(30), share(100)],
  DrawRewards: [diamonds(20), share(75)],
  LoseRewards: [diamonds(10), share(50)],
  BreakRewards: [[diamonds(5)], [diamonds(10)], [diamonds(15)]],
  RoutePlayerLimit: 15,
  RoundNum: 7,
  FightCapDifferencePercentage: 20,
};

export const friend = {
  FreeRefreshInterval: 10 * MINUTE,
  RefreshCosts: [diamonds(10)],
  RecoverPowerCD: 30 * MINUTE,
  RobCansPower: 2,
  RobPlayerPower: 1,
  /** Stages that each open a place for one more pet. */
  MaxPetNum: [50, 90, 140, 200, 260],
  PetAskHelpTimes: 5,
  PetAskHelpInterval: 0,
  PetLikeRewardCount: 10,
  PetWorkTime: 4 * HOUR,
  /** Pay of master and pet, in thousandths of the gold that the pet's own adventure earns in this time. */
  PetWorkMasterPetGet: [100, 50],
  /** A factor on both, in thousandths. */
  PetWorkRewardMultip: 1000,
  PetInteractTimes: 5,
  PetInteractInterval: 0,
  PetCatchTimes: 5,
  PetRebelTimes: 5,
  PetMailCount: 50,
};

export const fishing = {
  MaxPower: 60,
  RecoveryCD: 8 * MINUTE,
  NormalBait: Item.BaitWorm,
  /** One more than the largest tank has room for. */
  FishMaxNum: 43,
  EquipRefreshCostItem: [item(Item.TackleWax, 1)],
  EquipRefreshCostMoney: [diamonds(20)],
  RefreshDailyTaskCost: [item(Item.OrderTicket, 1)],
};

export const tower = { MaxCount: 10, RecoveryCD: HOUR };

/** All colours, from white to legend. */
const colors = range(ColorType.EColorTypeWhite, ColorType.EColorTypeLegend);

const constants: Readonly<Record<string, unknown>> = {
  // The player, heroes and the adventure
  /** Portraits that all players have. They start with the first, and can go back to it. */
  DefaultAvatar: ['person_mage', 'tiger_face', 'bear', 'owl', 'unicorn'],
  /** The star at which heroes of each colour give their portraits. */
  HeroAvatarUnlock: colors.map((color) => [color, 1]),
  ChangeNameExpense: [[item(Item.RenameCard, 1)], [diamonds(500)]],
  BindingGiftShow: [diamonds(200), item(Item.SummonTicket, 5)],
  BattleRound: 15,
  HangUpSystemCD: MINUTE,
  HangUpInviteMaxNum: 5,
  ADHangUpRewardTime: 2 * HOUR,
  ADHangUpRewardSpaceTime: HOUR,
  ADHangUpRewardTotalTimes: 3,
  HeroAwakenStars: AWAKENING,
  UniversalHeroChip: colors.map((color) => [color, universalChip(color)]),
  GashaponPromises: {
    chances: [
      [ColorType.EColorTypeLegend, 1],
      [ColorType.EColorTypeRed, 4],
      [ColorType.EColorTypeOrange, 12],
      [ColorType.EColorTypePurple, 28],
      [ColorType.EColorTypeBlue, 30],
      [ColorType.EColorTypeGreen, 17],
      [ColorType.EColorTypeWhite, 8],
    ],
    sureRed: 10,
    goodStart: 2,
    newStart: 3,
    guestEvery: 50,
    guests: guests.map((model) => roster.find((hero) => hero.model === model)?.kind ?? 0),
  },
  HeroUpgradeSimpleCosts: [EntityType.EEntityTypeItem, Item.Honey],
  Replacement: [gold(5000)],
  GuideComments: [
    [1, [5, 10, 15]],
    [2, [10, 20, 30]],
  ],
  DestinyShowUnlock: 30,
  PetBagMaxSize: 200,

  // Shops and activities
  ADRefreshShopCD: 30 * MINUTE,
  TouchGoldHandFreeTimes: 2,
  HolidayEntrance: ['red_envelope', say('新春佳节', 'New Year')],
  HolidayEntrance2: ['honey_pot', say('丰收节', 'Harvest Fair')],
  HolidayEntrance3: ['alarm_clock', say('节日预告', 'Soon')],
  HolidayEntrance4: ['moon_cake', say('月饼', 'Moon Cakes')],
  ActivityTipsTaskSubType: [TaskDeed.HighGashaponTimes, TaskDeed.ShopBuyTimes],
  // Trailers for the festivals of the four weeks, which begin on the third day.
  ActivityTrailer: [
    ...[FIRST_WEEK, 7, 2, 0],
    [
      ['scene/night', say('中秋佳节', 'Moon Fest'), 'icon/moon-cake'],
      ['scene/snow', say('新春好礼', 'Packets'), 'icon/red-envelope'],
      ['scene/village', say('元宵佳节', 'Lanterns'), 'icon/red-paper-lantern'],
      ['scene/meadow', say('热闹集市', 'Market Days'), 'icon/shopping-bags'],
    ],
  ],
  CommunityWelfare: [[diamonds(100)], [diamonds(100)], [diamonds(100)]],

  // Towers and dungeons
  ...named('Champion', tower),
  DailyFortressShowConfig: [DREAM_CARD, say('梦境特权', 'Dreams'), 2],
  DailyFortressDailyInitTimes: 3,
  DailyFortressResourceBar: [EntityType.EEntityTypeItem, Item.Honey],

  // The guild
  QuitGuildTimeLimit: HOUR,
  GuildNoticeWordCoutLimit: 50,
  CreateGuildCosts: [diamonds(500)],
  GuildDefaultInviteContent: say(
    '我们的联盟很热闹，一起来冒险吧！',
    'Our guild is a merry one. Join the adventure!',
  ),
  ModiyGuildNameCosts: [[item(Item.RenameCard, 1)], [diamonds(500)]],
  GuildFortressInitTimes: [2, 3],
  ...named('GuildWar', guildWar),

  // Friends, messages and fishing
  ...named('Friend', friend),
  SystemMessageShowMax: 60,
  contentLengthLimit: 36,
  maxMailNum: 100,
  ...named('Fishing', fishing),
};

function named(feature: string, values: Readonly<Record<string, unknown>>): Record<string, unknown> {
  return Object.fromEntries(Object.entries(values).map(([key, value]) => [feature + key, value]));
}

export default [
  constantRows(constants),
  rows(
    ErrorCodeLO,
    Object.entries(errorTexts).map(([code, errorStr]) => ({
      code: Number(code),
      showServerMsg: 1,
      errorStr,
    })),
  ),
];
