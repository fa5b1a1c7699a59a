import { tween } from '#engine/motion/Tween';
import { Graphics } from '#engine/render/Graphics';
import { Node } from '#engine/scene/Node';

const CLOSE_TIME = 0.4;
const STAY_TIME = 0.25;

/** Two banks of clouds that close over the screen and open again. */
export class CloudCurtain {
  constructor(private readonly parent: Node) {}

  cover(): Promise<void> {
    const { width, height } = this.parent;
    const banks = [-1, 1].map((side) => this.makeBank(side, width, height));
    return new Promise((resolve) => {
      for (const [index, bank] of banks.entries()) {
        const startX = bank.x;
        tween(bank)
          .to(CLOSE_TIME, { x: 0 }, { easing: 'OutCubic' })
          .call(() => {
            if (index === 0) resolve();
          })
          .delay(STAY_TIME)
          .to(CLOSE_TIME, { x: startX }, { easing: 'InCubic' })
          .call(() => bank.destroy())
          .start();
      }
    });
  }

  /** Half a screen of white with puffs along its inner edge. */
  private makeBank(side: number, width: number, height: number): Node {
    const bank = new Node('clouds');
    const shape = bank.addComponent(Graphics);
    const puff = 110;
    shape.fillColor = '#f4fbff';
    shape.rect(side < 0 ? -width / 2 - puff : 0, -height / 2, width / 2 + puff, height);
    for (let y = -height / 2; y <= height / 2; y += puff) shape.circle(side * -20, y, puff * 0.75);
    shape.fill();
    bank.x = side * (width / 2 + puff * 2);
    this.parent.addChild(bank);
    return bank;
  }
}
