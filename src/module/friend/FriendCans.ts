import { TimerManager } from '#core/utils/time/TimerManager';
import { ConfigMgr } from '#framework/service/ConfigMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule } from '#module/player/PlayerModule';
import {
  CanInfo_Friend_S2C,
  type CanRecord_Friend_S2C,
  type PetCanInfo_Friend_S2C,
  PowerInfo_Friend_S2C,
} from '#proxy/proto/FriendProto';
import { MOST_CANS } from '#rules/friends/cans';
import { BaseModule } from '#runtime/BaseModule';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { type FriendEvents, FriendEventType } from './FriendEventType';
import { friendRequests } from './friendRequests';

/** A can that the player holds. */
export interface HeldCan {
  /** Whose can it is. */
  readonly playerId: number;
  /** Here `playerId` is the player himself, as with all cans that somebody holds. */
  readonly canInfo: CanInfo_Friend_S2C;
}

/** After a fight over a held can its holder still sees it for so many milliseconds. */
const FAREWELL = 1000;
/** So many milliseconds after the client's own count the server has surely counted, too. */
const SERVER_FIRST = 2000;

const now = () => TimerManager.getServerTime();
const me = () => PlayerModule.Ins.playerInfo?.playerId ?? 0;

/** The players' cans, those that the player himself holds, and the stamina that it costs to take one. */
export class FriendCans extends BaseModule<FriendEvents> {
  /** By owner: those of friends, the player's own, and others that he has to do with. */
  canList = new List<PetCanInfo_Friend_S2C>();
  readonly selfCans = new List<HeldCan>();
  powerInfo: PowerInfo_Friend_S2C | undefined;
  private _records: List<CanRecord_Friend_S2C> | undefined;
  private _addRecordFlag = false;
  /** When the next held can opens, in server seconds; 0: nobody waits for one. */
  private _nextCanTime = 0;
  private canTimer: number | undefined;

  protected clearCans(): void {
    this.stopWaiting();
    this.canList = new List();
    this.selfCans.clear();
    this.powerInfo = undefined;
    this._records = undefined;
  }

  // --- cans ---

  /** What is known of a player's own can. */
  getCan(owner: number): PetCanInfo_Friend_S2C | undefined {
    return this.canList.findLast(({ playerId }) => playerId === owner);
  }

  addCanList(info: PetCanInfo_Friend_S2C | undefined): void {
    if (!info) return;
    this.mergeCan(info);
    this.tellCans();
  }

  updateFriendCanList(list: Iterable<PetCanInfo_Friend_S2C> | undefined): void {
    for (const info of list ?? []) this.addCanList(info);
  }

  /** Some cans have changed, and perhaps somebody has taken one from the player. */
  updateCanList(list: Iterable<PetCanInfo_Friend_S2C> | undefined): void {
    if (!list) return;
    for (const info of list) {
      this.mergeCan(info);
      const { level, playerId: holder } = info.canInfo ?? {};
      for (const held of this.selfCans) {
        const isMeant = held.playerId === info.playerId && held.canInfo.level === level;
        if (isMeant && holder !== me()) clock.after(FAREWELL, () => this.lose(held));
      }
    }
    this.tellCans();
  }

  /** Takes over which cans the player holds; in this list alone, `playerId` is the owner. */
  updateSelfCanList(capCans: Iterable<CanInfo_Friend_S2C> | undefined): void {
    this.selfCans.clear();
    for (const { playerId, level, openDt, refreshDt, totalDt } of capCans ?? []) {
      const canInfo = Object.assign(new CanInfo_Friend_S2C(), { level, openDt, refreshDt, totalDt });
      canInfo.playerId = me();
      this.selfCans.add({ playerId, canInfo });
    }
    for (const { canInfo } of this.canList) {
      if (canInfo?.playerId === me() && !this.holdsLevel(canInfo.level)) canInfo.playerId = 0;
    }
    this.tellCans();
  }

  /** Nobody holds two of one level. */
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

  /** A ripe can is the player's, whoever has come too late. */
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

  /**
   * Seconds until the next point is back, 0 when none is on its way. One that is due counts at once, and a moment later the
   * server tells how many it really are.
   */
  countPower(): number {
    const info = this.powerInfo;
    if (!info?.recoverDt) return 0;
    const left = info.recoverDt + ConfigMgr.Ins.getConstValue('FriendRecoverPowerCD') - now();
    if (left > 0) return left;
    const { power } = info;
    this.updatePowerInfo(Object.assign(new PowerInfo_Friend_S2C(), info, { power: power + 1, recoverDt: 0 }));
    clock.after(SERVER_FIRST, () => friendRequests.cans());
    return 0;
  }

  // --- fights over cans ---

  /** Nothing until the server has told them. */
  get records(): List<CanRecord_Friend_S2C> | undefined {
    return this._records;
  }
  set records(records: List<CanRecord_Friend_S2C> | undefined) {
    this._records = records;
    this.dispatchEvent(FriendEventType.CAN_RECORD_UPDATE);
  }

  /** The latest comes first. */
  addRecordList(list: Iterable<CanRecord_Friend_S2C> | undefined): void {
    const fresh = [...(list ?? [])];
    for (const record of fresh) this._records?.insert(0, record);
    if (fresh.length) this.dispatchEvent(FriendEventType.CAN_RECORD_UPDATE);
  }

  /** There is a record that the player hasn't seen. */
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

  /** A held can may be opened, or a friend's can waits for somebody. */
  hasCanReward(): boolean {
    this.stopWaiting();
    const times = this.selfCans.map(({ canInfo }) => canInfo.openDt);
    const isFree = ({ canInfo }: PetCanInfo_Friend_S2C) =>
      canInfo?.level && !canInfo.playerId && canInfo.refreshDt < now() && !this.holdsLevel(canInfo.level);
    if (this.selfCans.length < MOST_CANS && this.canList.some(isFree)) times.push(...this.strongAt);
    if (this.addRecordFlag || times.some((time) => time <= now())) return true;
    if (times.length) {
      this._nextCanTime = Math.min(...times);
      this.canTimer = clock.every(1000, () => this.countDown());
    }
    return false;
  }

  /** Since when, or from when on, he has the stamina to take one: it comes back by itself. Nothing until it is known. */
  private get strongAt(): number[] {
    if (!this.powerInfo) return [];
    const { power, recoverDt } = this.powerInfo;
    const missing = ConfigMgr.Ins.getConstValue('FriendRobCansPower') - power;
    if (missing <= 0) return [0];
    return recoverDt ? [recoverDt + missing * ConfigMgr.Ins.getConstValue('FriendRecoverPowerCD')] : [];
  }

  private countDown(): void {
    if (now() >= this._nextCanTime) NoticeMgr.Ins.updateNotice(NoticeType.Friend_Can);
  }

  private stopWaiting(): void {
    clock.cancel(this.canTimer);
    this.canTimer = undefined;
    this._nextCanTime = 0;
  }
}
