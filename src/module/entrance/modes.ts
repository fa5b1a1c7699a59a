import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { NoticeType } from '#module/notice/NoticeType';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { i18n } from '#runtime/i18n';
import type { EntranceConfigInterface } from './EntranceConfigInterface';
import { mazeHours, seasonHours } from './modeHours';
import { ownPlace, unlockInfo } from './openInfo';

type Row = EntranceConfigInterface;
/** Values that each mode must define, and those for which `modeRow` has defaults. */
export type Mode = Pick<Row, 'playName' | 'bg' | 'noticeType' | 'battleType' | 'priority'> & Partial<Row>;

/** State of an entrance, which stays closed if the client has no such screen. An open one also shows `news`. */
function openInfoOf(
  feature: Feature,
  screen?: string,
  news?: Row['news'],
): Pick<Row, 'getOpenInfo' | 'news'> {
  const getOpenInfo = () => {
    const info = unlockInfo(feature);
    if (!info.isOpen) return info;
    if (!screen || !findViewRef(screen)) return { ...info, isOpen: false, tip1: i18n('暂未开启') };
    return { ...info, ...news?.() };
  };
  return { getOpenInfo, news };
}

const openScreen = (screen: string, data?: unknown) => () =>
  UIMgr.Ins.open(screen, UILayerType.FullScreen, data);

/** The game's challenge modes. Features with a store of their own complete theirs with `addEntrance`. */
export const modes = {
  [Feature.AbyssMaze]: {
    playName: '深渊迷宫',
    bg: 'entrance/ui/wf_img_fuben7',
    noticeType: NoticeType.AbyssMaze,
    battleType: BattleType.EBattleTypeAbyssMaze,
    priority: 3,
    ...openInfoOf(Feature.AbyssMaze, 'MineClearanceView', mazeHours),
  },
  [Feature.Champion]: {
    playName: '荣耀之塔',
    bg: 'entrance/ui/wf_img_fuben1',
    noticeType: NoticeType.Champion,
    battleType: BattleType.EBattleTypeChampion,
    priority: 1,
  },
  [Feature.SeasonArena]: {
    playName: '竞技赛',
    bg: 'entrance/ui/wf_img_fuben2',
    noticeType: NoticeType.ArenaMain,
    battleType: [BattleType.EBattleTypeSeasonArena, BattleType.EBattleTypeServerArena],
    priority: 1,
    ...openInfoOf(Feature.SeasonArena, 'SeasonArenaMainView', () => ({
      ...seasonHours(),
      ...ownPlace(RankingType.RankingTypeSeasonArenaDaily),
    })),
    clickFun: openScreen('SeasonArenaMainView'),
  },
  [Feature.DailyFortress]: {
    playName: '梦境挑战',
    bg: 'entrance/ui/wf_img_fuben4',
    noticeType: NoticeType.DailyFortress,
    battleType: BattleType.EBattleTypeDailyFortress,
    priority: 2,
  },
  [Feature.TrialBoss]: {
    playName: '野外BOSS',
    bg: 'entrance/ui/wf_img_fuben3',
    noticeType: NoticeType.trailBoss,
    battleType: [BattleType.EBattleTypeTrialBoss, BattleType.EBattleTypeServerBoss],
    priority: 1,
    ...openInfoOf(Feature.TrialBoss, 'TrialBossMainView', () => ({
      nextStageDtPR: i18n('今日倒计时：'),
      nextStageDt: TimerManager.untilMidnight(),
      ...ownPlace(RankingType.RankingTypeTrialBossHurt),
    })),
    clickFun: openScreen('TrialBossMainView', { module: Feature.TrialBoss }),
    isBlock: () => false,
  },
  [Feature.Canyon]: {
    playName: '峡谷守卫战',
    bg: 'entrance/ui/wf_img_fuben5',
    noticeType: NoticeType.Canyon,
    battleType: BattleType.EBattleTypeCanyon,
    priority: 2,
  },
  [Feature.Qualifying]: {
    playName: '排位赛',
    bg: 'entrance/ui/wf_img_fuben6',
    noticeType: NoticeType.Qualifying,
    battleType: BattleType.EBattleTypeQualifying,
    priority: 1,
  },
} satisfies Partial<Record<Feature, Mode>>;

export type KnownMode = keyof typeof modes;

/** Entrance of a mode, with defaults for the missing values. */
export function modeRow(moduleId: Feature, mode: Mode): Row {
  return {
    moduleId,
    unlockTip: '',
    ...openInfoOf(moduleId),
    clickFun: () => JumpMgr.Ins.jumpTo(moduleId),
    isBlock: () => SDKMgr.Ins.isModuleBlock(moduleId),
    ...mode,
  };
}
