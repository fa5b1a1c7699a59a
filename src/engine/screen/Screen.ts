import { Rect } from '../math/geometry';

/** Maximum aspect ratio of a phone. Narrower windows show the design's full width, wider ones its full height. */
const MAX_PHONE_RATIO = 9 / 16;

/** Sizes of the window, of the design, and of the area that shows. */
export class Screen {
  /** Size of the window in device pixels. */
  readonly frameSize = { width: 720, height: 1280 };
  /** Size of the visible area in design units. */
  readonly canvasSize = { width: 720, height: 1280 };
  readonly design = { width: 720, height: 1280 };
  /** Device pixels per design unit. */
  pixelRatio = 1;
  /** Margins that notches and system bars take, in device pixels. */
  private insets = { top: 0, bottom: 0, left: 0, right: 0 };

  /** Whether the window is wider than a phone held upright. */
  get isWide(): boolean {
    return this.frameSize.width / this.frameSize.height > MAX_PHONE_RATIO;
  }

  setFrameSize(width: number, height: number, insets = this.insets): void {
    this.frameSize.width = Math.max(1, width);
    this.frameSize.height = Math.max(1, height);
    this.insets = insets;
    this.fit();
  }

  /** The area that no notch or system bar covers, in design units from the lower left. */
  get safeArea(): Rect {
    const { top, bottom, left, right } = this.insets;
    const { width, height } = this.canvasSize;
    const ratio = this.pixelRatio;
    return new Rect(
      left / ratio,
      bottom / ratio,
      width - (left + right) / ratio,
      height - (top + bottom) / ratio,
    );
  }

  private fit(): void {
    const { width, height } = this.frameSize;
    const { design, isWide } = this;
    this.pixelRatio = isWide ? height / design.height : width / design.width;
    this.canvasSize.width = isWide ? width / this.pixelRatio : design.width;
    this.canvasSize.height = isWide ? design.height : height / this.pixelRatio;
  }
}
