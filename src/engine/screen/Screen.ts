import { Rect } from '../math/geometry';

export enum ResolutionPolicy {
  /** The whole design width shows; the height follows the window. */
  FixedWidth = 1,
  /** The whole design height shows; the width follows the window. */
  FixedHeight = 2,
}

/** Maximum aspect ratio of a phone. Narrower windows show the design's full width, wider ones its full height. */
const MAX_PHONE_RATIO = 9 / 16;

/** Sizes of the window, of the design, and of the area that shows. */
export class Screen {
  /** Size of the window in device pixels. */
  readonly frameSize = { width: 720, height: 1280 };
  /** Size of the visible area in design units. */
  readonly canvasSize = { width: 720, height: 1280 };
  readonly design = { width: 720, height: 1280, policy: ResolutionPolicy.FixedWidth };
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

  setDesignResolution(width: number, height: number, policy: ResolutionPolicy): void {
    Object.assign(this.design, { width, height, policy });
    this.fit();
  }

  /** Chooses the policy that suits the window's proportions. Returns whether the window is wide. */
  suitWindow(width = this.design.width, height = this.design.height): boolean {
    this.setDesignResolution(
      width,
      height,
      this.isWide ? ResolutionPolicy.FixedHeight : ResolutionPolicy.FixedWidth,
    );
    return this.isWide;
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
    const byWidth = this.design.policy === ResolutionPolicy.FixedWidth;
    this.pixelRatio = byWidth ? width / this.design.width : height / this.design.height;
    this.canvasSize.width = byWidth ? this.design.width : width / this.pixelRatio;
    this.canvasSize.height = byWidth ? height / this.pixelRatio : this.design.height;
  }
}
