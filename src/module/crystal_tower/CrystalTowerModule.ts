import { CrystalTowerLO, type CrystalTowerTargetLO } from '#config/table/hangUp';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import type { CrystalTowerInfo_CrystalTower_S2C } from '#proxy/proto/CrystalTowerProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { CrystalTowerProxy } from '#proxy/proxy/CrystalTowerProxy';
import { nextTarget } from '#rules/growth/crystalTargets';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';

export enum CrystalTowerModuleEventType {
  InfoUpdate = 0,
}

interface CrystalTowerEvents {
  [CrystalTowerModuleEventType.InfoUpdate]: [];
}

/** Rewards for the score of opened crystals, and which of them the player has claimed. */
@MVCRegister
export class CrystalTowerModule extends BaseModule<CrystalTowerEvents> {
  static get Ins(): CrystalTowerModule {
    return single(CrystalTowerModule);
  }

  info: CrystalTowerInfo_CrystalTower_S2C | undefined;

  override onLoad(): void {
    const proxy = CrystalTowerProxy.Ins;
    proxy.listen('GetCrystalTowerInfoR', (_, [{ info }]) => this.updateInfo(info));
    proxy.listen('ReceiveTargetRewardR', (_, [{ clientReward, info }]) => {
      this.updateInfo(info);
      EntityDataParser.Ins.handleClientRewardAndCost(clientReward);
    });
  }

  override onEnterGame(): void {
    NoticeMgr.Ins.setChildType(NoticeType.CrystalMenu, NoticeType.CrystalTower);
    const { CrystalTower } = Feature;
    NoticeMgr.Ins.registerCB(NoticeType.CrystalTower, this.countChances, this, CrystalTower);
    const update = () => NoticeMgr.Ins.updateNotice(NoticeType.CrystalTower);
    this.hear(BagModule.Ins, BagModuleEventType.Update, update);
    this.hear(WalletModule.Ins, Currency.EPropertyTypeCrystalTower, update);
    CrystalTowerProxy.Ins.GetCrystalTowerInfoRequest([]);
  }

  /** Called after a reconnect and at the start of a day. */
  override onUpdateData(): void {
    CrystalTowerProxy.Ins.GetCrystalTowerInfoRequest([]);
  }

  override onExitGame(): void {
    this.info = undefined;
  }

  /** The next reward for the score. */
  get nextTarget(): CrystalTowerTargetLO | undefined {
    return nextTarget(this.info?.targeted ?? []);
  }

  /** Number of kinds of crystals that the player can open, plus 1 if there is a reward to claim. */
  countChances(): number {
    const kinds = CrystalTowerLO.store.getValues().filter(({ costs }) => costs.entites[0]?.hasNum);
    return kinds.length + Number(this.nextTarget?.costs.checkEnough() ?? false);
  }

  private updateInfo(info: CrystalTowerInfo_CrystalTower_S2C | undefined): void {
    if (!info) return;
    this.info = info;
    this.dispatchEvent(CrystalTowerModuleEventType.InfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.CrystalTower);
  }
}
