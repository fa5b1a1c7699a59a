import type { SeenNode } from '#core/stage/testHandle';
import type { Node } from '#engine/scene/Node';
import type { Clock } from '#runtime/Clock';

declare const game: { clock: Clock; look(node: Node): SeenNode; wishes: Wishes };

/** What is to be tapped next, and why. */
export interface Move {
  /** The words beside the finger, or what else asks for the tap. */
  readonly why: string;
  readonly isGuided: boolean;
  readonly x: number;
  readonly y: number;
}

/** What has been tapped so often is left alone for so many seconds. */
interface Patience {
  readonly tries: number;
  readonly rests: number;
}

/** What asks for a tap by its looks, on a screen that nobody explains. */
export interface Wishes {
  /** What a red dot stands at, or a gold or green button: whatever has been tapped least. */
  of(screen: Node): Move | undefined;
  ofButton(button: Node, patience: Patience): Move | undefined;
  /** A screen shows that something has come of the last taps: what they were for keeps its appeal. */
  reward(screen: string | undefined): void;
}

/** Runs in the page, and adds `game.wishes`. */
export function offerWishes(): void {
  type Seen = SeenNode & { node: Node };
  type Spot = { x: number; y: number };
  type Reason = Move & { patience: Patience };
  type Art = { source?: string; spriteBg?: { source: string }; grayEffect?: { enabled: boolean } };
  // Dots call again sooner than buttons.
  const [dots, buttons]: Patience[] = [
    { tries: 8, rests: 300 },
    { tries: 3, rests: 600 },
  ];
  /** Seconds in which a tap leads to something, by way of other screens. */
  const LEADS = 10;
  const { clock, look } = game;
  /** The screen that has shown a reward last, while it is there. */
  let rewarding: string | undefined;
  const tried = new Map<string, { time: number; taps: number }>();
  const page: SeenNode = { x: 0, y: 0, width: innerWidth, height: innerHeight, shown: true, text: '' };

  const middleOf = ({ x, y, width, height }: SeenNode): Spot => ({ x: x + width / 2, y: y + height / 2 });
  const away = ({ x, y, width, height }: SeenNode, spot: Spot) =>
    Math.max(0, x - spot.x, spot.x - x - width) + Math.max(0, y - spot.y, spot.y - y - height);
  const artsOf = ({ node }: Seen) => node.components as unknown as Art[];

  /** Everything whose middle can be seen. Lists cut off what has been scrolled away. */
  const seenIn = (node: Node, window = page): Seen[] => {
    if (!node.active || !node.opacity) return [];
    const box = look(node);
    const inner = node.clips ? box : window;
    const children = node.children.flatMap((child) => seenIn(child, inner));
    return away(window, middleOf(box)) ? children : [{ node, ...box }, ...children];
  };

  const reason = (why: string, button: Seen, patience: Patience): Reason => {
    const { x, y } = middleOf(button);
    const name = `${why} ${button.node.name} ${Math.round(x)} ${Math.round(y)}`;
    return { why: name, isGuided: false, x, y, patience };
  };
  const tapsOf = ({ why, patience }: Reason) => {
    const { time, taps } = tried.get(why) ?? { time: 0, taps: 0 };
    return clock.now() / 1000 - time > patience.rests ? 0 : taps;
  };
  const choose = (reasons: Reason[]): Move | undefined => {
    const [best] = reasons.sort((a, b) => tapsOf(a) - tapsOf(b));
    if (!best || tapsOf(best) >= best.patience.tries) return undefined;
    tried.set(best.why, { time: clock.now() / 1000, taps: tapsOf(best) + 1 });
    return best;
  };

  game.wishes = {
    of(screen) {
      const seen = seenIn(screen);
      const pressable = seen.filter(({ node }) => node.hasListener('touch-end'));
      /** Dots stand on the upper right corner of their button: the smaller and the nearer one it is. */
      const dotted = (dot: Seen) => {
        const spot = middleOf(dot);
        const fromCorner = ({ x, y, width }: SeenNode) => Math.hypot(spot.x - x - width, spot.y - y);
        const doubt = (box: SeenNode) =>
          box.width * box.height * (1 + away(box, spot) / 20 + fromCorner(box) / 100);
        const near = pressable.filter((box) => away(box, spot) < 14);
        return near.sort((a, b) => doubt(a) - doubt(b)).slice(0, 1);
      };
      const coloured = (colour: RegExp) =>
        pressable.filter((box) =>
          artsOf(box).some(
            ({ spriteBg, grayEffect }) => spriteBg && !grayEffect?.enabled && colour.test(spriteBg.source),
          ),
        );
      const red = seen.filter((box) =>
        artsOf(box).some(({ source = '' }) => /kit\/dot|tishidi/.test(source)),
      );
      return choose([
        ...red.flatMap(dotted).map((button) => reason('dot', button, dots)),
        ...[...coloured(/gold|huangse|purple|zise/), ...coloured(/green|_lv|niulv/)].map((button) =>
          reason('button', button, buttons),
        ),
      ]);
    },
    ofButton: (node, patience) =>
      node.activeInHierarchy ? choose([reason('button', { node, ...look(node) }, patience)]) : undefined,
    reward(screen) {
      const isNew = screen !== rewarding;
      rewarding = screen;
      if (!screen || !isNew) return;
      const since = clock.now() / 1000 - LEADS;
      for (const [why, { time }] of tried) if (time > since) tried.delete(why);
    },
  };
}
