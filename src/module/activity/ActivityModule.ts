import { ActivityElementLO } from '#config/table/activities';
import { ConstLO } from '#config/table/ConstLO';
import { ON_SHOW_DATA_TYPE } from '#core/constant/ClientEnum';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { AppEvent, app } from '#engine/host/App';
import { page } from '#engine/host/page';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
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
import { LostAnswers } from '#module/net/LostAnswers';
import { awaitGains } from '#module/net/lateGains';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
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
import { showMissedGains } from './base/ScreenAct';
import { type FloorReward, floorRewards } from './duties/floorRewards';
import { confirmGroupGifts } from './duties/GroupBuyingSeen';
import { TriggerGifts } from './duties/TriggerGifts';
import { showTaskPop, type TaskKeys, taskKeys } from './duties/taskToasts';
import { type ClubRecord, unreportedProgress } from './gameClub';
import { mayOverlap } from './mayOverlap';
import { OpensByItself } from './OpensByItself';
import { ActEntranceView } from './views';

export type { ActivityPart } from './ActivityRecords';

/** Activities whose screens open by themselves when they are unlocked, once per player and device. */
const SHOWS_WHEN_UNLOCKED: readonly number[] = [ActivityType.Newfirstrecharge];
const SHOWN_KEY = 'ActivityUnlockShowed';
const shownCodes = (): readonly number[] => UserCacheMgr.Ins.getData<number[]>(SHOWN_KEY) ?? [];
function noteShown(code: number): void {
  if (!shownCodes().includes(code)) UserCacheMgr.Ins.saveData(SHOWN_KEY, [...shownCodes(), code]);
}
/** Only one of these views shows at a time; others wait for it to close. */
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

/** Parameters of an activity's screen. Activities add members of their own. */
type ViewParams = ActivityOpenData & { [extra: string]: unknown };

interface Screen {
  readonly view: ViewRef<unknown>;
  readonly data: object;
}

/** An open screen of one or several activities. */
export interface ActivityScreen {
  /** Whether the screen belongs to this activity, and shows the gains of its requests. */
  serves(code: number | undefined): boolean;
  /** Whether the player takes a turn, or watches its result. */
  readonly isPlaying: boolean;
  /** Whether a game of skill is under way, which may take long. */
  readonly isRunning: boolean;
  /** Whether it is a panel of its own, not a page of the entrance window. */
  readonly isPanel?: boolean;
  close?(): void;
}

/** Called when a request has ended. */
export type OnEnd = (failure?: RequestFailure) => void;

interface PendingRequest {
  readonly isClaim: boolean;
  readonly code: number | undefined;
  readonly args: object;
  readonly ends: OnEnd[];
}

/** Activities that the server runs for some days: their data, the player's requests, and their screens. */
@MVCRegister
export class ActivityModule extends ActivityRecords {
  static get Ins(): ActivityModule {
    return single(ActivityModule);
  }

  /** The rune that the player wants to exchange, and the one to get for it. */
  actOriginRuneUuid: string | undefined;
  actTargetRuneCode: number | undefined;
  /** Codes of the group purchases that the player has looked at since the entrance window opened. */
  act342ConfirmRedCodes: number[] = [];

  /** The open screens of all activities, which add themselves. */
  readonly screens = new Set<ActivityScreen>();

  private readonly selfOpening = new OpensByItself();
  private readonly triggerGifts = new TriggerGifts(this.selfOpening);
  /** Activities that were open at their last update. */
  private readonly running = new Set<number>();
  /** Number of data updates by activity code. */
  private readonly actDataUpdateTime = new Map<number, number>();
  /** The reply that `keepRecord` has handled last. */
  private handledReply: ActivityReply | undefined;
  /** Kinds of tasks whose progress shows in a toast. */
  private toastDeeds: readonly number[] = [];
  /** Requests without a reply yet, and their callbacks. An identical request isn't sent again, but joins the first. */
  private readonly pendingRequests = new Map<string, PendingRequest>();
  /** Visits to the host app's game club whose report got lost, as pairs of deed and value. */
  private lostVisits: readonly (readonly [deed: number, value: number])[] = [];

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
        // Gains and costs are applied here only; screens just show them.
        EntityDataParser.Ins.handleClientRewardAndCost(message.clientReward, message.clientCost, false);
        const asked = args.filter((arg) => !(arg instanceof RequestWaiter)) as ActivityArgs[];
        const code = asked[0]?.code ?? 0;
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
    this.hear(PlayerModule.Ins, PlayerModuleEventType.BindPhoneStatusUpdate, () =>
      this.updateDot(ActivityType.UserNameRecharge),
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
    this.pendingRequests.clear();
    this.triggerGifts.leave();
    UIMgr.Ins.removeMutuallyExclusive(POP_UPS);
    this.act342ConfirmRedCodes = [];
    this.actDataUpdateTime.clear();
    this.running.clear();
    this.toastDeeds = [];
    this.lostVisits = [];
  }

  /** Called on a new day and after each reconnect. */
  override onUpdateData(): void {
    const { codes } = this;
    for (const code of codes) this.configOf(code)?.moduleInfo?.onPassDay?.(code);
    // Only activities that were open until now: a preview between two festivals stays on the screen.
    this.closeEnded(codes.filter((code) => this.running.has(code) && !this.isOpen(code)));
    this.renew();
    this.pulls.clear();
    this.pulls.askList();
  }

  protected override endRenewal(): void {
    super.endRenewal();
    // The server may have withdrawn an activity before its end.
    this.closeEnded([...this.running].filter((code) => !this.getInfo(code)));
  }

  // --- screens ---

  openViewByCode(code: number, viewParams: ViewParams = {}): void {
    if (!this.isOpen(code)) {
      this.log(`活动${code}未开启`);
      return;
    }
    const screen = this.screenOf(code, viewParams);
    if (!screen) return;
    UIMgr.Ins.open(screen.view, UILayerType.View, screen.data);
    // A screen that the player has opened already needn't open by itself any more.
    this.selfOpening.noteVisit(screen.view);
    if (SHOWS_WHEN_UNLOCKED.includes(code)) noteShown(code);
  }

  /**
   * Opens an activity's screen without a request of the player, once for each player and key. It waits until nothing
   * else is open. Only one such screen opens in a visit, and none in a newcomer's first stages or on the first day.
   */
  openOnce(code: number, key: string | number = '', viewParams: ViewParams = {}): void {
    const screen = this.screenOf(code, viewParams);
    if (screen) this.showOnce(screen.view, code, screen.data, key);
  }

  /**
   * Like `openOnce`, but opens another screen than the activity's own, such as an announcement. `isWanted` says whether
   * it still makes sense when its turn comes.
   */
  showOnce<D>(
    view: ViewRef<D>,
    code: number,
    data: D,
    key: string | number = '',
    isWanted = () => true,
  ): void {
    const isOpen = () =>
      this.mayOpenByItself(code) && !this.locks.isEntranceLocked(this.getActEntranceByCode(code));
    this.selfOpening.show(view, `${code}_${key}`, () => (isOpen() && isWanted() ? data : undefined));
  }

  /** Whether the activity is open by its latest data, so that its screen may open without a request of the player. */
  mayOpenByItself(code: number): boolean {
    return this.isOpen(code) && !this.isLoading(code);
  }

  /** Whether an activity's screen is open, alone or as a page of the entrance window. */
  isViewHasOpen(code: number): boolean {
    const view = this.configOf(code)?.view;
    if (!view) return false;
    if (this.getActEntranceByCode(code) === NO_ENTRANCE) return UIMgr.Ins.isOpen(view);
    const window = UIMgr.Ins.getView(ActEntranceView) as unknown as
      | Pick<ViewStackComponent, 'isOpen'>
      | undefined;
    return window?.isOpen(view) ?? false;
  }

  // --- requests ---

  /**
   * Whether the result of a request in this activity is still to come, or new data. Either may change what the activity
   * offers: until then, a dialog would show an old limit or price. If so, the player is told. `about` leaves out requests
   * for other things: `{ id: 3 }` is an offer that the purchase of others doesn't change.
   */
  mustWait(code: number, about: object = {}): boolean {
    const isAsking = this.pendingAbout(code, about).length > 0;
    if (isAsking) SocketMgr.Ins.unknownResults.tellTapper();
    return isAsking || this.mustWaitForData(code) || ActivityProxy.Ins.mustWait();
  }

  /** Whether the activity's data load anew. If so, the player is told. */
  mustWaitForData(code: number): boolean {
    const isLoading = this.isLoading(code);
    if (isLoading) PopMgr.Ins.show(i18n('尚未获取信息，请稍后再试'));
    return isLoading;
  }

  /** Number of requests in this activity without a reply. */
  countAsked(code: number): number {
    return this.pendingAbout(code, {}).length;
  }

  /**
   * Claims a reward. Listeners get `extra` with the reply. `onEnd` is called in any case, so that callers can unlock
   * their buttons there.
   */
  getCommonReward(args: ActivityArgs, extra: ActivityArgs = {}, onEnd?: OnEnd): void {
    this.askFor('GetCommonRewardRequest', args, extra, onEnd);
  }

  /** Requests anything else that an activity offers, such as a trade or a draw. */
  doCommonOperation(args: ActivityArgs, extra: ActivityArgs = {}, onEnd?: OnEnd): void {
    this.askFor('DoCommonOperationRequest', args, extra, onEnd);
  }

  /**
   * Stores a reply's `info` if it holds the player's complete data, because the server's update may arrive after the
   * next step. Called when all listeners have got the reply, or earlier by screens that take the next step at once.
   */
  keepRecord(code: number, reply: ActivityReply): void {
    if (reply === this.handledReply) return;
    this.handledReply = reply;
    const members = Object.keys(this.lastData<object>(code) ?? {});
    const info = tryReadJson(reply.info);
    const isComplete = info instanceof Object && members.length > 0 && members.every((name) => name in info);
    if (isComplete) this.takeInfo(code, reply.info);
  }

  /** Requests the player's data in an activity again, for instance when another run may have begun. */
  askForData(code: number): void {
    this.pulls.askAll([code]);
  }

  /**
   * Reports the player's progress in the host app's game club to the server. The club covers the game, so the connection
   * may break just then. A lost visit is reported again; the host repeats its other counts by itself.
   */
  updateGameClubData(progress: readonly (readonly [deed: number, value: number])[]): void {
    const code = ActivityType.GameCommunityTask;
    const data = this.getData<{ tasks?: readonly ClubRecord[] }>(code);
    if (!this.getInfo(code) || !data) return;
    const progressList = unreportedProgress(data.tasks ?? [], progress);
    if (!progressList.length) return;
    this.doCommonOperation({ code, jsonArgs: JSON.stringify({ progressList }) }, {}, (failure) => {
      if (!failure || failure.reason === 'refused') return;
      const visits = progress.filter(([deed]) => deed === TaskDeed.ActivityGameCommunitySignIn);
      if (!visits.length) return;
      LostAnswers.Ins.whenReloaded(() => {
        this.lostVisits = visits;
        this.reportLostVisits();
      });
    });
  }

  /** After a reconnect, the activity's data arrive later than those of other stores. */
  private reportLostVisits(): void {
    const { lostVisits } = this;
    if (!lostVisits.length || !this.getData(ActivityType.GameCommunityTask)) return;
    this.lostVisits = [];
    this.updateGameClubData(lostVisits);
  }

  /** Also shows toasts for tasks that have progressed with the new data. */
  protected override takeInfo(code: number, info: unknown): void {
    const before = this.toastDeeds.length ? taskKeys(this.getData(code)) : undefined;
    this.actDataUpdateTime.set(code, (this.actDataUpdateTime.get(code) ?? 0) + 1);
    super.takeInfo(code, info);
    this.noteRunning(code);
    if (before && !this.isViewHasOpen(code)) this.showTaskPop(code, [], before);
    this.reportLostVisits();
  }

  // --- triggered gifts, toasts, help ---

  /** Adds gifts that a new hero has triggered. */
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

  /** Shows toasts for tasks that have progressed since `before`. The first data after a login count as no progress. */
  showTaskPop(code: number, skipped: readonly number[], before: TaskKeys): void {
    if ((this.actDataUpdateTime.get(code) ?? 2) > 1) showTaskPop(code, this.toastDeeds, skipped, before);
  }

  /** Shows the help text of an activity, or of the one whose edition it is. */
  showHelp(code: number): void {
    const typeCode = this.lastInfo(code)?.typeCode ?? 0;
    const row = ActivityElementLO.get(code) ?? ActivityElementLO.get(typeCode);
    const content = row ? readJson(row.help) : [];
    if (content.length) UIMgr.Ins.open(CommonRulerHelperView, UILayerType.Tooltip, { content });
    else PopMgr.Ins.show(i18n('找不到对应说明配置'));
  }

  /** Rewards of each floor of a challenge, by default that of the lantern festival. */
  getShowRewardList(code: number = ActivityType.LanternExtremeBattle): FloorReward[] {
    return floorRewards(code);
  }

  private bagItemUpdate(): void {
    this.updateDot(ActivityType.MoonCakeEating);
  }

  /** Updates activities and red dots after features were unlocked, and opens the screens that follow from it. */
  private onUnlocked(): void {
    const { entrances, activities } = this.locks.update();
    for (const code of this.codes) this.noteRunning(code);
    // All dots, as that of a tab also waits for the unlocking of its icon.
    if (entrances.length || activities.length) for (const code of this.codes) this.updateDot(code);
    if (activities.length) this.updateButtons();
    this._showUnlockActivity();
  }

  /** Queues the screens of newly unlocked activities behind whatever shows first, such as the new level. */
  private _showUnlockActivity(): void {
    for (const code of SHOWS_WHEN_UNLOCKED) {
      const screen = this.screenOf(code, {});
      const isDue = () => !shownCodes().includes(code) && this.mayOpenByItself(code);
      if (!screen || !this.selfOpening.isFree || !isDue()) continue;
      const data = () => {
        if (!isDue() || !this.selfOpening.take()) return undefined;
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

  /** The player may have returned from the host app's page for gifts. */
  private onShow(): void {
    clock.after(0, () => {
      const links = page.onShowQuery;
      if (!links?.[ON_SHOW_DATA_TYPE.QQGift]) return;
      delete links[ON_SHOW_DATA_TYPE.QQGift];
      UIMgr.Ins.open('ActView36_1', UILayerType.View);
    });
  }

  /** Requests in this activity without a reply that may concern the same thing as one with the arguments `about`. */
  private pendingAbout(code: number | undefined, about: object): PendingRequest[] {
    return [...this.pendingRequests.values()].filter(
      (request) => request.code === code && mayOverlap(request.args, about),
    );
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
    const values = tryReadJson<object>(args.jsonArgs) ?? {};
    const isClaim = request === 'GetCommonRewardRequest';
    const isBeingClaimed = isClaim && this.pendingAbout(args.code, values).some((other) => other.isClaim);
    const waiting = this.pendingRequests.get(key);
    if (waiting || isBeingClaimed) {
      SocketMgr.Ins.unknownResults.tellTapper();
      if (waiting) waiting.ends.push(onEnd);
      else onEnd({ reason: 'unsent' });
      return;
    }
    if (this.mustWaitForData(args.code ?? 0)) {
      onEnd({ reason: 'unsent' });
      return;
    }
    const ends = [onEnd];
    this.pendingRequests.set(key, { isClaim, code: args.code, args: values, ends });
    const end = (failure?: RequestFailure) => {
      this.pendingRequests.delete(key);
      awaitGains(failure);
      for (const tell of ends) tell(failure);
    };
    const onReply = (reply: ActivityReply) => {
      // The player has closed the screen before the reply.
      if (![...this.screens].some((screen) => screen.serves(args.code))) showMissedGains(reply);
      end();
    };
    const waiter = new RequestWaiter<ActivityReply>(onReply, end);
    ActivityProxy.Ins[request](args, [extra, waiter]);
  }

  /** Returns what to open for an activity: its own screen, or the window of its entrance. */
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

  private closeEnded(codes: readonly number[]): void {
    for (const code of codes) {
      this.running.delete(code);
      this.closeViewOf(code);
    }
  }

  /**
   * Closes an ended activity's panels and its screen, or the window of its entrance, whose strip of icons is outdated.
   */
  private closeViewOf(code: number): void {
    for (const screen of [...this.screens]) if (screen.isPanel && screen.serves(code)) screen.close?.();
    // Dialogs that activities share with other features, such as for a price.
    UIMgr.Ins.closeWhere((data) => Object(data).activityCode === code);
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
