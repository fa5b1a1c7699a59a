import type { SeenNode } from '#core/stage/testHandle';
import type { Engine } from '#engine/Engine';
import type { Node } from '#engine/scene/Node';
import type { Clock } from '#framework/runtime/Clock';
import type { UIMgr } from '#framework/view/UIMgr';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import type { Player, SeenText } from './Player';

interface Stores {
  clock: Clock;
  answers(): Promise<void>;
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
  /** The page's clock, in milliseconds. */
  readonly now: number;
}

const PATIENCE = {
  /** Screens are left once nothing on them has asked for a tap for so many seconds. */
  looksAround: 2,
  /** What has been tapped so often is left alone for so many seconds: dots call again sooner than buttons. */
  dots: { tries: 8, rests: 300 },
  buttons: { tries: 3, rests: 600 },
  pots: { tries: 1, rests: 90 },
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
      async ([seconds, { looksAround, dots, buttons: presses, pots }]) => {
        const { clock, UIMgr, HangUpModule, engine, tried } = game;
        type Seen = SeenNode & { node: Node };
        const middleOf = ({ x, y, width, height }: SeenNode) => ({ x: x + width / 2, y: y + height / 2 });
        const middle = (path: string) => {
          const seen = game.see(path);
          return seen?.shown ? middleOf(seen) : undefined;
        };
        const holds = (box: SeenNode, { x, y }: { x: number; y: number }) =>
          x > box.x && y > box.y && x < box.x + box.width && y < box.y + box.height;
        const page: SeenNode = { x: 0, y: 0, width: innerWidth, height: innerHeight, shown: true, text: '' };
        /** Everything whose middle can be seen. Lists cut off what has been scrolled away. */
        const seenIn = (node: Node, window = page): Seen[] => {
          if (!node.active || !node.opacity) return [];
          const box = game.look(node);
          const inner = node.clips ? box : window;
          const children = node.children.flatMap((child) => seenIn(child, inner));
          return holds(window, middleOf(box)) ? [{ node, ...box }, ...children] : children;
        };
        type Reason = Move & { limit: { tries: number; rests: number } };
        const tapsOf = ({ why, limit }: Reason) => {
          const { time, taps } = tried.get(why) ?? { time: 0, taps: 0 };
          return clock.now() / 1000 - time > limit.rests ? 0 : taps;
        };
        /** What has been tapped least so far; what has led nowhere again and again is left alone for a while. */
        const choose = (reasons: Reason[]): Move | undefined => {
          const [best] = reasons.sort((a, b) => tapsOf(a) - tapsOf(b));
          if (!best || tapsOf(best) >= best.limit.tries) return undefined;
          tried.set(best.why, { time: clock.now() / 1000, taps: tapsOf(best) + 1 });
          return best;
        };
        const reason = (why: string, button: Seen, limit: Reason['limit']): Reason => {
          const { x, y } = middleOf(button);
          const name = `${why} ${button.node.name} ${Math.round(x)} ${Math.round(y)}`;
          return { why: name, isGuided: false, x, y, limit };
        };
        type Art = { source?: string; spriteBg?: { source: string } };
        /** What a screen asks for: what a red dot stands at, its gold or its green button. */
        const wanted = (root: Node): Move | undefined => {
          const nodes = seenIn(root);
          const arts = ({ node }: Seen) => node.components as unknown as Art[];
          const buttons = nodes.filter(({ node }) => node.hasListener('touch-end'));
          /** Dots stand on a corner of their button: the smaller and the nearer one it is. */
          const buttonAt = ({ x, y }: { x: number; y: number }) => {
            const away = (box: SeenNode) =>
              Math.max(0, box.x - x, x - box.x - box.width) + Math.max(0, box.y - y, y - box.y - box.height);
            const doubt = (box: SeenNode) => box.width * box.height * (1 + away(box) / 20);
            return buttons.filter((box) => away(box) < 14).sort((a, b) => doubt(a) - doubt(b))[0];
          };
          const dotted = nodes
            .filter((seen) => arts(seen).some(({ source }) => source && /kit\/dot|tishidi/.test(source)))
            .flatMap((dot) => buttonAt(middleOf(dot)) ?? [])
            .map((button) => reason('dot', button, dots));
          const coloured = (colour: RegExp) =>
            buttons
              .filter((seen) => arts(seen).some(({ spriteBg }) => spriteBg && colour.test(spriteBg.source)))
              .map((button) => reason('button', button, presses));
          return choose([...dotted, ...coloured(/gold|huangse|purple|zise/), ...coloured(/green|_lv|niulv/)]);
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
            for (const button of ['btn_close', 'closeBtn', 'close_btn', 'btn_sure', 'blueButton']) {
              const node = top.root.find(button);
              if (!node?.activeInHierarchy) continue;
              return { why: `${top.name}/${button}`, isGuided: false, ...middleOf(game.look(node)) };
            }
            return { why: top.name, isGuided: false, x: innerWidth / 2, y: innerHeight - 20 };
          }
          const dot = engine.root && wanted(engine.root);
          if (dot) return dot;
          // On the adventure it is the pot that fills.
          const pot = engine.root?.find('btn_offline_reward');
          const earnings = pot?.activeInHierarchy && reason('button', { node: pot, ...game.look(pot) }, pots);
          const claim = earnings && UIMgr.Ins.isOpen('HangUpView') && choose([earnings]);
          if (claim) return claim;
          // The way home from a screen of the menu, where nothing is left to do.
          const home = !UIMgr.Ins.isOpen('HangUpView') && middle('mainView/menu2701');
          return home ? { why: 'home', isGuided: false, ...home } : undefined;
        };
        let move: Move | undefined;
        for (let time = 0; time < seconds && !move; time += 0.1) {
          await clock.advance(100);
          await game.answers();
          move = ask(time < looksAround);
        }
        const texts = game.texts().map(({ text }) => text);
        return { stage: HangUpModule.Ins.challengeInfo?.sectionId ?? 0, move, texts, now: clock.now() };
      },
      [seconds, PATIENCE] as const,
    );
  }

  async tap({ x, y }: Move): Promise<void> {
    await this.player.page.mouse.click(x, y, { delay: 20 });
  }

  /** Nothing else asks for a tap: he does what the first lesson has taught him. */
  async chaseMonsters(): Promise<void> {
    const { width, height } = this.player.page.viewportSize() ?? { width: 0, height: 0 };
    for (let taps = 0; taps < 4; taps++) {
      await this.player.page.mouse.click(width / 2, height * 0.55);
      await this.player.run(() => game.clock.advance(700));
    }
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
