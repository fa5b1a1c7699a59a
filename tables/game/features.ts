import { ModuleOpenLO, UnlockLO } from '#config/table/guide';
import { MODULE_Common_Enum as Feature, UnlockType_Common_Enum as Need } from '#proxy/proto/CommonProto';
import { rows } from '../format/TableContent';
import { say } from './say';

interface Opening {
  readonly feature: Feature;
  /** The stage after which it opens. */
  readonly stage: number;
  readonly icon?: string;
  /** Those with a name are announced. */
  readonly name?: string;
  readonly desc?: string;
}

/** In the order in which a player meets them: one every few minutes at first. */
const openings: readonly Opening[] = [
  {
    feature: Feature.HeroGaCha,
    stage: 2,
    icon: 'ticket',
    name: say('招募', 'Recruiting'),
    desc: say('召唤新的伙伴', 'Call new friends'),
  },
  { feature: Feature.HeroUpGrade, stage: 2 },
  { feature: Feature.FightSpeed, stage: 3 },
  {
    feature: Feature.HangUpSystemTurret,
    stage: 4,
    icon: 'fire',
    name: say('火把', 'Torch'),
    desc: say('点燃火把，自动攻击', 'Light it, and it fights by itself'),
  },
  {
    feature: Feature.Task,
    stage: 5,
    icon: 'scroll',
    name: say('任务', 'Tasks'),
    desc: say('完成任务，领取奖励', 'Do tasks, earn rewards'),
  },
  { feature: Feature.HangUpOffline, stage: 6 },
  {
    feature: Feature.Equip,
    stage: 8,
    icon: 'shield',
    name: say('装备', 'Gear'),
    desc: say('打造强力装备', 'Make strong gear'),
  },
  { feature: Feature.HeroUpStar, stage: 10 },
  {
    feature: Feature.CrystalTower,
    stage: 12,
    icon: 'crystal_ball',
    name: say('水晶', 'Crystals'),
    desc: say('击碎水晶，收获宝藏', 'Break crystals, find treasure'),
  },
  {
    feature: Feature.Shop,
    stage: 15,
    icon: 'shopping_bags',
    name: say('商店', 'Shop'),
    desc: say('每天都有新货', 'New goods every day'),
  },
  {
    feature: Feature.Summoner,
    stage: 18,
    icon: 'crown',
    name: say('召唤师', 'Summoner'),
    desc: say('提升你自己的力量', 'Grow in power yourself'),
  },
  {
    feature: Feature.Campaign,
    stage: 20,
    icon: 'castle',
    name: say('挑战', 'Challenges'),
    desc: say('更多玩法等着你', 'More ways to play'),
  },
  { feature: Feature.Champion, stage: 20 },
  { feature: Feature.TouchGoldHand, stage: 22 },
  { feature: Feature.Chat, stage: 24 },
  {
    feature: Feature.Friend,
    stage: 25,
    icon: 'busts_in_silhouette',
    name: say('好友', 'Friends'),
    desc: say('结识其他冒险者', 'Meet other adventurers'),
  },
  { feature: Feature.DailyFortress, stage: 30 },
  { feature: Feature.SummonerDestiny, stage: 30 },
  { feature: Feature.FightSkip, stage: 30 },
  {
    feature: Feature.Arena,
    stage: 35,
    icon: 'trophy',
    name: say('竞技场', 'Arena'),
    desc: say('与其他玩家一较高下', 'Measure yourself with others'),
  },
  {
    feature: Feature.Guild,
    stage: 40,
    icon: 'house',
    name: say('公会', 'Guild'),
    desc: say('和伙伴们并肩作战', 'Fight side by side'),
  },
  {
    feature: Feature.HeroArtifact,
    stage: 45,
    icon: 'teddy_bear',
    name: say('玩具', 'Toys'),
    desc: say('给英雄带上心爱的玩具', 'Heroes love their toys'),
  },
  { feature: Feature.ToyMaker, stage: 50 },
  { feature: Feature.HeroAwaken, stage: 55 },
  { feature: Feature.Rune, stage: 60 },
  {
    feature: Feature.Fishing,
    stage: 70,
    icon: 'fishing_pole',
    name: say('钓鱼', 'Fishing'),
    desc: say('湖边的悠闲时光', 'Quiet hours at the lake'),
  },
  { feature: Feature.Magical, stage: 80 },
  { feature: Feature.HeroTransform, stage: 90 },
  { feature: Feature.Canyon, stage: 100 },
  { feature: Feature.TrialBoss, stage: 110 },
  { feature: Feature.ServerArena, stage: 120 },
  { feature: Feature.AbyssMaze, stage: 130 },
];

/** Where the picture of a new feature flies: the middle of the bottom menu. */
const MENU = '0#-560';

export const features = [
  rows(
    UnlockLO,
    openings.map(({ feature, stage }) => ({ id: feature, condition: [Need.HangUpSection, stage] })),
  ),
  rows(
    ModuleOpenLO,
    openings
      .filter(({ name }) => name)
      .map(({ feature, name = '', desc = '', icon = '' }, place) => ({
        id: place + 1,
        moduleId: feature,
        isOpen: 1,
        name,
        desc,
        pic: icon,
        flyView: ['HangUpView'],
        flyPos: [MENU],
      })),
  ),
];
