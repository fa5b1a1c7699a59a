import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface JarRecord {
  readonly pictures: readonly [whole: string, broken: string];
  readonly isBroken: boolean;
}

/** A jar with its mallet. While the mallet swings, new data don't change the jar: it breaks when it is hit. */
export class ActView340Item extends BaseItemRender<JarRecord> {
  private readonly ui = this.parts({ jar: GameSprite, mallet: Node });
  private isBeingHit = false;

  override dataChanged(): void {
    if (!this.isBeingHit) this.show(this.data.isBroken);
  }

  override onDisable(): void {
    super.onDisable();
    this.reset();
  }

  /** Swings the mallet. `onBroken` is called when the jar breaks, unless the screen has been closed. */
  hit(onBroken: () => void): void {
    const { jar, mallet } = this.ui;
    this.reset();
    this.isBeingHit = true;
    mallet.active = true;
    mallet.angle = -25;
    tween(mallet)
      .to(0.08, { angle: -50 }, { easing: 'OutQuad' })
      .to(0.1, { angle: 14 }, { easing: 'InQuad' })
      .call(() => {
        this.show(true);
        tween(jar.node).set({ scale: 1.25 }).to(0.12, { scale: 1 }).start();
        onBroken();
      })
      .delay(0.12)
      .call(() => this.reset())
      .start();
  }

  private reset(): void {
    const { jar, mallet } = this.ui;
    stopTweens(mallet);
    stopTweens(jar.node);
    mallet.active = false;
    jar.node.scale = 1;
    this.isBeingHit = false;
  }

  private show(isBroken: boolean): void {
    this.ui.jar.source = this.data.pictures[Number(isBroken)];
  }
}
