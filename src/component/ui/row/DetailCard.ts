import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Widget } from '#engine/layout/Widget';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { BaseItem } from '../item/BaseItem';

export interface DetailCardData {
  thing: EntityRecord;
  /** Name and description in place of the thing's own. */
  name?: string;
  desc?: string;
  /** Text in place of the thing's number, or of how many the player has. */
  count?: string;
}

const GAP = 24;

/** Card below a list, with the chosen thing. It is hidden while nothing is chosen, and the list takes its room. */
export class DetailCard extends BaseComponent {
  static settings: readonly string[] = ['list'];

  /** The list above the card. Its bottom margin grows while the card shows. */
  list: Node | undefined;
  private readonly ui = this.parts({
    cardCell: BaseItem,
    cardName: Label,
    cardCount: Label,
    cardDesc: Label,
  });
  private shown: DetailCardData | undefined;
  /** The list's bottom margin while the card is hidden. */
  private listBottom: number | undefined;

  get data(): DetailCardData | undefined {
    return this.shown;
  }
  set data(value: DetailCardData | undefined) {
    this.shown = value;
    this.node.active = value !== undefined;
    this.makeRoom();
    if (value) this.draw(value);
  }

  override onLoad(): void {
    super.onLoad();
    // The card shows the number itself.
    this.ui.cardCell.isShowNumLabel = false;
  }

  private makeRoom(): void {
    const widget = this.list?.getComponent(Widget);
    if (typeof widget?.bottom !== 'number') return;
    this.listBottom ??= widget.bottom;
    widget.bottom = this.listBottom + (this.shown ? this.node.height + GAP : 0);
  }

  private draw({ thing, name, desc, count }: DetailCardData): void {
    const { cardCell, cardName, cardCount, cardDesc } = this.ui;
    const loader = EntityDataLoader.Ins.getDataLoader(thing);
    cardCell.data = thing;
    cardName.string = name ?? loader?.name ?? '';
    cardDesc.string = desc ?? loader?.desc ?? '';
    cardCount.string =
      count ??
      `x${NumberFormatUtils.formatNumStyle1((thing.num === undefined ? loader?.hasNum : loader?.num) ?? 0)}`;
  }
}
