import { BaseItem } from '#component/ui/item/BaseItem';
import { FishLO } from '#config/table/fishing';
import { COLOR_2_RATE_NAME_IMAGE } from '#core/constant/ClientEnum';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { TouchType } from '#engine/input/EventTouch';
import type { Vec4 } from '#engine/math/geometry';
import { Node, NodeEvent } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ItemRequests } from '#module/bag/ItemRequests';
import { showHead } from '#module/common/view/itemTexts';
import { EntityType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';

export interface FishingSimpleDetailData {
  fishCode: number;
  /** World position and size of the tapped cell. */
  posInfo?: Vec4;
}

/** Description of a kind of fish, in a small panel above the tapped cell. */
export class FishingSimpleDetailView extends BasePanel<FishingSimpleDetailData> {
  override skinName = 'fishing/prefabs/fishing_simple_detail_view';
  override useDefaultAnimation = false;
  private readonly ui = this.parts({
    base_item: BaseItem,
    gp_main: Node,
    lb_name: Label,
    lb_sub_name: Label,
    lb_num: Label,
    lb_desc: Label,
    fishRateImg: GameSprite,
    btn_left: GameButton,
    quickAddResBtn: GameButton,
    node_touch: Node,
  });
  private shown: FishingSimpleDetailData | undefined;

  override updateView(data?: FishingSimpleDetailData): void {
    if (!data) return;
    this.shown = data;
    const { ui } = this;
    ui.lb_num.node.active = false;
    ui.quickAddResBtn.node.active = ItemRequests.Ins.canAdd;
    const row = FishLO.get(data.fishCode);
    const loader = this.loader;
    if (!row || !loader) return;
    showHead(ui, loader, row.color, i18n(row.typeName));
    ui.lb_desc.string = i18n(row.desc2);
    ui.fishRateImg.source = COLOR_2_RATE_NAME_IMAGE[row.color] ?? '';
    this.place();
  }

  override addEvents(): void {
    const { btn_left, node_touch, gp_main, quickAddResBtn } = this.ui;
    this.onTap(btn_left, () => this.close());
    this.hear(node_touch, TouchType.TOUCH_END, this.onMaskerTap);
    this.hear(gp_main, NodeEvent.SizeChanged, this.place);
    this.onTap(quickAddResBtn, () => {
      if (this.loader) ItemRequests.Ins.add(this.loader.entity);
    });
  }

  override onOpenAnimationCompleted(): void {
    this.place();
  }

  private get loader() {
    return EntityDataLoader.Ins.getDataLoaderByTypeCode(
      EntityType.EEntityTypeFish,
      this.shown?.fishCode ?? 0,
    );
  }

  private place(): void {
    if (this.shown?.posInfo) GeneralConfig.setItemDetailViewPos(this.shown.posInfo, this.ui.gp_main);
  }
}
