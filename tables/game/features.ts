import { EntranceTimeLO, ModuleOpenLO, UnlockLO } from '#config/table/guide';
import { Feature, UnlockType } from '#proxy/proto/CommonProto';
import { blank, rows } from '../format/TableContent';
import { say } from './say';

interface Opening {
  readonly feature: Feature;
  /** The stage after which it opens. */
  readonly stage: number;
  /** Features with a name are announced, and their picture flies to the button that leads there. */
  readonly name?: string;
  readonly desc?: string;
  readonly icon?: string;
  readonly button?: string;
}

const inMenu = (feature: Feature) => `MainView#menu${feature}`;
const onAdventure = (button: string) => `HangUpView#${button}`;
const challenges = inMenu(Feature.Campaign);

/** In the order in which a player meets them: one every few minutes at first. */
const openings: readonly Opening[] = [
  { feature: Feature.Hero, stage: 1 },
  { feature: Feature.Bag, stage: 1 },
  { feature: Feature.HangUpSystemEarn, stage: 1 },
  // Not announced, as the first crystal already leads to the page.
  { feature: Feature.CrystalTower, stage: 3 },
  {
    feature: Feature.HeroGaCha,
    stage: 4,
    icon: 'icon/ticket',
    name: say('招募', 'Summon'),
    desc: say('招募新的英雄', 'Summon new heroes'),
    button: onAdventure('Gacha'),
  },
  { feature: Feature.FightSpeed, stage: 5 },
  {
    feature: Feature.Task,
    stage: 6,
    icon: 'icon/scroll',
    name: say('任务', 'Tasks'),
    desc: say('完成任务，领取奖励', 'Do tasks, earn rewards'),
    button: onAdventure('TASK'),
  },
  { feature: Feature.TaskSecAchieve, stage: 6 },
  {
    feature: Feature.Equip,
    stage: 10,
    icon: 'icon/shield',
    name: say('装备', 'Gear'),
    desc: say('强化和进阶装备', 'Upgrade your gear'),
    button: inMenu(Feature.Equip),
  },
  {
    feature: Feature.HangUpSystemTurret,
    stage: 12,
    icon: 'icon/fire',
    name: say('火把', 'Torch'),
    desc: say('点燃火把，自动攻击', 'Light it, and it fights by itself'),
    button: onAdventure('battle_torch_model'),
  },
  { feature: Feature.Ranking, stage: 12 },
  {
    feature: Feature.ShopMystical,
    stage: 14,
    icon: 'icon/shopping-cart',
    name: say('黑市', 'Black Market'),
    desc: say('每天都有新货', 'New goods every day'),
    button: onAdventure('Shop'),
  },
  { feature: Feature.TouchGoldHand, stage: 16 },
  {
    feature: Feature.Campaign,
    stage: 18,
    icon: 'icon/castle',
    name: say('副本', 'Challenges'),
    desc: say('更多玩法等着你', 'More ways to play'),
    button: challenges,
  },
  { feature: Feature.Champion, stage: 18 },
  {
    feature: Feature.Friend,
    stage: 22,
    icon: 'icon/busts-in-silhouette',
    name: say('好友', 'Friends'),
    desc: say('结识其他冒险者', 'Meet other adventurers'),
    button: onAdventure('FRIEND'),
  },
  { feature: Feature.Chat, stage: 22 },
  {
    feature: Feature.DailyFortress,
    stage: 26,
    icon: 'icon/milky-way',
    name: say('梦境挑战', 'Dream Trials'),
    desc: say('梦里也能变强', 'Grow strong in your dreams'),
    button: challenges,
  },
  {
    feature: Feature.SummonerDestiny,
    stage: 30,
    icon: 'icon/open-book',
    name: say('训练手册', 'Handbook'),
    desc: say('一页一页，越来越强', 'Stronger with every page'),
    button: inMenu(Feature.Hero),
  },
  { feature: Feature.FightSkip, stage: 30 },
  {
    feature: Feature.SeasonArena,
    stage: 34,
    icon: 'icon/trophy',
    name: say('竞技赛', 'Arena'),
    desc: say('与其他玩家一较高下', 'Test your team against others'),
    button: challenges,
  },
  {
    feature: Feature.Guild,
    stage: 38,
    icon: 'icon/shield',
    name: say('联盟', 'Guild'),
    desc: say('和伙伴们并肩作战', 'Fight side by side'),
    button: onAdventure('Guild'),
  },
  { feature: Feature.Activity, stage: 40 },
  {
    feature: Feature.ToyMaker,
    stage: 45,
    icon: 'icon/teddy-bear',
    name: say('玩具机', 'Toy Maker'),
    desc: say('给英雄带上心爱的玩具', 'Heroes love their toys'),
    button: onAdventure('ToyMaker'),
  },
  { feature: Feature.HeroArtifact, stage: 45 },
  {
    feature: Feature.Rune,
    stage: 50,
    icon: 'thing/rune_blue',
    name: say('符文', 'Runes'),
    desc: say('古老的力量，为你所用', 'Old powers at your service'),
    button: inMenu(Feature.Hero),
  },
  {
    feature: Feature.TrialBoss,
    stage: 55,
    icon: 'icon/ogre',
    name: say('野外BOSS', 'Wild Boss'),
    desc: say('大家伙，大奖励', 'The bigger they are, the better the reward'),
    button: challenges,
  },
  { feature: Feature.FriendPet, stage: 55 },
  {
    feature: Feature.BattleFormation1,
    stage: 60,
    icon: 'icon/busts-in-silhouette',
    name: say('多队布阵', 'More Teams'),
    desc: say('为每种玩法组建一支队伍', 'A team for every challenge'),
    button: inMenu(Feature.Hero),
  },
  {
    feature: Feature.Canyon,
    stage: 70,
    icon: 'icon/national-park',
    name: say('峡谷守卫战', 'Canyon Guard'),
    desc: say('守住峡谷，一波又一波', 'Hold the canyon, wave after wave'),
    button: challenges,
  },
  { feature: Feature.BattleFormation2, stage: 75 },
  {
    feature: Feature.Magical,
    stage: 80,
    icon: 'icon/magic-wand',
    name: say('神器', 'Artifacts'),
    desc: say('每件神器都有自己的故事', 'Each artifact has a tale of its own'),
    button: inMenu(Feature.Equip),
  },
  {
    feature: Feature.Fishing,
    stage: 90,
    icon: 'icon/fishing-pole',
    name: say('钓鱼', 'Fishing'),
    desc: say('湖边的悠闲时光', 'Quiet hours at the lake'),
    button: onAdventure('Fish'),
  },
  { feature: Feature.BattleFormation3, stage: 95 },
  {
    feature: Feature.Qualifying,
    stage: 100,
    icon: 'icon/1st-place-medal',
    name: say('排位赛', 'Ladder'),
    desc: say('向最高的段位进发', 'Climb to the highest league'),
    button: challenges,
  },
  {
    feature: Feature.ServerBoss,
    stage: 110,
    icon: 'icon/ogre',
    name: say('世界BOSS', 'World Boss'),
    desc: say('周末，所有人一起上', 'On weekends, all against one'),
    button: challenges,
  },
  { feature: Feature.BattleFormation4, stage: 115 },
  {
    feature: Feature.GuildWar,
    stage: 120,
    icon: 'icon/crossed-flags',
    name: say('联盟赛事', 'Guild War'),
    desc: say('联盟对联盟', 'Guild against guild'),
    button: onAdventure('Guild'),
  },
  {
    feature: Feature.AbyssMaze,
    stage: 130,
    icon: 'icon/compass',
    name: say('深渊迷宫', 'Deep Maze'),
    desc: say('每一步都是惊喜', 'A surprise with every step'),
    button: challenges,
  },
  {
    feature: Feature.ServerArena,
    stage: 150,
    icon: 'icon/stadium',
    name: say('跨服竞技场', 'Grand Arena'),
    desc: say('各服高手，一决高下', 'The best of all servers'),
    button: challenges,
  },
  { feature: Feature.BattleFormation5, stage: 170 },
  {
    feature: Feature.HeroTransform,
    stage: 195,
    icon: 'icon/sparkles',
    name: say('实验室', 'Laboratory'),
    desc: say('普通英雄也能脱胎换骨', 'Ordinary heroes become great'),
    button: onAdventure('Guild'),
  },
  {
    feature: Feature.HeroArtifactUpSection,
    stage: 225,
    icon: 'icon/teddy-bear',
    name: say('玩具改造', 'Better Toys'),
    desc: say('满星的玩具还能更强', 'Toys with all their stars get even better'),
    button: onAdventure('Guild'),
  },
  {
    feature: Feature.MagicalReform,
    stage: 265,
    icon: 'icon/magic-wand',
    name: say('神器改造', 'Better Artifacts'),
    desc: say('满星的神器还能更强', 'Artifacts with all their stars get even better'),
    button: onAdventure('Guild'),
  },
];

const DAY_START = [0, 0, 0] as const;
const DAY_END = [23, 59, 59] as const;
/** Weekdays on which modes are open. Monday is 1. For the canyon, these are the first and the last day. */
const times: readonly (readonly [Feature, weekdays: readonly number[]])[] = [
  [Feature.Canyon, [1, 6]],
  [Feature.TrialBoss, [1, 2, 3, 4, 5, 6, 7]],
  [Feature.ServerBoss, [6, 7]],
  [Feature.ServerBossShow, [5]],
  [Feature.SeasonArena, [1, 2, 3, 4, 5, 6, 7]],
  [Feature.ServerArena, [1, 2, 3, 4, 5, 6, 7]],
  [Feature.AbyssMaze, [5, 6, 7]],
];

export default [
  rows(
    UnlockLO,
    openings.map(({ feature, stage }) => ({ id: feature, condition: [UnlockType.HangUpSection, stage] })),
  ),
  rows(
    ModuleOpenLO,
    openings
      .filter(({ name }) => name)
      .map(({ feature, name = '', desc = '', icon = '', button = '' }, place) => ({
        id: place + 1,
        moduleId: feature,
        isOpen: 1,
        name,
        desc,
        pic: icon,
        flyView: ['HangUpView'],
        flyPos: [button],
      })),
  ),
  rows(
    EntranceTimeLO,
    times.map(([id, weekdays]) => ({
      ...blank(EntranceTimeLO),
      id,
      moduleId: id,
      timeConfig: [[DAY_START, DAY_END, weekdays]] as const,
    })),
  ),
];
