import { expect, vi } from 'vitest';
import { screens } from '#dev/screens';
import type { Point } from '#engine/math/geometry';
import { EditBox } from '#engine/text/edit/EditBox';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';
import { touches } from '../../unit/module/common/view/stage';
import { newPlayers } from '../../unit/module/wander/newPlayers';
import { unseenPrice } from '../../unit/module/wander/prices';
import { contentNow, screenNow } from '../../unit/module/wander/screen';
import { type Target, targets } from '../../unit/module/wander/targets';
import { WholeGame } from '../../unit/module/wander/WholeGame';
import { seededRandom } from '../../unit/server/seededRandom';

/** Milliseconds for which a slow finger rests on a button, and the distance by which it slips meanwhile. */
const [REST, SLIP] = [350, 12];
/** Ids of the finger that taps, and of the thumb of the hand that holds the phone. */
const [FINGER, THUMB] = [1, 2];
/** The place at the screen's right edge where the thumb rests, from the screen's centre. */
const EDGE = { x: 355, y: -140 };
/** Seconds until the next tap of a player in a hurry. More than a double tap takes, whose second half is ignored. */
const HURRY = 0.4;
/** Seconds until an answer arrives: two quick taps and their effects come first. */
const DELAY = 1;
/** Number of tries after which a difference between two kinds of taps is no chance. */
const TRIES = 3;

type Touch = (at: Point) => void | Promise<void>;

const seconds = () => clock.now() / 1000;

const tap: Touch = (at) => {
  touches.begin(FINGER, at, seconds());
  touches.end(FINGER, at, seconds());
};

/** Taps slowly, while the thumb of the other hand has rested for a second. It stays there. */
const tapSlowly: Touch = async (at) => {
  const end = { x: at.x, y: at.y + SLIP };
  touches.begin(THUMB, EDGE, seconds() - 1);
  touches.begin(FINGER, at, seconds());
  await clock.advance(REST);
  touches.move(FINGER, end, seconds());
  touches.end(FINGER, end, seconds());
};

const liftThumb = () => touches.end(THUMB, EDGE, seconds());

/** Everything that can be tapped, at its centre. */
function buttons(): Target[] {
  return targets().flatMap((target) => {
    const node = touches.ownerAt(target.at);
    // The tutorial's layer only flashes for a moment.
    if (!node || target.isList || node.name === 'guide_view') return [];
    const { width, height, anchorX, anchorY } = node;
    const at = node.toWorld({ x: width * (0.5 - anchorX), y: height * (0.5 - anchorY) });
    return height > 2 * SLIP && touches.ownerAt(at) === node ? [{ ...target, at }] : [];
  });
}

const find = (name: string) => buttons().findLast((button) => button.name === name);

/** Requests that must not be sent twice, and whose answers are on their way. */
const pendingOrders = () =>
  SocketMgr.Ins.pending
    .filter(({ module, cmd }) => !SocketMgr.Ins.isRepeatable(module, cmd))
    .map(({ module, cmd, c2s }) => JSON.stringify([module, cmd, c2s]));

/**
 * Taps everything on every screen as people do: with a slow finger that slips, while a thumb rests on the screen's edge, and
 * two things in quick succession on a slow line. All must react as to perfect taps.
 */
export async function tapByHand(standing: keyof typeof newPlayers): Promise<void> {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'warn').mockReturnValue();
  const messages = vi.spyOn(PopMgr.prototype as unknown as { add(): void }, 'add');
  const game = await WholeGame.open(Date.UTC(2026, 0, 15, 4), seededRandom(1), () => {});
  const keyboard = vi.spyOn(EditBox, 'openField');
  const { line, testPlayer } = game;
  newPlayers[standing](testPlayer.player);
  await game.login();
  await game.pass(5);

  const tapped = new Set<string>();
  const problems = new Set<string>();
  /** What the player has seen since opening the screen. */
  let seen = '';
  const ask = testPlayer.ask.bind(testPlayer);
  testPlayer.ask = async (handlers, name, values) => {
    const reply = await ask(handlers, name, values);
    const price = unseenPrice(reply, seen);
    if (price) problems.add(`${name} costs ${price} diamonds, which no text has said`);
    return reply;
  };

  /** What a tap can change. */
  const look = (hasNumbers: boolean) => {
    const content = contentNow();
    seen += ` ${content}`;
    const counts = [line.sent.length, messages.mock.calls.length, keyboard.mock.calls.length];
    return [screenNow(), ...counts, hasNumbers ? content : content.replace(/\d+/g, '')].join();
  };
  /** Whether a touch changes something soon. Numbers are left out, as they also change by themselves. */
  const hasEffect = async (touch: Touch, at: Point) => {
    const before = look(false);
    await touch(at);
    await game.pass(HURRY);
    return look(false) !== before;
  };
  /** Whether a touch changes something in the same moment, in which nothing changes by itself. */
  const reactsTo = async (touch: () => unknown) => {
    const before = look(true);
    touch();
    await vi.dynamicImportSettled();
    await clock.advance(0);
    return look(true) !== before;
  };
  const settle = async () => {
    line.delay = 0;
    while (SocketMgr.Ins.pending.length) await game.pass(0.2);
    await game.pass(HURRY);
  };
  const open = async (screen: string) => {
    liftThumb();
    await settle();
    for (const { name } of UIMgr.Ins.place.covers) UIMgr.Ins.close(name, false);
    await game.pass(0.4);
    // Some screens need something that the player lacks.
    screens.open(screen).catch(() => {});
    await game.pass(1);
    line.delay = DELAY;
    seen = '';
  };

  /** Whether only perfect taps have an effect. Some screens also change by themselves, so one try isn't enough. */
  const needsPerfectTap = async (screen: string, name: string) => {
    for (let i = 0; i < TRIES; i++) {
      for (const touch of [tapSlowly, tap]) {
        await open(screen);
        const at = find(name)?.at;
        if (!at || (await hasEffect(touch, at)) !== (touch === tap)) return false;
      }
    }
    return true;
  };
  /** Taps something while the answer about something else is on its way. Returns what is wrong with the tap's effect. */
  const faultOf = async ({ at, key }: Target) => {
    const { length } = line.sent;
    if (await reactsTo(() => tap(at))) {
      const orders = pendingOrders();
      return new Set(orders).size < orders.length ? 'is carried out twice' : undefined;
    }
    if (await hasEffect(() => {}, at)) return undefined;
    await settle();
    // The tap may have waited for the answer.
    const late = line.sent.slice(length);
    const isSame = buttons().some((other) => other.key === key && other.at.x === at.x && other.at.y === at.y);
    if (!isSame || !(await reactsTo(() => tap(at))) || late.includes(line.sent.at(-1) ?? ''))
      return undefined;
    return 'does nothing before the answer, though it looks the same after it';
  };
  /** While the answer about a button is on its way, taps each other thing, beginning with those of the same kind. */
  const tapMore = async (screen: string, name: string) => {
    const partners = new Set<string>();
    while (pendingOrders().length) {
      const others = buttons().filter((other) => !partners.has(other.name));
      const partner = others.find((other) => other.name === name) ?? others[0];
      if (!partner) return;
      partners.add(partner.name);
      const request = line.orders.at(-1);
      const fault = await faultOf(partner);
      if (fault) problems.add(`${partner.name} ${fault}: ${name} (${request})`);
      await open(screen);
      const button = find(name);
      if (!button) return;
      await hasEffect(tap, button.at);
    }
  };

  for (const screen of screens.names()) {
    await open(screen);
    for (;;) {
      const button = buttons().findLast(({ name }) => !tapped.has(name));
      if (!button) break;
      const { name, at } = button;
      tapped.add(name);
      const hasReacted = await hasEffect(tapSlowly, at);
      if (await reactsTo(liftThumb))
        problems.add(`After a tap on ${name}, lifting the thumb changes something`);
      if (!hasReacted) {
        if (!(await hasEffect(tap, at))) continue;
        if (await needsPerfectTap(screen, name)) problems.add(`${name} needs a perfect tap`);
      }
      await tapMore(screen, name);
      await open(screen);
    }
  }
  expect([...problems]).toEqual([]);
  expect(tapped.size).toBeGreaterThan(1000);
}
