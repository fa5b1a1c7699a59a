import { FishLO } from '#config/table/fishing';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';

/** Animation speed of a fish on the hook, relative to a swimming one. */
const STRUGGLE_SPEED = 3;

/** The animated model of a fish. */
export class FishModelComponent extends BaseComponent {
  static requires = () => GameSpine;
  static settings: readonly string[] = ['code'];

  code = 0;

  get spine(): GameSpine {
    return this.getComponent(GameSpine) as GameSpine;
  }

  get data(): number {
    return this.code;
  }
  /** Code of the fish to show; 0 shows none. */
  set data(code: number) {
    if (code === this.code) return;
    this.code = code;
    const row = FishLO.get(code);
    this.spine.source = row ? `${ResPathUtils.getModelPath(row.model)}/${row.model}` : '';
    if (row) this.spine.play('daiji', true);
  }

  reset(): void {
    this.swimm();
    this.data = 0;
  }

  struggle(): void {
    this.spine.timeScale = STRUGGLE_SPEED;
  }

  swimm(): void {
    this.spine.timeScale = 1;
  }
}
