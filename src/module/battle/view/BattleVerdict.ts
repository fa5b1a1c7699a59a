import { nameOf } from '#engine/assets/paths';
import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine } from '#extension/game/GameSpine';

/** Offset of the words from the sign's origin. The band lies behind the words. */
const WORDS_OFFSET = { won: -16, lost: -96 };
/** Offset of the light behind the sign from the sign's origin. */
const LIGHT_OFFSET = { won: 138, lost: 94 };
/** Opacities, of 255, of the light behind the two signs. */
const RAYS_OPACITY = 115;
const WARMTH_OPACITY = 102;

/** Shows victory or defeat: a sign with its word, and a band behind it. */
export class BattleVerdict extends BaseComponent {
  private readonly ui = this.parts({
    rays: Node,
    warmth: Node,
    mask: Node,
    win_strip: Node,
    lose_strip: Node,
    node_bg_root: Node,
    win_eff: GameSpine,
    win_add_eff: GameSpine,
    lose_eff: GameSpine,
    lose_add_eff: GameSpine,
  });
  private readonly motions = new Motions();

  /** Hides everything until `play`. */
  clear(): void {
    this.stop();
    for (const part of Object.values(this.ui)) (part instanceof Node ? part : part.node).active = false;
  }

  /** `maskY` is where the band opens, `signY` the origin of the sign. */
  play(isWon: boolean, maskY: number, signY: number): void {
    this.clear();
    const { rays, warmth, mask, win_strip, lose_strip, node_bg_root, ...effects } = this.ui;
    const side = isWon ? 'won' : 'lost';
    const strip = isWon ? win_strip : lose_strip;
    for (const node of [mask, strip, node_bg_root, isWon ? rays : warmth]) node.active = true;
    mask.y = maskY;
    node_bg_root.y = signY;
    strip.y = signY + WORDS_OFFSET[side] - maskY;
    mask.scaleY = 0;
    this.motions.run(tween(mask).delay(0.2).to(0.3, { scaleY: 1 }, { easing: 'OutQuad' }));
    if (isWon) this.playSign(effects.win_eff, effects.win_add_eff);
    else this.playSign(effects.lose_eff, effects.lose_add_eff);
    if (isWon) this.showRays(signY + LIGHT_OFFSET.won);
    else this.breathe(signY + LIGHT_OFFSET.lost);
  }

  stop(): void {
    this.motions.stop();
    for (const effect of [this.ui.win_eff, this.ui.lose_eff]) effect?.setCompleteListener(null);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.stop();
  }

  /** Plays the sign's animation once, then repeats the second one. Animations have the names of their files. */
  private playSign(sign: GameSpine, loop: GameSpine): void {
    sign.node.active = true;
    sign.playOnce(nameOf(sign.source), () => {
      loop.node.active = true;
      loop.play(nameOf(loop.source), true, true);
    });
  }

  private showRays(y: number): void {
    const { rays } = this.ui;
    rays.y = y;
    rays.opacity = 0;
    this.motions.run(tween(rays).delay(0.2).to(0.3, { opacity: RAYS_OPACITY }));
  }

  private breathe(y: number): void {
    const { warmth } = this.ui;
    warmth.y = y;
    warmth.opacity = 0;
    warmth.setScale(1);
    this.motions.run(tween(warmth).delay(0.4).to(0.4, { opacity: WARMTH_OPACITY }));
    const breath = tween(warmth).to(1.2, { scale: 1.06 }, { easing: 'InOutSine' });
    this.motions.run(breath.to(1.2, { scale: 1 }, { easing: 'InOutSine' }).repeatForever());
  }
}
