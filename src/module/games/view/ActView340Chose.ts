import { BaseItem } from '#component/ui/item/BaseItem';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { REWARD_STATUS } from '#core/constant/gameCodes';
import type { Tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { Toggle } from '#engine/ui/Toggle';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { NodeUtils } from '#framework/view/NodeUtils';
import { PopMgr } from '#framework/view/PopMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { type JarData, JarDeed, jars, prizesOf } from '#rules/activities/jars';
import { i18n } from '#runtime/i18n';
import type { PrizeRow } from '../items/ActView340ChoseItemCom';

export interface ChoseData {
  readonly activityCode?: number;
  /** Code of the activity. */
  readonly code?: number;
  /** Names of the kinds of layers. */
  readonly tabTxts?: readonly string[];
}

const { GRAY, YELLOW } = BTN_COLOR;
/** Text colour of the player's current kind of layer, and of the others. */
const [CURRENT_COLOR, OTHER_COLOR] = ['#2f8f46', '#e04a4a'];
const LAYER_KINDS = 3;

/** Code of the prize that is preselected for a tab's kind of layer. */
const defaultPrizeOf = ({ ordinary, advanced, luxury }: JarData, tab: number) =>
  [ordinary, advanced, luxury][tab];

/** Lets the player choose the prize of the current layer. The prizes of other kinds of layers can only be viewed. */
export class ActView340Chose extends ActivityBasePanel<ChoseData> {
  override skinName = 'activity/prefabs/views/halloween/ActView340Chose';
  private readonly ui = this.parts({
    tabBar: TabBarComponent,
    list: ScrollerListComponent,
    base_item: BaseItem,
    img_add: Node,
    toggle: Toggle,
    lb_layer: Label,
    btn_detail: GameButton,
    btn_sure: CommonButtonComponent,
    btn_cancel: CommonButtonComponent,
  });
  private tabTxts: readonly string[] = [];
  private tab = 0;
  private chosen = 0;
  private rows: PrizeRow[] = [];
  private blinking: Tween<Node> | undefined;

  override initRunData({ code, tabTxts }: ChoseData = {}): void {
    this.code = code ?? ActivityType.NanGuaDeng;
    this.tabTxts = tabTxts ?? [];
    const data = this.act.read(jars)?.data;
    if (!data) return;
    this.tab = data.poollayerK - 1;
    this.ui.tabBar.setData(
      Array.from({ length: LAYER_KINDS }, (_, index) => ({
        index,
        text: this.nameOf(index),
        isSelected: index === this.tab,
      })),
    );
    this.ui.tabBar.currentIndex = this.tab;
  }

  override updateView(): void {
    const part = this.act.read(jars);
    if (!part) return;
    const { config, data } = part;
    const isCurrent = this.tab + 1 === data.poollayerK;
    this.chosen = isCurrent ? data.bigReward.code : defaultPrizeOf(data, this.tab);
    this.ui.toggle.isChecked = true;
    const prizes = prizesOf(config, this.tab + 1)?.bigs ?? [];
    if (!prizes.length) {
      PopMgr.Ins.show(i18n('配置读取失败'));
      return;
    }
    this.rows = prizes.map(({ code: id, gifts: rewards, most: max }) => ({
      activityCode: this.code,
      id,
      title: '',
      status: REWARD_STATUS.AVAILABLE,
      rewards,
      max,
      key: data.codeMap.find(({ code }) => code === id)?.times ?? 0,
      ext: { chosen: id === this.chosen },
      btnFunc: (row) => this.onItemTap(row),
    }));
    this.ui.list.setData(this.rows, { keepPlace: true });
    this.showChosen();
    this.showLayer(data, isCurrent);
  }

  /** Ignores new data, which would reset the player's choice. */
  override onDataUpdate(): void {}

  override addEvents(): void {
    super.addEvents();
    const { tabBar, btn_sure, btn_cancel, btn_detail } = this.ui;
    tabBar.onItemSelectCallback = (index) => this.onTabbarTap(index);
    this.onTap(btn_sure, this.confirm);
    this.onTap(btn_cancel, () => this.close());
    this.onTap(btn_detail, this.showDetails);
  }

  override removeEvents(): void {
    super.removeEvents();
    this.blinking?.stop();
  }

  /** Does the same as a tap on the chosen prize. */
  private showDetails(): void {
    const { node, loader, actionType } = this.ui.base_item;
    if (node.active) loader?.showDetails(actionType, NodeUtils.placeOf(node));
  }

  private nameOf(tab: number): string {
    return i18n(this.tabTxts[tab] ?? '');
  }

  private onTabbarTap(tab: number): void {
    if (tab === this.tab) return;
    this.tab = tab;
    this.updateView();
  }

  private onItemTap(row: PrizeRow): void {
    if (row.key >= row.max) PopMgr.Ins.show(i18n('奖励次数已达上限'));
    else if (row.id !== this.chosen) {
      this.chosen = row.id;
      this.rows = this.rows.map((other) => ({ ...other, ext: { chosen: other.id === row.id } }));
      this.ui.list.setData(this.rows, { keepPlace: true });
      this.showChosen();
    }
  }

  private showChosen(): void {
    const { base_item, img_add } = this.ui;
    const [thing] = this.rows.find(({ id }) => id === this.chosen)?.rewards ?? [];
    base_item.node.active = thing !== undefined;
    if (thing) base_item.data = thing;
    this.blinking ??= UIUtils.blink(img_add, 1);
    this.blinking.stop();
    img_add.opacity = 255;
    if (img_add.parent) img_add.parent.active = !this.chosen;
    if (!this.chosen) this.blinking.start();
  }

  private showLayer({ layerNum, nextLayers }: JarData, isCurrent: boolean): void {
    const { btn_sure, lb_layer } = this.ui;
    const name = this.nameOf(this.tab);
    btn_sure.color = isCurrent ? YELLOW : GRAY;
    lb_layer.node.color = isCurrent ? CURRENT_COLOR : OTHER_COLOR;
    lb_layer.string = isCurrent
      ? i18n('当前：第${0}层-${1}', layerNum, name)
      : i18n('下一个${0}:${1}层', name, nextLayers[this.tab] ?? 0);
  }

  private confirm(): void {
    const data = this.act.read(jars)?.data;
    if (this.tab + 1 !== data?.poollayerK) PopMgr.Ins.show(i18n('非当前层，不可选择'));
    else if (!this.chosen) PopMgr.Ins.show(i18n('请选择终极奖励'));
    else if (data.bigReward.targeted === 1) PopMgr.Ins.show(i18n('终极奖励已获得，进入下一层后可更换'));
    else {
      const isDefault = Number(this.ui.toggle.isChecked);
      this.act.operate({ id: JarDeed.Choose, type: this.tab + 1, code: this.chosen, isDefault });
      this.close();
    }
  }
}
