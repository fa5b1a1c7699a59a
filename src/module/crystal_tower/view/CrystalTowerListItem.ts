import type { CrystalTowerLO } from '#config/table/hangUp';
import { GrayEffect } from '#engine/effects/GrayEffect';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { i18n } from '#runtime/i18n';
import { type CrystalsOpened, crystalRequests } from '../crystalRequests';

export interface CrystalTowerListItemVo {
  readonly cfg: CrystalTowerLO;
  /** Index of the row in the table. */
  readonly index: number;
  readonly rewardCallback: CrystalsOpened;
}

/** Maximum number of crystals that are opened with one tap. */
export const MAX_OPENED_AT_ONCE = 10;

/** Row for a kind of crystal: the number that the player has, and the button that opens them. */
export class CrystalTowerListItem extends BaseItemRender<CrystalTowerListItemVo> {
  private readonly ui = this.parts({
    open_btn: CommonButtonComponent,
    crystalPicture: GameSprite,
    crystalName: Label,
    crystalDesc: Label,
    crystalNum: Label,
  });

  get open_btn(): CommonButtonComponent {
    return this.ui.open_btn;
  }

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.open_btn, this.onOpen);
    this.hear(BagModule.Ins, BagModuleEventType.Update, () => this.redraw());
    this.redraw();
  }

  override dataChanged(): void {
    const { open_btn, crystalPicture, crystalName, crystalDesc, crystalNum } = this.ui;
    const { crystal } = this;
    if (!crystal) return;
    const owned = crystal.hasNum;
    crystalPicture.source = crystal.icon;
    const grey = crystalPicture.getComponent(GrayEffect);
    if (grey) grey.enabled = owned === 0;
    crystalName.string = crystal.name;
    crystalDesc.string = crystal.desc;
    crystalNum.string = `x${owned}`;
    open_btn.string = owned > 1 ? i18n('开启${0}次', Math.min(owned, MAX_OPENED_AT_ONCE)) : i18n('开 启');
    open_btn.isGrey = owned === 0;
    NoticeMgr.Ins.setNoticeImg(open_btn.node, owned > 0);
  }

  private get crystal() {
    return this.data?.cfg.costs.entites[0];
  }

  private onOpen(): void {
    const { crystal } = this;
    if (!crystal) return;
    if (!crystal.hasNum) {
      crystal.showGetWay(EntityGetWayType.Panel);
      return;
    }
    crystalRequests.open(
      crystal.code,
      Math.min(crystal.hasNum, MAX_OPENED_AT_ONCE),
      this.data.rewardCallback,
    );
  }
}
