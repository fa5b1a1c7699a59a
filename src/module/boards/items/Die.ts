import { type Pace, type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';

const FACES = 6;
/** Seconds of the fall, and seconds in which the player reads the result. */
const [FALL_TIME, READ_TIME] = [0.62, 0.18];
const DROP_HEIGHT = 300;
/** Number of faces that show in turn while the die tumbles. */
const TUMBLE_FACES = 7;

/** A die that drops, tumbles and lands. Its faces on the way don't depend on the result. */
export class Die extends BaseComponent {
  private readonly ui = this.parts({ dieFace: GameSprite, dieShadow: Node });
  private roll: Tween<Node> | undefined;
  private shown = 0;

  throw(face: number, done: () => void, pace?: Pace): void {
    const { dieFace, dieShadow } = this.ui;
    this.hide();
    this.node.active = true;
    tween(dieShadow, pace).set({ scale: 0.3, opacity: 0 }).to(FALL_TIME, { scale: 1, opacity: 255 }).start();
    this.roll = tween(dieFace.node, pace)
      .set({ y: DROP_HEIGHT, angle: -200, scale: 1 })
      .parallel(
        tween(dieFace.node).to(FALL_TIME, { y: 0 }, { easing: 'OutBounce' }),
        tween(dieFace.node).to(
          FALL_TIME,
          { angle: 0 },
          { easing: 'OutQuad', onStep: (part) => this.tumble(part) },
        ),
      )
      .call(() => this.show(face))
      .to(0.06, { scale: 1.08 })
      .to(READ_TIME - 0.06, { scale: 1 })
      .call(done)
      .start();
  }

  hide(): void {
    this.roll?.stop();
    this.node.active = false;
  }

  private tumble(part: number): void {
    const step = Math.floor(part * TUMBLE_FACES);
    if (part < 1) this.show((step % FACES) + 1);
  }

  private show(face: number): void {
    if (face === this.shown) return;
    this.shown = face;
    this.ui.dieFace.source = face <= FACES ? `thing/die_${face}` : '';
  }
}
