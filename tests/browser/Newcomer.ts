import type { SeenNode } from '#core/stage/testHandle';
import type { Engine } from '#engine/Engine';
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
  texts(): SeenText[];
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

/** Seconds. */
const LOOKS_AROUND = 2;

/**
 * Plays as somebody who reads nothing: taps what the finger points at, goes on with stories, presses the one big button
 * of a screen or closes it. The page's clock is turned forward, and only what is looked at gets drawn.
 */
export class Newcomer {
  constructor(readonly player: Player) {}

  async begin(): Promise<void> {
    await this.player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('LoginView'));
    await this.player.run(() => {
      game.clock.takeOver();
      game.setDrawing(false);
    });
  }

  /** Lets the game go on until something asks for a tap, or so many seconds have passed. */
  wait(seconds: number): Promise<Look> {
    return this.player.run(
      async ([seconds, LOOKS_AROUND]) => {
        const { clock, UIMgr, HangUpModule } = game;
        const middle = (path: string) => {
          const seen = game.see(path);
          return seen?.shown ? { x: seen.x + seen.width / 2, y: seen.y + seen.height / 2 } : undefined;
        };
        const ask = (): Move | undefined => {
          const ring = middle('guide_view/node_guangquan');
          if (ring) return { why: game.see('guide_view/lb_tip1')?.text ?? '', isGuided: true, ...ring };
          const story = UIMgr.Ins.isOpen('StoryView') && middle('story_view/lb_content');
          if (story) return { why: 'story', isGuided: false, ...story };
          for (const layer of [5, 3, 2, 0]) {
            const top = UIMgr.Ins.getTopView(layer);
            if (!top || top.name === 'GuideView') continue;
            for (const button of ['btn_sure', 'blueButton', 'btn_close', 'closeBtn', 'close_btn']) {
              const place = middle(`${top.root.name}/${button}`);
              if (place) return { why: `${top.name}/${button}`, isGuided: false, ...place };
            }
            return { why: top.name, isGuided: false, x: innerWidth / 2, y: innerHeight - 20 };
          }
          // The way home from a screen of the menu, where nothing is left to do.
          const home = !UIMgr.Ins.isOpen('HangUpView') && middle('mainView/menu2701');
          return home ? { why: 'home', isGuided: false, ...home } : undefined;
        };
        let move: Move | undefined;
        for (let time = 0; time < seconds && !move; time += 0.1) {
          await clock.advance(100);
          // Replies come from outside.
          await new Promise((resolve) => setTimeout(resolve));
          move = ask();
          // Screens are left once nothing on them has asked for a tap for a moment.
          if (move && !move.isGuided && move.why !== 'story' && time < LOOKS_AROUND) move = undefined;
        }
        const texts = game.texts().map(({ text }) => text);
        return { stage: HangUpModule.Ins.challengeInfo?.sectionId ?? 0, move, texts };
      },
      [seconds, LOOKS_AROUND] as const,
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
