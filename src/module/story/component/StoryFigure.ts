import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';

const MODEL_APPEAR_POS = 200;
const MODEL_OTHER_POS = 220;
const MODEL_DISAPPEAR_POS = 800;
const MODEL_MOVE_DURATION = 0.3;
/** Scale at which a face is as high as the dialogue box. */
const SCALE = 0.62;
const NOD_DISTANCE = 16;
const BRIGHT = '#ffffff';
const GREY = '#737171';
/** Distance from the centre from which on figures fade, as they would stay visible in a wide window. */
const FADE_START = 500;
/** Distance from the centre at which figures are invisible. */
const FADE_END = 700;

/** A character who speaks or listens in a story. */
export class StoryFigure {
  private readonly node = new Node('figure');
  private readonly spine: RoleSpine;

  constructor(
    parent: Node,
    readonly model: string,
    quality: number,
    private readonly ground: number,
  ) {
    parent.addChild(this.node);
    this.node.setPosition(-MODEL_DISAPPEAR_POS, ground);
    this.spine = this.node.addComponent(RoleSpine, { qualityLevel: quality, source: model });
    this.spine.scale = SCALE;
    this.spine.play(ROLE_ACTION.DJ, true);
  }

  /** Steps forward to speak. */
  focus(side: number): void {
    // A hidden figure enters from its own side.
    if (Math.abs(this.node.x) === MODEL_DISAPPEAR_POS) {
      this.node.x = side === 1 ? -MODEL_DISAPPEAR_POS : MODEL_DISAPPEAR_POS;
    }
    this.spine.isFlipX = side !== 1;
    this.move(MODEL_APPEAR_POS, side === 1, BRIGHT, 'OutCirc');
    tween(this.node)
      .delay(MODEL_MOVE_DURATION)
      .to(0.1, { y: this.ground - NOD_DISTANCE })
      .to(0.15, { y: this.ground })
      .start();
  }

  /** Steps back to listen. */
  defocus(): void {
    this.move(MODEL_OTHER_POS, this.node.x < 0, GREY, 'OutCirc');
  }

  hide(): void {
    this.move(MODEL_DISAPPEAR_POS, this.node.x < 0, GREY, 'InCirc');
  }

  destroy(): void {
    this.node.destroy();
  }

  private move(distance: number, isLeft: boolean, color: string, easing: 'InCirc' | 'OutCirc'): void {
    const { node } = this;
    stopTweens(node);
    node.y = this.ground;
    this.spine.color = color;
    const fade = () => {
      const way = (FADE_END - Math.abs(node.x)) / (FADE_END - FADE_START);
      node.opacity = 255 * Math.min(Math.max(way, 0), 1);
    };
    fade();
    tween(node)
      .to(MODEL_MOVE_DURATION, { x: isLeft ? -distance : distance }, { easing, onStep: fade })
      .start();
  }
}
