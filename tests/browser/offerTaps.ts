import type { Engine } from '#engine/Engine';
import type { Node } from '#engine/scene/Node';
import type { SocketMgr } from '#extension/socket/SocketMgr';
import type { BaseView } from '#framework/view/base/BaseView';
import type { UIMgr, ViewKey } from '#framework/view/UIMgr';
import type { CommonModule } from '#module/common/CommonModule';
import type { Clock } from '#runtime/Clock';

type View = BaseView<never>;

/** Taps through screens automatically. */
export interface Taps {
  /** Opens a screen and taps all its buttons, and those of the screens that open then. Returns the number of taps. */
  visit(screen: string): Promise<number>;
  /** Closes all screens above the main one, and shows the adventure. */
  goHome(): Promise<void>;
  /** Advances the clocks of page and server. */
  pass(ms: number): Promise<void>;
  /** Number of pending requests, including those to the recharge service. */
  waiting(): number;
}

interface Handle {
  engine: Engine;
  clock: Clock;
  UIMgr: typeof UIMgr;
  CommonModule: typeof CommonModule;
  SocketMgr: typeof SocketMgr;
  taps: Taps;
}
declare const game: Handle;
declare const screens: { open(name: string): Promise<boolean>; close(name: string): void };
declare const turnServer: (ms: number) => Promise<void>;

export interface TapRules {
  /** Screens that never open, as they lead out of the game. */
  readonly excluded: readonly string[];
  /** Feature of the main screen that `goHome` shows. */
  readonly home: number;
  /** Layers above the main screen. */
  readonly layers: readonly number[];
  /** How often equal buttons, such as those of a list, are tapped. */
  readonly equal: number;
}

/** Runs in the page: adds `game.taps`, and takes over the page's clock, which only advances with these taps. */
export function offerTaps({ excluded, home, layers, equal }: TapRules): void {
  /** Maximum number of screens that open from one another. */
  const MAX_DEPTH = 3;
  /** Maximum number of buttons on a small screen, such as a question. */
  const SMALL_SCREEN_BUTTONS = 6;
  const { engine, clock, UIMgr, CommonModule, SocketMgr } = game;
  const tapped = new Map<string, number>();
  clock.takeOver();
  const open = UIMgr.Ins.open.bind(UIMgr.Ins);
  UIMgr.Ins.open = (key: ViewKey, ...rest: [never]) => {
    if (!excluded.includes(typeof key === 'string' ? key : key.name)) open(key as string, ...rest);
  };

  /** Number of pending orders and payments. */
  let orders = 0;
  const { fetch } = globalThis;
  globalThis.fetch = async (address, init) => {
    if (!/[?&]action=/.test(String(address))) return fetch(address, init);
    orders++;
    return fetch(address, init).finally(() => orders--);
  };
  const waiting = () => SocketMgr.Ins.pendingCount + orders;
  /** Number of requests that will never get an answer. */
  let lost = 0;
  /** Waits for pending answers, but only briefly for those that got lost. */
  const answers = async () => {
    const end = performance.now() + 50;
    do await new Promise((resolve) => setTimeout(resolve));
    while (waiting() > lost && performance.now() < end);
    lost = waiting();
  };
  const pass = async (ms: number) => {
    for (let left = ms; left > 0; left -= 100) {
      await Promise.all([clock.advance(Math.min(left, 100)), turnServer(Math.min(left, 100))]);
      await answers();
    }
  };
  const until = async (isDone: () => boolean) => {
    for (let tries = 0; tries < 50 && !isDone(); tries++) await pass(100);
  };

  const buttonsOf = (node: Node): Node[] => {
    if (!node.active || !node.opacity) return [];
    const inner = node.children.flatMap(buttonsOf);
    return node.hasListener('touch-end') && !/close|cance?l/i.test(node.name) ? [node, ...inner] : inner;
  };
  const pathOf = (node: Node | undefined): string => (node ? `${pathOf(node.parent)}/${node.name}` : '');
  const tap = async (node: Node) => {
    const { width, height, anchorX, anchorY } = node;
    const at = node.toWorld({ x: width * (0.5 - anchorX), y: height * (0.5 - anchorY) });
    engine.touches.begin(1, at);
    await pass(50);
    engine.touches.end(1, at);
    await pass(200);
  };

  const nameOf = (view: View) => view.constructor.name;
  /** The top screens of all layers, except for the one that shows a reconnect, which can't be closed. */
  const onTop = () =>
    (layers.flatMap((layer) => UIMgr.Ins.getTopView(layer) ?? []) as View[]).filter(
      (view) => nameOf(view) !== 'NetRecontentView',
    );
  const tapAll = async (view: View, depth: number): Promise<number> => {
    // Small screens, such as questions, have another meaning each time, so their buttons are counted anew.
    const counts =
      depth && buttonsOf(view.root).length <= SMALL_SCREEN_BUTTONS ? new Map<string, number>() : tapped;
    const isNew = (button: Node) => (counts.get(pathOf(button)) ?? 0) < (counts === tapped ? equal : 1);
    let taps = 0;
    // Each tap may add buttons.
    for (let next = buttonsOf(view.root).find(isNew); next; next = buttonsOf(view.root).find(isNew)) {
      const path = pathOf(next);
      counts.set(path, (counts.get(path) ?? 0) + 1);
      const before = new Set(onTop());
      await tap(next);
      taps++;
      for (const other of onTop()) {
        if (before.has(other)) continue;
        if (depth < MAX_DEPTH) taps += await tapAll(other, depth + 1);
        UIMgr.Ins.close(nameOf(other), false);
      }
      if (!UIMgr.Ins.isOpen(nameOf(view))) break;
    }
    return taps;
  };

  const goHome = async () => {
    for (const view of onTop()) UIMgr.Ins.close(nameOf(view), false);
    CommonModule.Ins.switchMainState(home, true);
    await pass(100);
  };
  const visit = async (screen: string) => {
    let taps = 0;
    // A button may close its screen. The others are tapped after it has been opened again.
    for (let newTaps = 1; newTaps > 0; taps += newTaps) {
      let hasOpened = false;
      void screens.open(screen).then(() => {
        hasOpened = true;
      });
      await until(() => hasOpened);
      const view = UIMgr.Ins.getView(screen) as View | undefined;
      newTaps = view ? await tapAll(view, 0) : 0;
      screens.close(screen);
      await goHome();
    }
    return taps;
  };
  game.taps = { visit, pass, goHome, waiting };
}
