import type { Request } from 'playwright-core';
import type { SeenNode } from '#core/stage/testHandle';
import type { Engine } from '#engine/Engine';
import type { Node } from '#engine/scene/Node';
import type { UIMgr } from '#framework/view/UIMgr';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import type { Clock } from '#runtime/Clock';
import { TO_NOON } from './noon';
import type { Player, SeenText } from './Player';
import { type Move, suggestTaps, type TapSuggestions } from './suggestTaps';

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
  suggestions: TapSuggestions;
}
declare const game: Stores;

/** What a newcomer sees: the stage, the tap that the screen suggests, and all visible texts. */
export interface Look {
  readonly stage: number;
  readonly move: Move | undefined;
  readonly texts: readonly string[];
  /** The page's clock, moved to the servers' time of day, in milliseconds. */
  readonly now: number;
}

/** Seconds without a suggestion after which the newcomer leaves a screen. */
const LEAVE_DELAY = 2;
/** Maximum number of looks that find the same suggestion. After more, and `LOADING_TIME`, the newcomer is stuck. */
const MAX_EQUAL_LOOKS = 240;
/** Milliseconds that a busy machine may take to load a screen. */
const LOADING_TIME = 30_000;
/** Milliseconds after which the page has loaded everything, as one file may ask for the next one. */
const LOADING_PAUSE = 50;

/**
 * Plays like a newcomer who reads nothing: taps where the guide's finger or a red dot points, continues stories, and
 * presses a screen's main button or closes it. It advances the page's clock itself, and draws only for pictures.
 */
export class Newcomer {
  private readonly loading = new Set<Request>();
  /** When the page last requested or received a file. */
  private lastLoad = 0;

  /** `follow` is called with the page's time, so that the server's clock can keep up. */
  constructor(
    readonly player: Player,
    private readonly follow: (now: number) => void = () => {},
  ) {
    const note = (request: Request, isLoading: boolean) => {
      this.lastLoad = Date.now();
      if (isLoading) this.loading.add(request);
      else this.loading.delete(request);
    };
    player.page.on('request', (request) => note(request, true));
    player.page.on('requestfinished', (request) => note(request, false));
    player.page.on('requestfailed', (request) => note(request, false));
  }

  /** Takes over the page's clock. To be called after each load of the page. */
  async begin(): Promise<void> {
    await this.player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('LoginView'));
    await this.player.run(() => {
      game.clock.takeOver();
      game.setDrawing(false);
    });
    await this.player.run(suggestTaps);
  }

  /**
   * Plays until a stage is passed, and returns the minutes that it took. `tell` is called with each new suggestion;
   * if it returns false, the suggestion isn't tapped this time.
   */
  async play(last: number, tell: (look: Look) => Promise<boolean> = async () => true): Promise<number> {
    let [before, equalLooks, start, since] = ['', 0, 0, 0];
    for (;;) {
      const look = await this.wait(3);
      const { stage, move, texts, now } = look;
      start ||= now;
      this.follow(now);
      if (stage > last) return (now - start) / 60_000;
      const next = `${stage} ${move?.why}`;
      equalLooks = next === before ? equalLooks + 1 : 0;
      if (!equalLooks) since = Date.now();
      if (equalLooks > MAX_EQUAL_LOOKS && Date.now() - since > LOADING_TIME)
        throw new Error(`The newcomer is stuck at "${next}": ${texts.join(' | ')}`);
      const goesOn = next === before || (await tell(look));
      before = next;
      if (!move) await this.chaseMonsters();
      else if (goesOn) await this.tap(move);
    }
  }

  /** Lets the game run until it suggests a tap, for `seconds` at most. */
  async wait(seconds: number): Promise<Look> {
    await this.finishLoading();
    return this.player.run(
      async ([seconds, leaveDelay, toNoon]) => {
        /** Screens that show the result of a tap. */
        const RESULTS = /Reward|Effect|Success|Get/;
        const { clock, UIMgr, HangUpModule, engine, suggestions } = game;
        const middleOf = ({ x, y, width, height }: SeenNode) => ({ x: x + width / 2, y: y + height / 2 });
        const middle = (path: string) => {
          const seen = game.see(path);
          return seen?.shown ? middleOf(seen) : undefined;
        };
        const nextMove = (isPatient: boolean): Move | undefined => {
          const ring = middle('guide_view/node_guangquan');
          if (ring) return { why: game.see('guide_view/lb_tip1')?.text ?? '', isGuided: true, ...ring };
          const story = UIMgr.Ins.isOpen('StoryView') && middle('story_view/lb_content');
          if (story) return { why: 'story', isGuided: false, ...story };
          if (isPatient) return undefined;
          const tops = [5, 3, 2, 0].flatMap((layer) => UIMgr.Ins.getTopView(layer) ?? []);
          suggestions.reward(tops.find(({ name }) => RESULTS.test(name))?.name);
          for (const top of tops) {
            // These screens let taps through.
            if (/^(Guide|CommonEffect)View$/.test(top.name)) continue;
            const suggested = suggestions.of(top.root);
            if (suggested) return suggested;
            for (const button of ['btn_close', 'closeBtn', 'close_btn', 'btn_sure', 'blueButton']) {
              const node = top.root.find(button);
              if (!node?.activeInHierarchy) continue;
              return { why: `${top.name}/${button}`, isGuided: false, ...middleOf(game.look(node)) };
            }
            return { why: top.name, isGuided: false, x: innerWidth / 2, y: innerHeight - 20 };
          }
          const { root } = engine;
          const suggested = root && suggestions.of(root);
          if (suggested) return suggested;
          // The pot on the adventure's screen collects idle earnings.
          const pot = UIMgr.Ins.isOpen('HangUpView') && root?.find('btn_offline_reward');
          const earnings = pot && suggestions.ofButton(pot, { tries: 1, pause: 90 });
          if (earnings) return earnings;
          // On another screen of the bottom menu, nothing is left to do: go back to the adventure.
          const home = !UIMgr.Ins.isOpen('HangUpView') && middle('mainView/menu2701');
          return home ? { why: 'home', isGuided: false, ...home } : undefined;
        };
        let move: Move | undefined;
        for (let time = 0; time < seconds && !move; time += 0.1) {
          await clock.advance(100);
          await game.answers();
          move = nextMove(time < leaveDelay);
        }
        const texts = game.texts().map(({ text }) => text);
        return {
          stage: HangUpModule.Ins.challengeInfo?.sectionId ?? 0,
          move,
          texts,
          now: clock.now() + toNoon,
        };
      },
      [seconds, LEAVE_DELAY, TO_NOON] as const,
    );
  }

  /**
   * Waits until the page has loaded its files. The game gives up what hasn't loaded after some seconds, such as a story,
   * and here they pass in a moment.
   */
  private async finishLoading(): Promise<void> {
    while (this.loading.size || Date.now() - this.lastLoad < LOADING_PAUSE)
      await this.player.page.waitForTimeout(LOADING_PAUSE / 5);
  }

  async tap({ x, y }: Move): Promise<void> {
    await this.player.page.mouse.click(x, y, { delay: 20 });
  }

  /** Taps on the monsters, as the first lesson teaches. For times when nothing else suggests a tap. */
  async chaseMonsters(): Promise<void> {
    const { width, height } = this.player.page.viewportSize() ?? { width: 0, height: 0 };
    for (let taps = 0; taps < 4; taps++) {
      await this.player.page.mouse.click(width / 2, height * 0.55);
      await this.player.run(() => game.clock.advance(700));
    }
  }

  /** Saves a picture of the page after its animations have ended. */
  async savePicture(name: string): Promise<void> {
    await this.player.run(async () => {
      await game.clock.advance(1200);
      game.setDrawing(true);
      game.engine.draw();
    });
    await this.player.savePicture(name);
    await this.player.run(() => game.setDrawing(false));
  }
}
