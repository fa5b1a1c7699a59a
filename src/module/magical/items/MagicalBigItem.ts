import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { HeroStarComponent } from '#component/ui/star/HeroStarComponent';
import { BaseItemType } from '#core/constant/ClientEnum';
import { COLOR_2_PAPER_COLOR } from '#core/constant/display';
import { TouchType } from '#engine/input/EventTouch';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MagicalDetailPanel } from '../views';
import { magicalLoader } from './magicalHead';

/** Colours of the light behind the artifact, by quality from `FIRST_TINTED`; lower ones have `PLAIN_TINT`. */
const TINTS = ['#9a9e5d', '#6a74bc', '#86548f', '#ea6345', '#e6535a', '#FFC24D'];
const [FIRST_TINTED, PLAIN_TINT] = [2, '#828282'];

/** Large picture of the artifact that is trained. A tap opens its details. */
export class MagicalBigItem extends BaseComponent {
  private readonly ui = this.parts({
    itemBg: GameSprite,
    itemIcon: GameSprite,
    itemName: Label,
    itemLevel: Label,
    starNode: HeroStarComponent,
  });
  private record: Magical_GameDef_S2C | undefined;

  set data({ magicalInfo }: { magicalInfo: Magical_GameDef_S2C | undefined }) {
    if (!magicalInfo) return;
    this.record = magicalInfo;
    const { ui } = this;
    const loader = magicalLoader(magicalInfo.code, magicalInfo);
    const { icon = '', starInfo } = (loader?.getItemRenderData(BaseItemType.Plus) ??
      {}) as Partial<BaseItemRenderData>;
    const color = loader?.color ?? 0;
    ui.itemIcon.source = icon;
    ui.itemBg.node.color = TINTS[color - FIRST_TINTED] ?? PLAIN_TINT;
    ui.itemName.string = loader?.name ?? '';
    ui.itemName.node.color = COLOR_2_PAPER_COLOR[color];
    ui.itemLevel.string = `Lv.${magicalInfo.level}`;
    ui.starNode.data = starInfo;
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, this.handleTap);
  }

  private handleTap(): void {
    const { record } = this;
    if (!record) return;
    const data = { myMagicalUuid: record.uuid, notShowOperateBtn: true };
    UIMgr.Ins.open(MagicalDetailPanel, UILayerType.View, data);
  }
}
