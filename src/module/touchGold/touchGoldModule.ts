import { RequestGate } from '#extension/socket/RequestGate';
import { ifRefused, RequestWaiter } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { askForGains } from '#module/net/lateGains';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { Feature } from '#proxy/proto/CommonProto';
import type {
  TouchGoldHandInfo_TouchGoldHand_S2C,
  TouchGoldR_TouchGoldHand_S2C,
} from '#proxy/proto/TouchGoldHandProto';
import { TouchGoldHandProxy } from '#proxy/proxy/TouchGoldHandProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { type TouchGoldEvents, touchGoldEventType } from './touchGoldEventType';
import { TouchGoldView } from './views';

export { touchGoldEventType };

/** Result of one exchange: `critTimes` is the factor of a lucky one. */
interface Yield {
  readonly critTimes: number;
  readonly rewardShow: readonly EntityRecord[];
}

/** Exchanges that bring gold: some are free each day, more cost diamonds. */
@MVCRegister
export class touchGoldModule extends BaseModule<TouchGoldEvents> {
  static get Ins(): touchGoldModule {
    return single(touchGoldModule);
  }

  private latestInfo: TouchGoldHandInfo_TouchGoldHand_S2C | undefined;
  /** Whether the number of exchanges left has been requested, and the request hasn't failed. */
  private isAsked = false;
  private readonly exchanges = new RequestGate(ifRefused(() => this.onUpdateData()));

  override onLoad(): void {
    TouchGoldHandProxy.Ins.listen('GetTouchGoldHandInfoR', (_, [{ info }]) => this.updateInfo(info));
    TouchGoldHandProxy.Ins.listen('TouchGoldR', (_, [reply]) => this.handleExchange(reply));
  }

  override onEnterGame(): void {
    JumpMgr.Ins.addModuleJumpConfig(Feature.TouchGoldHand, this.jumpToTouchGoldView, this);
    this.hear(HangUpModule.Ins, HangUpModuleEventType.ChallengeInfoUpdate, this.challageInfo);
    // Some exchanges are free again, and can't be combined with paid ones.
    this.hear(PlayerModule.Ins, PlayerModuleEventType.OnNewDayPush, () => {
      this.latestInfo = undefined;
      this.dispatchEvent(touchGoldEventType.updateInfo);
    });
    this.challageInfo();
  }

  override onUpdateData(): void {
    this.isAsked = false;
    this.challageInfo();
  }

  override onExitGame(): void {
    this.isAsked = false;
    this.latestInfo = undefined;
  }

  /** Undefined until it has arrived from the server. */
  get info(): TouchGoldHandInfo_TouchGoldHand_S2C | undefined {
    return this.latestInfo;
  }

  /** Requests the number of exchanges left, if the feature is unlocked. */
  challageInfo(): void {
    if (this.isAsked || !UnlockMgr.Ins.checkPass(Feature.TouchGoldHand).allow) return;
    this.isAsked = true;
    const askAgain = () => {
      this.isAsked = false;
    };
    TouchGoldHandProxy.Ins.GetTouchGoldHandInfoRequest([new RequestWaiter(undefined, askAgain)]);
  }

  /** Makes a number of exchanges. The server decides whether they are free. */
  touch(times: number): void {
    askForGains(this.exchanges, (args) => TouchGoldHandProxy.Ins.TouchGoldRequest({ times }, args));
  }

  jumpToTouchGoldView(): void {
    if (!UnlockMgr.Ins.checkPass(Feature.TouchGoldHand, true).allow) return;
    CommonModule.Ins.switchMainState(Feature.Risk, true);
    UIMgr.Ins.open(TouchGoldView, UILayerType.View);
  }

  private updateInfo(info: TouchGoldHandInfo_TouchGoldHand_S2C | undefined): void {
    if (!info) return;
    this.latestInfo = info;
    this.dispatchEvent(touchGoldEventType.updateInfo);
  }

  private handleExchange({ info, clientReward, clientCost, showList }: TouchGoldR_TouchGoldHand_S2C): void {
    if (info) this.latestInfo = info;
    EntityDataParser.Ins.handleClientRewardAndCost(clientReward, clientCost, false);
    if (showList) this.showYields(readJson<Yield[]>(showList));
    this.dispatchEvent(touchGoldEventType.touchGold);
  }

  /** Shows the gains of all exchanges, each with its factor. */
  private showYields(yields: readonly Yield[]): void {
    const things = yields.flatMap(({ critTimes, rewardShow }) =>
      rewardShow.map((thing) => ({ thing, critTimes })),
    );
    UIMgr.Ins.open(CommonRewardView, UILayerType.View, {
      entityList: EntityDataLoader.Ins.getRewardList(things.map(({ thing }) => thing)),
      critTimes: things.map(({ critTimes }) => critTimes),
    });
  }
}
