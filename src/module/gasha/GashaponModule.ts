import type { Triple } from '#config/column/columns';
import { HeroLO } from '#config/table/heroes';
import { RequestGate } from '#extension/socket/RequestGate';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { ItemDataLoader } from '#module/bag/ItemDataLoader';
import { CommonModule } from '#module/common/CommonModule';
import { OnRewardGetOrderType, OrderCommendType } from '#module/common/OrderCommands';
import { HeroModule } from '#module/hero/HeroModule';
import { askForGains } from '#module/net/lateGains';
import { NoticeType } from '#module/notice/NoticeType';
import { ColorType, EntityType, Feature, GashaponType } from '#proxy/proto/CommonProto';
import type {
  GashaponInfo_Gashapon_S2C,
  MakeGashapon_Gashapon_C2S,
  MakeGashaponR_Gashapon_S2C,
} from '#proxy/proto/GashaponProto';
import { ItemType } from '#proxy/proto/PropProto';
import { GashaponProxy } from '#proxy/proxy/GashaponProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { EGashaEventType, type GashaEvents } from './EGashaEventType';
import { entryOf, fillPools, GashaponConfig } from './GashaponConfig';
import { hearGashaponServer } from './hearGashaponServer';
import { GashaponMainView, GashaponResultView } from './views';

export { EGashaEventType };

/** Result of a draw. */
export interface DrawResult {
  readonly s2c: MakeGashaponR_Gashapon_S2C;
  /** The request; undefined for a late reply. */
  readonly c2s?: MakeGashapon_Gashapon_C2S;
  readonly skipEffect?: boolean;
}

/** Store of hero draws: the data of each pool, and the requests. */
@MVCRegister
export class GashaponModule extends BaseModule<GashaEvents> {
  static get Ins(): GashaponModule {
    return single(GashaponModule);
  }

  /** Result of the last draw. Its new heroes are shown after the light effect and the reward screen. */
  temData: (DrawResult & { effectPlayDone?: boolean }) | undefined;
  private readonly draws = new RequestGate();
  private poolInfos: GashaponInfo_Gashapon_S2C[] = [];
  private forgetPools = () => {};
  private readonly order = {
    order: OnRewardGetOrderType.GashaResult,
    judgeFunc: () => this.hasResultNotShow(),
    commendFunc: () => this.showResultPanel(),
  };

  override onLoad(): void {
    hearGashaponServer(this);
  }

  override onEnterGame(): void {
    JumpMgr.Ins.addModuleJumpConfig(Feature.HeroGaCha, this.jumpToHighGashaView, this);
    JumpMgr.Ins.addModuleJumpConfig(Feature.StarDoor, this.jumpToStarDoorView, this);
    CommonModule.Ins.addOrderCommend(OrderCommendType.OnRewardGet, this.order);
    // Other screens that follow rewards open after the result screen.
    this.hear(UIMgr.Ins, UIEventType.Close, (name) => {
      if (name === GashaponResultView.name)
        CommonModule.Ins.callOrderCommend(OrderCommendType.OnRewardGet, 0, {}, true);
    });
    this.forgetPools = fillPools();
    const { gashapon, gashapon1, gashapon10 } = NoticeType;
    NoticeMgr.Ins.setChildType(gashapon, [gashapon1, gashapon10]);
    NoticeMgr.Ins.registerCB(gashapon1, this.hasFreeDraw, this);
    NoticeMgr.Ins.registerCB(gashapon10, () => false, this);
    for (const { code } of this.tickets) this.hear(BagModule.Ins.counts, code, this.updateRedPoint);
    this.requestInfo();
  }

  /** After a reconnection the stored data may lack the last draw. */
  override onUpdateData(): void {
    this.requestInfo();
  }

  override onExitGame(): void {
    CommonModule.Ins.removeOrderCommend(OrderCommendType.OnRewardGet, this.order);
    this.forgetPools();
    this.poolInfos = [];
    this.temData = undefined;
  }

  get infos(): readonly GashaponInfo_Gashapon_S2C[] {
    return this.poolInfos;
  }

  getInfoByType(type: GashaponType): GashaponInfo_Gashapon_S2C | undefined {
    return this.poolInfos.find((info) => info.type === type);
  }

  updateInfo(info: GashaponInfo_Gashapon_S2C | undefined): void {
    if (!info) return;
    const place = this.poolInfos.findIndex(({ type }) => type === info.type);
    if (place < 0) this.poolInfos.push(info);
    else this.poolInfos[place] = info;
    this.dispatchEvent(EGashaEventType.INFO_UPDATE);
    this.updateRedPoint();
  }

  requestInfo(): void {
    GashaponProxy.Ins.GetUserGashaponInfoRequest({ type: GashaponType.High }, []);
  }

  /** Claims all that the number of draws from a pool has earned. */
  getAllRewardFunc(type: GashaponType): void {
    GashaponProxy.Ins.GetTimesRewardsRequest({ type, code: 0 }, []);
  }

  /** Whether the player can draw: the result of the last draw is known. If not, a player who has tapped is told. */
  mayDraw(): boolean {
    return !this.draws.mustWait() && !GashaponProxy.Ins.mustWait();
  }

  /** Draws by an entry of the tables. The server decides whether it is free. `onEnd` is called after a failure, too. */
  draw(entryCode: number, skipsEffect: boolean, onEnd?: () => void): void {
    if (!this.mayDraw()) return;
    this.dispatchEvent(EGashaEventType.MainLoadEffect);
    const request = { entryCode };
    const send = (args: unknown[]) =>
      GashaponProxy.Ins.MakeGashaponRequest(request, [request, skipsEffect, ...args]);
    askForGains(this.draws, send, () => onEnd?.());
  }

  updateRedPoint(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.gashapon1);
    NoticeMgr.Ins.updateNotice(NoticeType.gashapon10);
  }

  /** Marks hero shards that replace a hero whom the player already had. */
  checkChipIsChangeHero(loader: BaseEntityDataLoader): void {
    if (loader instanceof ItemDataLoader) loader.isChange = standsForHero(loader);
  }

  hasResultNotShow(): boolean {
    return this.temData?.effectPlayDone === true;
  }

  showResultPanel(): void {
    const { temData } = this;
    if (!temData) return;
    this.temData = undefined;
    const { s2c, c2s, skipEffect } = temData;
    UIMgr.Ins.open(GashaponResultView, UILayerType.View, { s2c, c2s, skipEffect });
  }

  jumpToHighGashaView(): void {
    this.jump({ type: GashaponType.High });
  }

  jumpToStarDoorView(): void {
    this.jump({ type: GashaponType.Race, race: 1 });
  }

  private jump(pool: { type: GashaponType; race?: number }): void {
    CommonModule.Ins.switchMainState(Feature.Risk, true);
    UIMgr.Ins.open(GashaponMainView, UILayerType.View, pool);
  }

  private hasFreeDraw(): boolean {
    return (this.getInfoByType(GashaponConfig.High.Type)?.freeTimes ?? 0) > 0;
  }

  private get tickets(): readonly BaseEntityDataLoader[] {
    return [...(entryOf(GashaponConfig.High, 1)?.itemCosts.entites ?? [])];
  }
}

function standsForHero({ config, effectData, type, code, num }: ItemDataLoader): boolean {
  if (config.type !== ItemType.EPropTypeChip || config.color < ColorType.EColorTypeRed) return false;
  const hero = effectData.pool?.[0]?.[1] ?? 0;
  if (!HeroModule.Ins.containsHeroInHistroy(hero)) return false;
  const [chips] = readJson<readonly Triple[]>(HeroLO.get(hero)?.chipRewards ?? []);
  return type === EntityType.EEntityTypeItem && chips?.[1] === code && chips[2] === num;
}
