import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface CanyonStep {
  readonly wave: number;
  /** The next wave to fight. */
  readonly current: number;
}

/** Scale of the next wave. */
const NEXT_WAVE_SCALE = 1.3;

/** A wave on the way to the next boss. */
export class CanyonStepItem extends BaseItemRender<CanyonStep> {
  private readonly ui = this.parts({ step: GameSprite, stepNumber: Label, stepDone: Node });

  override dataChanged(): void {
    const { wave, current } = this.data;
    const { step, stepNumber, stepDone } = this.ui;
    const isNext = wave === current;
    step.source = isNext ? 'kit/round_gold' : 'kit/round';
    step.node.setScale(isNext ? NEXT_WAVE_SCALE : 1);
    stepDone.active = wave < current;
    stepNumber.string = wave < current ? '' : String(wave);
  }
}
