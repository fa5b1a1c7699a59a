import type { SimpleAttrData } from '#component/attr/SimpleAttrComponent';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { FishingAttrPoolLO } from '#config/table/fishing';
import { BTN_COLOR, COLOR_2_PAPER_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import {
  type FishEquipInfo_Fishing_S2C,
  type FishEquipRefreshAttrInfo_Fishing_S2C,
  RefiningPayment,
} from '#proxy/proto/FishingProto';
import { i18n } from '#runtime/i18n';
import { fishingRequests } from '../fishingRequests';
import { gearLine } from '../gearSums';
import { refiningCost } from '../refiningCost';

const lineOf = ({ code, type, value }: FishEquipRefreshAttrInfo_Fishing_S2C): SimpleAttrData => {
  const valueColor = COLOR_2_PAPER_COLOR[FishingAttrPoolLO.get(code)?.poolId ?? 0];
  return { ...gearLine(type, value), valueColor };
};

/** The refined attributes of a piece of tackle, and those of the last refining, which can replace them. */
export class GearRefinePart extends BaseItemRender<FishEquipInfo_Fishing_S2C> {
  private readonly ui = this.parts({
    currentAttrList: ListView,
    newAttrList: ListView,
    lb_current_empty: Node,
    lb_new_empty: Node,
    toggle_cost: Toggle,
    btn_refresh_attr: ColorCostBtnComponent,
    btn_save_attr: ColorCostBtnComponent,
  });

  override onEnable(): void {
    super.onEnable();
    const { btn_refresh_attr, btn_save_attr, toggle_cost } = this.ui;
    this.onTap(btn_refresh_attr, this.refine);
    this.onTap(btn_save_attr, this.replaceAttributes);
    this.hear(toggle_cost.node, ToggleEvent.Toggled, this.redraw);
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.redraw);
  }

  override dataChanged(): void {
    const { ui, payment } = this;
    const { currentAttr, refreshAttr } = this.data;
    ui.currentAttrList.setData(Array.from(currentAttr, lineOf));
    ui.newAttrList.setData(Array.from(refreshAttr, lineOf));
    ui.lb_current_empty.active = !currentAttr.length;
    ui.lb_new_empty.active = !refreshAttr.length;
    ui.btn_refresh_attr.costs = [refiningCost(payment)];
    ui.btn_save_attr.color = refreshAttr.length ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
  }

  private get payment(): RefiningPayment {
    return this.ui.toggle_cost.isChecked ? RefiningPayment.Money : RefiningPayment.Item;
  }

  private refine(): void {
    const { payment, data } = this;
    if (!EntityDataLoader.Ins.checkEnough([refiningCost(payment)], true)) return;
    fishingRequests.refine(
      data.code,
      payment,
      (failure) => failure || PopMgr.Ins.addMidMsg(i18n('洗炼成功')),
    );
  }

  /** Without new attributes the request would delete the current ones. */
  private replaceAttributes(): void {
    const { code, refreshAttr } = this.data;
    if (!refreshAttr.length) {
      PopMgr.Ins.addMidMsg(i18n('暂无新属性'));
      return;
    }
    fishingRequests.keepRefined(code, (failure) => failure || PopMgr.Ins.addMidMsg(i18n('替换成功')));
  }
}
