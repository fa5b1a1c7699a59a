import type { EditBox } from '#engine/text/edit/EditBox';
import type { Slider } from '#engine/ui/Slider';

/** Speed of a test scene, set by a text box or a slider. A change of one updates the other. */
export class SpeedControl {
  private applied = '';

  constructor(
    private readonly text: EditBox,
    private readonly slider: Slider,
    private readonly apply: (rate: number) => void,
  ) {}

  /** To be called in each frame. Ignores the text while it is being typed. */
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
