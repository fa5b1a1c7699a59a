import { vi } from 'vitest';
import { GameMgr } from '#core/manager/GameMgr';
import { TouchType } from '#engine/input/EventTouch';
import type { Point } from '#engine/math/geometry';
import type { Node } from '#engine/scene/Node';
import { TextComponent } from '#engine/text/TextComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { UIMgr } from '#framework/view/UIMgr';
import { FishingModule } from '#module/fishing/FishingModule';
import { Protocol } from '#proxy/define/Protocol';
import { clock } from '#runtime/Clock';
import { ErrorCode, Refusal } from '#server/ErrorCode';
import { DAY, untilNextDay } from '#server/game/days';
import type { Player } from '#server/game/Player';
import { differences } from '#tests/browser/stocks';
import { seededRandom } from '../../server/seededRandom';
import { root, touches } from '../common/view/stage';
import { WholeGame } from './WholeGame';

/** Number of taps after which the player returns to the main screen. */
const HOME_INTERVAL = 100;
/** Number of taps after which the player logs in anew. */
const LOGIN_INTERVAL = 300;
/** Most seconds for which the device then sleeps. Usually it is less than a day, and always another time of the day. */
const MAX_SLEEP_TIME = 21 * DAY;
/** Taps that do nothing count this many times, so that the player doesn't repeat them soon. */
const IDLE_WEIGHT = 4;
/** How often a list is scrolled before a tap, and the greatest distance. Lists are scrolled further down than up. */
const [SCROLL_CHANCE, SCROLL_DISTANCE] = [0.15, 1500];
/** How often a finger rests on a target instead of tapping it, and how often it drags it to another one. */
const [HOLD_CHANCE, DRAG_CHANCE] = [0.05, 0.05];
/** How a way to another place is weighed: by the place, with a bit for the step and for each earlier use. */
const [STEP_WEIGHT, USE_WEIGHT] = [0.5, 0.05];
/** Number of taps that a report lists. */
const REPORTED_TAPS = 12;

/** Refusals that the client can't prevent: what the player lacks, and what others or the clock have taken away. */
const EXPECTED = new Set([
  ErrorCode.NotEnough,
  ErrorCode.NotOpen,
  ErrorCode.NoStamina,
  ErrorCode.NoTriesToday,
  ErrorCode.GuildFull,
  ErrorCode.FriendsFull,
  ErrorCode.NameTaken,
  ErrorCode.CanGone,
  ErrorCode.PetGone,
]);

/** What no text should contain: missing values, unfilled places, and countdowns below zero. */
const BROKEN_TEXT = /undefined|NaN|null|Infinity|\[object|\{\d|-\d+[:：秒分时天]/;

/** Something that can be tapped. */
interface Target {
  at: Point;
  isButton: boolean;
  /** Its screen and name. */
  name: string;
  text: string;
  /** Paths of its pictures, which tell buttons without a text apart. */
  picture: string;
}

/**
 * A curious player, who taps what he has tapped least. Sometimes he taps twice, and sometimes an answer gets lost. The same
 * seed brings the same taps.
 */
export class Wanderer {
  /** Errors, refused requests that the client shouldn't have sent, and data that differ after the next login. */
  readonly problems: string[] = [];
  private readonly random: () => number;
  private readonly taps: string[] = [];
  /** Number of taps by the keys of the targets. */
  private readonly counts = new Map<string, number>();
  /** The least weight of what could be tapped at each place, or from there, when the player was last there. */
  private readonly weights = new Map<string, number>();
  /** The place to which a tap on a target led last, by the target's key. */
  private readonly ways = new Map<string, string>();
  /** Number of taps on buttons that did something, and of those that didn't, by the names of the buttons. */
  readonly effects = new Map<string, [some: number, none: number]>();
  /** Broken texts that have been reported. */
  private readonly readTexts = new Set<string>();
  private game!: WholeGame;

  constructor(private readonly seed: number) {
    this.random = seededRandom(seed);
  }

  /** Plays for a number of taps. `prepare` gives the player what he has at the start, and what he lacks after each sleep. */
  async play(taps: number, prepare: (player: Player) => void): Promise<void> {
    vi.spyOn(console, 'warn').mockReturnValue();
    vi.spyOn(console, 'error').mockImplementation((...values) => this.note(values.map(describe).join(' ')));
    // Each seed plays at other events.
    const start = Date.UTC(2026, 0, 5 + 10 * this.seed, 4);
    this.game = await WholeGame.open(start, seededRandom(this.seed), (line) => this.note(line));
    prepare(this.game.testPlayer.player);
    this.watchRefusals();
    await this.game.login();
    await this.game.pass(5);
    for (let i = 1; i <= taps; i++) {
      await this.tapSomething();
      if (i % HOME_INTERVAL === 0) await this.goHome();
      if (i % LOGIN_INTERVAL && i < taps) continue;
      await this.logInAnew();
      await this.game.sleep(MAX_SLEEP_TIME * this.random() ** 4);
      prepare(this.game.testPlayer.player);
      await this.game.reload();
    }
    this.game.close();
  }

  private async tapSomething(): Promise<void> {
    const { game, random } = this;
    let target = this.choose();
    if (!target) return game.pass(1);
    if (random() < SCROLL_CHANCE) {
      touches.wheel(target.at, SCROLL_DISTANCE * (random() - 0.3), SCROLL_DISTANCE * (random() - 0.3));
      await game.pass(0.2);
      target = this.choose() ?? target;
    }
    this.taps.push(`${target.name} "${target.text}"`);
    const place = placeOf(targets());
    const { length } = game.line.sent;
    const picture = pictureOf();
    if (random() < 0.03) this.loseAnswer();
    for (let times = random() < 0.2 ? 2 : 1; times > 0; times--) {
      await this.touch(target.at);
      await game.pass(0.2);
    }
    await game.pass(random() < 0.3 ? 3 : 0.4);
    const next = placeOf(targets());
    const isIdle = place === next && length === game.line.sent.length;
    this.ways.set(keysOf(target)[1], next);
    this.readScreen();
    if (target.isButton) {
      const effects = this.effects.get(target.name) ?? [0, 0];
      effects[isIdle && picture === pictureOf() ? 1 : 0]++;
      this.effects.set(target.name, effects);
    }
    for (const key of keysOf(target)) this.counts.set(key, this.countOf(key) + (isIdle ? IDLE_WEIGHT : 1));
    if (game.line.lost.length && random() < 0.3) await game.reload();
  }

  private async touch(at: Point): Promise<void> {
    const gesture = this.random();
    const seconds = () => clock.now() / 1000;
    touches.begin(1, at, seconds());
    if (gesture < HOLD_CHANCE) await this.game.pass(1);
    const others = gesture > 1 - DRAG_CHANCE ? targets() : [];
    const end = others[Math.floor(others.length * this.random())]?.at ?? at;
    for (const part of [0.1, 0.5, 1]) {
      touches.move(1, { x: at.x + part * (end.x - at.x), y: at.y + part * (end.y - at.y) }, seconds());
    }
    touches.end(1, end, seconds());
  }

  private readScreen(): void {
    for (const text of textsShown()) {
      if (!BROKEN_TEXT.test(text) || this.readTexts.has(text)) continue;
      this.readTexts.add(text);
      this.note(`Broken text: ${text}`);
    }
  }

  /** Prefers new buttons, those whose text is new, as in lists, and the ways to places that have some left. */
  private choose(): Target | undefined {
    const reachable = targets();
    const place = placeOf(reachable);
    const byWeight = reachable
      .map((target) => ({ target, weight: this.weigh(target, place) }))
      .sort((a, b) => a.weight - b.weight);
    this.weights.set(place, byWeight[0]?.weight ?? 0);
    return byWeight[0]?.target;
  }

  private weigh(target: Target, place: string): number {
    const [byName, byText] = keysOf(target).map((key) => this.countOf(key));
    // Some screens close only by a tap beside their buttons.
    const own = byName / 4 + byText + this.random() + (target.isButton ? 0 : 1);
    const next = this.ways.get(keysOf(target)[1]);
    if (next === undefined || next === place) return own;
    return (this.weights.get(next) ?? 0) + STEP_WEIGHT + USE_WEIGHT * own;
  }

  private countOf(key: string): number {
    return this.counts.get(key) ?? 0;
  }

  /** Lets the next answer to a request that changes something get lost. */
  private loseAnswer(): void {
    const { sent, fates } = this.game.line;
    const orders = sent.filter((name) => !/^(Get|Search|Ping)|Preview$/.test(name));
    const name = orders[Math.floor(this.random() * orders.length)];
    if (name) fates.set(name, this.random() < 0.5 ? 'unheard' : 'unanswered');
  }

  private async goHome(): Promise<void> {
    for (const { name } of UIMgr.Ins.place.covers) UIMgr.Ins.close(name, false);
    await this.game.pass(1);
  }

  /** Compares the client's data with those after a new login. */
  private async logInAnew(): Promise<void> {
    const { game } = this;
    // It would go on while the data are compared.
    FishingModule.Ins.hostFishing = false;
    // An answer lost from now on would bring its gains only with the new login.
    game.line.fates.clear();
    if (game.line.lost.length) await game.reload();
    // Midnight would change the data between the two looks at them.
    await game.pass(untilNextDay(game.testPlayer.player.world.now) < 60 ? 70 : 10);
    // Also leaves a battle, whose effects show only then.
    await this.goHome();
    // The new login brings everything that is due by now, such as a friend who has just accepted a request.
    await game.ping();
    const stocks = game.stocks();
    GameMgr.Ins.restart();
    // Enough to load everything. The world goes on meanwhile.
    await game.pass(1);
    for (const difference of differences(stocks, game.stocks())) this.note(difference);
  }

  private watchRefusals(): void {
    const { testPlayer } = this.game;
    const ask = testPlayer.ask.bind(testPlayer);
    testPlayer.ask = async (handlers, name, values) => {
      this.game.reached.add(`${Protocol.of(handlers.file).name}.${name}`);
      try {
        return await ask(handlers, name, values);
      } catch (error) {
        const refusal = error instanceof Refusal ? error : new Refusal(ErrorCode.Broken);
        if (!EXPECTED.has(refusal.code)) this.note(`${name} ${JSON.stringify(values)} ${describe(error)}`);
        throw refusal;
      }
    };
  }

  coverage() {
    return { reached: [...this.game.reached], effects: [...this.effects], all: this.game.all() };
  }

  private note(problem: string): void {
    const last = this.taps.slice(-REPORTED_TAPS).join(' > ');
    this.problems.push(`${problem}\n  Seed ${this.seed}, tap ${this.taps.length}: ${last}`);
  }
}

/** Name of the screen in front. */
function screenNow(): string {
  const { front, mainScreen } = UIMgr.Ins.place;
  return front?.name ?? mainScreen ?? '';
}

/** The screen with its kinds of buttons: its pages and open menus are places of their own. */
const placeOf = (reachable: readonly Target[]) =>
  [screenNow(), ...new Set(reachable.map(({ name }) => name))].sort().join();

/** What a finger can reach now. */
function targets(): Target[] {
  const found = new Map<Node, Target>();
  const visit = (node: Node) => {
    if (!node.active || !node.drawn) return;
    const { width, height, anchorX, anchorY } = node;
    const at = node.toWorld({ x: width * (0.5 - anchorX), y: height * (0.5 - anchorY) });
    const owner = node.hasListener(TouchType.TOUCH_END) && root?.holds(at) && touches.ownerAt(at);
    if (owner && !found.has(owner)) {
      const isButton = owner.getComponent(GameButton) !== undefined;
      found.set(owner, {
        at,
        isButton,
        name: `${screenNow()} ${owner.parent?.name}/${owner.name}`,
        text: textIn(owner),
        picture: pictureIn(owner),
      });
    }
    for (const child of node.children) visit(child);
  };
  if (root) visit(root);
  return [...found.values()];
}

function textsShown(): string[] {
  const texts = root?.getComponentsInChildren(TextComponent) ?? [];
  return texts.filter((text) => text.enabledInHierarchy).map((text) => text.string);
}

/** Changes with each node that appears or disappears, and with each text. */
function pictureOf(): string {
  const parts: string[] = [];
  const visit = (node: Node) => {
    if (!node.active || !node.drawn) return;
    parts.push(node.name);
    for (const child of node.children) visit(child);
  };
  if (root) visit(root);
  return parts.concat(textsShown()).join();
}

/** The beginning of what a node says. */
const textIn = (node: Node): string =>
  node
    .getComponentsInChildren(TextComponent)
    .filter((text) => text.enabledInHierarchy)
    .map((text) => text.string)
    .join(' ')
    .replace(/\s+/g, ' ')
    .slice(0, 30);

const pictureIn = (node: Node): string =>
  node
    .getComponentsInChildren(GameSprite)
    .filter((sprite) => sprite.enabledInHierarchy)
    .map((sprite) => sprite.source)
    .join(' ');

/** A target is counted by its name, and by what it shows. Numbers are left out, as they change. */
const keysOf = ({ name, text, picture }: Target) => [name, `${name} ${text.replace(/\d+/g, '')} ${picture}`];

const describe = (value: unknown) => (value instanceof Error ? (value.stack ?? '') : String(value));
