import { FishEquipLO } from '#config/table/fishing';
import { COLOR_2_FONT_COLOR, COLOR_2_PAPER_COLOR, ITEM_COLOR_2_FRAME } from '#core/constant/ClientEnum';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { i18n } from '#runtime/i18n';
import { FishingModule } from '../FishingModule';

/** A piece of the player's tackle, on the colour of its level. */
export class FishingEquipComponent extends BaseComponent {
  static settings: readonly string[] = ['code', 'isOnPaper'];

  private readonly ui = this.parts({ equipBg: GameSprite, equipIcon: GameSprite });
  private readonly labels = this.optionalParts({ equipLevel: Label, equipName: Label });
  code = 0;
  /** Whether the name stands on a cream background, which needs darker colours. */
  isOnPaper = false;

  get data(): number {
    return this.code;
  }
  set data(code: number) {
    this.code = code;
    this.draw();
  }

  private draw(): void {
    const piece = FishEquipLO.get(this.code);
    const record = piece && FishingModule.Ins.getFishEquipInfoByType(piece.type);
    if (!record) return;
    const color = FishingModule.Ins.gearStep(record)?.color ?? 0;
    this.ui.equipBg.source = ITEM_COLOR_2_FRAME[color];
    this.ui.equipIcon.source = ResPathUtils.getShuzhiPath(piece.icon);
    const { equipLevel, equipName } = this.labels;
    if (equipLevel) equipLevel.string = '';
    if (!equipName) return;
    equipName.string = i18n(piece.name);
    equipName.node.color = (this.isOnPaper ? COLOR_2_PAPER_COLOR : COLOR_2_FONT_COLOR)[color];
  }
}
