import { BaseComponent } from '#extension/components/BaseComponent';
import type { MODEL_QUALITY } from '#extension/game/GameSpine';
import { ROLE_ACTION } from './ROLE_ACTION';
import { RoleSpine } from './RoleSpine';

/** What the hero tables know of a figure. The heroes' feature hands it in. */
export const heroFigures = {
  /** Model path of a hero or creep code; empty when there is none. */
  modelOf: (_code: number): string => '',
  /** Plays one of the lines of the figure with this code or, without one, of this model path. */
  playVoice: (_code: number, _model: string): void => {},
};

/** Shows a hero or creep, standing idle. */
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

  /** The same by model path. */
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
