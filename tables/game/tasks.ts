import type { Triple } from '#config/column/columns';
import { MailLO } from '#config/table/messages';
import {
  DailyTaskBoxRewardLO,
  SecondAchievementLevelLO,
  SecondAchievementTaskLO,
  TaskLO,
  WeekTaskBoxRewardLO,
} from '#config/table/tasks';
import { BattleType } from '#proxy/proto/BattleProto';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { MailType } from '#proxy/proto/MailProto';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { blank, rows } from '../format/TableContent';
import { diamonds, Item, item, share } from './codes';
import { range } from './curves';
import { say } from './say';

const points = (kind: Experience, num: number): Triple => [EntityType.EEntityTypeExp, kind, num];

interface Errand {
  readonly deed: TaskDeed;
  readonly goal: number;
  readonly desc: string;
  /** The feature that its button opens, or 0. */
  readonly feature: Feature;
  readonly reward: Triple;
  /** The type of the fights that count. The client announces progress when such a fight has ended. */
  readonly battleType?: BattleType | 0;
  /** Replaces tasks whose features haven't opened yet. */
  readonly isSpare?: boolean;
}

const daily: readonly Errand[] = [
  {
    deed: TaskDeed.LoginDay,
    goal: 1,
    desc: say('登录游戏', 'Log in'),
    feature: Feature.Zero,
    reward: diamonds(20),
  },
  {
    deed: TaskDeed.HangUpSystemClickTimes,
    goal: 50,
    desc: say('点击战场50次', 'Tap the battlefield 50 times'),
    feature: Feature.HangUpSystem,
    reward: share(100),
    isSpare: true,
  },
  {
    deed: TaskDeed.HeroUpGradeTimes,
    goal: 5,
    desc: say('提升英雄等级5次', 'Raise heroes 5 levels'),
    feature: Feature.Hero,
    reward: share(50, Item.Honey),
  },
  {
    deed: TaskDeed.HighGashaponTimes,
    goal: 1,
    desc: say('招募1次', 'Summon once'),
    feature: Feature.HeroGaCha,
    reward: item(Item.SummonTicket, 1),
  },
  {
    deed: TaskDeed.CrystalTowerOpenTowerBox,
    goal: 3,
    desc: say('开启水晶3次', 'Open 3 crystals'),
    feature: Feature.CrystalTower,
    reward: item(Item.BlueCrystal, 2),
    isSpare: true,
  },
  {
    deed: TaskDeed.ReceiveHangUpRewardTimes,
    goal: 2,
    desc: say('领取挂机收益2次', 'Collect idle earnings twice'),
    feature: Feature.HangUpSystemEarn,
    reward: item(Item.Torch, 1),
  },
  {
    deed: TaskDeed.ShopBuyTimes,
    goal: 1,
    desc: say('在黑市购买1次', 'Buy at the Black Market'),
    feature: Feature.ShopMystical,
    reward: share(100),
  },
  {
    deed: TaskDeed.TouchGoldHand,
    goal: 1,
    desc: say('兑换金币1次', 'Use the golden touch once'),
    feature: Feature.TouchGoldHand,
    reward: share(50, Item.Iron),
    isSpare: true,
  },
  {
    deed: TaskDeed.ChampionTimes,
    goal: 3,
    desc: say('挑战荣耀之塔3次', 'Fight in the tower 3 times'),
    feature: Feature.Champion,
    battleType: BattleType.EBattleTypeChampion,
    reward: share(50, Item.Honey),
  },
  {
    deed: TaskDeed.DailyFortressChallengeNum,
    goal: 2,
    desc: say('挑战或扫荡梦境2次', 'Fight or sweep 2 dreams'),
    feature: Feature.DailyFortress,
    reward: share(100),
  },
  {
    deed: TaskDeed.ArenaChallengeTimes,
    goal: 2,
    desc: say('在竞技场挑战2次', 'Fight in the arena twice'),
    feature: Feature.SeasonArena,
    reward: item(Item.ArenaTicket, 1),
  },
  {
    deed: TaskDeed.HangUpSystemPassSection,
    goal: 5,
    desc: say('通关5个关卡', 'Pass 5 stages'),
    feature: Feature.HangUpSystem,
    reward: share(100),
    isSpare: true,
  },
  {
    deed: TaskDeed.HeroUpSectionTimes,
    goal: 1,
    desc: say('英雄进阶1次', 'Advance a hero once'),
    feature: Feature.Hero,
    reward: share(50, Item.Iron),
    isSpare: true,
  },
];

const weekly: readonly Errand[] = [
  {
    deed: TaskDeed.LoginDay,
    goal: 5,
    desc: say('本周登录5天', 'Log in on 5 days'),
    feature: Feature.Zero,
    reward: diamonds(100),
  },
  {
    deed: TaskDeed.HeroUpStarTimes,
    goal: 2,
    desc: say('英雄升星2次', 'Give heroes 2 stars'),
    feature: Feature.Hero,
    reward: share(300, Item.Iron),
  },
  {
    deed: TaskDeed.HighGashaponTimes,
    goal: 20,
    desc: say('招募20次', 'Summon 20 times'),
    feature: Feature.HeroGaCha,
    reward: item(Item.SummonTicket, 5),
  },
  {
    deed: TaskDeed.HangUpSystemPassSection,
    goal: 20,
    desc: say('通关20个关卡', 'Pass 20 stages'),
    feature: Feature.HangUpSystem,
    reward: item(Item.ChoiceBox, 2),
  },
  {
    deed: TaskDeed.CrystalTowerOpenTowerBox,
    goal: 30,
    desc: say('开启水晶30次', 'Open 30 crystals'),
    feature: Feature.CrystalTower,
    reward: item(Item.Torch, 3),
  },
  {
    deed: TaskDeed.FriendShare,
    goal: 1,
    desc: say('和好友分享1次', 'Share with friends once'),
    feature: Feature.Zero,
    reward: diamonds(50),
  },
];

/** Points for each task. The last box needs fewer than all tasks bring. */
const DAILY_POINTS = 20;
const WEEKLY_POINTS = 40;

function taskOf(type: TaskType, first: number, name: string, score: Triple) {
  return ({ deed, goal, desc, feature, reward, battleType = 0, isSpare }: Errand, place: number) => ({
    ...blank(TaskLO),
    code: first + place,
    type,
    subType: deed,
    target: [goal],
    rewards: [score, reward],
    name,
    desc,
    jumpModule: feature,
    battleType,
    isInit: isSpare ? 0 : 1,
  });
}

const achievements: readonly Omit<Errand, 'reward'>[] = [
  ...[10, 20, 40, 60, 80, 100, 150, 200, 250, 300].map((goal) => ({
    deed: TaskDeed.HangUpSystemSection,
    goal,
    desc: say(`通关第${goal}关`, `Pass stage ${goal}`),
    feature: Feature.HangUpSystem,
  })),
  ...[20, 40, 60, 80, 120, 160, 200, 240].map((goal) => ({
    deed: TaskDeed.HeroMaxUpGrade,
    goal,
    desc: say(`任意英雄达到${goal}级`, `Raise a hero to level ${goal}`),
    feature: Feature.Hero,
  })),
  ...[10, 50, 100, 300, 1000].map((goal) => ({
    deed: TaskDeed.HighGashaponTimes,
    goal,
    desc: say(`累计招募${goal}次`, `Summon ${goal} times in all`),
    feature: Feature.HeroGaCha,
  })),
  ...[500, 300, 100, 30].map((goal) => ({
    deed: TaskDeed.ArenaChallengeRank,
    goal,
    desc: say(`竞技场排名进入前${goal}名`, `Reach the top ${goal} of the arena`),
    feature: Feature.SeasonArena,
    battleType: BattleType.EBattleTypeSeasonArena,
  })),
  ...[10, 30, 60, 100, 150, 200, 250, 290].map((goal) => ({
    deed: TaskDeed.ChampionLayer,
    goal,
    desc: say(`登上荣耀之塔第${goal}层`, `Climb to floor ${goal} of the tower`),
    feature: Feature.Champion,
    battleType: BattleType.EBattleTypeChampion,
  })),
  // The first levels of the leagues.
  ...(
    [
      [6, '白银', 'Silver'],
      [11, '黄金', 'Gold'],
      [16, '铂金', 'Platinum'],
      [21, '星钻', 'Diamond'],
      [26, '大师', 'Master'],
      [31, '王者', 'King'],
    ] as const
  ).map(([goal, league, english]) => ({
    deed: TaskDeed.QualifyingLevel,
    goal,
    desc: say(`排位赛晋升${league}`, `Rise to ${english} on the ladder`),
    feature: Feature.Qualifying,
    battleType: BattleType.EBattleTypeQualifying,
  })),
];

/** Content of the daily and the weekly boxes, besides diamonds. */
const dailyBoxes = [
  share(50, Item.Honey),
  item(Item.KeyPiece, 2),
  item(Item.ArenaTicket, 1),
  item(Item.Torch, 1),
  item(Item.SummonTicket, 2),
];
const weeklyBoxes = [
  item(Item.Chest, 2),
  item(Item.ServerArenaTicket, 1),
  item(Item.KeyPiece, 10),
  item(Item.ChoiceBox, 1),
  item(Item.SummonTicket, 5),
];
const boxes = (contents: readonly Triple[], step: number) =>
  contents.map((content, place) => ({
    progress: (place + 1) * step,
    rewards: [diamonds(10 * (place + 1)), content],
  }));

/** Number of achievement levels. All achievements together lead to the last. */
const ACHIEVEMENT_LEVELS = 16;
/** Further rewards of some achievement levels. */
const extras: Readonly<Record<number, Item>> = {
  1: Item.BeginnersGift,
  2: Item.RenameCard,
  4: Item.FoxPortrait,
  8: Item.OwlPortrait,
};

export default [
  rows(TaskLO, [
    ...daily.map(
      taskOf(
        TaskType.Daily,
        2001,
        say('每日任务完成', 'Daily Task Done'),
        points(Experience.EExpTypeDailyTask, DAILY_POINTS),
      ),
    ),
    ...weekly.map(
      taskOf(
        TaskType.Week,
        3001,
        say('每周任务完成', 'Weekly Task Done'),
        points(Experience.EExpTypeWeekTask, WEEKLY_POINTS),
      ),
    ),
  ]),
  rows(
    SecondAchievementTaskLO,
    achievements.map(({ deed, goal, desc, feature, battleType = 0 }, place) => ({
      code: 11001 + place,
      type: TaskType.SecondAchievement,
      subType: deed,
      target: [goal],
      // The screen shows the first reward as an item and the second as points.
      rewards: [diamonds(20), points(Experience.EExpTypeSecondAchievement, 10)],
      name: '',
      desc,
      jumpModule: feature,
      battleType,
    })),
  ),
  rows(
    SecondAchievementLevelLO,
    range(1, ACHIEVEMENT_LEVELS).map((level) => ({
      level,
      exp: 10 + 2 * level,
      rewards: [diamonds(30 + 5 * level), ...(extras[level] ? [item(extras[level], 1)] : [])],
    })),
  ),
  rows(DailyTaskBoxRewardLO, boxes(dailyBoxes, 20)),
  rows(WeekTaskBoxRewardLO, boxes(weeklyBoxes, 30)),
  rows(MailLO, [
    {
      key: MailType.EMailTypeDailyTaskExpReward,
      theme: say('未领取的奖励', 'Rewards You Left Behind'),
      content: [
        say(
          '你赢得的奖励还没有领取，都在这里了。',
          'Rewards that you had earned were still waiting for you. Here they are.',
        ),
      ],
    },
  ]),
];
