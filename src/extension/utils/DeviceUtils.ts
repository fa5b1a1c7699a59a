import { engine } from '#engine/Engine';
import { device, Platform } from '#engine/host/Device';
import { page } from '#engine/host/page';
import { single } from '#runtime/single';

const DESIGN_WIDTH = 720;
const DESIGN_HEIGHT = 1280;

/** Information about the device, for layouts and host adapters. */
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

  /** Cached heights of the system's bars: later changes of the window don't count. */
  private topHeight: number | undefined;
  private bottomHeight: number | undefined;

  get IsNative(): boolean {
    return device.platform === Platform.Native;
  }

  /** The same as `IsNative`, despite its name. */
  get IsHtml5(): boolean {
    return this.IsNative;
  }

  /** Whether this is a phone or tablet, but not its browser. */
  get IsMobile(): boolean {
    return device.isMobile && device.platform !== Platform.MobileBrowser;
  }

  get IsPC(): boolean {
    return !device.isMobile;
  }

  /** Whether the game runs in a mini-game host. */
  get IsXyx(): boolean {
    return device.platform === Platform.MiniGame;
  }

  getOs(): string {
    return device.osName;
  }

  getBrowser(): string {
    return device.browserType;
  }

  /** Width of the window in device pixels. */
  curWidth(): number {
    return engine.screen.frameSize.width;
  }

  curHeight(): number {
    return engine.screen.frameSize.height;
  }

  /** Height of the window relative to the design, at most 1. */
  additionScale(): number {
    return Math.min(this.curHeight() / DESIGN_HEIGHT, 1);
  }

  additionWidth(): number {
    return this.curWidth() * (1 - this.additionScale());
  }

  /** Height of the system's bar at the top, unless a page parameter overrides it. */
  get statusBarHeight(): number {
    this.topHeight ??= numberFrom(page.urlKV?.statusBarHeight) ?? this.statusBarHeight02;
    return this.topHeight;
  }

  /** Current height of the system's bar at the top, without page parameter and cache. */
  get statusBarHeight02(): number {
    const { canvasSize, safeArea } = engine.screen;
    const height = (DESIGN_WIDTH / canvasSize.width) * canvasSize.height;
    return Math.max(height - safeArea.y - safeArea.height, 0);
  }

  get xyxBarHeight(): number {
    return 80;
  }

  /** Height of the system's bar at the bottom, unless a page parameter overrides it. */
  get statusBottomHeight(): number {
    this.bottomHeight ??= numberFrom(page.urlKV?.statusBottomHeight) ?? Math.max(engine.screen.safeArea.y, 0);
    return this.bottomHeight;
  }
}

/** Converts a page parameter, which may be a string. */
function numberFrom(height: number | string | undefined): number | undefined {
  return height === undefined || height === null ? undefined : Number(height);
}
