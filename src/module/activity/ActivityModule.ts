import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { BaseModule } from '#framework/runtime/BaseModule';
import { MVCRegister } from '#framework/runtime/MVCRegister';
import { single } from '#framework/runtime/single';
import { tryReadJson } from '#framework/runtime/tryReadJson';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import type { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { NoticeType } from '#module/notice/NoticeType';
import {
  EActivityType_Activity_Enum as Activity,
  type GetCommonActivityInfoR_Activity_S2C,
} from '#proxy/proto/ActivityProto';
import { MODULE_Common_Enum as Feature } from '#proxy/proto/CommonProto';
import { ActivityProxy } from '#proxy/proxy/ActivityProxy';
import type { ActivityRule } from '#rules/activities/activityRule';
import { ActivityConfig, type ActivityImg } from './ActivityConfig';
import { ActivityInfo, type Announced } from './ActivityInfo';
import { ActivityLocks, FIRST_FEATURE } from './ActivityLocks';
import { type ActivityArgs, type ActivityEvents, ActivityModuleEventType } from './ActivityModuleEventType';
import type { ActivityOpenData } from './base/ActivityOpenData';
import { DataPulls } from './DataPulls';
import { type ClubRecord, newsOf } from './gameClub';
import { ActEntranceView } from './views';

const NO_ENTRANCE = -1;
const DAY = 86400;

/** Told when a request has ended, with what kept it from its answer. */
type OnEnd = (failure?: RequestFailure) => void;

/** An activity as its rule reads it. */
export interface ActivityPart<C, D> {
  readonly config: C;
  readonly data: D;
}

/** What the server runs for some days: what it is, the player's part in it, and the way to its screen. */
@MVCRegister
export class ActivityModule extends BaseModule<ActivityEvents> {
  static get Ins(): ActivityModule {
    return single(ActivityModule);
  }

  /** A new day's data are still coming in, which tells a refill from a real change. */
  onNewDayGettingData = false;
  /** The two picks of whoever replaces one rune by another. */
  actOriginRuneUuid: string | undefined;
  actTargetRuneCode: number | undefined;

  private readonly infos = new Map<number, ActivityInfo>();
  private readonly datas = new Map<number, unknown>();
  private readonly pulls = new DataPulls(() => {
    this.onNewDayGettingData = false;
  });
  private readonly locks = new ActivityLocks();
  /** What was asked for and has no answer yet: a second tap asks for nothing. */
  private readonly underway = new Set<string>();

  override onLoad(): void {
    const proxy = ActivityProxy.Ins;
    proxy.listen('GetActivityListR', (_, [{ activities }]) => this.setInfos(activities));
    proxy.listen('GetCommonActivityInfoListR', (_, [{ infos }]) =>
      this.onGetCommonActivityInfoListResponse(infos),
    );
    proxy.listen('GetCommonActivityInfoR', (_, [{ info, code }, args]) => {
      const [asked] = args as ActivityArgs[];
      this.takeInfo(asked?.code ?? code, info);
    });
    proxy.listen('CommonActivityInfoP', (_, [{ code, info }]) => this.takeInfo(code, info));
    proxy.listen('ActivityBaseInfoP', (_, [{ activity }]) => this.setInfo(activity?.code ?? 0, activity));
    proxy.listen('ActivityListP', (_, [{ activities }]) => this.setInfos(activities, false));
    proxy.listen('PushActivityP', (_, [{ pushes }]) => {
      for (const { activities } of pushes) this.setInfos(activities, false);
      this.dispatchEvent(ActivityModuleEventType.UPDATE_ENTR_VIEW);
    });
    proxy.listen('GetActivityImgListR', (_, [{ images }]) => this.updateActivityImgVo(images as never));
    for (const reply of ['GetCommonRewardR', 'DoCommonOperationR'] as const) {
      proxy.listen(reply, (_, [message, args]) => {
        // Once, whoever watches: screens only show it.
        EntityDataParser.Ins.handleClientRewardAndCost(message.clientReward, message.clientCost, false);
        const asked = args.filter((arg) => !(arg instanceof RequestWaiter)) as ActivityArgs[];
        this.dispatchEvent(ActivityModuleEventType.ON_OPE_CB, asked, message);
      });
    }
  }

  override onEnterGame(): void {
    this.forget();
    this.pulls.askList();
    this.locks.reset();
  }

  override onExitGame(): void {
    this.pulls.clear();
    this.forget();
    this.underway.clear();
    this.onNewDayGettingData = false;
  }

  /** On a new day, and after each reconnect. */
  override onUpdateData(): void {
    const codes = [...this.infos.keys()];
    for (const code of codes) this.configOf(code)?.moduleInfo?.onPassDay?.(code);
    const ended = codes.filter((code) => !this.isOpen(code));
    this.forget();
    this.pulls.clear();
    for (const code of ended) this.closeViewOf(code);
    this.onNewDayGettingData = true;
    this.pulls.askList();
  }

  // --- what runs ---

  getInfo(code: number): ActivityInfo | undefined {
    return this.infos.get(code);
  }

  /** The player's part, in a form of each activity's own. */
  getData<T>(code: number): T | undefined {
    return this.datas.get(code) as T | undefined;
  }

  /** Both, as the activity's rule reads them; nothing until both have come, as at the beginning of a day. */
  read<C, D>(code: number, rule: ActivityRule<C, D>): ActivityPart<C, D> | undefined {
    const info = this.infos.get(code);
    const data = this.datas.get(code);
    return info && data ? { config: rule.config(info.config), data: rule.data(data) } : undefined;
  }

  isOpen(code: number): boolean {
    const info = this.infos.get(code);
    if (this.isBlocked || !info || this.locks.isLocked(code)) return false;
    if (info.endDt < TimerManager.getServerTime()) return false;
    return this.configOf(code)?.moduleInfo?.isOpen?.(code) ?? true;
  }

  /** Server seconds; 0: it doesn't run, or has no end. */
  getActivityEndDt(code: number): number {
    const info = this.infos.get(code);
    if (!info) return 0;
    return this.configOf(code)?.moduleInfo?.getEndDt?.(code) ?? info.endDt;
  }

  /** The end of the present round, for those that go round in cycles. */
  getCycleActivityEndDt(code: number): number {
    const info = this.infos.get(code);
    const data = this.getData<{ curCycle?: number }>(code);
    if (!info || !data) return 0;
    const [days = 0] = tryReadJson<number[]>(info.content) ?? [];
    return info.startDt + (data.curCycle || 1) * days * DAY;
  }

  /** The number of its help and of what opens it. */
  getActivityModuleId(code: number): number {
    return code + FIRST_FEATURE;
  }

  /** -1: it stands in none. */
  getActEntranceByCode(code: number): number {
    const image = ActivityConfig.Ins.getActivityImg(code);
    return image?.inList && image.entrance ? image.entrance : NO_ENTRANCE;
  }

  /** The open activities of an entrance. */
  getActivityImgByEntrance(entrance: number): ActivityImg[] {
    return [...this.infos.keys()].flatMap((code) => {
      const image = ActivityConfig.Ins.getActivityImg(code);
      return image && this.getActEntranceByCode(code) === entrance && this.isOpen(code) ? [image] : [];
    });
  }

  getActivityImgByEntrance_open(entrance: number): boolean {
    return this.getActivityImgByEntrance(entrance).length > 0;
  }

  /** When the first of its activities ends. */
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

  // --- its screen ---

  openViewByCode<V extends ActivityOpenData>(code: number, viewParams: V = {} as V): void {
    if (!this.isOpen(code)) {
      this.log(`活动${code}未开启`);
      return;
    }
    viewParams.activityCode = code;
    const entrance = this.getActEntranceByCode(code);
    const view = this.configOf(code)?.view;
    if (entrance !== NO_ENTRANCE) {
      UIMgr.Ins.open(ActEntranceView, UILayerType.View, { entrance, code, viewParams });
    } else if (view) UIMgr.Ins.open(view, UILayerType.View, viewParams);
  }

  /** Whether an activity's screen is open now, alone or as a page of the entrance window. */
  isViewHasOpen(code: number): boolean {
    const view = this.configOf(code)?.view;
    if (!view) return false;
    if (this.getActEntranceByCode(code) === NO_ENTRANCE) return UIMgr.Ins.isOpen(view);
    const window = UIMgr.Ins.getView(ActEntranceView) as unknown as Pick<ViewStackComponent, 'isOpen'> | undefined;
    return window?.isOpen(view) ?? false;
  }

  // --- what the player does ---

  /**
   * Claims a reward. The reply comes back with `extra`. `onEnd` is told when there is one, or why there is none: whatever
   * waits goes on.
   */
  getCommonReward(args: ActivityArgs, extra: ActivityArgs = {}, onEnd?: OnEnd): void {
    this.askFor('GetCommonRewardRequest', args, extra, onEnd);
  }

  /** Anything else that an activity offers: to trade, to draw, to report. */
  doCommonOperation(args: ActivityArgs, extra: ActivityArgs = {}, onEnd?: OnEnd): void {
    this.askFor('DoCommonOperationRequest', args, extra, onEnd);
  }

  /** What the host tells of the player's doings in its game club. */
  updateGameClubData(told: readonly (readonly [deed: number, value: number])[]): void {
    const code = Activity.GameCommunityTask;
    const data = this.getData<{ tasks?: readonly ClubRecord[] }>(code);
    if (!this.getInfo(code) || !data) return;
    const progressList = newsOf(data.tasks ?? [], told);
    if (progressList.length) this.doCommonOperation({ code, jsonArgs: JSON.stringify({ progressList }) });
  }

  // --- what the server tells ---

  /** A list of them. `asksAll`: their data come together, and not one by one. */
  setInfos(records: Iterable<Announced> | undefined, asksAll = true): void {
    if (this.isBlocked || !records) return;
    const codes = [...records].flatMap((record) => this.keep(record.code ?? 0, record));
    this.tellList();
    if (asksAll) this.pulls.askAll(codes);
    else this.pulls.start();
  }

  setInfo(code: number, record: Announced | undefined): void {
    if (this.isBlocked || !record || !code) return;
    this.keep(code, record);
    this.dispatchEvent(ActivityModuleEventType.INFO_UPDATE, code);
    HangUpModule.Ins.dispatchEvent(HangUpModuleEventType.UpdateBtns);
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
    const before = this.datas.get(code);
    const kept = hooks?.onDataUpdate ? hooks.onDataUpdate(code, before, data) : data;
    this.datas.set(code, kept);
    this.updateDot(code);
    hooks?.afterDataUpdate?.(code, kept);
    this.dispatchEvent(ActivityModuleEventType.DATA_UPDATE, code, before);
    this.pulls.end(code);
  }

  updateActivityImgVo(records: Iterable<ActivityImg> | undefined): void {
    for (const record of records ?? []) ActivityConfig.Ins.addActivityImg(record.id, record);
  }

  /** Its red dot, at its entrance. */
  registerActNotice(code: number): void {
    const dot = NoticeType.makeActivityType(code);
    const entrance = this.getActEntranceByCode(code);
    if (entrance !== NO_ENTRANCE) NoticeMgr.Ins.setChildType(NoticeType.ACTIVITY_ERANCE[entrance], dot);
    const config = this.configOf(code);
    const { moduleInfo, rule } = config ?? {};
    const test = moduleInfo?.noticeFunc ?? (rule?.ready && ((which: number) => this.hasReady(which, rule)));
    if (test) {
      const check = (told: unknown) => {
        const which = Number(told) || code;
        return !this.locks.isEntranceLocked(entrance) && !this.locks.isLocked(which) && test(which);
      };
      NoticeMgr.Ins.registerCB(dot, check, this);
    }
    config?.setNoticeTree?.(code);
  }

  updateDot(code: number): void {
    NoticeMgr.Ins.updateNotice(NoticeType.makeActivityType(code), code);
  }

  private hasReady(code: number, rule: ActivityRule<never, never>): boolean {
    const part = this.read(code, rule);
    if (!part || !rule.ready) return false;
    for (const _ of rule.ready(part.config, part.data)) return true;
    return false;
  }

  private get isBlocked(): boolean {
    return SDKMgr.Ins.isModuleBlock(Feature.Activity);
  }

  private configOf(code: number) {
    return ActivityConfig.Ins.getConfig(code);
  }

  private keep(code: number, record: Announced): number[] {
    if (!code) return [];
    const known = this.infos.get(code);
    const info = known ?? new ActivityInfo();
    this.infos.set(code, info);
    info.update(record);
    if (!known) this.locks.add(code);
    if (info.typeCode && info.typeCode !== code) ActivityConfig.Ins.addTypeCode(code, info.typeCode);
    this.registerActNotice(code);
    this.pulls.add(code);
    return [code];
  }

  /** Data that can't be read leave the ones before them, and nobody waits for more. */
  private takeInfo(code: number, info: unknown): void {
    const data = tryReadJson(info);
    if (data) this.setData(code, data);
    else this.pulls.end(code);
  }

  private askFor(
    request: 'GetCommonRewardRequest' | 'DoCommonOperationRequest',
    args: ActivityArgs,
    extra: ActivityArgs,
    onEnd: OnEnd = () => {},
  ): void {
    extra.code ??= args.code;
    extra.jsonArgs ??= args.jsonArgs;
    const key = `${request} ${args.code} ${args.jsonArgs}`;
    if (this.underway.has(key)) return;
    this.underway.add(key);
    const end = (failure?: RequestFailure) => {
      this.underway.delete(key);
      onEnd(failure);
    };
    ActivityProxy.Ins[request](args, [extra, new RequestWaiter(() => end(), end)]);
  }

  private tellList(): void {
    this.dispatchEvent(ActivityModuleEventType.INFOS_UPDATE);
    HangUpModule.Ins.dispatchEvent(HangUpModuleEventType.UpdateBtns);
  }

  private closeViewOf(code: number): void {
    const view = this.configOf(code)?.view;
    if (this.getActEntranceByCode(code) !== NO_ENTRANCE) UIMgr.Ins.close(ActEntranceView);
    else if (view) UIMgr.Ins.close(view);
  }

  private forget(): void {
    this.infos.clear();
    this.datas.clear();
  }
}
