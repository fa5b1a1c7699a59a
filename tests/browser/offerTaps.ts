import type { Engine } from '#engine/Engine';
import type { Node } from '#engine/scene/Node';
import type { SocketMgr } from '#extension/socket/SocketMgr';
import type { BaseView } from '#framework/view/base/BaseView';
import type { UIMgr, ViewKey } from '#framework/view/UIMgr';
import type { CommonModule } from '#module/common/CommonModule';
import type { Clock } from '#runtime/Clock';

type View = BaseView<never>;

/** Taps through the screens. */
export interface Taps {
  /** Opens a screen and taps each of its buttons, and those of whatever opens then. Answers how often. */
  visit(screen: string): Promise<number>;
  /** Closes whatever covers the adventure. */
  goHome(): Promise<void>;
  /** Lets so many milliseconds pass, here and on the server. */
  pass(ms: number): Promise<void>;
  /** How many answers are still to come, also those of the recharge service. */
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
  /** Screens that lead out of the game: they never open. */
  readonly outside: readonly string[];
  /** The main screen to which he returns. */
  readonly home: number;
  /** Where screens may lie over it. */
  readonly layers: readonly number[];
  /** Equal buttons, as those of a list, are tapped so often. */
  readonly equal: number;
}

/** Runs in the page, and adds `game.taps`. From now on only its taps move the time. */
export function offerTaps({ outside, home, layers, equal }: TapRules): void {
  /** So far leads one screen to the next. */
  const DEPTH = 3;
  /** Buttons of a small screen. */
  const FEW = 6;
  const { engine, clock, UIMgr, CommonModule, SocketMgr } = game;
  const tapped = new Map<string, number>();
  clock.takeOver();
  const open = UIMgr.Ins.open.bind(UIMgr.Ins);
  UIMgr.Ins.open = (key: ViewKey, ...rest: [never]) => {
    if (!outside.includes(typeof key === 'string' ? key : key.name)) open(key as string, ...rest);
  };

  /** Orders and payments that are on their way. */
  let orders = 0;
  const { fetch } = globalThis;
  globalThis.fetch = async (address, init) => {
    if (!/[?&]action=/.test(String(address))) return fetch(address, init);
    orders++;
    return fetch(address, init).finally(() => orders--);
  };
  const waiting = () => SocketMgr.Ins.pendingCount + orders;
  /** Requests to which nobody will say anything. */
  let lost = 0;
  /** The time must not outrun the answers, nor wait long for those that never come. */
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
  /** But for the one that brings the line back, which nobody can close. */
  const onTop = () =>
    (layers.flatMap((layer) => UIMgr.Ins.getTopView(layer) ?? []) as View[]).filter(
      (view) => nameOf(view) !== 'NetRecontentView',
    );
  const tapAll = async (view: View, depth: number): Promise<number> => {
    // Small ones, such as questions, mean something else each time.
    const counts = depth && buttonsOf(view.root).length <= FEW ? new Map<string, number>() : tapped;
    const isNew = (button: Node) => (counts.get(pathOf(button)) ?? 0) < (counts === tapped ? equal : 1);
    let taps = 0;
    // Each tap may bring others.
    for (let next = buttonsOf(view.root).find(isNew); next; next = buttonsOf(view.root).find(isNew)) {
      const path = pathOf(next);
      counts.set(path, (counts.get(path) ?? 0) + 1);
      const before = new Set(onTop());
      await tap(next);
      taps++;
      for (const other of onTop()) {
        if (before.has(other)) continue;
        if (depth < DEPTH) taps += await tapAll(other, depth + 1);
        UIMgr.Ins.close(nameOf(other), false);
      }
      if (!UIMgr.Ins.isOpen(nameOf(view))) break;
    }
    return taps;
  };

  const goHome = async () => {
    for (const left of onTop()) UIMgr.Ins.close(nameOf(left), false);
    CommonModule.Ins.switchMainState(home, true);
    await pass(100);
  };
  const visit = async (screen: string) => {
    let taps = 0;
    // A button may close its screen: the others are tapped when it is there again.
    for (let more = 1; more > 0; taps += more) {
      let came = false;
      void screens.open(screen).then(() => {
        came = true;
      });
      await until(() => came);
      const view = UIMgr.Ins.getView(screen) as View | undefined;
      more = view ? await tapAll(view, 0) : 0;
      screens.close(screen);
      await goHome();
    }
    return taps;
  };
  game.taps = { visit, pass, goHome, waiting };
}
