import { FishingExpLO, FishingGroundLO } from '#config/table/fishing';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { TaskModule } from '#module/task/TaskModule';
import type { FishingGear } from '#proxy/proto/FishingProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { maxPower } from '#rules/fishing/power';
import { readJson } from '#runtime/readJson';
import type { FishingModule } from './FishingModule';
import { gearDots } from './gearDots';
import { hostFilter } from './hostFilter';

const isDone = (type: TaskType, code: number) => TaskModule.Ins.taskAllInfo.get(type)?.get(code)?.isDone;

type Checks = Readonly<Record<number, () => boolean>>;

function checksOf(store: FishingModule): Checks {
  const gear = [...gearDots].map(([dot, type]) => [dot, () => canBreakThrough(store, type)] as const);
  return {
    ...Object.fromEntries(gear),
    [NoticeType.FishingDailyTask]: hasOrderDone,
    [NoticeType.FishingPowerFull]: () => (store.fishingInfo?.power ?? 0) >= maxPower(),
    [NoticeType.FishingHasFish]: () => waitsForPlayer(store),
    [NoticeType.FishingBoxProgressUpgrade2]: () => false,
    [NoticeType.FishingNewGround]: () => hasNewGround(store),
    [NoticeType.FishingLevelUpgrade]: () => canRaiseLevel(store),
    [NoticeType.FishingHandBookEntranceNew]: () => hasNewsInBook(store),
    [NoticeType.FishingNewBait]: () => store.newBait,
  };
}

/** Adds the red dots of fishing, all below the dot of its entrance. */
export function registerFishingDots(store: FishingModule): void {
  const checks = checksOf(store);
  const { Fishing_Entrance, FishingBoxProgressUpgrade1, FishingBoxProgressUpgrade2 } = NoticeType;
  for (const [dot, check] of Object.entries(checks)) NoticeMgr.Ins.registerCB(Number(dot), check, store);
  NoticeMgr.Ins.setChildType(FishingBoxProgressUpgrade1, FishingBoxProgressUpgrade2);
  const children = Object.keys(checks).map(Number);
  NoticeMgr.Ins.setChildType(Fishing_Entrance, [
    FishingBoxProgressUpgrade1,
    ...children.filter((dot) => dot !== FishingBoxProgressUpgrade2),
  ]);
}

/** Whether the player has to decide on a catch. Auto fishing leaves only catches that pass its filter to the player. */
export const waitsForPlayer = ({ hostFishing, currentfish }: FishingModule): boolean =>
  currentfish !== undefined && (!hostFishing || hostFilter.isForPlayer(currentfish.code));

function canBreakThrough(store: FishingModule, type: FishingGear): boolean {
  const piece = store.getFishEquipInfoByType(type);
  return Boolean(piece && store.breakthroughOf(piece)?.isReady);
}

function hasOrderDone(): boolean {
  return TaskModule.Ins.tasksOf(TaskType.FishingDaily).some((order) => order.isReady);
}

function hasNewGround({ fishingInfo, goundEnterCache }: FishingModule): boolean {
  return FishingGroundLO.store
    .getValues()
    .some(
      ({ id, unlockLevel }) =>
        unlockLevel > 0 && unlockLevel <= (fishingInfo?.fishingLevel ?? 0) && !goundEnterCache.contains(id),
    );
}

/** Whether a breakthrough to the next angler level is possible. Levels without tasks rise on their own. */
export function canRaiseLevel({ fishingInfo }: FishingModule): boolean {
  const row = FishingExpLO.get(fishingInfo?.fishingLevel ?? 0);
  const tasks = readJson<readonly number[]>(row?.taskList ?? []);
  const isFull = row !== undefined && row.exp > 0 && (fishingInfo?.fishingExp ?? 0) >= row.exp;
  return isFull && tasks.length > 0 && tasks.every((code) => isDone(TaskType.FisherBreakthrough, code));
}

function hasNewsInBook(store: FishingModule): boolean {
  return store.fishHandBookMap.getKeys().some((chapter) => store.hasNews(chapter));
}
