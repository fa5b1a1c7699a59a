import { FishLO } from '#config/table/fishing';
import { COLOR_2_PAPER_COLOR } from '#core/constant/ClientEnum';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { ColorType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { FISH_COLOR_CONFIG } from '../FishingEnum';

/** A kind of fish on the colour of its quality. Prefabs with room for it also show name and description. */
export class FishIconItemComponent extends BaseComponent {
  static settings: readonly string[] = ['isOnPaper'];

  private readonly ui = this.optionalParts({
    image_color: GameSprite,
    image_icon: GameSprite,
    label_name: Label,
    label_desc: Label,
  });
  /** Whether the name stands on a cream background, which needs darker colours. */
  isOnPaper = false;
  private shownCode = 0;

  get code(): number {
    return this.shownCode;
  }
  /** Code of the fish; 0 shows none. */
  set code(value: number) {
    this.shownCode = value;
    const row = FishLO.get(value);
    const look = row && (FISH_COLOR_CONFIG[row.color] ?? FISH_COLOR_CONFIG[ColorType.EColorTypeLegend]);
    const { image_color, image_icon, label_name, label_desc } = this.ui;
    if (image_color) image_color.source = look?.colorIcon ?? '';
    if (image_icon) image_icon.source = row ? ResPathUtils.getShuzhiPath(row.icon) : '';
    if (label_desc) label_desc.string = i18n(row?.desc1 ?? '');
    if (!label_name) return;
    label_name.string = i18n(row?.name ?? '');
    if (row && look) label_name.node.color = this.isOnPaper ? COLOR_2_PAPER_COLOR[row.color] : look.color;
  }
}
