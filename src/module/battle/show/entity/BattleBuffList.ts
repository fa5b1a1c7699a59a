import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import type { BuffData } from '#framework/battle/data/BattleDataDefine';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';

const MOST = 4;
const SIZE = 20;

/** Small signs of the buffs that somebody bears, the newest last. */
export class BattleBuffList extends BaseComponent {
  private readonly signs: GameSprite[] = [];

  updateList(buffs: readonly BuffData[]): void {
    let count = 0;
    for (let i = Math.max(0, buffs.length - MOST); i < buffs.length; i++) {
      const icon = buffs[i].config?.icon;
      if (!icon) continue;
      const sign = this.signAt(count++);
      sign.source = BattlePathUtils.getBuffIcon(icon);
      sign.node.opacity = 255;
    }
    for (let i = count; i < this.signs.length; i++) this.signs[i].node.opacity = 0;
  }

  private signAt(index: number): GameSprite {
    const known = this.signs[index];
    if (known) return known;
    const node = new Node('buff');
    node.setSize(SIZE, SIZE);
    node.setPosition((index + 0.5) * SIZE, 0);
    this.node.addChild(node);
    const sign = node.addComponent(GameSprite);
    this.signs.push(sign);
    return sign;
  }
}
