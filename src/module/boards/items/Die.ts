import { type Pace, type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';

const FACES = 6;
/** Seconds until it lies still, and until the player has read it. */
const [FALL, READ] = [0.62, 0.18];
const HEIGHT = 300;
/** Faces that pass by while it tumbles. */
const TUMBLES = 7;

/** Drops in, tumbles and lands. Nothing on the way tells what it will show. */
export class Die extends BaseComponent {
  private readonly ui = this.parts({ dieFace: GameSprite, dieShadow: Node });
  private roll: Tween<Node> | undefined;
  private shown = 0;

  throw(face: number, done: () => void, pace?: Pace): void {
    const { dieFace, dieShadow } = this.ui;
    this.hide();
    this.node.active = true;
    tween(dieShadow, pace).set({ scale: 0.3, opacity: 0 }).to(FALL, { scale: 1, opacity: 255 }).start();
    this.roll = tween(dieFace.node, pace)
      .set({ y: HEIGHT, angle: -200, scale: 1 })
      .parallel(
        tween(dieFace.node).to(FALL, { y: 0 }, { easing: 'OutBounce' }),
        tween(dieFace.node).to(
          FALL,
          { angle: 0 },
          { easing: 'OutQuad', onStep: (part) => this.tumble(part) },
        ),
      )
      .call(() => this.show(face))
      .to(0.06, { scale: 1.08 })
      .to(READ - 0.06, { scale: 1 })
      .call(done)
      .start();
  }

  hide(): void {
    this.roll?.stop();
    this.node.active = false;
  }

  private tumble(part: number): void {
    const step = Math.floor(part * TUMBLES);
    if (part < 1) this.show((step % FACES) + 1);
  }

  private show(face: number): void {
    if (face === this.shown) return;
    this.shown = face;
    this.ui.dieFace.source = face <= FACES ? `thing/die_${face}` : '';
  }
}
