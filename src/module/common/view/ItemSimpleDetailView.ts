import { BaseItem } from '#component/ui/item/BaseItem';
import type { ItemSelecterData } from '#component/ui/item/ItemSelecter';
import type { Triple } from '#config/column/columns';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { TouchType } from '#engine/input/EventTouch';
import { Layout } from '#engine/layout/Layout';
import type { Vec4 } from '#engine/math/geometry';
import { Node, NodeEvent } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { recordOf } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { ItemRequests } from '#module/bag/ItemRequests';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemType } from '#proxy/proto/PropProto';
import { readJson } from '#runtime/readJson';
import { rowOf, showHead } from './itemTexts';

export interface ItemSimpleDetailData {
  data: BaseEntityDataLoader;
  /** World position and size of the tapped cell. */
  posInfo?: Vec4;
}

/** Number of things in a row. */
const COLUMNS = 2;
/** Height of the list with a single row. */
const SINGLE_ROW_HEIGHT = 176;
/** Height of the list with more rows. */
const MULTI_ROW_HEIGHT = 330;
/** Additional spacing for heroes, whose stars need room. */
const HERO_GAP = 20;

/** Small panel that describes a thing, beside its tapped cell. */
export class ItemSimpleDetailView extends BasePanel<ItemSimpleDetailData> {
  override skinName = ResPathUtils.getPrefabPath('view/entites/detai/item_simple_detail_view');
  override useDefaultAnimation = false;
  protected readonly ui = this.parts({
    base_item: BaseItem,
    gp_main: Node,
    lb_name: Label,
    lb_sub_name: Label,
    lb_num: Label,
    lb_desc: Label,
    btn_left: CommonButtonComponent,
    node_touch: Node,
    gp_reward: ListView,
    content: Layout,
    quickAddResBtn: CommonButtonComponent,
  });
  private loader: BaseEntityDataLoader | undefined;
  private anchor: Vec4 | undefined;

  override initRunData(_data: ItemSimpleDetailData): void {
    this.ui.quickAddResBtn.node.active = ItemRequests.Ins.canAdd;
  }

  override updateView(data?: ItemSimpleDetailData): void {
    if (!data) return;
    this.loader = data.data;
    this.anchor = data.posInfo;
    if (!this.loader) return;
    this.draw(this.loader);
    this.place();
  }

  override addEvents(): void {
    const { btn_left, node_touch, gp_main, quickAddResBtn } = this.ui;
    this.onTap(btn_left, this.onLeave);
    this.hear(node_touch, TouchType.TOUCH_END, this.onLeave);
    this.hear(gp_main, NodeEvent.SizeChanged, this.place);
    this.onTap(quickAddResBtn, this.onQuickAdd);
  }

  override onOpenAnimationCompleted(): void {
    this.place();
  }

  protected draw(loader: BaseEntityDataLoader): void {
    const { ui } = this;
    showHead(ui, loader);
    ui.lb_num.node.active = false;
    this.showOffer(offerOf(loader));
  }

  private showOffer(rows: ItemSelecterData[]): void {
    const { gp_reward, content } = this.ui;
    const window = gp_reward.node.parent;
    if (window) {
      window.active = rows.length > 0;
      window.height = rows.length > COLUMNS ? MULTI_ROW_HEIGHT : SINGLE_ROW_HEIGHT;
    }
    content.spacingY = rows[0]?.type === EntityType.EEntityTypeHero ? HERO_GAP : 0;
    gp_reward.setData(rows);
  }

  private place(): void {
    if (this.loader && this.anchor) GeneralConfig.setItemDetailViewPos(this.anchor, this.ui.gp_main);
  }

  private onLeave(): void {
    this.close();
  }

  private onQuickAdd(): void {
    if (this.loader) ItemRequests.Ins.add(this.loader.entity);
  }
}

/** Things from which the player can choose one when opening the box. */
function offerOf(loader: BaseEntityDataLoader): ItemSelecterData[] {
  const { type, effect } = rowOf(loader);
  if (loader.type !== EntityType.EEntityTypeItem || type !== ItemType.EPropTypeSelectBox) return [];
  const rows = readJson<readonly Triple[] | undefined>(effect);
  return Array.isArray(rows) ? rows.map(recordOf) : [];
}
