import { PrefabEffectBase } from '#component/effect/PrefabEffectBase';
import { COLOR_2_FONT_COLOR } from '#core/constant/ClientEnum';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';

export interface DrawLightParam {
  /** Best quality among the rewards. */
  color: number;
  onEnd: () => void;
}

/** Fills the screen with light for a moment, while the reward screen opens behind it. */
export class DrawLight extends PrefabEffectBase<DrawLightParam> {
  private readonly ui = this.parts({ flash: Node, burst: Node, burstRays: Node });

  override playEffect({ color, onEnd }: DrawLightParam, done: () => void): void {
    const { flash, burst, burstRays } = this.ui;
    flash.color = COLOR_2_FONT_COLOR[color];
    burstRays.color = COLOR_2_FONT_COLOR[color];
    tween(burst).set({ scale: 0.5 }).to(0.6, { scale: 1.5 }).start();
    tween(this.node)
      .to(0.06, { opacity: 255 })
      .delay(0.1)
      .to(0.45, { opacity: 0 })
      .call(() => {
        onEnd();
        done();
      })
      .start();
  }
}
