import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';

const FAN_RADIUS = 250;
const FAN_CENTRE = { x: 0, y: 60 };
/** Degrees between two icons of the fan. */
const ANGLE_STEP = 30;
const ICON_SIZE = 72;
/** Control points of the curve on which icons fly to the bar. */
const CONTROL_POINTS = [
  { x: 0, y: 55 },
  { x: -245, y: 55 },
] as const;

/** Score of opened crystals: an icon for each crystal fans out, and later flies into the bar. */
export class ScoreIcons {
  private readonly icons: Node[] = [];
  private readonly motions = new Motions();
  /** Number of visible icons. */
  count = 0;

  constructor(
    private readonly parent: Node,
    private readonly picture: () => string,
  ) {}

  get isMoving(): boolean {
    return this.motions.isRunning;
  }

  fanOut(count: number, onDone: () => void): void {
    this.clear();
    this.count = count;
    const first = 90 + Math.floor(Math.floor(ANGLE_STEP * (count - 1)) / 2);
    let left = count;
    for (let k = 0; k < count; k++) {
      const icon = this.iconAt(k);
      const angle = ((first - ANGLE_STEP * k) * Math.PI) / 180;
      const place = { x: FAN_RADIUS * Math.cos(angle), y: FAN_RADIUS * Math.sin(angle) + FAN_CENTRE.y };
      icon.setPosition(FAN_CENTRE.x, FAN_CENTRE.y);
      icon.setScale(0.3);
      icon.active = false;
      this.motions.run(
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

  /** `onArrive` is called for each icon, and `onDone` after the last. */
  flyTo(bar: Node, onArrive: () => void, onDone: () => void): void {
    const { count } = this;
    this.motions.stop();
    let left = count;
    const goal = this.parent.toLocal(bar.toWorld());
    for (let k = 0; k < count; k++) {
      const icon = this.icons[k];
      const way = tween(icon).bezierTo(0.26, CONTROL_POINTS[0], CONTROL_POINTS[1], goal);
      const shrink = tween(icon).to(0.26, { scale: 0.75 });
      this.motions.run(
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
    this.motions.stop();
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
      icon.setSize(ICON_SIZE, ICON_SIZE);
      icon.addComponent(GameSprite);
      this.icons[place] = icon;
    }
    icon.getComponent(GameSprite)!.source = this.picture();
    this.parent.addChild(icon);
    return icon;
  }

  private bob(icon: Node): void {
    const step = (y: number, easing: 'OutQuad' | 'InQuad') => tween(icon).by(0.4, { y }, { easing });
    const round = [step(15, 'OutQuad'), step(-15, 'InQuad'), step(-15, 'OutQuad'), step(15, 'InQuad')];
    this.motions.run(
      tween(icon)
        .sequence(...round)
        .repeatForever(),
    );
  }
}
