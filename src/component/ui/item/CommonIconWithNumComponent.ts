import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { type EntityLike, recordOf } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { Color } from '#runtime/Color';

export interface IconWithNumData {
  typeCodeNum: EntityLike;
  /** Turns the count red when the player has less. */
  showEnough?: boolean;
  /** Writes what the player has before the count: "3/10". */
  showHave?: boolean;
  showBackground?: boolean;
}

const LACK_COLOR = Color.from('#e04a4a');

/** A small picture with a count. */
export class CommonIconWithNumComponent extends BaseItemRender<IconWithNumData> {
  private readonly ui = this.parts({ icon: GameSprite, num: Label, iconBack: Node });
  private normalColor: Color | undefined;

  override dataChanged(): void {
    const { icon, num: label, iconBack } = this.ui;
    const { typeCodeNum, showEnough, showHave, showBackground } = this.data;
    const loader = EntityDataLoader.Ins.getDataLoader(typeCodeNum);
    const { hasNum: owned = 0 } = loader ?? {};
    const { num: count = 0 } = loader ?? recordOf(typeCodeNum);
    icon.source = loader?.icon ?? '';
    iconBack.active = showBackground === true;
    this.normalColor ??= label.node.color;
    const need = NumberFormatUtils.formatNumStyle1(count);
    label.string = showHave ? `${NumberFormatUtils.formatNumStyle1(owned)}/${need}` : need;
    label.node.color = showEnough && owned < count ? LACK_COLOR : this.normalColor;
  }
}
