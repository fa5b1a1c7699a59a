import { GuideFlowLO } from '#config/table/guide';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { fetchView } from '#framework/view/fetchView';
import { LayerMgrBaseComponent } from '#framework/view/layer/LayerMgrBaseComponent';
import { MomentEvent, MomentMgr } from '#framework/view/MomentMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { LoginMgr } from '#module/login/LoginMgr';
import { StoryMgr, StoryMgrEventType } from '#module/story/StoryMgr';
import { StoryView } from '#module/story/views';
import { SummonerModule, SummonerModuleEventType } from '#module/summoner/SummonerModule';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { tryReadJson } from '#runtime/tryReadJson';
import { ExpressionParser } from './ExpressionParser';
import { guideConditionsRegiste } from './GuideConditions';
import type { GuideLockTypes } from './types/GuideLockTypes';
import { type GuideEvents, GuideModuleEventType } from './types/GuideModuleEventType';
import { GuideView } from './views';
import { GuideCacheInfo } from './vos/GuideCacheInfo';
import { ANSWER_TIME, GuideFlowVo } from './vos/GuideFlowVo';
import type { GuideStepVo } from './vos/GuideStepVo';

const CACHE_KEY = 'GuideCacheInfo';
/** Seconds by which a check is delayed, so that several events lead to a single one. */
const CHECK_DELAY = 0.1;
/** Seconds until a failed request is repeated. */
const REPEAT_DELAY = 5;
/** Seconds until the tutorial's screens are loaded ahead. The main screens load before. */
const PREFETCH_DELAY = 1;
/** Layers whose screens must be closed before anything below them can be touched. */
const BLOCKING_LAYERS = [UILayerType.Tooltip, UILayerType.Post, UILayerType.Loading];

/**
 * The tutorial for new players. After each event that matters, it checks which lesson is due, and which of its steps.
 * The data tables define the lessons.
 */
@MVCRegister
export class GuideModule extends BaseModule<GuideEvents> {
  /** The server's mark for players without a tutorial. */
  static readonly SKIP_FLAG = 'GUIDE_SKIP_ALL';

  static get Ins(): GuideModule {
    return single(GuideModule);
  }

  /** 1 for each finished lesson, by its id. */
  serverGuideInfo: Record<string, unknown> = {};
  private readonly parser = new ExpressionParser();
  private skips = false;
  /** Unfinished lessons, in their order. */
  private unfinished: GuideFlowVo[] = [];
  private readonly flows = new Map<number, GuideFlowVo>();
  private doing: GuideFlowVo[] = [];
  /** Finished lessons sent since the login. They are sent again if a broken connection has lost them. */
  private readonly sent = new Set<number>();
  private isListening = false;
  /** Whether the player is in the game, but the server hasn't sent the finished lessons yet. */
  private waitsForInfo = false;
  private lockFlags = 0;
  private cache = new GuideCacheInfo();

  constructor() {
    super();
    guideConditionsRegiste(this.parser, this);
  }

  get isSkip(): boolean {
    return this.skips || LoginMgr.Ins.skipGuide || this.serverGuideInfo[GuideModule.SKIP_FLAG] === true;
  }
  set isSkip(value: boolean) {
    this.skips = value;
  }

  /** Lessons under way, at most one. */
  get doingFlow(): readonly GuideFlowVo[] {
    return this.doing;
  }

  override onEnterGame(): void {
    this.loadCacheData();
    this.lockFlags = 0;
    this.waitsForInfo = true;
  }

  override onExitGame(): void {
    this.stopListening();
    this.lockFlags = 0;
    this.waitsForInfo = false;
    this.unfinished = [];
    this.doing = [];
    this.flows.clear();
    this.sent.clear();
    this.serverGuideInfo = {};
    this.clearCacheData();
  }

  /** Stores the finished lessons that come with the login and each reconnection. The first call starts the tutorial. */
  updateGuideInfo(info: { guide: string } | undefined): void {
    this.serverGuideInfo = tryReadJson<Record<string, unknown>>(info?.guide) ?? {};
    for (const id of this.sent) if (this.serverGuideInfo[id] !== 1) this.send(id);
    this.dispatchEvent(GuideModuleEventType.Update);
    if (!this.waitsForInfo) return;
    this.waitsForInfo = false;
    if (this.isSkip) return;
    this.initFlowEnableID();
    if (!this.unfinished.length) return;
    this.startListening();
    this.timers.after(PREFETCH_DELAY, this.prefetch);
  }

  /** Marks a lesson as finished, also on the server. */
  setGuideInfo(flowId: number): void {
    this.log('设置指引（完成） id:', flowId);
    const flow = this.flows.get(flowId);
    if (flow) flow.isFinish = true;
    this.send(flowId);
    this.dispatchEvent(GuideModuleEventType.Update);
  }

  // --- checks ---

  /** Checks which step is due, after `CHECK_DELAY` or at once. */
  tiggerCheck(immediate = false): void {
    if (this.isSkip || !this.unfinished.length) return;
    if (immediate) {
      this.timers.stop(this.checkTodoFlow);
      this.checkTodoFlow();
    } else if (!this.timers.has(this.checkTodoFlow)) this.timers.after(CHECK_DELAY, this.checkTodoFlow);
  }

  manualTrigger(): void {
    this.tiggerCheck();
  }

  /** Checks at once, even if the player skips the tutorial. */
  forceTrigger(): void {
    this.timers.stop(this.checkTodoFlow);
    this.checkTodoFlow();
  }

  /**
   * Whether a step may show: no story, no screen of `MomentMgr` and none on the blocking layers is open. The one for a lost
   * connection is invisible at first, and the step stays as long. While the main screens slide, a step would block the menu
   * for the sake of a target that is leaving.
   */
  commonStepCheckEnable(): boolean {
    if (MomentMgr.Ins.isBusy || UIMgr.Ins.isOpen(StoryView)) return false;
    const screens = UIMgr.Ins.getLayer(UILayerType.FullScreen)?.getComponent(LayerMgrBaseComponent);
    if (screens?.isSwitching) return false;
    return !BLOCKING_LAYERS.some((layer) => UIMgr.Ins.getTopView(layer)?.root.active);
  }

  getStepVo(): GuideStepVo | undefined {
    for (const flow of this.doing) {
      const step = flow.getCurStep();
      if (step) return step;
    }
    return undefined;
  }

  // --- calls from the tutorial's screen and expressions ---

  /** Notes a touch on a step's target, and checks what is due. With `isTouched` false, it only checks. */
  markStep(flowId: number, stepID: number, isTouched = true): void {
    if (isTouched) {
      this.flows.get(flowId)?.markStepID(stepID);
      // If the touch has had no effect by then, the finger shows again.
      TimeMgr.callLater(ANSWER_TIME + CHECK_DELAY, this.manualTrigger, this);
    }
    this.manualTrigger();
  }

  /** Suspends a lesson whose target can't be found, so that it doesn't hold the player up. */
  suspend(flowId: number): void {
    this.flows.get(flowId)?.suspend();
    this.manualTrigger();
  }

  runOperation(expression: string): unknown {
    return this.parser.run(expression);
  }

  checkAllCondition(expression: string): unknown {
    return this.parser.run(expression);
  }

  checkAllTarget(expression: string): unknown {
    return this.parser.run(expression);
  }

  isLock(flag: GuideLockTypes): boolean {
    return (this.lockFlags & flag) > 0;
  }

  isAdventureEventTiggered(id: number): boolean {
    return this.cache.adventureEventRecord.contains(id);
  }

  // --- data on the device ---

  override loadCacheData(): void {
    this.cache = UserCacheMgr.Ins.getData(CACHE_KEY, GuideCacheInfo) ?? new GuideCacheInfo();
  }

  override saveCacheData(): void {
    UserCacheMgr.Ins.saveData(CACHE_KEY, this.cache);
  }

  override clearCacheData(): void {
    this.cache = new GuideCacheInfo();
  }

  private initFlowEnableID(): void {
    this.flows.clear();
    const rows = GuideFlowLO.store.getValues().filter(({ id }) => this.serverGuideInfo[id] !== 1);
    for (const row of rows) this.flows.set(row.id, new GuideFlowVo(row));
    this.unfinished = [...this.flows.values()].sort((a, b) => a.config.order - b.config.order);
    this.log('指引个数', this.unfinished.length);
  }

  private startListening(): void {
    this.isListening = true;
    const scheduleCheck = this.manualTrigger;
    this.hear(UIMgr.Ins, UIEventType.OpenAnimationDone, (name) => {
      if (name !== GuideView.name) this.tiggerCheck(true);
    });
    this.hear(UIMgr.Ins, UIEventType.Close, scheduleCheck);
    this.hear(UIMgr.Ins, UIEventType.TweenPlayDone, scheduleCheck);
    this.hear(MomentMgr.Ins, MomentEvent.Busy, scheduleCheck);
    const { Inited, BattleStart, TipClickTimeout, UpdateBtns } = HangUpModuleEventType;
    this.hear(HangUpModule.Ins, Inited, scheduleCheck);
    this.hear(HangUpModule.Ins, BattleStart, scheduleCheck);
    this.hear(HangUpModule.Ins, TipClickTimeout, scheduleCheck);
    this.hear(HangUpModule.Ins, UpdateBtns, scheduleCheck);
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, scheduleCheck);
    this.hear(HeroModule.Ins, EHeroEventType.OnFormationHeroInfoUpdate, scheduleCheck);
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, scheduleCheck);
    this.hear(StoryMgr.Ins, StoryMgrEventType.StoryEnd, scheduleCheck);
  }

  /** Loads the tutorial's screens ahead. Otherwise the field would stand still while the first story loads. */
  private prefetch(): void {
    StoryMgr.Ins.prefetch();
    void fetchView(GuideView);
  }

  private stopListening(): void {
    this.isListening = false;
    this.hearing.end();
  }

  private checkTodoFlow(): void {
    if (!this.unfinished.length) {
      if (this.isListening) this.stopListening();
      return;
    }
    this.doing = [];
    for (const flow of this.unfinished) {
      flow.check(this.parser);
      if (flow.isFinish || !flow.isValid) continue;
      this.doing.push(flow);
      break;
    }
    this.excuteFlow();
    this.endFinished();
  }

  private excuteFlow(): void {
    const mayShow = this.commonStepCheckEnable();
    let locks = 0;
    for (const flow of this.doing) {
      if (mayShow) flow.checkStep(this.parser);
      else flow.curStepIndex = -1;
      locks |= flow.getCurStep()?.lockID ?? 0;
    }
    if (locks !== this.lockFlags) {
      this.lockFlags = locks;
      this.dispatchEvent(GuideModuleEventType.LockUpdate);
    }
    const step = this.getStepVo();
    if (!step) UIMgr.Ins.close(GuideView);
    else if (step.storyID > 0 && StoryMgr.Ins.curStoryId !== step.storyID)
      StoryMgr.Ins.playStory(step.storyID, () => !step.condition || Boolean(this.parser.run(step.condition)));
    else UIMgr.Ins.open(GuideView, UILayerType.Guide);
  }

  /** Removes finished lessons from the list, and reports them to the server. */
  private endFinished(): void {
    const finished = this.unfinished.filter(({ isFinish }) => isFinish);
    if (!finished.length) return;
    for (const { id } of finished) if (this.serverGuideInfo[id] !== 1) this.setGuideInfo(id);
    this.unfinished = this.unfinished.filter(({ isFinish }) => !isFinish);
    this.manualTrigger();
  }

  /** Reports a finished lesson to the server, and repeats that once after a refusal or a timeout. */
  private send(flowId: number, isRepeated = false): void {
    this.sent.add(flowId);
    this.serverGuideInfo[flowId] = 1;
    const repeat = () => {
      if (this.sent.has(flowId)) this.send(flowId, true);
    };
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      const isConnected = reason === 'refused' || reason === 'timeout';
      if (isConnected && !isRepeated) TimeMgr.callLater(REPEAT_DELAY, repeat, this);
    });
    LoginGameProxy.Ins.SetGuideInfoRequest({ guide: String(flowId) }, [waiter]);
  }
}
