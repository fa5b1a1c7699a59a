import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import type { BuffData } from '#framework/battle/data/BattleDataDefine';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';

const MAX_ICONS = 4;
const ICON_SIZE = 20;

/** Icons of an entity's newest buffs, the newest last. */
export class BattleBuffList extends BaseComponent {
  private readonly icons: GameSprite[] = [];

  updateList(buffs: readonly BuffData[]): void {
    let count = 0;
    for (let i = Math.max(0, buffs.length - MAX_ICONS); i < buffs.length; i++) {
      const icon = buffs[i].config?.icon;
      if (!icon) continue;
      const sprite = this.iconAt(count++);
      sprite.source = BattlePathUtils.getBuffIcon(icon);
      sprite.node.opacity = 255;
    }
    for (let i = count; i < this.icons.length; i++) this.icons[i].node.opacity = 0;
  }

  private iconAt(index: number): GameSprite {
    const known = this.icons[index];
    if (known) return known;
    const node = new Node('buff');
    node.setSize(ICON_SIZE, ICON_SIZE);
    node.setPosition((index + 0.5) * ICON_SIZE, 0);
    this.node.addChild(node);
    const sprite = node.addComponent(GameSprite);
    this.icons.push(sprite);
    return sprite;
  }
}
