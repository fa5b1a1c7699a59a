import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { ResourceBarItemComponent } from '#component/resource/ResourceBarItemComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { TouchType } from '#engine/input/EventTouch';
import { Motions } from '#engine/motion/Motions';
import { Node } from '#engine/scene/Node';
import { GameSpine } from '#extension/game/GameSpine';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import type { ActivityArgs, ActivityReply } from '#module/activity/ActivityModuleEventType';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { RuneModule, RuneModuleEventType } from '#module/rune/RuneModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { runeSwap, swapCost } from '#rules/activities/runeSwap';
import { i18n } from '#runtime/i18n';
import { dropRunePicks, runePicks } from '../runePicks';
import { ActView338RuneSelect } from '../views';
import { RuneSelect_Type } from './ActView338RuneSelect';

const BAR_MAX = 100;
const EFFECT = 'ui_wsjnanguajijiangli_1';
const RUNE = EntityType.EEntityTypeRune;

/** Witch Lab: exchanges an unworn rune for another one of the same level. */
export class ActView338 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActView338';
  private readonly ui = this.parts({
    resourceBarItem: ResourceBarItemComponent,
    btn_displace: ColorCostBtnComponent,
    originSlot: Node,
    targetSlot: Node,
    originRuneItem: BaseItem,
    targetRuneItem: BaseItem,
    item_mask0: Node,
    item_mask1: Node,
    img_add_0: Node,
    img_add_1: Node,
    commonProgressBar,
    probar_spine: GameSpine,
  });
  private readonly blinks = new Motions();

  override initRunData(): void {
    const { commonProgressBar: bar, probar_spine } = this.ui;
    probar_spine.node.active = false;
    bar.fillTime = 0.1;
    bar.init(0, BAR_MAX);
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    this.drawRunes();
    this.updateCost();
  }

  /** Accepts all codes, because the dialog for choosing a rune reports a choice under code 0. */
  override onDataUpdate(_code?: number): void {
    this.updateView();
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    this.onTap(ui.btn_displace, this.displace);
    this.hear(ui.originSlot, TouchType.TOUCH_END, () => this.pick(RuneSelect_Type.Put_On));
    this.hear(ui.targetSlot, TouchType.TOUCH_END, () => {
      if (runePicks()) this.pick(RuneSelect_Type.Select);
      else PopMgr.Ins.show(i18n('未放入符文'));
    });
    this.hear(RuneModule.Ins, RuneModuleEventType.RuneListUpdate, () => this.updateView());
    this.hear(CommonModule.Ins, CommonModuleEventType.CloseCommonRewardView, () => {
      ui.commonProgressBar.curValue = 0;
      this.updateView();
    });
  }

  override removeEvents(): void {
    super.removeEvents();
    this.stopBlinks();
  }

  override onClose(): void {
    super.onClose();
    dropRunePicks();
  }

  override commonOperationHandle(asked: readonly ActivityArgs[], reply: ActivityReply): void {
    if (asked[0]?.code !== this.code) return;
    PopMgr.Ins.show(i18n('置换成功'));
    super.commonOperationHandle(asked, reply);
    dropRunePicks();
    this.updateView();
  }

  private get costs() {
    const part = this.act.read(runeSwap);
    return part ? swapCost(part.config, runePicks()?.placed.type) : [];
  }

  private updateCost(): void {
    const { costs } = this;
    const [[type, code] = []] = costs;
    const { resourceBarItem, btn_displace } = this.ui;
    resourceBarItem.data = type && code ? { type, code } : undefined;
    btn_displace.costs = costs;
  }

  private drawRunes(): void {
    const { ui } = this;
    const { placed, wanted } = runePicks() ?? {};
    this.stopBlinks();
    for (const [rune, item, mask, plus] of [
      [placed, ui.originRuneItem, ui.item_mask0, ui.img_add_0],
      [wanted, ui.targetRuneItem, ui.item_mask1, ui.img_add_1],
    ] as const) {
      mask.active = !rune;
      item.node.active = rune !== undefined;
      item.isShowNumLabel = false;
      if (rune) item.data = { type: RUNE, code: rune.code, num: 1 };
      else this.blinks.run(UIUtils.blink(plus, 1));
    }
  }

  private stopBlinks(): void {
    this.blinks.stop();
    for (const plus of [this.ui.img_add_0, this.ui.img_add_1]) plus.opacity = 255;
  }

  private pick(runeSelectType: RuneSelect_Type): void {
    if (this.act.mustWait()) return;
    UIMgr.Ins.open(ActView338RuneSelect, UILayerType.View, { pos: 0, heroUUid: '', runeSelectType });
  }

  private displace(): void {
    const part = this.act.read(runeSwap);
    if (!part || this.act.mustWait()) return;
    if (!EntityDataLoader.Ins.checkEnough(this.costs, true, EntityGetWayType.Panel)) return;
    const { uuid, wanted } = runePicks() ?? {};
    if (!uuid || !wanted) {
      PopMgr.Ins.show(i18n('请正确放入符文'));
      return;
    }
    if (SocketMgr.Ins.tellIfOffline()) return;
    const type = part.config.swap.type || RUNE;
    this.act.operate({ type, replacementInfo: [{ uuid, code: wanted.code }] }, (failure) => {
      if (failure) this.ui.commonProgressBar.curValue = 0;
    });
    this.playEffect();
  }

  private playEffect(): void {
    const { commonProgressBar: bar, probar_spine } = this.ui;
    bar.curValue = BAR_MAX;
    probar_spine.node.active = true;
    probar_spine.source = `activity/ui/338/spine/${EFFECT}/${EFFECT}`;
    probar_spine.playOnce(EFFECT, () => {
      probar_spine.node.active = false;
    });
  }
}
