import { Container, type Texture, Ticker, WebGLRenderer } from 'pixi.js';
import { clock } from '#runtime/Clock';
import { Listener } from '#runtime/Listener';
import './effects/look/LookBatcherPipe';
import { TouchDispatcher } from './input/TouchDispatcher';
import type { Point } from './math/geometry';
import { openContext } from './render/openContext';
import './render/parts';
import { StatsOverlay } from './StatsOverlay';
import { frame, runFrame, settle } from './scene/frame';
import { Node } from './scene/Node';
import { Screen } from './screen/Screen';
import { drawing } from './skeleton/runtime';
import { setTextResolution } from './text/textResolution';

/** Colour behind the scene. */
const SKY = 0x8fd3f5;
/** Pixels scrolled for one line of a mouse wheel. */
const PIXELS_PER_LINE = 33;

export enum EngineEvent {
  /** The size of the window has changed. */
  Resize = 1,
  /** The drawing context was lost and has come back. */
  ContextRestored = 2,
}

/** Shows one scene, runs its frames and takes its touches. */
export class Engine extends Listener<Record<EngineEvent, []>> {
  readonly screen = new Screen();
  readonly root = new Node('Scene');
  readonly touches = new TouchDispatcher(() => this.root);
  /** Multiplies the time of frames, schedulers, tweens and skeletons, not that of host timers. */
  speed = 1;
  /** Number of frames drawn since the start. Frames without a change aren't drawn. */
  draws = 0;
  /** Milliseconds of script that the last frame took, drawing included. */
  scriptTime = 0;
  renderer: WebGLRenderer | undefined;
  private readonly stage = new Container();
  private stats: StatsOverlay | undefined;
  /** Pixels of the monitor for each pixel of the page, when the window was measured last. */
  private density = 1;

  constructor() {
    super();
    this.root.setAnchor(0, 0);
    this.root.setSize(this.screen.canvasSize.width, this.screen.canvasSize.height);
    this.stage.addChild(this.root.view);
    this.root.becomeRoot();
  }

  /** Whether the performance overlay is shown. */
  get displaysStats(): boolean {
    return this.stats !== undefined;
  }
  set displaysStats(value: boolean) {
    if (value === this.displaysStats || typeof document === 'undefined') return;
    this.stats?.close();
    this.stats = value ? new StatsOverlay(document.body) : undefined;
  }

  /** Opens the scene on a canvas that fills its parent. */
  async start(parent: HTMLElement): Promise<void> {
    const renderer = new WebGLRenderer();
    const { canvas, context } = openContext();
    await renderer.init({
      canvas,
      context,
      background: SKY,
      antialias: false,
      // The default extensions are for touches, which the engine handles itself, and for screen readers.
      skipExtensionImports: true,
      width: 1,
      height: 1,
      resolution: 1,
      preserveDrawingBuffer: false,
    });
    // The library's own loop would wake the display sixty times a second.
    Ticker.system.autoStart = false;
    Ticker.system.stop();
    this.renderer = renderer;
    drawing.renderer = renderer;
    canvas.style.cssText = 'display:block;width:100%;height:100%;touch-action:none;outline:none';
    parent.appendChild(canvas);
    canvas.addEventListener('webglcontextrestored', () => {
      // Bindings to the old context are gone; without this reset some textures stay black.
      renderer.resetState();
      frame.dirty = true;
      this.dispatchEvent(EngineEvent.ContextRestored);
    });
    this.listenToFingers(canvas);
    this.measure(parent);
    new ResizeObserver(() => this.measure(parent)).observe(parent);
    clock.onFrame((dt) => {
      // A window that moves to another monitor keeps its size on the page, so the observer doesn't call.
      if (window.devicePixelRatio !== this.density) this.measure(parent);
      this.tick(dt);
    });
    clock.start();
  }

  /** Runs one frame: the logic, then the drawing if anything has changed. */
  tick(dt: number): void {
    const begin = performance.now();
    const { draws } = this;
    runFrame(dt * this.speed);
    this.draw();
    this.scriptTime = performance.now() - begin;
    this.stats?.count(this.scriptTime, this.draws !== draws);
  }

  draw(): void {
    if (!frame.dirty || !this.renderer) return;
    frame.dirty = false;
    this.draws++;
    Ticker.system.update();
    this.renderer.render(this.stage);
  }

  /** Uploads a texture to the graphics card ahead of its first use, which then needn't wait for the upload. */
  upload({ source }: Texture): void {
    this.renderer?.texture.initSource(source);
  }

  /** Frees all textures on the graphics card. Those that are drawn again are uploaded again by themselves. */
  forgetPictures(): void {
    if (!this.renderer) return;
    const { gc } = this.renderer;
    const maxUnusedTime = gc.maxUnusedTime;
    gc.maxUnusedTime = -1;
    gc.run();
    gc.maxUnusedTime = maxUnusedTime;
  }

  /** Adapts the scene to the window's size. Hosts without a page call it themselves. */
  resize(width: number, height: number, insets?: Parameters<Screen['setFrameSize']>[2]): void {
    this.screen.setFrameSize(width, height, insets);
    this.applyScreen();
    settle();
    this.dispatchEvent(EngineEvent.Resize);
    settle();
    // The new size has emptied the canvas, which would stay black until the next frame.
    this.draw();
  }

  /** Fits the scene and the canvas to the screen, and draws them anew. */
  applyScreen(): void {
    const { canvasSize, frameSize, pixelRatio } = this.screen;
    this.root.setSize(canvasSize.width, canvasSize.height);
    this.stage.scale.set(pixelRatio);
    this.stage.y = frameSize.height;
    setTextResolution(pixelRatio);
    this.renderer?.resize(frameSize.width, frameSize.height, 1);
    frame.dirty = true;
  }

  private measure(parent: HTMLElement): void {
    this.density = window.devicePixelRatio;
    const ratio = Math.min(this.density || 1, 3);
    const { clientWidth, clientHeight } = parent;
    if (!clientWidth || !clientHeight) return;
    const style = getComputedStyle(document.documentElement);
    const inset = (side: string) => Number.parseFloat(style.getPropertyValue(`--safe-${side}`)) * ratio || 0;
    this.resize(Math.round(clientWidth * ratio), Math.round(clientHeight * ratio), {
      top: inset('top'),
      bottom: inset('bottom'),
      left: inset('left'),
      right: inset('right'),
    });
  }

  private listenToFingers(canvas: HTMLCanvasElement): void {
    const { touches } = this;
    const positionOf = (event: MouseEvent): Point => {
      const box = canvas.getBoundingClientRect();
      const { width, height } = this.screen.canvasSize;
      return {
        x: ((event.clientX - box.left) / box.width) * width,
        y: (1 - (event.clientY - box.top) / box.height) * height,
      };
    };
    const forward = (step: 'begin' | 'move' | 'end' | 'cancel') => (event: PointerEvent) =>
      touches[step](event.pointerId, positionOf(event), event.timeStamp / 1000);
    const begin = forward('begin');
    canvas.addEventListener('pointerdown', (event) => {
      if (event.button > 0) return;
      // A touch that begins on the canvas stays with it, also beyond its edge.
      canvas.setPointerCapture?.(event.pointerId);
      begin(event);
    });
    canvas.addEventListener('pointermove', forward('move'));
    canvas.addEventListener('pointerup', forward('end'));
    canvas.addEventListener('pointercancel', forward('cancel'));
    const wheel = (event: WheelEvent) => {
      // The browser zooms the page, also with a pinch on a trackpad.
      if (event.ctrlKey) return;
      // Some browsers count in lines instead of pixels.
      const unit = event.deltaMode === WheelEvent.DOM_DELTA_LINE ? PIXELS_PER_LINE : 1;
      const scale = (unit * this.screen.canvasSize.height) / canvas.clientHeight;
      touches.wheel(positionOf(event), event.deltaX * scale, event.deltaY * scale);
    };
    canvas.addEventListener('wheel', wheel, { passive: true });
    canvas.addEventListener('contextmenu', (event) => event.preventDefault());
  }
}

export const engine = new Engine();
