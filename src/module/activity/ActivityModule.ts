import { ActivityElementLO } from '#config/table/activities';
import { ConstLO } from '#config/table/ConstLO';
import { ON_SHOW_DATA_TYPE } from '#core/constant/ClientEnum';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { AppEvent, app } from '#engine/host/App';
import { page } from '#engine/host/page';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { PopMgr } from '#framework/view/PopMgr';
import {
  ExclusiveGroup,
  MutuallyExclusiveViewOrder,
  UIEventType,
  UILayerType,
} from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ViewStackComponent } from '#framework/view/ViewStackComponent';
import type { ViewRef } from '#framework/view/viewRef';
import { BagModule } from '#module/bag/BagModule';
import { BagModuleEventType } from '#module/bag/BagModuleEventType';
import { BattleModule } from '#module/battle/BattleModule';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRulerHelperView } from '#module/common/views';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { HangUpView } from '#module/hangup/views';
import { findGains, isUnsure, missGains } from '#module/net/lateGains';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { ActivityProxy } from '#proxy/proxy/ActivityProxy';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { MVCRegister } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { tryReadJson } from '#runtime/tryReadJson';
import { type ActivityArgs, ActivityModuleEventType, type ActivityReply } from './ActivityModuleEventType';
import { ActivityRecords, NO_ENTRANCE } from './ActivityRecords';
import type { ActivityOpenData } from './base/ActivityOpenData';
import { type FloorReward, floorRewards } from './duties/floorRewards';
import { confirmGroupGifts } from './duties/GroupBuyingSeen';
import { TriggerGifts } from './duties/TriggerGifts';
import { showTaskPop, type TaskKeys, taskKeys } from './duties/taskToasts';
import { type ClubRecord, newsOf } from './gameClub';
import { OpensByItself } from './OpensByItself';
import { ActEntranceView } from './views';

export type { ActivityPart } from './ActivityRecords';

/** They open by themselves when they are unlocked, once for a player on a device. */
const SHOWS_WHEN_UNLOCKED: readonly number[] = [ActivityType.Newfirstrecharge];
const SHOWED = 'ActivityUnlockShowed';
const shown = (): readonly number[] => UserCacheMgr.Ins.getData<number[]>(SHOWED) ?? [];
function noteShown(code: number): void {
  if (!shown().includes(code)) UserCacheMgr.Ins.saveData(SHOWED, [...shown(), code]);
}
/** One of these shows at a time. */
const POP_UPS = [
  'ActView345',
  'ActView12',
  'ActView334',
  'ActView16',
  'ActView5Jump',
  'ActView123RewardView',
  'ActView26RewardView',
  'ActView33RewardView',
  'ActView32',
  'ActView352JumpView',
];

/** For its screen; activities add members of their own. */
type ViewParams = ActivityOpenData & { [extra: string]: unknown };

interface Screen {
  readonly view: ViewRef<unknown>;
  readonly data: object;
}

/** Told when a request has ended: with what kept it from its answer, or the answer. */
export type OnEnd = (failure?: RequestFailure, reply?: ActivityReply) => void;

/** What the server runs for some days: what it is, the player's part in it, and the way to its screen. */
@MVCRegister
export class ActivityModule extends ActivityRecords {
  static get Ins(): ActivityModule {
    return single(ActivityModule);
  }

  /** The two picks of whoever replaces one rune by another. */
  actOriginRuneUuid: string | undefined;
  actTargetRuneCode: number | undefined;
  /** Group purchases that the player has looked at since the entrance window opened. */
  act342ConfirmRedCodes: number[] = [];

  private readonly selfOpening = new OpensByItself();
  private readonly triggerGifts = new TriggerGifts(this.selfOpening);
  /** Those that were open when the server told of them last. */
  private readonly running = new Set<number>();
  /** How often data have come, by the activities' codes. */
  private readonly actDataUpdateTime = new Map<number, number>();
  /** The last answer whose record was looked at. */
  private kept: ActivityReply | undefined;
  /** Those whose progress is told in passing. */
  private toastDeeds: readonly number[] = [];
  /** What was asked for and has no answer yet, with all who wait for it: a second tap asks for nothing. */
  private readonly underway = new Map<string, { readonly code?: number; readonly ends: OnEnd[] }>();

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
        const code = asked[0]?.code ?? 0;
        findGains(code);
        this.dispatchEvent(ActivityModuleEventType.ON_OPE_CB, asked, message);
        this.keepRecord(code, message);
      });
    }
  }

  override onEnterGame(): void {
    this.forget();
    this.pulls.askList();
    this.locks.reset();
    this.selfOpening.reset();
    this.hear(PlayerModule.Ins, PlayerModuleEventType.LevelUp, () =>
      this.updateDot(ActivityType.LevelReward),
    );
    this.hear(CommonModule.Ins, CommonModuleEventType.UnlockTypeUpdate, this.onUnlocked);
    this.hear(HangUpModule.Ins, HangUpModuleEventType.ChallengeInfoUpdate, () =>
      this.updateDot(ActivityType.HangUpSystemWarOrder),
    );
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.bagItemUpdate);
    BattleModule.Ins.setConfig(BattleType.EBattleTypeExtremeBattle, {
      name: i18n('极限挑战'),
      isModal: true,
    });
    this.hear(this, ActivityModuleEventType.SHOW_TRIGGER_GIFT, () => this.triggerGifts.callUp());
    this.triggerGifts.enter();
    UIMgr.Ins.addMutuallyExclusive(ExclusiveGroup.Group1, POP_UPS, MutuallyExclusiveViewOrder.ActView);
    this.dots.link();
    this.hear(app, AppEvent.Show, this.onShow);
    this.hear(UIMgr.Ins, UIEventType.Close, this.onViewClosed);
    this.toastDeeds = tryReadJson<number[]>(ConstLO.get('ActivityTipsTaskSubType')?.constValue) ?? [];
  }

  override onExitGame(): void {
    this.pulls.clear();
    this.forget();
    this.underway.clear();
    this.onNewDayGettingData = false;
    this.triggerGifts.leave();
    UIMgr.Ins.removeMutuallyExclusive(POP_UPS);
    this.act342ConfirmRedCodes = [];
    this.actDataUpdateTime.clear();
    this.running.clear();
    this.toastDeeds = [];
  }

  /** On a new day, and after each reconnect. */
  override onUpdateData(): void {
    const { codes } = this;
    for (const code of codes) this.configOf(code)?.moduleInfo?.onPassDay?.(code);
    // What was closed before, such as a preview between two festivals, closes nothing.
    const ended = codes.filter((code) => this.running.has(code) && !this.isOpen(code));
    this.running.clear();
    this.forget();
    // Nobody tells of those that have ended.
    NoticeMgr.Ins.updateAll();
    this.pulls.clear();
    for (const code of ended) this.closeViewOf(code);
    this.onNewDayGettingData = true;
    this.pulls.askList();
  }

  // --- its screen ---

  openViewByCode(code: number, viewParams: ViewParams = {}): void {
    if (!this.isOpen(code)) {
      this.log(`活动${code}未开启`);
      return;
    }
    const screen = this.screenOf(code, viewParams);
    if (screen) UIMgr.Ins.open(screen.view, UILayerType.View, screen.data);
    // Whoever has found it needn't be shown it.
    if (SHOWS_WHEN_UNLOCKED.includes(code)) noteShown(code);
  }

  /**
   * Opens an activity's screen by itself, once for each player and key: when he has nothing else before him, not in his
   * first stages nor on his first day, and as the only one of a visit.
   */
  openOnce(code: number, key: string | number = '', viewParams: ViewParams = {}): void {
    const screen = this.screenOf(code, viewParams);
    if (screen) this.showOnce(screen.view, code, screen.data, key);
  }

  /** The same with another screen, such as one that tells of the activity. */
  showOnce<D>(view: ViewRef<D>, code: number, data: D, key: string | number = ''): void {
    const isOpen = () => this.isOpen(code) && !this.locks.isEntranceLocked(this.getActEntranceByCode(code));
    this.selfOpening.show(view, `${code}_${key}`, () => (isOpen() ? data : undefined));
  }

  /** Whether an activity's screen is open now, alone or as a page of the entrance window. */
  isViewHasOpen(code: number): boolean {
    const view = this.configOf(code)?.view;
    if (!view) return false;
    if (this.getActEntranceByCode(code) === NO_ENTRANCE) return UIMgr.Ins.isOpen(view);
    const window = UIMgr.Ins.getView(ActEntranceView) as unknown as
      | Pick<ViewStackComponent, 'isOpen'>
      | undefined;
    return window?.isOpen(view) ?? false;
  }

  // --- what the player does ---

  /** Whether something that the player does in an activity has no answer yet: its offers may be others in a moment. */
  isAsking(code: number): boolean {
    return [...this.underway.values()].some((request) => request.code === code);
  }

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

  /**
   * Most answers tell the player's whole new part, and the news of it may come later than his next step. Others only tell
   * what has happened. It is stored when all have heard of the answer, or before that for who goes on at once.
   */
  keepRecord(code: number, reply: ActivityReply): void {
    if (reply === this.kept) return;
    this.kept = reply;
    const known = Object.keys(this.getData<object>(code) ?? {});
    const told = tryReadJson(reply.info);
    const isWhole = told instanceof Object && known.length > 0 && known.every((name) => name in told);
    if (isWhole) this.takeInfo(code, reply.info);
  }

  /** Asks for the player's part in an activity anew, as when another run may have begun. */
  askForData(code: number): void {
    this.pulls.askAll([code]);
  }

  /** What the host tells of the player's doings in its game club. */
  updateGameClubData(told: readonly (readonly [deed: number, value: number])[]): void {
    const code = ActivityType.GameCommunityTask;
    const data = this.getData<{ tasks?: readonly ClubRecord[] }>(code);
    if (!this.getInfo(code) || !data) return;
    const progressList = newsOf(data.tasks ?? [], told);
    if (progressList.length) this.doCommonOperation({ code, jsonArgs: JSON.stringify({ progressList }) });
  }

  /** With new data the tasks in it may have come on. */
  protected override takeInfo(code: number, info: unknown): void {
    const before = this.toastDeeds.length ? taskKeys(this.getData(code)) : undefined;
    this.actDataUpdateTime.set(code, (this.actDataUpdateTime.get(code) ?? 0) + 1);
    super.takeInfo(code, info);
    this.noteRunning(code);
    if (before && !this.isViewHasOpen(code)) this.showTaskPop(code, [], before);
  }

  // --- what else follows from activities ---

  /** Gifts that a new hero, or a new level, has set off. */
  addTriggerGiftsHero(uuids: Iterable<string>): void {
    this.triggerGifts.addHeroes(uuids);
  }

  addTriggerGiftsPlayerlevel(uuids: Iterable<string>): void {
    this.triggerGifts.addLevels(uuids);
  }

  needShowTriggerGifts(): boolean {
    return this.triggerGifts.isWaiting;
  }

  showTriggerGifts(): void {
    this.triggerGifts.show();
  }

  /** Tells of tasks that have come on since they stood at `before`. */
  showTaskPop(code: number, skipped: readonly number[], before: TaskKeys): void {
    if ((this.actDataUpdateTime.get(code) ?? 2) > 1) showTaskPop(code, this.toastDeeds, skipped, before);
  }

  /** The rules that the data tables have for an activity, or for the one whose edition it is. */
  showHelp(code: number): void {
    const typeCode = this.getInfo(code)?.typeCode ?? 0;
    const row = ActivityElementLO.get(code) ?? ActivityElementLO.get(typeCode);
    const content = row ? readJson(row.help) : [];
    if (content.length) UIMgr.Ins.open(CommonRulerHelperView, UILayerType.Tooltip, { content });
    else PopMgr.Ins.show(i18n('找不到对应说明配置'));
  }

  /** What each floor of a challenge brings: that of the lantern festival, or another one. */
  getShowRewardList(code: number = ActivityType.LanternExtremeBattle): FloorReward[] {
    return floorRewards(code);
  }

  /** The player has something new in his bag. */
  private bagItemUpdate(): void {
    this.updateDot(ActivityType.MoonCakeEating);
  }

  /** Features may have opened: with them activities, their dots, and the one that opens by itself then. */
  private onUnlocked(): void {
    const { entrances, activities } = this.locks.update();
    for (const code of this.codes) this.noteRunning(code);
    for (const entrance of entrances) {
      for (const { id } of this.getActivityImgByEntrance(entrance)) this.updateDot(id);
    }
    for (const code of activities) this.updateDot(code);
    if (activities.length) this.updateButtons();
    this._showUnlockActivity();
  }

  /** They have their turn when the player has seen what has unlocked them. */
  private _showUnlockActivity(): void {
    for (const code of SHOWS_WHEN_UNLOCKED) {
      const screen = this.screenOf(code, {});
      if (!screen || !this.selfOpening.isFree || shown().includes(code) || !this.isOpen(code)) continue;
      const data = () => {
        if (shown().includes(code) || !this.isOpen(code) || !this.selfOpening.take()) return undefined;
        noteShown(code);
        return screen.data;
      };
      MomentMgr.Ins.show(screen.view, { rank: MomentRank.Offer, over: HangUpView, data });
    }
  }

  private onViewClosed(name: string): void {
    if (name !== ActEntranceView.name || !this.act342ConfirmRedCodes.length) return;
    for (const code of this.act342ConfirmRedCodes) confirmGroupGifts(code);
    this.act342ConfirmRedCodes = [];
  }

  /** Back from the host's page that gives a present away. */
  private onShow(): void {
    clock.defer(() => {
      const links = page.onShowQuery;
      if (!links?.[ON_SHOW_DATA_TYPE.QQGift]) return;
      delete links[ON_SHOW_DATA_TYPE.QQGift];
      UIMgr.Ins.open('ActView36_1', UILayerType.View);
    });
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
    const waiting = this.underway.get(key);
    if (waiting) {
      waiting.ends.push(onEnd);
      return;
    }
    if (isUnsure(args.code)) {
      onEnd({ reason: 'unsent' });
      return;
    }
    const ends = [onEnd];
    this.underway.set(key, { code: args.code, ends });
    const end: OnEnd = (failure, reply) => {
      this.underway.delete(key);
      missGains(args.code, failure);
      for (const tell of ends) tell(failure, reply);
    };
    const waiter = new RequestWaiter<ActivityReply>((reply) => end(undefined, reply), end);
    ActivityProxy.Ins[request](args, [extra, waiter]);
  }

  /** What to open for an activity: its own screen, or the window of its entrance. */
  private screenOf(code: number, viewParams: ViewParams): Screen | undefined {
    const { view, host } = this.configOf(code) ?? {};
    if (host) return this.screenOf(host, { ...viewParams, tab: code });
    viewParams.activityCode = code;
    const entrance = this.getActEntranceByCode(code);
    if (entrance !== NO_ENTRANCE) return { view: ActEntranceView, data: { entrance, code, viewParams } };
    return view && { view, data: viewParams };
  }

  private noteRunning(code: number): void {
    if (this.isOpen(code)) this.running.add(code);
    else this.running.delete(code);
  }

  /** The window of its entrance goes, too: its strip is old. That of another one stays. */
  private closeViewOf(code: number): void {
    const view = this.configOf(code)?.view;
    const entrance = this.getActEntranceByCode(code);
    if (entrance === NO_ENTRANCE) {
      if (view) UIMgr.Ins.close(view);
      return;
    }
    const window = UIMgr.Ins.getView(ActEntranceView) as { readonly curEntrance?: number } | undefined;
    if (window?.curEntrance === entrance) UIMgr.Ins.close(ActEntranceView);
  }
}
