import { CrystalTowerLO } from '#config/table/hangUp';
import { HeroLO } from '#config/table/heroes';
import { AgentMgr } from '#core/agent/AgentMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { GashaponModule } from '#module/gasha/GashaponModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroUtils, held } from '#module/hero/HeroUtils';
import { StoryModule } from '#module/story/StoryModule';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { SummonerUtils } from '#module/summoner/SummonerUtils';
import { TaskModule } from '#module/task/TaskModule';
import { type Costs, canPay } from '#rules/growth/costs';
import { int, number, type Vocabulary } from './arguments';
import { findScreen } from './finders';

const kindOf = ({ code }: { code: number }) => HeroLO.get(code)?.subType ?? 0;
const heroes = () => HeroModule.Ins.heroList;
const progress = () => HangUpModule.Ins.challengeInfo;
const gashapon = (type: unknown) => GashaponModule.Ins.getInfoByType(number(type));

function canPlayerLevelUp(): boolean {
  const { info, level } = SummonerModule.Ins;
  if (!info || SummonerUtils.isUpSectionLevel()) return false;
  const { maxLevel } = SummonerUtils.getTrueMaxLevel(SummonerUtils.getSectionMaxLevel(info.sectionLevel));
  return level < maxLevel && canPay(SummonerUtils.getCanUpLevelAndCostInfo(level, maxLevel).cost, held);
}

function hasPassed(section: unknown, round: unknown): boolean {
  const now = progress();
  if (!now || section === undefined) return false;
  const [wantedSection, wantedRound] =
    round === undefined ? [int(section) + 1, 0] : [int(section), int(round)];
  return now.sectionId > wantedSection || (now.sectionId === wantedSection && now.round > wantedRound);
}

function holdsThings(list: unknown[]): boolean {
  const costs: Costs = Array.from({ length: Math.floor(list.length / 3) }, (_, i) => {
    const [type, code, num] = list.slice(3 * i, 3 * i + 3).map(number);
    return [type, code, num];
  });
  return canPay(costs, held);
}

/** Whether a cup on the adventure's path can be claimed. */
function hasCup(): boolean {
  const next = HangUpModule.Ins.getNextRewardSectionID();
  return next > 0 && next <= (progress()?.record ?? 0);
}

/** Functions about the player's progress. Without data they return the values of a new player. */
export const tests: Vocabulary = {
  getPlayerLevel: () => SummonerModule.Ins.level,
  isCanPlayerLevelUp: canPlayerLevelUp,
  isHangupIdle: () => HangUpModule.Ins.isClickTimeout(),
  getHangupPass: () => HangUpModule.Ins.section,
  getHangupRound: () => progress()?.round ?? 0,
  isHangupPass: ([section, round]) => hasPassed(section, round),
  hasHangupCup: hasCup,
  /** Whether the player has lost `times` fights since the last new stage, by default one. */
  isHangupLost: ([times]) => HangUpModule.Ins.setbacks.count >= Math.max(1, int(times)),
  getHeroAmount: () => heroes().length,
  hasHeroBySubType: ([kind]) => kind !== undefined && HeroModule.Ins.hasHeroBySubType(int(kind)),
  getHeroNumOnBag: ([kind]) =>
    heroes().filter((hero) => kindOf(hero) === number(kind) && hero.pos !== undefined).length,
  getFreeHeroNum: () => heroes().filter(({ pos }) => !pos).length,
  getMaxHeroSection: ([kind]) => {
    const counted = heroes().filter(
      (hero) => hero.code && hero.pos !== undefined && (kind === undefined || kindOf(hero) === number(kind)),
    );
    return Math.max(0, ...counted.map(({ sectionLevel }) => sectionLevel));
  },
  checkCostForHeroLevelUp: ([level, target, limit]) => {
    const from = number(level);
    return canPay(HeroUtils.getUpLevelCosts(from, Math.min(number(target), number(limit)) - from), held);
  },
  isHeroShowInUpSectionView: ([kind]) => HeroModule.Ins.isHeroShowInUpSectionView(number(kind)),
  isHeroShowInGetHeroView: ([key]) => HeroModule.Ins.isHeroShowInGetHeroView(number(key)),
  hasCrystalByIndex: ([code]) => {
    const row = code === undefined ? undefined : CrystalTowerLO.get(int(code));
    return row !== undefined && [...row.costs.entites].every(({ hasNum, num }) => hasNum >= num);
  },
  isPlayingOpenCrystalAnimation: () =>
    findScreen<{ isPlayingAnimation: boolean }>('CrystalTowerMainView')?.isPlayingAnimation ?? false,
  getItemAmount: ([code]) => (code === undefined ? 0 : BagModule.Ins.getItemNumByID(int(code))),
  isCheckItems: holdsThings,
  getBagViewTapIndex: () => findScreen<{ getCurTagIndex(): number }>('BagView')?.getCurTagIndex?.() ?? -1,
  getBagViewItemIndex: ([code]) =>
    findScreen<{ getItemIndex(code: number): number }>('BagView')?.getItemIndex?.(number(code)) ?? -1,
  hasFreeGashapon: ([type]) => (gashapon(type)?.freeTimes ?? 0) > 0,
  getGashaponNum: ([type]) => gashapon(type)?.hTimes ?? 0,
  hasTaskToGet: ([type]) => {
    const tasks = TaskModule.Ins.taskAllInfo.get(number(type))?.getValues() ?? [];
    return [...tasks].some((task) => task.isReady);
  },
  isTorchUsed: () => HangUpModule.Ins.torochEnableCode > 0,
  getSelectItemCodeInHangupTorchView: () =>
    findScreen<{ getSelectItemCode(): number }>('HangupTorchView')?.getSelectItemCode?.(),
  /** Whether the torch that is chosen on the open panel can be lit. */
  canLightTorch: () => findScreen<{ canLight: boolean }>('HangupTorchView')?.canLight ?? false,
  isUIOpen: ([view]) => UIMgr.Ins.isOpenAndShowed(String(view)),
  isWithoutPopUi: ([view]) => {
    const top = UIMgr.Ins.getTopView(UILayerType.View);
    return !top || top.name === view;
  },
  hasPopView: () => UIMgr.Ins.getTopView(UILayerType.View) !== undefined,
  isBattle: ([type]) => BattleMgr.Ins.isInBattle(type === undefined ? undefined : number(type)),
  isStoryPlayed: ([story]) => StoryModule.Ins.isOver(number(story)),
  isPlayerNameChanged: () => AgentMgr.Ins.loginGameR?.isCreated ?? false,
};
