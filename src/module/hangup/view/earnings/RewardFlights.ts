import { BaseItem } from '#component/ui/item/BaseItem';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { NodePool } from '#engine/scene/NodePool';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import type { ListView } from '#framework/view/list/ListView';

const FLASH = 'ui_lixianchuangguan_2';
const FLASH_PATH = `hangup/spine/ui_lixianchuangguan_1/${FLASH}`;
const FLIGHT_TIME = 0.3;

/** Lets rewards fly from the hit monsters to the cells of a list, one cell after another. */
export class RewardFlights {
  private readonly spare = new NodePool();
  private readonly flying = new Map<Node, Tween<Node>>();
  private readonly flashes = new Map<Node, GameSpine>();
  private next = 0;

  constructor(
    private readonly layer: Node,
    private readonly cells: ListView,
  ) {}

  /** `onLanded` is called even if there is no cell to fly to. */
  send(from: Node, onLanded: () => void): void {
    const count = this.cells.dataProvider.length;
    const cell = count ? this.cells.getItemByIndex(this.next++ % count) : undefined;
    const item = cell?.getComponent(BaseItem);
    if (!cell || !item?.loader) {
      onLanded();
      return;
    }
    const icon = this.spare.get() ?? makeIcon();
    const start = this.layer.toLocal(from.toWorld());
    icon.getComponent(GameSprite)!.source = item.loader.icon;
    icon.setPosition(start.x + 50, start.y + 50);
    icon.setScale(0.5);
    this.layer.addChild(icon);
    const { x, y } = this.layer.toLocal(cell.toWorld());
    const motion = tween(icon)
      .to(FLIGHT_TIME, { x, y, scale: 1 })
      .call(() => {
        this.flying.delete(icon);
        this.spare.put(icon);
        this.flash(cell);
        onLanded();
      });
    this.flying.set(icon, motion.start());
  }

  clear(): void {
    this.next = 0;
    for (const [icon, motion] of this.flying) {
      motion.stop();
      icon.destroy();
    }
    this.flying.clear();
    this.spare.clear();
    for (const flash of this.flashes.values()) flash.node.active = false;
  }

  private flash(cell: Node): void {
    let flash = this.flashes.get(cell);
    if (!flash) {
      flash = new Node('flash').addComponent(GameSpine);
      flash.source = FLASH_PATH;
      cell.addChild(flash.node);
      this.flashes.set(cell, flash);
    }
    flash.node.active = true;
    flash.play(FLASH, false, true);
  }
}

function makeIcon(): Node {
  const node = new Node('reward');
  node.setSize(78, 78);
  node.addComponent(GameSprite);
  return node;
}
