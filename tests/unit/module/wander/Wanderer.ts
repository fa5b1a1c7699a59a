import { vi } from 'vitest';
import { UnlockLO } from '#config/table/guide';
import { GameMgr } from '#core/manager/GameMgr';
import type { Point } from '#engine/math/geometry';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { FishingModule } from '#module/fishing/FishingModule';
import { Protocol } from '#proxy/define/Protocol';
import { clock } from '#runtime/Clock';
import { ErrorCode, Refusal } from '#server/ErrorCode';
import { activities } from '#server/game/activities/activity';
import { DAY, untilNextDay } from '#server/game/days';
import type { Player } from '#server/game/Player';
import { differences } from '#tests/browser/stocks';
import { seededRandom } from '../../server/seededRandom';
import { touches } from '../common/view/stage';
import { passCountdown } from './countdowns';
import { changedDots, litDots, outdatedDots } from './dots';
import { findOldDialog } from './earlyDialogs';
import { unseenPrice } from './prices';
import { Report } from './Report';
import { paysTwice } from './repeats';
import { contentNow, textsIn } from './screen';
import { TapMemory } from './TapMemory';
import { placeOf, type Target, targets } from './targets';
import { WholeGame } from './WholeGame';

/** Maximum number of battles that wait for the end of another one. */
const MAX_BATTLES = 3;
/** Number of taps after which the player turns to something else. */
const CHANGE_INTERVAL = 40;
/** Number of taps after which the player logs in anew. */
const LOGIN_INTERVAL = 300;
/** Maximum seconds for which the device sleeps after a new login. Most sleeps are much shorter. */
const MAX_SLEEP_TIME = 21 * DAY;
/** Range of the distances by which lists are scrolled, most of it downwards. */
const SCROLL_DISTANCE = 1500;
/** Maximum seconds until a late answer arrives. */
const MAX_DELAY = 5;
/** Number of the last taps before which the player may have read a price. On a slow line, the order comes later. */
const REMEMBERED_TAPS = 10;

/** Probabilities of what happens with each tap. */
const chances = {
  doubleTap: 0.2,
  /** The finger rests on the target. */
  hold: 0.05,
  /** The finger moves to another target. */
  drag: 0.05,
  /** The player waits for what follows. */
  wait: 0.3,
  lateAnswer: 0.15,
  lostAnswer: 0.03,
  /** After a lost answer, the client connects anew. */
  reconnect: 0.3,
  /** The player stays until a countdown has ended. */
  countdown: 0.05,
};

/** Refusals that the client can't prevent: what the player lacks, and what others or the clock have taken away. */
const EXPECTED = new Set([
  ErrorCode.NotEnough,
  ErrorCode.NotOpen,
  ErrorCode.NoStamina,
  ErrorCode.NoTriesToday,
  ErrorCode.GuildFull,
  ErrorCode.FriendsFull,
  ErrorCode.HasGuild,
  ErrorCode.OpponentsChanged,
  ErrorCode.OrderComplete,
  ErrorCode.BossBeaten,
  ErrorCode.NameTaken,
  ErrorCode.CanGone,
  ErrorCode.CanReady,
  ErrorCode.PetGone,
  ErrorCode.SoldOut,
]);

/**
 * A curious player, who taps what has been tapped least. Some taps come twice, and sometimes an answer gets lost. The
 * same seed brings the same taps.
 */
export class Wanderer {
  readonly report: Report;
  private readonly random: () => number;
  private readonly memory: TapMemory;
  private game!: WholeGame;
  /**
   * Whether answers get lost. After each loss the client loads all data anew, which hides answers that it has handled
   * wrongly. So this changes with each login.
   */
  private isLineBad = false;
  /** Whether the player also tries what takes long: only in long plays, so that `npm test` stays quick. */
  private isThorough = false;
  /** What has opened the last dialog without an order. */
  private opener: Target | undefined;
  /** All texts on the screen before each of the last taps. */
  private readonly seenTexts: string[][] = [];

  constructor(private readonly seed: number) {
    this.report = new Report(seed);
    this.random = seededRandom(seed);
    this.memory = new TapMemory(this.random);
  }

  /**
   * Plays for a number of taps, and returns the screens and requests that weren't reached. `prepare` gives the player
   * the first possessions, and what is lacking after each sleep.
   */
  async play(taps: number, prepare: (player: Player) => void): Promise<ReadonlySet<string>> {
    this.isThorough = taps > LOGIN_INTERVAL;
    vi.spyOn(console, 'warn').mockReturnValue();
    vi.spyOn(console, 'error').mockImplementation((...values) =>
      this.report.add(values.map(textOf).join(' ')),
    );
    // Each seed plays at other events.
    const start = Date.UTC(2026, 0, 5 + 10 * this.seed, 4);
    this.game = await WholeGame.open(start, seededRandom(this.seed), (line) => this.report.add(line));
    prepare(this.game.testPlayer.player);
    this.watchAnswers();
    if (this.isThorough) {
      await this.game.loadFiles();
      this.refuseOrders();
    }
    await this.game.login();
    await this.game.pass(5);
    for (let i = 1; i <= taps; i++) {
      await this.tapSomething();
      if (i % CHANGE_INTERVAL === 0) {
        if (!this.isLineBad) await this.compare(() => this.reload());
        await this.change();
      }
      if (i % LOGIN_INTERVAL === 0 || i === taps) {
        await this.compare(() => this.logInAnew());
        await this.game.sleep(MAX_SLEEP_TIME * this.random() ** 4);
        prepare(this.game.testPlayer.player);
        await this.game.reload();
        this.isLineBad = !this.isLineBad;
      }
    }
    this.report.addIdleButtons();
    this.game.close();
    return this.game.unreached;
  }

  private async tapSomething(): Promise<void> {
    const { game, random, report } = this;
    const before = targets();
    const target = this.memory.choose(before);
    if (!target) return game.pass(1);
    report.addTap(target);
    const place = placeOf(before);
    const content = contentNow();
    const { length } = game.line.sent;
    const { length: orders } = game.line.orders;
    const { length: covers } = UIMgr.Ins.place.covers;
    this.seenTexts.unshift(textsIn());
    this.seenTexts.splice(REMEMBERED_TAPS);
    if (this.isLineBad && random() < chances.lostAnswer) this.loseAnswer();
    game.line.delay = random() < chances.lateAnswer ? MAX_DELAY * random() : 0;
    for (let times = random() < chances.doubleTap ? 2 : 1; times > 0; times--) {
      await this.touch(target);
      await game.pass(0.2);
    }
    await game.pass(random() < chances.wait ? 3 : 0.4);
    const after = targets();
    const isIdle = place === placeOf(after) && length === game.line.sent.length;
    this.memory.add(target, after, isIdle);
    report.addBrokenTexts();
    if (target.shrinks) report.addEffect(target, !isIdle || content !== contentNow());
    if (game.line.hasLostAnswer && random() < chances.reconnect) await game.reload();
    if (orders === game.line.orders.length && covers < UIMgr.Ins.place.covers.length) this.opener = target;
    if (this.isThorough) await this.lookCloser();
  }

  /** Looks for faults in dialogs that open before an answer, and in countdowns that end. */
  private async lookCloser(): Promise<void> {
    const { game, opener, random, report } = this;
    const socket = SocketMgr.Ins;
    const isOrdering = socket.pending.some(({ module, cmd }) => !socket.isQuestion(module, cmd));
    const difference = isOrdering && opener && (await findOldDialog(game, opener));
    if (difference) report.add(difference);
    // The new data would hide answers that the client has handled wrongly.
    if (this.isLineBad && random() < chances.countdown && (await passCountdown(game))) {
      report.addBrokenTexts();
      await game.reload();
    }
  }

  private async touch({ at, isList }: Target): Promise<void> {
    const distance = SCROLL_DISTANCE * (this.random() - 0.3);
    if (isList) return touches.wheel(at, distance, distance);
    const gesture = this.random();
    const seconds = () => clock.now() / 1000;
    touches.begin(1, at, seconds());
    if (gesture < chances.hold) await this.game.pass(1);
    const end = gesture > 1 - chances.drag ? this.randomPoint() : at;
    for (const part of [0.1, 0.5, 1]) {
      touches.move(1, { x: at.x + part * (end.x - at.x), y: at.y + part * (end.y - at.y) }, seconds());
    }
    touches.end(1, end, seconds());
  }

  /** The position of any target. */
  private randomPoint(): Point {
    const reachable = targets();
    return reachable[Math.floor(reachable.length * this.random())]?.at ?? { x: 0, y: 0 };
  }

  /** Chooses a request that changes something, and lets its next answer get lost. */
  private loseAnswer(): void {
    const { orders, fates } = this.game.line;
    const name = orders[Math.floor(this.random() * orders.length)];
    if (name) fates.set(name, this.random() < 0.5 ? 'unheard' : 'unanswered');
  }

  /** Opens a feature or an event, as the ways from tasks and news do: many are hard to find in long lists. */
  private async change(): Promise<void> {
    await this.goHome();
    const features = UnlockLO.store
      .getKeys()
      .filter((feature) => JumpMgr.Ins.leadsTo(feature) && UnlockMgr.Ins.checkPass(feature).allow)
      .map((feature) => ({ key: `Feature ${feature}`, open: () => JumpMgr.Ins.jumpTo(feature) }));
    const events = [...activities.keys()]
      .filter((code) => ActivityModule.Ins.isOpen(code))
      .map((code) => ({ key: `Event ${code}`, open: () => ActivityModule.Ins.openViewByCode(code) }));
    this.memory.pick([...features, ...events]).open();
    await this.game.pass(1);
  }

  private async goHome(): Promise<void> {
    // The end of a battle may begin the next one.
    for (let left = MAX_BATTLES; left >= 0; left--) {
      for (const { name } of UIMgr.Ins.place.covers) UIMgr.Ins.close(name, false);
      await this.game.pass(1);
      if (!UIMgr.Ins.place.covers.length) break;
    }
    for (const dot of outdatedDots()) this.report.add(dot);
  }

  /** Compares the client's data with those that it gets when it loads all of them anew. */
  private async compare(loadAnew: () => Promise<void>): Promise<void> {
    const { game } = this;
    // Fishing would go on while the data are compared.
    FishingModule.Ins.hostFishing = false;
    // An answer lost from now on would bring its gains only with the new data.
    game.line.fates.clear();
    game.line.delay = 0;
    // Answers that are still on their way may get lost, too.
    await game.pass(MAX_DELAY);
    if (game.line.hasLostAnswer) await game.reload();
    // Midnight would change the data between the two looks at them.
    await game.pass(untilNextDay(game.testPlayer.player.world.now) < 60 ? 70 : 10);
    for (const [gate, name] of game.gates) {
      if (!gate.asked.size) continue;
      this.report.add(`The gate of ${name} is still closed`);
      game.gates.delete(gate);
    }
    // Also leaves a battle, whose effects show only then.
    await this.goHome();
    // The new data include everything that is due by now, such as a friend who has just accepted a request.
    await game.ping();
    const stocks = game.stocks();
    const dots = litDots();
    await loadAnew();
    for (const difference of differences(stocks, game.stocks())) this.report.add(difference);
    for (const change of changedDots(dots, litDots())) this.report.add(change);
  }

  /** Loads all data again while the adventure rests, as it would win battles meanwhile. */
  private async reload(): Promise<void> {
    clock.pauseFrames(true);
    await this.game.reload();
    clock.pauseFrames(false);
  }

  private async logInAnew(): Promise<void> {
    GameMgr.Ins.restart();
    // Enough to load everything. The world goes on meanwhile.
    await this.game.pass(1);
  }

  /** Checks what the server answers. */
  private watchAnswers(): void {
    const { testPlayer, line } = this.game;
    const ask = testPlayer.ask.bind(testPlayer);
    testPlayer.ask = async (handlers, name, values) => {
      try {
        const reply = await ask(handlers, name, values);
        const price = unseenPrice(reply, [...textsIn(), ...this.seenTexts.flat()].join(' '));
        if (price) this.report.add(`${name} costs ${price} diamonds, which no text has said`);
        const repeat = () => ask(handlers, name, values) as Promise<object>;
        if (this.isThorough && (await paysTwice(testPlayer, reply as object, repeat))) {
          this.report.add(`${name} ${JSON.stringify(values)} gives its reward twice`);
        }
        return reply;
      } catch (error) {
        const refusal = error instanceof Refusal ? error : new Refusal(ErrorCode.Broken);
        // What a player orders before seeing the result of the last order may be impossible by then.
        if (!EXPECTED.has(refusal.code) && !line.isHasty) {
          this.report.add(`${name} ${JSON.stringify(values)} ${textOf(error)}`);
        }
        throw refusal;
      }
    };
  }

  /**
   * Lets the server refuse the first order of each kind, for no reason that the client knows. Whatever the client has
   * marked as done too early then differs from the new data.
   */
  private refuseOrders(): void {
    const refused = new Set<string>();
    SocketMgr.Ins.onSent.add(({ module, cmd }) => {
      const name = Protocol.find(module, cmd)?.name ?? '';
      if (this.isLineBad || refused.has(name) || SocketMgr.Ins.isRepeatable(module, cmd)) return;
      refused.add(name);
      this.game.line.fates.set(name, 'refused');
    });
  }
}

const textOf = (value: unknown) => (value instanceof Error ? (value.stack ?? '') : String(value));
