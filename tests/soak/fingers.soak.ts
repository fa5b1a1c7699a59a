import { expect, it, vi } from 'vitest';
import { screens } from '#dev/screens';
import type { Point } from '#engine/math/geometry';
import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';
import { touches } from '../unit/module/common/view/stage';
import { newPlayers } from '../unit/module/wander/newPlayers';
import { contentNow, screenNow } from '../unit/module/wander/screen';
import { targets } from '../unit/module/wander/targets';
import { WholeGame } from '../unit/module/wander/WholeGame';
import { seededRandom } from '../unit/server/seededRandom';

/** Milliseconds for which a slow finger rests on a button, and the distance by which it slips meanwhile. */
const [REST, SLIP] = [350, 12];
/** Number of tries after which a difference between two kinds of taps is no chance. */
const TRIES = 3;

type Touch = (at: Point) => void | Promise<void>;

const seconds = () => clock.now() / 1000;

const tap: Touch = (at) => {
  touches.begin(1, at, seconds());
  touches.end(1, at, seconds());
};

const tapSlowly: Touch = async (at) => {
  const end = { x: at.x, y: at.y + SLIP };
  touches.begin(1, at, seconds());
  await clock.advance(REST);
  touches.move(1, end, seconds());
  touches.end(1, end, seconds());
};

/** Centres of everything that can be tapped, by name. */
function centres(): Map<string, Point> {
  const found = new Map<string, Point>();
  for (const { at, isList, name } of targets()) {
    const node = touches.ownerAt(at);
    // The tutorial's layer only flashes for a moment.
    if (!node || isList || node.name === 'guide_view') continue;
    const { width, height, anchorX, anchorY } = node;
    const centre = node.toWorld({ x: width * (0.5 - anchorX), y: height * (0.5 - anchorY) });
    if (height > 2 * SLIP && touches.ownerAt(centre) === node) found.set(name, centre);
  }
  return found;
}

it('everything that reacts to a perfect tap also reacts to a slow finger that slips', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'warn').mockReturnValue();
  const game = await WholeGame.open(Date.UTC(2026, 0, 15, 4), seededRandom(1), () => {});
  newPlayers.guest(game.testPlayer.player);
  await game.login();
  await game.pass(5);

  /** What a tap can change. Numbers are left out, as they also change by themselves. */
  const look = () => `${screenNow()} ${game.line.sent.length} ${contentNow().replace(/\d+/g, '')}`;
  const hasEffect = async (touch: Touch, at: Point) => {
    const before = look();
    await touch(at);
    await game.pass(0.4);
    return look() !== before;
  };
  const open = async (screen: string) => {
    for (const { name } of UIMgr.Ins.place.covers) UIMgr.Ins.close(name, false);
    await game.pass(0.4);
    void screens.open(screen);
    await game.pass(1);
  };
  /** Whether only perfect taps have an effect. Some screens also change by themselves, so one try isn't enough. */
  const needsPerfectTap = async (screen: string, name: string) => {
    for (let i = 0; i < TRIES; i++) {
      for (const touch of [tapSlowly, tap]) {
        await open(screen);
        const at = centres().get(name);
        if (!at || (await hasEffect(touch, at)) !== (touch === tap)) return false;
      }
    }
    return true;
  };

  const tapped = new Set<string>();
  const problems: string[] = [];
  for (const screen of screens.names()) {
    await open(screen);
    for (;;) {
      const next = [...centres()].find(([name]) => !tapped.has(name));
      if (!next) break;
      const [name, at] = next;
      tapped.add(name);
      if (!(await hasEffect(tapSlowly, at))) {
        if (!(await hasEffect(tap, at))) continue;
        if (await needsPerfectTap(screen, name)) problems.push(name);
      }
      await open(screen);
    }
  }
  expect(problems).toEqual([]);
  expect(tapped.size).toBeGreaterThan(1000);
});
