import { SDKMgr } from '#core/sdk/SDKMgr';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import type { EntranceConfigInterface } from './EntranceConfigInterface';
import { unlockInfo } from './openInfo';

type Row = EntranceConfigInterface;
/** Values that each mode must define, and those for which `modeRow` has defaults. */
export type Mode = Pick<Row, 'moduleId' | 'playName' | 'bg' | 'noticeType' | 'battleType' | 'priority'> &
  Partial<Row>;

/** The game's challenge modes. The further texts on their cards come from `entrance` in each mode's declaration. */
export const modes: readonly Mode[] = [
  {
    moduleId: Feature.AbyssMaze,
    playName: '深渊迷宫',
    bg: 'entrance/ui/wf_img_fuben7',
    noticeType: NoticeType.AbyssMaze,
    battleType: BattleType.EBattleTypeAbyssMaze,
    priority: 3,
  },
  {
    moduleId: Feature.Champion,
    playName: '荣耀之塔',
    bg: 'entrance/ui/wf_img_fuben1',
    noticeType: NoticeType.Champion,
    battleType: BattleType.EBattleTypeChampion,
    priority: 1,
  },
  {
    moduleId: Feature.SeasonArena,
    playName: '竞技赛',
    bg: 'entrance/ui/wf_img_fuben2',
    noticeType: NoticeType.ArenaMain,
    battleType: [BattleType.EBattleTypeSeasonArena, BattleType.EBattleTypeServerArena],
    priority: 1,
  },
  {
    moduleId: Feature.DailyFortress,
    playName: '梦境挑战',
    bg: 'entrance/ui/wf_img_fuben4',
    noticeType: NoticeType.DailyFortress,
    battleType: BattleType.EBattleTypeDailyFortress,
    priority: 2,
  },
  {
    moduleId: Feature.TrialBoss,
    playName: '野外BOSS',
    bg: 'entrance/ui/wf_img_fuben3',
    noticeType: NoticeType.trailBoss,
    battleType: [BattleType.EBattleTypeTrialBoss, BattleType.EBattleTypeServerBoss],
    priority: 1,
    isBlock: () => false,
  },
  {
    moduleId: Feature.Canyon,
    playName: '峡谷守卫战',
    bg: 'entrance/ui/wf_img_fuben5',
    noticeType: NoticeType.Canyon,
    battleType: BattleType.EBattleTypeCanyon,
    priority: 2,
  },
  {
    moduleId: Feature.Qualifying,
    playName: '排位赛',
    bg: 'entrance/ui/wf_img_fuben6',
    noticeType: NoticeType.Qualifying,
    battleType: BattleType.EBattleTypeQualifying,
    priority: 1,
  },
];

/** Entrance of a mode, with defaults for the missing values. */
export function modeRow(mode: Mode): Row {
  const { moduleId } = mode;
  return {
    unlockTip: '',
    getOpenInfo: () => unlockInfo(moduleId),
    clickFun: () => JumpMgr.Ins.jumpTo(moduleId),
    isBlock: () => SDKMgr.Ins.isModuleBlock(moduleId),
    ...mode,
  };
}
