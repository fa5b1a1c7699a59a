import { MagicalLO } from '#config/table/magicals';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { i18n } from '#runtime/i18n';
import { isNeeded } from '../food';
import { lineGifts } from '../gifts';
import { MagicalDetailPanel } from '../views';
import { MagicalRow } from './MagicalRow';

export interface StarFood {
  uuid: string;
  magicalInfo: Magical_GameDef_S2C;
  /** Number of chosen units. */
  selected: number;
  onSelect: (uuid: string, record: Magical_GameDef_S2C) => void;
}

/** Row of an artifact or material that can be spent on a star. */
export class MagicalUpStarItemSelectPanelItem extends MagicalRow<StarFood> {
  private readonly marks = this.parts({ lockImg: Node });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.selectBtn, () => this.data.onSelect(this.data.uuid, this.data.magicalInfo));
    this.hear(this.ui.cell.node, TouchType.TOUCH_END, this.onCell);
  }

  override dataChanged(): void {
    const { magicalInfo, selected } = this.data;
    const { cell, itemName, selectBtn } = this.ui;
    const isLocked = !magicalInfo.isInit || isNeeded(magicalInfo);
    this.drawMagical(magicalInfo, lineGifts(magicalInfo));
    if (selected > 1) itemName.string += ` ×${selected}`;
    this.marks.lockImg.active = isLocked;
    UIUtils.setGrey(cell.node, isLocked);
    selectBtn.string = i18n(selected ? '取 消' : '选 择');
    selectBtn.color = selected ? BTN_COLOR.BLUE : isLocked ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
  }

  private onCell(): void {
    const { uuid, magicalInfo } = this.data;
    if (MagicalLO.get(magicalInfo.code)?.type !== MagicalType.Normal) return;
    const data = { myMagicalUuid: uuid, notShowOperateBtn: true };
    UIMgr.Ins.open(MagicalDetailPanel, UILayerType.View, data);
  }
}
