import { BaseComponent } from '#extension/components/BaseComponent';
import type { MODEL_QUALITY } from '#extension/game/GameSpine';
import { ROLE_ACTION } from './ROLE_ACTION';
import { RoleSpine } from './RoleSpine';

/** Data of figures from the hero tables. Injected by the heroes' feature. */
export const heroFigures = {
  /** Model path for the code of a hero or monster; empty if there is none. */
  modelOf: (_code: number): string => '',
  /** Plays a voice line of the figure with this code or, if that is 0, with this model path. */
  playVoice: (_code: number, _model: string): void => {},
};

/** Shows a hero or monster, standing idle. */
export class HeroDynamicModel extends BaseComponent {
  static settings: readonly string[] = ['model', 'shownCode'];
  static requires = () => RoleSpine;

  private shownCode = 0;

  /** The skeleton that shows the figure. */
  get spine(): RoleSpine {
    return this.node.getComponent(RoleSpine)!;
  }

  get code(): number {
    return this.shownCode;
  }
  set code(value: number) {
    this.model = value ? heroFigures.modelOf(value) : '';
    this.shownCode = value;
  }

  /** Model path of the figure. Set it instead of `code` for figures without one. */
  get model(): string {
    return this.spine.source;
  }
  set model(value: string) {
    this.shownCode = 0;
    this.spine.source = value;
    this.spine.play(ROLE_ACTION.DJ, true);
  }

  get qualityLevel(): MODEL_QUALITY {
    return this.spine.qualityLevel;
  }
  set qualityLevel(value: MODEL_QUALITY) {
    this.spine.qualityLevel = value;
  }

  playVoice(): void {
    heroFigures.playVoice(this.shownCode, this.model);
  }
}
