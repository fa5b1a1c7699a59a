import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import type { GameSprite } from '#extension/game/GameSprite';
import { Color } from '#framework/runtime/Color';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface IconWithNumData {
  typeCodeNum: EntityTriple;
  /** Turns the count red when the player has less. */
  showEnough?: boolean;
  /** Writes what the player has before the count: "3/10". */
  showHave?: boolean;
  showBackground?: boolean;
}

const LACK = Color.from('#e04a4a');

/** A small picture with a count. */
export class CommonIconWithNumComponent extends BaseItemRender<IconWithNumData> {
  static settings: readonly string[] = ['icon', 'num', 'background'];

  icon: GameSprite | undefined;
  num: Label | undefined;
  background: Node | undefined;
  private normalColor: Color | undefined;

  override dataChanged(): void {
    const { typeCodeNum, showEnough, showHave, showBackground } = this.data;
    const [type, code, count] = typeCodeNum;
    const loader = EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code);
    const owned = loader?.hasNum ?? 0;
    if (this.icon) this.icon.source = loader?.icon ?? '';
    if (this.background) this.background.active = showBackground === true;
    if (!this.num) return;
    this.normalColor ??= this.num.node.color;
    const need = NumberFormatUtils.formatNumStyle1(count);
    this.num.string = showHave ? `${NumberFormatUtils.formatNumStyle1(owned)}/${need}` : need;
    this.num.node.color = showEnough && owned < count ? LACK : this.normalColor;
  }
}
