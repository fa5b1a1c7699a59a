import { ADV_FUNTION_NAME, PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { RequestGate } from '#extension/socket/RequestGate';
import { failAll, ifRefused } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { Adverts } from '#module/common/Adverts';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { reformNeeds } from '#module/magical/reformNeeds';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { TransformInfo_TransformHero_S2C } from '#proxy/proto/TransformHeroProto';
import { TransformHeroProxy } from '#proxy/proxy/TransformHeroProxy';
import { dueTalents, MAX_ADS, transformRow } from '#rules/growth/transforms';
import { BaseModule } from '#runtime/BaseModule';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { OpensWith } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { type HeroTransformEvents, HeroTransformModuleEventType } from './HeroTransformModuleEventType';

export { HeroTransformModuleEventType };

type Hero = Hero_GameDef_S2C;

/** The talents from which a hero can choose one now. */
export const talentsFor = ({ code, transformLevel, transformBuffList }: Hero): readonly number[] =>
  dueTalents(code, transformLevel, [...transformBuffList]);

/** Store of hero transformations. They take time, and only one hero at a time can be transformed. */
@OpensWith(Feature.HeroTransform, TransformHeroProxy)
export class HeroTransformModule extends BaseModule<HeroTransformEvents> {
  static get Ins(): HeroTransformModule {
    return single(HeroTransformModule);
  }

  private info: TransformInfo_TransformHero_S2C | undefined;
  private readonly gate = new RequestGate(ifRefused(() => this.requestInfo()));
  private readonly adverts = new Adverts(
    ADV_FUNTION_NAME.HeroTransformReward,
    (_, args) => {
      // If the transformation has ended meanwhile, the claim waits for the next one.
      if (this.secondsLeft) TransformHeroProxy.Ins.ReduceTransformTimeByADRequest(args);
      else failAll(args, { reason: 'unsent' });
    },
    () => this.info?.adTimes ?? 0,
  );

  override onLoad(): void {
    const proxy = TransformHeroProxy.Ins;
    const replies = [
      'GetTransformInfoR',
      'StartTransformR',
      'StopTransformR',
      'ReduceTransformTimeByADR',
      'TransformInfoP',
    ] as const;
    for (const name of replies) proxy.listen(name, (_, [{ info }]) => this.setInfo(info));
    for (const name of ['ReduceTransformTimeR', 'FinishTransformR'] as const) {
      proxy.listen(name, (_, [{ info, clientCost }]) => {
        EntityDataParser.Ins.handleClientRewardAndCost(undefined, clientCost);
        this.setInfo(info);
      });
    }
  }

  override onEnterGame(): void {
    const { GuildTransformEntrance, HeroTransform } = NoticeType;
    NoticeMgr.Ins.setChildType(GuildTransformEntrance, HeroTransform);
    NoticeMgr.Ins.registerCB(HeroTransform, () => this.hasAction, this, Feature.HeroTransform);
    const updateDot = () => NoticeMgr.Ins.updateNotice(HeroTransform);
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, updateDot);
    this.hear(BagModule.Ins, BagModuleEventType.Update, updateDot);
    this.adverts.begin();
    this.requestInfo();
    // After a new login, the store is there before the game knows what is unlocked.
    this.hear(CommonModule.Ins, CommonModuleEventType.UnlockTypeUpdate, () => {
      if (!this.info) this.requestInfo();
    });
  }

  override onUpdateData(): void {
    this.requestInfo();
  }

  override onExitGame(): void {
    this.info = undefined;
    this.adverts.clear();
  }

  checkIsOpenTransform(): boolean {
    return UnlockMgr.Ins.checkPass(Feature.HeroTransform).allow;
  }

  checkCanTransform(heroUuid: string): boolean {
    return transformRow(HeroModule.Ins.getHero(heroUuid)?.code, 1) !== undefined;
  }

  /** Uuid of the hero who is being transformed; empty: none. */
  get waiting(): string {
    return this.info?.uuid ?? '';
  }

  /** Seconds until the transformation can be finished. */
  get secondsLeft(): number {
    return this.waiting ? Math.max(0, (this.info?.endDt ?? 0) - TimerManager.getServerTime()) : 0;
  }

  /** Number of advertisements that can still shorten the transformation today. */
  get adsLeft(): number {
    const hasAds = Number(SDKMgr.Ins.getPerformConfig(PerformType.AdvFunction, 0)) === 1;
    return hasAds ? Math.max(0, MAX_ADS - (this.info?.adTimes ?? 0)) : 0;
  }

  start(uuid: string): void {
    this.send((args) => TransformHeroProxy.Ins.StartTransformRequest({ uuid }, args));
  }

  stop(): void {
    this.send((args) => TransformHeroProxy.Ins.StopTransformRequest(args));
  }

  hurry(code: number, num: number): void {
    this.send((args) => TransformHeroProxy.Ins.ReduceTransformTimeRequest({ code, num }, args));
  }

  /** Plays an advertisement, unless the last one hasn't counted yet: the server could refuse another one. */
  watchAd(): void {
    if (this.adverts.isOpen()) PopMgr.Ins.addMidMsg(i18n('正在冷却中，请稍后'));
    else if (this.adsLeft) this.adverts.watch();
  }

  finish(): void {
    this.send((args) => TransformHeroProxy.Ins.FinishTransformRequest(args));
  }

  choose(uuid: string, buff: number): void {
    this.send((args) => TransformHeroProxy.Ins.ChooseTransformBuffRequest({ uuid, buff }, args));
  }

  /** Sends one request at a time. */
  private send(request: (args: unknown[]) => void): void {
    this.gate.ask(request);
  }

  private requestInfo(): void {
    if (this.checkIsOpenTransform()) TransformHeroProxy.Ins.GetTransformInfoRequest([]);
  }

  private setInfo(info: TransformInfo_TransformHero_S2C | undefined): void {
    this.info = info;
    if (this.secondsLeft) this.timers.after(this.secondsLeft, this.notifyChange, clock);
    else this.timers.stop(this.notifyChange);
    this.notifyChange();
    this.adverts.onCounted();
  }

  private notifyChange(): void {
    this.dispatchEvent(HeroTransformModuleEventType.InfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.HeroTransform);
  }

  /** Whether a guild member can start or finish a transformation, or choose a talent. Others have no access. */
  private get hasAction(): boolean {
    if (!reformNeeds.isInGuild()) return false;
    return [...HeroModule.Ins.heroList].some((hero) => this.canProceed(hero) || talentsFor(hero).length > 0);
  }

  private canProceed({ uuid, code, transformLevel = 0 }: Hero): boolean {
    if (this.waiting && (this.waiting !== uuid || this.secondsLeft > 0)) return false;
    const next = transformRow(code, transformLevel + 1);
    return next !== undefined && EntityDataLoader.Ins.checkEnough(readJson(next.costs));
  }
}
