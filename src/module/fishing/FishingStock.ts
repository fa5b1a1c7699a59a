import { FishEquipLO, FishEquipUpgradeLO } from '#config/table/fishing';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { TaskModule } from '#module/task/TaskModule';
import type { TaskVO } from '#module/task/Vos/TaskVO';
import type {
  FishEquipInfo_Fishing_S2C,
  FishingGear,
  FishingSystemInfo_Fishing_S2C,
  GetFishListR_Fishing_S2C,
} from '#proxy/proto/FishingProto';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { BaseModule } from '#runtime/BaseModule';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import { type FishingEvents, FishingEventType } from './FishingEventType';
import { gearDots } from './gearDots';

type Fish = Fish_GameDef_S2C;
type Gear = FishEquipInfo_Fishing_S2C;

/** The fishing store's possessions: the fish in the tank, and the tackle. */
export abstract class FishingStock extends BaseModule<FishingEvents> {
  /** Undefined until the server has sent it. */
  fishingInfo: FishingSystemInfo_Fishing_S2C | undefined;
  /** The fish in the tank, the newest last. */
  fishList = new List<Fish>();
  fishEquipInfoList = new List<Gear>();
  /** Rows of all levels, by piece of tackle and level. */
  readonly fishEquipUpgradeMap = new Dictionary<number, Dictionary<number, FishEquipUpgradeLO>>();

  override onLoad(): void {
    for (const row of FishEquipUpgradeLO.store) {
      const levels = this.fishEquipUpgradeMap.get(row.code) ?? new Dictionary<number, FishEquipUpgradeLO>();
      this.fishEquipUpgradeMap.add(row.code, levels.add(row.level, row));
    }
  }

  override onExitGame(): void {
    this.fishingInfo = undefined;
    this.fishList = new List();
    this.fishEquipInfoList = new List();
  }

  // --- the tank ---

  getFish(uuid: string): Fish | undefined {
    return this.fishList.find((fish) => fish.uuid === uuid);
  }

  getNumByCode(code: number): number {
    return this.fishList.filter((fish) => fish.code === code).length;
  }

  /** Attributes that all fish in the tank add to the player's heroes, by type. */
  getAllFishAttr(): Dictionary<number, number> {
    const sums = new Dictionary<number, number>();
    for (const { attr } of this.fishList)
      for (const [type, value] of attr) sums.add(type, (sums.get(type) ?? 0) + value);
    return sums;
  }

  updateFishList({ fishList }: Pick<GetFishListR_Fishing_S2C, 'fishList'>): void {
    this.fishList = List.from(fishList);
    this.dispatchEvent(FishingEventType.FishingInfoUpdate);
    this.dispatchEvent(FishingEventType.FishingListUpdate);
  }

  updateFishChanged(added: Iterable<Fish> = [], removedUuids: Iterable<string> = []): void {
    for (const uuid of removedUuids) this.removeFish(uuid, false);
    for (const fish of added) this.addFish(fish, false);
    this.dispatchEvent(FishingEventType.FishingListUpdate);
  }

  addFish(fish: Fish | undefined, notify = true): void {
    // After a new login the server may report the same fish twice.
    if (!fish || this.getFish(fish.uuid)) return;
    this.fishList.add(fish);
    if (notify) this.dispatchEvent(FishingEventType.FishingListUpdate);
  }

  removeFish(uuid: string | undefined, notify = true): void {
    const fish = uuid && this.getFish(uuid);
    if (!fish) return;
    this.fishList.remove(fish);
    if (notify) this.dispatchEvent(FishingEventType.FishingListUpdate);
  }

  // --- the tackle ---

  getFishEquipInfoByType(type: FishingGear): Gear | undefined {
    return this.fishEquipInfoList.find(({ code }) => FishEquipLO.get(code)?.type === type);
  }

  /** Row of a piece's current level, or of the level `offset` above it. */
  gearStep({ code, levelId }: Gear, offset = 0): FishEquipUpgradeLO | undefined {
    return this.fishEquipUpgradeMap.get(code)?.get(levelId + offset);
  }

  /** The task that a piece needs for its next level, if there is one. */
  breakthroughOf(piece: Gear): TaskVO | undefined {
    const code = this.gearStep(piece)?.unlockTask;
    return code ? TaskModule.Ins.taskAllInfo.get(TaskType.FishingGearBreakthrough)?.get(code) : undefined;
  }

  updateFishingEquipsInfo(list: Iterable<Gear> = []): void {
    this.fishEquipInfoList = List.from(list);
    this.announceGear();
  }

  updateFishingEquipInfo(record: Gear | undefined): void {
    const place = this.fishEquipInfoList.findIndex(({ code }) => code === record?.code);
    if (record && place >= 0) this.fishEquipInfoList[place] = record;
    this.announceGear();
  }

  updateTaskNotice(): void {
    for (const dot of gearDots.keys()) NoticeMgr.Ins.updateNotice(dot);
  }

  private announceGear(): void {
    this.dispatchEvent(FishingEventType.FishEquipInfoUpdate);
    this.updateTaskNotice();
  }
}
