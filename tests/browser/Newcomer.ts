import type { SeenNode } from '#core/stage/testHandle';
import type { Engine } from '#engine/Engine';
import type { Node } from '#engine/scene/Node';
import type { UIMgr } from '#framework/view/UIMgr';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import type { Clock } from '#runtime/Clock';
import { type Move, offerWishes, type Wishes } from './offerWishes';
import type { Player, SeenText } from './Player';

interface Stores {
  clock: Clock;
  answers(): Promise<void>;
  UIMgr: typeof UIMgr;
  HangUpModule: typeof HangUpModule;
  setDrawing(isOn: boolean): void;
  engine: Engine;
  look(node: Node): SeenNode;
  see(path: string): SeenNode | undefined;
  texts(): SeenText[];
  wishes: Wishes;
}
declare const game: Stores;

/** What a newcomer sees when he looks up: where he is, what asks for a tap, and every text that shows. */
export interface Look {
  readonly stage: number;
  readonly move: Move | undefined;
  readonly texts: readonly string[];
  /** The page's clock, in milliseconds. */
  readonly now: number;
}

/** Screens are left once nothing on them has asked for a tap for so many seconds. */
const LOOKS_AROUND = 2;
/** So many looks in a row at the same thing mean that nothing goes on, unless a busy machine is still loading it. */
const STUCK = 240;
const LOADING = 30_000;

/**
 * Plays as somebody who reads nothing: taps what the finger or a red dot points at, goes on with stories, presses the
 * one big button of a screen or closes it. The page's clock is turned forward, and only what is looked at gets drawn.
 */
export class Newcomer {
  /** `follow` hears the page's clock: the server's has to go as quickly. */
  constructor(
    readonly player: Player,
    private readonly follow: (now: number) => void = () => {},
  ) {}

  async begin(): Promise<void> {
    await this.player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('LoginView'));
    await this.player.run(() => {
      game.clock.takeOver();
      game.setDrawing(false);
    });
    await this.player.run(offerWishes);
  }

  /**
   * Plays up to a stage; answers how many minutes that took. Whatever is new is told first, and tapped unless that answers
   * false.
   */
  async play(last: number, tell: (look: Look) => Promise<boolean> = async () => true): Promise<number> {
    let [before, same, start, since] = ['', 0, 0, 0];
    for (;;) {
      const look = await this.wait(3);
      const { stage, move, texts, now } = look;
      start ||= now;
      this.follow(now);
      if (stage > last) return (now - start) / 60_000;
      const next = `${stage} ${move?.why}`;
      same = next === before ? same + 1 : 0;
      if (!same) since = Date.now();
      if (same > STUCK && Date.now() - since > LOADING)
        throw new Error(`Stuck at "${next}": ${texts.join(' | ')}`);
      const goesOn = next === before || (await tell(look));
      before = next;
      if (!move) await this.chaseMonsters();
      else if (goesOn) await this.tap(move);
    }
  }

  /** Lets the game go on until something asks for a tap, or so many seconds have passed. */
  wait(seconds: number): Promise<Look> {
    return this.player.run(
      async ([seconds, LOOKS_AROUND]) => {
        /** Screens that show what a tap has brought. */
        const FRUIT = /Reward|Effect|Success|Get/;
        const { clock, UIMgr, HangUpModule, engine, wishes } = game;
        const middleOf = ({ x, y, width, height }: SeenNode) => ({ x: x + width / 2, y: y + height / 2 });
        const middle = (path: string) => {
          const seen = game.see(path);
          return seen?.shown ? middleOf(seen) : undefined;
        };
        const ask = (isPatient: boolean): Move | undefined => {
          const ring = middle('guide_view/node_guangquan');
          if (ring) return { why: game.see('guide_view/lb_tip1')?.text ?? '', isGuided: true, ...ring };
          const story = UIMgr.Ins.isOpen('StoryView') && middle('story_view/lb_content');
          if (story) return { why: 'story', isGuided: false, ...story };
          if (isPatient) return undefined;
          const tops = [5, 3, 2, 0].flatMap((layer) => UIMgr.Ins.getTopView(layer) ?? []);
          wishes.reward(tops.find(({ name }) => FRUIT.test(name))?.name);
          for (const top of tops) {
            // These let taps through.
            if (/^(Guide|CommonEffect)View$/.test(top.name)) continue;
            const wish = wishes.of(top.root);
            if (wish) return wish;
            for (const button of ['btn_close', 'closeBtn', 'close_btn', 'btn_sure', 'blueButton']) {
              const node = top.root.find(button);
              if (!node?.activeInHierarchy) continue;
              return { why: `${top.name}/${button}`, isGuided: false, ...middleOf(game.look(node)) };
            }
            return { why: top.name, isGuided: false, x: innerWidth / 2, y: innerHeight - 20 };
          }
          const { root } = engine;
          const wish = root && wishes.of(root);
          if (wish) return wish;
          // On the adventure it is the pot that fills.
          const pot = UIMgr.Ins.isOpen('HangUpView') && root?.find('btn_offline_reward');
          const earnings = pot && wishes.ofButton(pot, { tries: 1, rests: 90 });
          if (earnings) return earnings;
          // The way home from a screen of the menu, where nothing is left to do.
          const home = !UIMgr.Ins.isOpen('HangUpView') && middle('mainView/menu2701');
          return home ? { why: 'home', isGuided: false, ...home } : undefined;
        };
        let move: Move | undefined;
        for (let time = 0; time < seconds && !move; time += 0.1) {
          await clock.advance(100);
          await game.answers();
          move = ask(time < LOOKS_AROUND);
        }
        const texts = game.texts().map(({ text }) => text);
        return { stage: HangUpModule.Ins.challengeInfo?.sectionId ?? 0, move, texts, now: clock.now() };
      },
      [seconds, LOOKS_AROUND] as const,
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
