import type { SeenNode } from '#core/stage/testHandle';
import type { Engine } from '#engine/Engine';
import type { Node } from '#engine/scene/Node';
import type { Clock } from '#framework/runtime/Clock';
import type { UIMgr } from '#framework/view/UIMgr';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import type { Player, SeenText } from './Player';

interface Stores {
  clock: Clock;
  UIMgr: typeof UIMgr;
  HangUpModule: typeof HangUpModule;
  setDrawing(isOn: boolean): void;
  engine: Engine;
  see(path: string): SeenNode | undefined;
  look(node: Node): SeenNode;
  texts(): SeenText[];
  /** When each thing was last tried, and how often in a row. */
  tried: Map<string, { time: number; taps: number }>;
}
declare const game: Stores;

/** What is to be tapped next, and why. */
export interface Move {
  /** The words beside the finger, or what else asks for the tap. */
  readonly why: string;
  readonly isGuided: boolean;
  readonly x: number;
  readonly y: number;
}

/** What a newcomer sees when he looks up: where he is, what asks for a tap, and every text that shows. */
export interface Look {
  readonly stage: number;
  readonly move: Move | undefined;
  readonly texts: readonly string[];
}

const PATIENCE = {
  /** Screens are left once nothing on them has asked for a tap for so many seconds. */
  looksAround: 2,
  /** What has been tapped so often is left alone for so many seconds. */
  tries: 8,
  rests: 60,
};

/**
 * Plays as somebody who reads nothing: taps what the finger or a red dot points at, goes on with stories, presses the
 * one big button of a screen or closes it. The page's clock is turned forward, and only what is looked at gets drawn.
 */
export class Newcomer {
  constructor(readonly player: Player) {}

  async begin(): Promise<void> {
    await this.player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('LoginView'));
    await this.player.run(() => {
      game.tried = new Map();
      game.clock.takeOver();
      game.setDrawing(false);
    });
  }

  /** Lets the game go on until something asks for a tap, or so many seconds have passed. */
  wait(seconds: number): Promise<Look> {
    return this.player.run(
      async ([seconds, { looksAround, tries, rests }]) => {
        const { clock, UIMgr, HangUpModule, engine, tried } = game;
        const middleOf = ({ x, y, width, height }: SeenNode) => ({ x: x + width / 2, y: y + height / 2 });
        const middle = (path: string) => {
          const seen = game.see(path);
          return seen?.shown ? middleOf(seen) : undefined;
        };
        const shown = (from: Node, found: Node[] = []): Node[] => {
          if (!from.active || !from.opacity) return found;
          found.push(from);
          for (const child of from.children) shown(child, found);
          return found;
        };
        const isOnPage = (x: number, y: number) => x > 0 && y > 0 && x < innerWidth && y < innerHeight;
        /** What has led nowhere a few times is left alone for a while. */
        const tryTo = (why: string, { x, y }: { x: number; y: number }): Move | undefined => {
          const name = `${why} ${Math.round(x)} ${Math.round(y)}`;
          const now = clock.now() / 1000;
          const last = tried.get(name) ?? { time: now, taps: 0 };
          if (now - last.time > rests) last.taps = 0;
          if (last.taps >= tries) return undefined;
          tried.set(name, { time: now, taps: last.taps + 1 });
          return { why: name, isGuided: false, x, y };
        };
        type Art = { source?: string; spriteBg?: { source: string } };
        /** What a screen asks for: the smallest button that a red dot stands at, or else its gold or green button. */
        const wanted = (root: Node): Move | undefined => {
          const nodes = shown(root);
          const arts = (node: Node) => node.components as unknown as Art[];
          const buttons = nodes
            .filter((node) => node.hasListener('touch-end'))
            .map((node) => ({ node, ...game.look(node) }))
            .sort((a, b) => a.width * a.height - b.width * b.height);
          /** Dots stand on a corner of their button: the smaller and the nearer one it is. */
          const buttonAt = (x: number, y: number) => {
            const away = (box: SeenNode) =>
              Math.max(0, box.x - x, x - box.x - box.width) + Math.max(0, box.y - y, y - box.y - box.height);
            const doubt = (box: SeenNode) => box.width * box.height * (1 + away(box) / 20);
            return buttons.filter((box) => away(box) < 14).sort((a, b) => doubt(a) - doubt(b))[0];
          };
          for (const node of nodes) {
            if (!arts(node).some(({ source }) => source && /kit\/dot|tishidi/.test(source))) continue;
            const { x, y } = middleOf(game.look(node));
            const button = isOnPage(x, y) && buttonAt(x, y);
            const move = button && tryTo(`dot at ${button.node.name}`, middleOf(button));
            if (move) return move;
          }
          for (const colour of [/gold|huangse|purple|zise/, /green|_lv|niulv/]) {
            for (const { node, ...box } of buttons.toReversed()) {
              if (!arts(node).some(({ spriteBg }) => spriteBg && colour.test(spriteBg.source))) continue;
              const place = middleOf(box);
              const move = isOnPage(place.x, place.y) && tryTo(`button ${node.name}`, place);
              if (move) return move;
            }
          }
          return undefined;
        };
        const ask = (isPatient: boolean): Move | undefined => {
          const ring = middle('guide_view/node_guangquan');
          if (ring) return { why: game.see('guide_view/lb_tip1')?.text ?? '', isGuided: true, ...ring };
          const story = UIMgr.Ins.isOpen('StoryView') && middle('story_view/lb_content');
          if (story) return { why: 'story', isGuided: false, ...story };
          if (isPatient) return undefined;
          for (const layer of [5, 3, 2, 0]) {
            const top = UIMgr.Ins.getTopView(layer);
            if (!top || top.name === 'GuideView') continue;
            const dot = wanted(top.root);
            if (dot) return dot;
            for (const button of ['btn_sure', 'blueButton', 'btn_close', 'closeBtn', 'close_btn']) {
              const place = middle(`${top.root.name}/${button}`);
              if (place) return { why: `${top.name}/${button}`, isGuided: false, ...place };
            }
            return { why: top.name, isGuided: false, x: innerWidth / 2, y: innerHeight - 20 };
          }
          const dot = engine.root && wanted(engine.root);
          if (dot) return dot;
          // The way home from a screen of the menu, where nothing is left to do.
          const home = !UIMgr.Ins.isOpen('HangUpView') && middle('mainView/menu2701');
          return home ? { why: 'home', isGuided: false, ...home } : undefined;
        };
        let move: Move | undefined;
        for (let time = 0; time < seconds && !move; time += 0.1) {
          await clock.advance(100);
          // Replies come from outside.
          await new Promise((resolve) => setTimeout(resolve));
          move = ask(time < looksAround);
        }
        const texts = game.texts().map(({ text }) => text);
        return { stage: HangUpModule.Ins.challengeInfo?.sectionId ?? 0, move, texts };
      },
      [seconds, PATIENCE] as const,
    );
  }

  async tap({ x, y }: Move): Promise<void> {
    await this.player.page.mouse.click(x, y, { delay: 20 });
  }

  /** A picture of what shows, once it has come to rest. */
  async keep(name: string): Promise<void> {
    await this.player.run(async () => {
      await game.clock.advance(1200);
      game.setDrawing(true);
      game.engine.draw();
    });
    await this.player.keep(name);
    await this.player.run(() => game.setDrawing(false));
  }
}
