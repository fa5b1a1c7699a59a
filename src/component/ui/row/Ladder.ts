import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { UnequalProgressBar } from '#framework/view/widget/UnequalProgressBar';
import { RowState } from './RowState';

export interface LadderData {
  value: number;
  /** Text below the value. */
  caption?: string;
  /** The value that each chest needs, and its state. */
  steps: readonly { at: number; state: RowState }[];
  /** Called on a tap on any chest, also on one that isn't earned yet. */
  onTap?: (index: number) => void;
}

interface Step {
  button: GameButton;
  chest: GameSprite;
  glow: Node;
  dot: Node;
  tick: Node;
  number: Label;
}

const CHEST_SIZE = 64;
const READY_CHEST_SIZE = 80;
/** Opacity of open chests, and of values that aren't reached yet. */
const DIM_OPACITY = 150;

/** Chests along a progress bar, each above the value that it needs. */
export class Ladder extends BaseComponent {
  static settings: readonly string[] = ['count'];

  /** Number of chests in the prefab. */
  count = 0;
  private readonly ui = this.parts({
    ladderValue: Label,
    ladderCaption: Label,
    ladderBar: UnequalProgressBar,
  });
  private steps: Step[] = [];
  private shown: LadderData | undefined;

  get data(): LadderData | undefined {
    return this.shown;
  }
  set data(value: LadderData | undefined) {
    this.shown = value;
    this.draw();
  }

  override onLoad(): void {
    super.onLoad();
    this.steps = Array.from({ length: this.count }, (_, i) => this.takeStep(i));
    this.draw();
  }

  private takeStep(i: number): Step {
    const node = this.node.find(`ladderStep${i}`) as Node;
    const part = (name: string) => node.find(name) as Node;
    const button = node.getComponent(GameButton) as GameButton;
    this.onTap(button, () => this.shown?.onTap?.(i));
    return {
      button,
      chest: part('chest').getComponent(GameSprite) as GameSprite,
      glow: part('glow'),
      dot: part('dot'),
      tick: part('tick'),
      number: part('number').getComponent(Label) as Label,
    };
  }

  private draw(): void {
    const { shown, ui, steps } = this;
    if (!shown || !steps.length) return;
    ui.ladderValue.string = String(shown.value);
    ui.ladderCaption.string = shown.caption ?? '';
    ui.ladderBar.sections = shown.steps.map(({ at }) => at);
    ui.ladderBar.curValue = shown.value;
    for (const [i, step] of steps.entries()) {
      const { at = 0, state = RowState.Locked } = shown.steps[i] ?? {};
      const [isReady, isDone] = [state === RowState.Ready, state === RowState.Done];
      step.button.node.active = i < shown.steps.length;
      step.chest.source = isDone ? 'thing/chest_open' : 'thing/chest';
      const side = isReady ? READY_CHEST_SIZE : CHEST_SIZE;
      step.chest.node.setSize(side, side);
      step.chest.node.opacity = isDone ? DIM_OPACITY : 255;
      step.glow.active = step.dot.active = isReady;
      step.tick.active = isDone;
      step.number.string = String(at);
      step.number.node.opacity = isReady || isDone ? 255 : DIM_OPACITY;
    }
  }
}
