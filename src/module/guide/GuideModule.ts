import { GuideFlowLO } from '#config/table/guide';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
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

const CACHE = 'GuideCacheInfo';
/** Seconds in which all reasons to look again lead to one look. */
const GATHER_TIME = 0.1;
/** Seconds until a server that has refused is told again. */
const REPEAT_TIME = 5;
/** On these layers lies what must be closed before anything else can be touched. */
const COVERING = [UILayerType.Tooltip, UILayerType.Post, UILayerType.Loading];

/**
 * Leads newcomers: after whatever happens it looks which lesson is due, and which of its steps. What a lesson teaches
 * stands in the tables.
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
  /** Those that aren't finished, in their order. */
  private left: GuideFlowVo[] = [];
  private readonly flows = new Map<number, GuideFlowVo>();
  private doing: GuideFlowVo[] = [];
  /** What has been sent in this run: a line that broke may have lost it. */
  private readonly sent = new Set<number>();
  private isListening = false;
  /** In the game, and nobody has told yet what is finished. */
  private waitsForInfo = false;
  private timer = 0;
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

  /** The lessons under way: one at most. */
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
    this.cancelCheck();
    this.lockFlags = 0;
    this.waitsForInfo = false;
    this.left = [];
    this.doing = [];
    this.flows.clear();
    this.sent.clear();
    this.serverGuideInfo = {};
    this.clearCacheData();
  }

  /** What the login and each reconnect bring. The first one begins the lessons. */
  updateGuideInfo(info: { guide: string } | undefined): void {
    this.serverGuideInfo = tryReadJson<Record<string, unknown>>(info?.guide) ?? {};
    for (const id of this.sent) if (this.serverGuideInfo[id] !== 1) this.send(id);
    this.dispatchEvent(GuideModuleEventType.Update);
    if (!this.waitsForInfo) return;
    this.waitsForInfo = false;
    if (this.isSkip) return;
    this.initFlowEnableID();
    if (this.left.length) this.startListening();
  }

  /** A lesson is over, for good. */
  setGuideInfo(flowId: number): void {
    this.log('设置指引（完成） id:', flowId);
    const flow = this.flows.get(flowId);
    if (flow) flow.isFinish = true;
    this.send(flowId);
    this.dispatchEvent(GuideModuleEventType.Update);
  }

  // --- looking what is due ---

  /** Asks to look which step is due: soon, or at once. */
  tiggerCheck(immediate = false): void {
    if (this.isSkip || !this.left.length) return;
    if (immediate) {
      this.cancelCheck();
      this.checkTodoFlow();
    } else if (!this.timer) {
      this.timer = TimeMgr.callLater(GATHER_TIME, () => {
        this.timer = 0;
        this.checkTodoFlow();
      });
    }
  }

  manualTrigger(): void {
    this.tiggerCheck();
  }

  /** At once, also for those who skip the tutorial. */
  forceTrigger(): void {
    this.cancelCheck();
    this.checkTodoFlow();
  }

  /** Whether a step may show: not while a story is told, a moment has its turn, or something stands over the screens. */
  commonStepCheckEnable(): boolean {
    if (MomentMgr.Ins.isBusy) return false;
    return !UIMgr.Ins.isOpen(StoryView) && !COVERING.some((layer) => UIMgr.Ins.getTopView(layer));
  }

  getStepVo(): GuideStepVo | undefined {
    for (const flow of this.doing) {
      const step = flow.getCurStep();
      if (step) return step;
    }
    return undefined;
  }

  // --- what its screen and its lessons ask for ---

  /** The step was touched. Without a touch it is only looked at again: nothing that a player hasn't done is skipped. */
  markStep(flowId: number, stepID: number, isTouched = true): void {
    if (isTouched) {
      this.flows.get(flowId)?.markStepID(stepID);
      // Should nothing have come of it, the finger asks again.
      TimeMgr.callLater(ANSWER_TIME + GATHER_TIME, this.manualTrigger, this);
    }
    this.manualTrigger();
  }

  /** What it points at is nowhere to be found: the lesson must not keep the player. */
  layAside(flowId: number): void {
    this.flows.get(flowId)?.layAside();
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

  // --- the player's entry on the device ---

  override loadCacheData(): void {
    this.cache = UserCacheMgr.Ins.getData(CACHE, GuideCacheInfo) ?? new GuideCacheInfo();
  }

  override saveCacheData(): void {
    UserCacheMgr.Ins.saveData(CACHE, this.cache);
  }

  override clearCacheData(): void {
    this.cache = new GuideCacheInfo();
  }

  private initFlowEnableID(): void {
    this.flows.clear();
    const rows = GuideFlowLO.store.getValues().filter(({ id }) => this.serverGuideInfo[id] !== 1);
    for (const row of rows) this.flows.set(row.id, new GuideFlowVo(row));
    this.left = [...this.flows.values()].sort((a, b) => a.config.order - b.config.order);
    this.log('指引个数', this.left.length);
  }

  private startListening(): void {
    this.isListening = true;
    const look = this.manualTrigger;
    this.hear(UIMgr.Ins, UIEventType.OpenAnimationDone, (name) => {
      if (name !== GuideView.name) this.tiggerCheck(true);
    });
    this.hear(UIMgr.Ins, UIEventType.Close, look);
    this.hear(UIMgr.Ins, UIEventType.TweenPlayDone, look);
    this.hear(MomentMgr.Ins, MomentEvent.Busy, look);
    const { Inited, BattleStart, TipClickTimeout, UpdateBtns } = HangUpModuleEventType;
    this.hear(HangUpModule.Ins, Inited, look);
    this.hear(HangUpModule.Ins, BattleStart, look);
    this.hear(HangUpModule.Ins, TipClickTimeout, look);
    this.hear(HangUpModule.Ins, UpdateBtns, look);
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, look);
    this.hear(HeroModule.Ins, EHeroEventType.OnFormationHeroInfoUpdate, look);
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, look);
    this.hear(StoryMgr.Ins, StoryMgrEventType.StoryEnd, (story) => {
      for (const flow of this.doing) flow.markStory(story);
      this.manualTrigger();
    });
  }

  private stopListening(): void {
    this.isListening = false;
    this.hearing.end();
  }

  private cancelCheck(): void {
    TimeMgr.remove(this.timer);
    this.timer = 0;
  }

  private checkTodoFlow(): void {
    if (!this.left.length) {
      if (this.isListening) this.stopListening();
      return;
    }
    this.doing = [];
    for (const flow of this.left) {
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

  /** Tells the server, and forgets them. */
  private endFinished(): void {
    const finished = this.left.filter(({ isFinish }) => isFinish);
    if (!finished.length) return;
    for (const { id } of finished) if (this.serverGuideInfo[id] !== 1) this.setGuideInfo(id);
    this.left = this.left.filter(({ isFinish }) => !isFinish);
    this.manualTrigger();
  }

  /** A busy server is told once more. What a broken line has lost is told after the next login. */
  private send(flowId: number, isRepeated = false): void {
    this.sent.add(flowId);
    this.serverGuideInfo[flowId] = 1;
    const repeat = () => {
      if (this.sent.has(flowId)) this.send(flowId, true);
    };
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      const isHeard = reason === 'refused' || reason === 'timeout';
      if (isHeard && !isRepeated) TimeMgr.callLater(REPEAT_TIME, repeat, this);
    });
    LoginGameProxy.Ins.SetGuideInfoRequest({ guide: String(flowId) }, [waiter]);
  }
}
