import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import type { GetCommonActivityInfoR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import type { ActivityRule } from '#rules/activities/activityRule';
import { any } from '#rules/activities/reading';
import { BaseModule } from '#runtime/BaseModule';
import { tryReadJson } from '#runtime/tryReadJson';
import { ActivityConfig, type ActivityImg } from './ActivityConfig';
import { ActivityDots } from './ActivityDots';
import { ActivityInfo, type Announced } from './ActivityInfo';
import { ActivityLocks, FEATURE_OFFSET } from './ActivityLocks';
import { type ActivityEvents, ActivityModuleEventType } from './ActivityModuleEventType';
import { DataPulls } from './DataPulls';
import { RenewedMap } from './RenewedMap';

export const NO_ENTRANCE = -1;
const DAY = 86400;

/** An activity's configuration and the player's data, as its rule reads them. */
export interface ActivityPart<C, D> {
  readonly config: C;
  readonly data: D;
}

/**
 * Stores the announced activities with their configuration, and the player's data in each. On a new day and after a
 * reconnect all load anew. Until an activity's new ones arrive, `getInfo` and `getData` return nothing. What screens show,
 * such as `read` and `isOpen`, goes by the last ones, so that nothing vanishes for a moment.
 */
export class ActivityRecords extends BaseModule<ActivityEvents> {
  /** True while the data of all activities load anew; `isLoading` tells whether those of a single one are still to come. */
  onNewDayGettingData = false;
  protected readonly pulls = new DataPulls(() => {
    if (this.onNewDayGettingData) this.endRenewal();
  });
  protected readonly locks = new ActivityLocks();
  protected readonly dots = new ActivityDots(this, this.locks);
  private readonly infos = new RenewedMap<ActivityInfo>();
  private readonly datas = new RenewedMap<unknown>();

  /** Codes of all announced activities. */
  protected get codes(): number[] {
    return this.infos.codes;
  }

  /** Returns an activity as the server has announced it. */
  getInfo(code: number): ActivityInfo | undefined {
    return this.infos.getNew(code);
  }

  /** Returns the player's data. Each activity defines their form. */
  getData<T>(code: number): T | undefined {
    return this.datas.getNew(code) as T | undefined;
  }

  /** For what screens show: like `getInfo`, but keeps the last announcement until the new one arrives. */
  lastInfo(code: number): ActivityInfo | undefined {
    return this.infos.get(code);
  }

  /** For what screens show: like `getData`, but keeps the last data until the new ones arrive. */
  lastData<T>(code: number): T | undefined {
    return this.datas.get(code) as T | undefined;
  }

  /**
   * Returns the last configuration and data, or undefined until both have arrived. A rule that reads no data doesn't wait
   * for any.
   */
  read<C, D>(code: number, rule: ActivityRule<C, D>): ActivityPart<C, D> | undefined {
    const info = this.infos.get(code);
    const data = this.datas.get(code) ?? (rule.data === any ? {} : undefined);
    return info && data ? { config: rule.config(info.config), data: rule.data(data) } : undefined;
  }

  /**
   * Whether the activity's data load anew, as on a new day or after a reconnect. The old ones are good enough to be shown,
   * but nothing may be requested or open by itself because of them.
   */
  isLoading(code: number): boolean {
    return this.onNewDayGettingData && !this.getData(code);
  }

  isOpen(code: number): boolean {
    const info = this.infos.get(code);
    if (this.isBlocked || !info || this.locks.isLocked(code)) return false;
    if (info.endDt < TimerManager.getServerTime()) return false;
    return this.configOf(code)?.moduleInfo?.isOpen?.(code) ?? true;
  }

  /** End time in server seconds; 0: it doesn't run, or has no end. */
  getActivityEndDt(code: number): number {
    const info = this.infos.get(code);
    if (!info) return 0;
    return this.configOf(code)?.moduleInfo?.getEndDt?.(code) ?? info.endDt;
  }

  /** End time of the current cycle, for activities that repeat. */
  getCycleActivityEndDt(code: number): number {
    const info = this.infos.get(code);
    const data = this.lastData<{ curCycle?: number }>(code);
    if (!info || !data) return 0;
    const [days = 0] = tryReadJson<number[]>(info.content) ?? [];
    return info.startDt + (data.curCycle || 1) * days * DAY;
  }

  /** Feature number of the activity in the tables of unlocks and help texts. */
  getActivityModuleId(code: number): number {
    return code + FEATURE_OFFSET;
  }

  /** Returns the entrance that lists the activity, or `NO_ENTRANCE`. */
  getActEntranceByCode(code: number): number {
    const image = ActivityConfig.Ins.getActivityImg(code);
    return image?.inList && image.entrance ? image.entrance : NO_ENTRANCE;
  }

  /** Returns the open activities of an entrance. */
  getActivityImgByEntrance(entrance: number): ActivityImg[] {
    return this.codes.flatMap((code) => {
      const image = ActivityConfig.Ins.getActivityImg(code);
      return image && this.getActEntranceByCode(code) === entrance && this.isOpen(code) ? [image] : [];
    });
  }

  getActivityImgByEntrance_open(entrance: number): boolean {
    return this.getActivityImgByEntrance(entrance).length > 0;
  }

  /** Returns when the first of the entrance's activities ends. */
  getEntranceEndDt(entrance: number): number {
    const ends = this.getActivityImgByEntrance(entrance).map(({ id }) => this.getActivityEndDt(id));
    return Math.min(Number.MAX_VALUE, ...ends.filter((end) => end > 0));
  }

  getTaskCurProgress(
    taskType: number,
    _: unknown,
    tasks: readonly { taskType?: number; key?: number }[],
  ): number | undefined {
    return tasks.find((task) => task.taskType === taskType)?.key;
  }

  // --- updates from the server ---

  /** Stores announced activities. `asksAll`: requests the player's data together instead of one by one. */
  setInfos(records: Iterable<Announced> | undefined, asksAll = true): void {
    if (this.isBlocked || !records) return;
    const codes = [...records].flatMap((record) => this.keep(record.code ?? 0, record));
    this.dispatchEvent(ActivityModuleEventType.INFOS_UPDATE);
    this.updateButtons();
    if (asksAll) this.pulls.takeList(codes);
    else this.pulls.start();
  }

  setInfo(code: number, record: Announced | undefined): void {
    if (this.isBlocked || !record || !code) return;
    this.keep(code, record);
    this.dispatchEvent(ActivityModuleEventType.INFO_UPDATE, code);
    this.updateButtons();
    this.pulls.start();
  }

  onGetCommonActivityInfoListResponse(
    replies: Iterable<Partial<Pick<GetCommonActivityInfoR_Activity_S2C, 'code' | 'info' | 'err'>>>,
  ): void {
    for (const { code = 0, info, err } of replies) {
      if (err) continue;
      this.pulls.answered(code);
      this.takeInfo(code, info);
    }
    this.pulls.start();
  }

  setData(code: number, data: unknown): void {
    this.log('活动数据', code, data);
    if (!data || this.isBlocked) return;
    const hooks = this.configOf(code)?.moduleInfo;
    const before = this.getData(code);
    const stored = hooks?.onDataUpdate ? hooks.onDataUpdate(code, before, data) : data;
    this.datas.set(code, stored);
    this.dots.update(code);
    hooks?.afterDataUpdate?.(code, stored);
    this.dispatchEvent(ActivityModuleEventType.DATA_UPDATE, code, before);
    this.updateButtons();
    this.pulls.end(code);
  }

  updateActivityImgVo(records: Iterable<ActivityImg> | undefined): void {
    for (const record of records ?? []) ActivityConfig.Ins.addActivityImg(record.id, record);
  }

  /** Links the activity's red dot to its entrance. */
  registerActNotice(code: number): void {
    this.dots.register(code, this.getActEntranceByCode(code));
  }

  updateDot(code: number): void {
    this.dots.update(code);
  }

  /** Stores the player's data. Unreadable data leave the previous ones, and aren't requested again. */
  protected takeInfo(code: number, info: unknown): void {
    const data = tryReadJson(info);
    if (data) this.setData(code, data);
    else this.pulls.end(code);
  }

  protected configOf(code: number) {
    return ActivityConfig.Ins.getConfig(code);
  }

  /** Updates the main screen's buttons, once for several changes. */
  protected updateButtons(): void {
    this.timers.after(0, this.tellButtons);
  }

  private tellButtons(): void {
    HangUpModule.Ins.dispatchEvent(HangUpModuleEventType.UpdateBtns);
  }

  /** To be called before the activities are requested anew. */
  protected renew(): void {
    this.infos.renew();
    this.datas.renew();
    this.onNewDayGettingData = true;
  }

  /** Called when all data have arrived anew. */
  protected endRenewal(): void {
    this.onNewDayGettingData = false;
    this.infos.endRenewal();
    this.datas.endRenewal();
    // The server sends no data for ended activities, so their red dots and buttons are updated here.
    NoticeMgr.Ins.updateAll();
    this.updateButtons();
    this.dispatchEvent(ActivityModuleEventType.NEW_DAY);
  }

  protected forget(): void {
    this.infos.clear();
    this.datas.clear();
    this.onNewDayGettingData = false;
  }

  private get isBlocked(): boolean {
    return SDKMgr.Ins.isModuleBlock(Feature.Activity);
  }

  private keep(code: number, record: Announced): number[] {
    if (!code) return [];
    const known = this.getInfo(code);
    const info = known ?? new ActivityInfo();
    this.infos.set(code, info);
    info.update(record);
    if (!known) this.locks.add(code);
    if (info.typeCode && info.typeCode !== code) ActivityConfig.Ins.addTypeCode(code, info.typeCode);
    this.registerActNotice(code);
    this.pulls.add(code);
    return [code];
  }
}
