import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';

const RADIUS = 250;
/** The middle of the fan, and degrees between two of its icons. */
const CENTRE = { x: 0, y: 60 };
const STEP = 30;
const SIDE = 72;
/** Bends the way to the bar. */
const BEND = [
  { x: 0, y: 55 },
  { x: -245, y: 55 },
] as const;

/** What opened crystals are worth: an icon for each fans out, and later flies into the bar. */
export class ScoreIcons {
  private readonly icons: Node[] = [];
  private readonly motions = new Set<Tween<Node>>();
  /** How many are out. */
  count = 0;

  constructor(
    private readonly sky: Node,
    private readonly picture: () => string,
  ) {}

  get isMoving(): boolean {
    return this.motions.size > 0;
  }

  fanOut(count: number, onDone: () => void): void {
    this.clear();
    this.count = count;
    const first = 90 + Math.floor(Math.floor(STEP * (count - 1)) / 2);
    let left = count;
    for (let k = 0; k < count; k++) {
      const icon = this.iconAt(k);
      const angle = ((first - STEP * k) * Math.PI) / 180;
      const place = { x: RADIUS * Math.cos(angle), y: RADIUS * Math.sin(angle) + CENTRE.y };
      icon.setPosition(CENTRE.x, CENTRE.y);
      icon.setScale(0.3);
      icon.active = false;
      this.run(
        tween(icon)
          .delay(Math.random() * 0.15)
          .call(() => {
            icon.active = true;
          })
          .to(0.3, { ...place, scale: 1 }, { easing: 'OutBack' })
          .delay(0.2)
          .call(() => {
            this.bob(icon);
            if (--left === 0) onDone();
          }),
      );
    }
    if (!count) onDone();
  }

  /** `onArrive` is called for each, and `onDone` after the last. */
  flyTo(bar: Node, onArrive: () => void, onDone: () => void): void {
    const { count } = this;
    this.stop();
    let left = count;
    const goal = this.sky.toLocal(bar.toWorld());
    for (let k = 0; k < count; k++) {
      const icon = this.icons[k];
      const way = tween(icon).bezierTo(0.26, BEND[0], BEND[1], goal);
      const shrink = tween(icon).to(0.26, { scale: 0.75 });
      this.run(
        tween(icon)
          .delay(0.12 * k)
          .parallel(way, shrink)
          .call(() => {
            icon.removeFromParent();
            onArrive();
            if (--left > 0) return;
            this.clear();
            onDone();
          }),
      );
    }
    if (!count) onDone();
  }

  clear(): void {
    this.stop();
    this.count = 0;
    for (const icon of this.icons) icon.removeFromParent();
  }

  destroy(): void {
    this.clear();
    for (const icon of this.icons.splice(0)) icon.destroy();
  }

  private iconAt(place: number): Node {
    const icon = this.icons[place] ?? new Node('score');
    if (!this.icons[place]) {
      icon.setSize(SIDE, SIDE);
      icon.addComponent(GameSprite);
      this.icons[place] = icon;
    }
    icon.getComponent(GameSprite)!.source = this.picture();
    this.sky.addChild(icon);
    return icon;
  }

  private bob(icon: Node): void {
    const step = (y: number, easing: 'OutQuad' | 'InQuad') => tween(icon).by(0.4, { y }, { easing });
    const round = [step(15, 'OutQuad'), step(-15, 'InQuad'), step(-15, 'OutQuad'), step(15, 'InQuad')];
    this.run(
      tween(icon)
        .sequence(...round)
        .repeatForever(),
    );
  }

  private run(motion: Tween<Node>): void {
    this.motions.add(motion);
    motion.call(() => this.motions.delete(motion)).start();
  }

  private stop(): void {
    for (const motion of this.motions) motion.stop();
    this.motions.clear();
  }
}
