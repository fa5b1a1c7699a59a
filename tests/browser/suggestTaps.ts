import type { SeenNode } from '#core/stage/testHandle';
import type { Node } from '#engine/scene/Node';
import type { Clock } from '#runtime/Clock';

declare const game: { clock: Clock; look(node: Node): SeenNode; suggestions: TapSuggestions };

/** The next tap of a newcomer. */
export interface Move {
  /** The text beside the guide's finger, or the kind and place of the suggested button. */
  readonly why: string;
  readonly isGuided: boolean;
  readonly x: number;
  readonly y: number;
}

/** After a number of tries, a button isn't suggested for a number of seconds. */
interface Patience {
  readonly tries: number;
  readonly pause: number;
}

/** Suggests taps by the looks of a screen, where no guide explains it. */
export interface TapSuggestions {
  /** Suggests a button with a red dot, or a gold, purple or green one: the one that has been tapped least. */
  of(screen: Node): Move | undefined;
  ofButton(button: Node, patience: Patience): Move | undefined;
  /** To be called with the screen that shows a result, if any: the last taps helped, so they don't count as tries. */
  reward(screen: string | undefined): void;
}

/** Runs in the page, and adds `game.suggestions`. */
export function suggestTaps(): void {
  type Seen = SeenNode & { node: Node };
  type Spot = { x: number; y: number };
  type Candidate = Move & { patience: Patience };
  type Art = { source?: string; spriteBg?: { source: string }; grayEffect?: { enabled: boolean } };
  const dots: Patience = { tries: 8, pause: 300 };
  const buttons: Patience = { tries: 3, pause: 600 };
  /** Seconds from a tap to its result, which may follow after other screens. */
  const RESULT_DELAY = 10;
  const { clock, look } = game;
  /** The screen that shows a result at the moment. */
  let rewarding: string | undefined;
  const tried = new Map<string, { time: number; taps: number }>();
  const page: SeenNode = { x: 0, y: 0, width: innerWidth, height: innerHeight, shown: true, text: '' };

  const middleOf = ({ x, y, width, height }: SeenNode): Spot => ({ x: x + width / 2, y: y + height / 2 });
  /** Distance from a box to a point, horizontal and vertical parts added. */
  const distance = ({ x, y, width, height }: SeenNode, spot: Spot) =>
    Math.max(0, x - spot.x, spot.x - x - width) + Math.max(0, y - spot.y, spot.y - y - height);
  const artsOf = ({ node }: Seen) => node.components as unknown as Art[];

  /** All nodes whose centres are visible. Lists hide the rows that are scrolled away. */
  const seenIn = (node: Node, window = page): Seen[] => {
    if (!node.active || !node.opacity) return [];
    const box = look(node);
    const inner = node.clips ? box : window;
    const children = node.children.flatMap((child) => seenIn(child, inner));
    return distance(window, middleOf(box)) ? children : [{ node, ...box }, ...children];
  };

  const candidate = (why: string, button: Seen, patience: Patience): Candidate => {
    const { x, y } = middleOf(button);
    const name = `${why} ${button.node.name} ${Math.round(x)} ${Math.round(y)}`;
    return { why: name, isGuided: false, x, y, patience };
  };
  const tapsOf = ({ why, patience }: Candidate) => {
    const { time, taps } = tried.get(why) ?? { time: 0, taps: 0 };
    return clock.now() / 1000 - time > patience.pause ? 0 : taps;
  };
  const choose = (candidates: Candidate[]): Move | undefined => {
    const [best] = candidates.sort((a, b) => tapsOf(a) - tapsOf(b));
    if (!best || tapsOf(best) >= best.patience.tries) return undefined;
    tried.set(best.why, { time: clock.now() / 1000, taps: tapsOf(best) + 1 });
    return best;
  };

  game.suggestions = {
    of(screen) {
      const seen = seenIn(screen);
      const pressable = seen.filter(({ node }) => node.hasListener('touch-end'));
      /** The button to which a red dot belongs. Dots are at its upper right corner; small and near buttons win. */
      const buttonOf = (dot: Seen) => {
        const spot = middleOf(dot);
        const fromCorner = ({ x, y, width }: SeenNode) => Math.hypot(spot.x - x - width, spot.y - y);
        const penalty = (box: SeenNode) =>
          box.width * box.height * (1 + distance(box, spot) / 20 + fromCorner(box) / 100);
        const near = pressable.filter((box) => distance(box, spot) < 14);
        return near.sort((a, b) => penalty(a) - penalty(b)).slice(0, 1);
      };
      const coloured = (colour: RegExp) =>
        pressable.filter((box) =>
          artsOf(box).some(
            ({ spriteBg, grayEffect }) => spriteBg && !grayEffect?.enabled && colour.test(spriteBg.source),
          ),
        );
      const redDots = seen.filter((box) =>
        artsOf(box).some(({ source = '' }) => /kit\/dot|tishidi/.test(source)),
      );
      return choose([
        ...redDots.flatMap(buttonOf).map((button) => candidate('dot', button, dots)),
        ...[...coloured(/gold|huangse|purple|zise/), ...coloured(/green|_lv|niulv/)].map((button) =>
          candidate('button', button, buttons),
        ),
      ]);
    },
    ofButton: (node, patience) =>
      node.activeInHierarchy ? choose([candidate('button', { node, ...look(node) }, patience)]) : undefined,
    reward(screen) {
      const isNew = screen !== rewarding;
      rewarding = screen;
      if (!screen || !isNew) return;
      const since = clock.now() / 1000 - RESULT_DELAY;
      for (const [why, { time }] of tried) if (time > since) tried.delete(why);
    },
  };
}
