import type { Triple } from '#config/column/columns';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { Point } from '#engine/math/geometry';
import { stopTweens, tween } from '#engine/motion/Tween';
import { copyNode } from '#engine/prefab/copyNode';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';

/** Animates found items: each pops up at its place, and flies to a button. */
export class Bubbles {
  private readonly idle: Node[] = [];
  private readonly flying = new Set<Node>();

  /** Each item is shown by a copy of `template`, beside it in the tree. */
  constructor(private readonly template: Node) {
    template.active = false;
  }

  fly(gift: Triple, from: Readonly<Point>, to: Readonly<Point>, onEnd: () => void): void {
    const node = this.idle.pop() ?? copyNode(this.template);
    const icon = node.find('Icon')?.getComponent(GameSprite);
    const label = node.find('Label')?.getComponent(Label);
    const thing = EntityDataLoader.Ins.getDataLoader(gift);
    if (icon) icon.source = thing?.icon ?? '';
    if (label) label.string = NumberFormatUtils.formatNumStyle1(thing?.num ?? 0, 'x');
    this.template.parent?.addChild(node);
    this.flying.add(node);
    node.active = true;
    node.setPosition(from.x, from.y);
    node.scale = 0;
    const { y } = from;
    tween(node)
      .delay(0.1)
      .set({ scale: 0.5 })
      .to(0.15, { scale: 1, y: y + 10 })
      .to(0.15, { y })
      .to(0.15, { y: y - 10 })
      .to(0.15, { y })
      .to(0.3, { ...to, scale: 0.3 }, { easing: 'InCubic' })
      .call(() => {
        this.recycle(node);
        onEnd();
      })
      .start();
  }

  clear(): void {
    for (const node of [...this.flying]) this.recycle(node);
  }

  private recycle(node: Node): void {
    stopTweens(node);
    node.active = false;
    this.flying.delete(node);
    this.idle.push(node);
  }
}
