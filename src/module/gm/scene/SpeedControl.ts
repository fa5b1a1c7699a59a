import type { EditBox } from '#engine/text/edit/EditBox';
import type { Slider } from '#engine/ui/Slider';

/** How fast a scene plays, typed or pulled: whichever has changed last leads the other. */
export class SpeedControl {
  private applied = '';

  constructor(
    private readonly text: EditBox,
    private readonly slider: Slider,
    private readonly apply: (rate: number) => void,
  ) {}

  /** In each frame. Half a number that is still being typed counts for nothing. */
  update(): void {
    const { text, slider } = this;
    if (text.isEditing) return;
    if (text.string !== this.applied) {
      this.applied = text.string;
      const rate = Number(text.string);
      if (rate > 0) {
        slider.progress = Math.floor(50 * rate) / 100;
        this.apply(rate);
      }
    }
    const rate = Math.floor(200 * slider.progress) / 100;
    if (String(rate) === this.applied) return;
    this.applied = String(rate);
    text.string = this.applied;
    this.apply(rate);
  }
}
