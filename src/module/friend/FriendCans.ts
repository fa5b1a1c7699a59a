import { constNumber } from '#config/constants';
import { TimerManager } from '#core/utils/time/TimerManager';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { isMe } from '#module/player/isMe';
import { PlayerModule } from '#module/player/PlayerModule';
import {
  CanInfo_Friend_S2C,
  type CanRecord_Friend_S2C,
  type PetCanInfo_Friend_S2C,
  PowerInfo_Friend_S2C,
} from '#proxy/proto/FriendProto';
import { MAX_CANS } from '#rules/friends/cans';
import { BaseModule } from '#runtime/BaseModule';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { type FriendEvents, FriendEventType } from './FriendEventType';
import { friendRequests } from './friendRequests';

/** A can that the player holds, and guards until it opens. The player then gets what is in it. */
export interface HeldCan {
  /** Owner of the can. */
  readonly playerId: number;
  /** `canInfo.playerId` is the holder of a can: here the player. */
  readonly canInfo: CanInfo_Friend_S2C;
}

/** Seconds by which the server's clock may be ahead: a can that was just given up has appeared by that clock. */
const CLOCK_TOLERANCE = 5;
/** Seconds until a can that the player has lost in a fight disappears. */
const LOST_CAN_DELAY = 1;
/** Seconds from the end of the client's countdown until the server is asked: it must have counted, too. */
const POWER_CHECK_DELAY = 2;

const now = () => TimerManager.getServerTime();
const me = () => PlayerModule.Ins.playerInfo?.playerId ?? 0;

/** Stores the players' cans, those that the player holds, and the stamina that taking one costs. */
export class FriendCans extends BaseModule<FriendEvents> {
  /** One can per owner: those of friends, the player's own, and others that concern the player. */
  canList = new List<PetCanInfo_Friend_S2C>();
  readonly selfCans = new List<HeldCan>();
  powerInfo: PowerInfo_Friend_S2C | undefined;
  private _records: List<CanRecord_Friend_S2C> | undefined;
  private _addRecordFlag = false;
  /** Server time at which the red dot has to be checked again; 0: never. */
  private _nextCanTime = 0;

  protected clearCans(): void {
    this.stopWaiting();
    this.canList = new List();
    this.selfCans.clear();
    this.powerInfo = undefined;
    this._records = undefined;
    this._addRecordFlag = false;
  }

  // --- cans ---

  /** The can that belongs to a player. */
  getCan(owner: number): PetCanInfo_Friend_S2C | undefined {
    return this.canList.findLast(({ playerId }) => playerId === owner);
  }

  /** A player's can of this level. Undefined once it was opened, also while the next one is being made. */
  findCan(owner: number, level: number): CanInfo_Friend_S2C | undefined {
    const canInfo = this.getCan(owner)?.canInfo;
    return canInfo?.level === level && canInfo.refreshDt <= now() + CLOCK_TOLERANCE ? canInfo : undefined;
  }

  addCanList(info: PetCanInfo_Friend_S2C | undefined): void {
    if (!info) return;
    this.mergeCan(info);
    this.tellCans();
  }

  updateFriendCanList(list: Iterable<PetCanInfo_Friend_S2C> | undefined): void {
    for (const info of list ?? []) this.addCanList(info);
  }

  /** Updates some cans. One that another player has taken from the player disappears after a moment. */
  updateCanList(list: Iterable<PetCanInfo_Friend_S2C> | undefined): void {
    if (!list) return;
    for (const info of list) {
      this.mergeCan(info);
      const { level, playerId: holder } = info.canInfo ?? {};
      for (const held of this.selfCans) {
        const isMeant = held.playerId === info.playerId && held.canInfo.level === level;
        if (isMeant && !isMe(holder)) clock.after(LOST_CAN_DELAY, () => this.lose(held));
      }
    }
    this.tellCans();
  }

  /** Replaces the cans that the player holds. Only in this list, `playerId` is the owner. */
  updateSelfCanList(capCans: Iterable<CanInfo_Friend_S2C> | undefined): void {
    this.selfCans.clear();
    for (const { playerId, level, openDt, refreshDt, totalDt } of capCans ?? []) {
      const canInfo = Object.assign(new CanInfo_Friend_S2C(), { level, openDt, refreshDt, totalDt });
      canInfo.playerId = me();
      this.selfCans.add({ playerId, canInfo });
    }
    for (const { canInfo } of this.canList) {
      if (canInfo && isMe(canInfo.playerId) && !this.holdsLevel(canInfo.level)) canInfo.playerId = 0;
    }
    this.tellCans();
  }

  /** Whether the player holds a can of this level. Players can't hold two. */
  holdsLevel(level: number): boolean {
    return this.selfCans.some(({ canInfo }) => canInfo.level === level);
  }

  protected tellCans(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.Friend_Can);
    this.dispatchEvent(FriendEventType.CAN_UPDATE);
  }

  private mergeCan({ playerId, canInfo, masterId }: PetCanInfo_Friend_S2C): void {
    const known = this.canList.filter((can) => can.playerId === playerId);
    for (const can of known) Object.assign(can, { canInfo, masterId });
    if (!known.length) this.canList.add({ playerId, canInfo, masterId });
  }

  /** Removes a can that was taken from the player, unless it is ready to be opened: then the player keeps it. */
  private lose(held: HeldCan): void {
    if (now() < held.canInfo.openDt && this.selfCans.remove(held)) this.tellCans();
  }

  // --- stamina ---

  updatePowerInfo(info: PowerInfo_Friend_S2C | undefined): void {
    this.powerInfo = info;
    NoticeMgr.Ins.updateNotice(NoticeType.FriendPetArrest);
    NoticeMgr.Ins.updateNotice(NoticeType.Friend_Can);
    this.dispatchEvent(FriendEventType.POWER_INFO_UPDATE);
  }

  /** Seconds until the next point of stamina; 0 if it has come back, or none is missing. */
  get untilNextPower(): number {
    const { recoverDt = 0 } = this.powerInfo ?? {};
    return recoverDt && Math.max(0, recoverDt + constNumber('FriendRecoverPowerCD') - now());
  }

  /** Adds the next point of stamina in time, and soon afterwards asks the server for the true number. */
  protected recoverPower(): void {
    const info = this.powerInfo;
    if (!info?.recoverDt || this.untilNextPower > 0) return;
    const power = info.power + 1;
    this.updatePowerInfo(Object.assign(new PowerInfo_Friend_S2C(), info, { power, recoverDt: 0 }));
    this.timers.after(POWER_CHECK_DELAY, friendRequests.cans, clock);
  }

  // --- fights over cans ---

  /** Undefined until the server has sent them. */
  get records(): List<CanRecord_Friend_S2C> | undefined {
    return this._records;
  }
  set records(records: List<CanRecord_Friend_S2C> | undefined) {
    this._records = records;
    this.dispatchEvent(FriendEventType.CAN_RECORD_UPDATE);
  }

  /** Adds new records at the start of the list. The server repeats them until the player has seen the list. */
  addRecordList(list: Iterable<CanRecord_Friend_S2C> | undefined): void {
    const known = new Set(this._records?.map(({ battleUuid }) => battleUuid));
    const newRecords = [...(list ?? [])].filter(({ battleUuid }) => !known.has(battleUuid));
    for (const record of newRecords) this._records?.insert(0, record);
    if (newRecords.length) this.dispatchEvent(FriendEventType.CAN_RECORD_UPDATE);
  }

  /** Whether there is a record that the player hasn't seen. */
  get addRecordFlag(): boolean {
    return this._addRecordFlag;
  }
  set addRecordFlag(isNew: boolean) {
    this._addRecordFlag = isNew;
    NoticeMgr.Ins.updateNotice(NoticeType.Friend_Record);
    NoticeMgr.Ins.updateNotice(NoticeType.Friend_Can);
  }

  // --- red dots ---

  canRecordRed(): boolean {
    return this.addRecordFlag;
  }

  /** Whether the player can open a can or take a free one, or has a new record. If not, checks again in time. */
  hasCanReward(): boolean {
    this.stopWaiting();
    const times = this.selfCans.map(({ canInfo }) => canInfo.openDt);
    const isFree = ({ canInfo }: PetCanInfo_Friend_S2C) =>
      canInfo?.level && !canInfo.playerId && canInfo.refreshDt < now() && !this.holdsLevel(canInfo.level);
    const hasStamina = (this.powerInfo?.power ?? 0) >= constNumber('FriendRobCansPower');
    const canTake = hasStamina && this.selfCans.length < MAX_CANS && this.canList.some(isFree);
    if (this.addRecordFlag || canTake || times.some((time) => time <= now())) return true;
    if (times.length) {
      this._nextCanTime = Math.min(...times);
      this.timers.every(1, this.countDown, clock);
    }
    return false;
  }

  private countDown(): void {
    if (now() >= this._nextCanTime) NoticeMgr.Ins.updateNotice(NoticeType.Friend_Can);
  }

  private stopWaiting(): void {
    this.timers.stop(this.countDown);
    this._nextCanTime = 0;
  }
}
