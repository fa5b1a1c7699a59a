import type { Triple } from '#config/column/columns';
import { ToyMakerEntryLO, ToyMakerGradeLO } from '#config/table/gear';
import { RequestGate } from '#extension/socket/RequestGate';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import { askForGains } from '#module/net/lateGains';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import type { MakeToyR_ToyMaker_S2C, ToyMakerInfo_ToyMaker_S2C } from '#proxy/proto/ToyMakerProto';
import { ToyMakerProxy } from '#proxy/proxy/ToyMakerProxy';
import { BaseModule } from '#runtime/BaseModule';
import { OpensWith } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { makeAgain } from './makeAgain';

export enum ToyMakerEvent {
  /** More toys were made, or a reward for them was claimed. */
  InfoUpdate = 1,
}

interface ToyMakerEvents {
  [ToyMakerEvent.InfoUpdate]: [];
}

const { LivingRoomMenu, toyMakerCommonRedpoint, toyMakerGradeRewardRedpoint } = NoticeType;

/** Store of the toy maker, which makes toys for tickets and gives rewards for the number of toys made. */
@OpensWith(Feature.ToyMaker, ToyMakerProxy)
export class ToyMakerModule extends BaseModule<ToyMakerEvents> {
  static get Ins(): ToyMakerModule {
    return single(ToyMakerModule);
  }

  private info: ToyMakerInfo_ToyMaker_S2C | undefined;
  private readonly gate = new RequestGate();

  override onLoad(): void {
    const proxy = ToyMakerProxy.Ins;
    proxy.listen('GetToyMakerInfoR', (_, [{ info }]) => this.setInfo(info));
    proxy.listen('MakeToyR', (_, [reply]) => this.onMade(reply));
    proxy.listen('GetGradeRewardR', (_, [{ clientReward, info }]) => {
      EntityDataParser.Ins.handleClientRewardAndCost(clientReward);
      this.setInfo(info);
    });
  }

  override onEnterGame(): void {
    const notices = NoticeMgr.Ins;
    notices.setChildType(LivingRoomMenu, [toyMakerCommonRedpoint, toyMakerGradeRewardRedpoint]);
    notices.registerCB(toyMakerCommonRedpoint, () => this.canMake(1), this);
    notices.registerCB(toyMakerGradeRewardRedpoint, () => this.nextReward !== undefined, this);
    this.hear(BagModule.Ins, BagModuleEventType.Update, () => notices.updateNotice(toyMakerCommonRedpoint));
    this.requestInfo();
  }

  override onUpdateData(): void {
    this.requestInfo();
  }

  override onExitGame(): void {
    this.info = undefined;
  }

  /** Number of toys that the player has made. */
  get made(): number {
    return this.info?.grade ?? 0;
  }

  isClaimed(grade: number): boolean {
    return this.info?.gradeTargeted.includes(grade) ?? false;
  }

  costOf(times: 1 | 10): Triple | undefined {
    return readJson(this.entryOf(times)?.costs)[0];
  }

  canMake(times: 1 | 10): boolean {
    const costs = readJson(this.entryOf(times)?.costs);
    return costs.length > 0 && EntityDataLoader.Ins.checkEnough(costs);
  }

  /** Makes toys, or offers to buy tickets if there are too few. Returns whether toys are being made. */
  make(times: 1 | 10): boolean {
    const entry = this.entryOf(times);
    if (!entry || this.gate.mustWait()) return false;
    if (!this.canMake(times)) {
      const cost = this.costOf(times);
      if (cost) EntityDataLoader.Ins.getDataLoader(cost)?.showBuyView();
      return false;
    }
    askForGains(this.gate, (args) => ToyMakerProxy.Ins.MakeToyRequest({ entryCode: entry.code }, args));
    return true;
  }

  claim(grade: number): void {
    askForGains(this.gate, (args) => ToyMakerProxy.Ins.GetGradeRewardRequest({ grade }, args));
  }

  private get nextReward(): ToyMakerGradeLO | undefined {
    return ToyMakerGradeLO.store
      .getValues()
      .find(({ grade }) => grade <= this.made && !this.isClaimed(grade));
  }

  private entryOf(wanted: 1 | 10): ToyMakerEntryLO | undefined {
    return ToyMakerEntryLO.store.getValues().find(({ times }) => times === wanted);
  }

  private requestInfo(): void {
    ToyMakerProxy.Ins.GetToyMakerInfoRequest();
  }

  /** Shows the new toys. The reward screen adds them to their store. */
  private onMade({ clientReward, clientCost, info }: MakeToyR_ToyMaker_S2C): void {
    const parser = EntityDataParser.Ins;
    parser.handleClientRewardAndCost(undefined, clientCost);
    const serverReward = parser.getRewardFromSClientReward(clientReward);
    if (serverReward) {
      parser.onReward(serverReward);
      const data = { entityList: serverReward.rewardList, serverReward, mulConfig: makeAgain };
      UIMgr.Ins.open(CommonRewardView, UILayerType.View, data);
    }
    this.setInfo(info);
  }

  private setInfo(info: ToyMakerInfo_ToyMaker_S2C | undefined): void {
    if (!info) return;
    this.info = info;
    NoticeMgr.Ins.updateNotice(toyMakerGradeRewardRedpoint);
    this.dispatchEvent(ToyMakerEvent.InfoUpdate);
  }
}
