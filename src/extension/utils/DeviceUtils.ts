import { engine } from '#engine/Engine';
import { device, Platform } from '#engine/host/Device';
import { page } from '#engine/host/page';
import { single } from '#runtime/single';

const DESIGN_WIDTH = 720;
const DESIGN_HEIGHT = 1280;

/** What layouts and host adapters ask about the device. */
export class DeviceUtils {
  static get Ins(): DeviceUtils {
    return single(DeviceUtils);
  }

  static get IsXyx(): boolean {
    return DeviceUtils.Ins.IsXyx;
  }

  static get IsMobile(): boolean {
    return DeviceUtils.Ins.IsMobile;
  }

  /** Held from the first reading on, whatever becomes of the window. */
  private topHeight: number | undefined;
  private bottomHeight: number | undefined;

  get IsNative(): boolean {
    return device.platform === Platform.Native;
  }

  /** In spite of its name the same as `IsNative`. */
  get IsHtml5(): boolean {
    return this.IsNative;
  }

  /** A phone or tablet, but not its browser. */
  get IsMobile(): boolean {
    return device.isMobile && device.platform !== Platform.MobileBrowser;
  }

  get IsPC(): boolean {
    return !device.isMobile;
  }

  /** A runtime for mini-games. */
  get IsXyx(): boolean {
    return device.platform === Platform.MiniGame;
  }

  getOs(): string {
    return device.osName;
  }

  getBrowser(): string {
    return device.browserType;
  }

  /** Of the window, in device pixels. */
  curWidth(): number {
    return engine.screen.frameSize.width;
  }

  curHeight(): number {
    return engine.screen.frameSize.height;
  }

  /** Below 1 for windows that are shorter than the design. */
  additionScale(): number {
    return Math.min(this.curHeight() / DESIGN_HEIGHT, 1);
  }

  additionWidth(): number {
    return this.curWidth() * (1 - this.additionScale());
  }

  /** Height of the strip at the top that the system takes, unless the page dictates another. */
  get statusBarHeight(): number {
    this.topHeight ??= given(page.urlKV?.statusBarHeight) ?? this.statusBarHeight02;
    return this.topHeight;
  }

  /** The same as the window now has it. */
  get statusBarHeight02(): number {
    const { canvasSize, safeArea } = engine.screen;
    const height = (DESIGN_WIDTH / canvasSize.width) * canvasSize.height;
    return Math.max(height - safeArea.y - safeArea.height, 0);
  }

  get xyxBarHeight(): number {
    return 80;
  }

  /** The same at the bottom. */
  get statusBottomHeight(): number {
    this.bottomHeight ??= given(page.urlKV?.statusBottomHeight) ?? Math.max(engine.screen.safeArea.y, 0);
    return this.bottomHeight;
  }
}

/** Page parameters may be texts. */
function given(height: number | string | undefined): number | undefined {
  return height === undefined || height === null ? undefined : Number(height);
}
