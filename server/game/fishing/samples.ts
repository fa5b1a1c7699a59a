import { FishEquipLO, FishHandbookLO, FishingExpLO, FishingGroundLO, FishLO } from '#config/table/fishing';
import { TaskLO } from '#config/table/tasks';
import { FishingGear, GearAttr } from '#proxy/proto/FishingProto';
import { drawRefined } from '#rules/fishing/refining';
import { fishPrice } from '#rules/fishing/tank';
import { heroesChanged } from '../heroes/strength';
import type { Player } from '../Player';
import { type Angler, fishingOf, pieceOf, stepOf, valuesOf } from './angler';
import { type Cast, cast } from './casting';
import { hasPrice } from './decide';
import { breakThrough, canBreakThrough, countCatch } from './growth';
import { ordersOf } from './orders';
import { fishingPower } from './power';
import { moveIn } from './tank';

/** For testing: puts a fish on the hook. */
export function hook(player: Player, code: number, size = 0): void {
  const { world } = player;
  const angler = fishingOf(player);
  const [least = 0] = (FishLO.get(code)?.sizeRage ?? []) as readonly number[];
  angler.fish = {
    uuid: `f${world.now}_${Math.floor(world.random() * 1e9)}`,
    code,
    size: size || least,
    dt: world.now,
    isNewSize: false,
    isNewHandBook: !angler.history[code],
  };
}

/**
 * For tests: sets a player's state, such as `fishAt(host.served, { level: 5, exp: 200, power: 1 })`. To be called
 * before the client fetches it, or with a new login afterwards.
 */
export function fishAt(player: Player, { power, ...state }: Partial<Angler> & { power?: number }): Angler {
  if (power !== undefined) Object.assign(fishingPower.of(player), { count: power, since: player.world.now });
  return Object.assign(fishingOf(player), state);
}

/** For testing: simulates casts and upgrades the tackle. The breakthrough at level `top` is left to the player. */
export function fishSome(player: Player, casts: number, top = 0): void {
  const { world } = player;
  const angler = fishingOf(player);
  const random = () => world.random();
  for (let i = 0; i < casts; i++) {
    decide(angler);
    cast(angler, world.now, random);
    if (angler.level !== top && canBreakThrough(angler)) breakThrough(angler);
    for (const { id, unlockLevel } of FishingGroundLO.store.getValues()) {
      if (unlockLevel <= angler.level) angler.ground = id;
    }
  }
  decide(angler);
  for (const { code } of FishEquipLO.store.getValues()) {
    const piece = pieceOf(angler, code);
    while (piece.level < angler.level / 2 && stepOf(code, piece.level + 1)) piece.level++;
  }
  heroesChanged(player);
}

/** Level whose breakthrough is left to a player who starts with everything. */
const RICH_PLAYER_LEVEL = 25;

/** For trying the game out: a state after a few weeks of fishing, with something of each kind left to do. */
export function liveAtThePonds(player: Player): void {
  const angler = fishingOf(player);
  if (angler.level > 1) return;
  fishSome(player, 2500, RICH_PLAYER_LEVEL);
  const { world } = player;
  const random = () => world.random();
  angler.exp = FishingExpLO.get(angler.level)?.exp ?? 0;
  angler.tankLevel = 4;
  angler.chests = [1, 2];
  angler.active = FishHandbookLO.store
    .getValues()
    .filter(({ chapterId }) => chapterId <= 3)
    .map(({ code }) => code);
  const [done, begun] = ordersOf(angler, world.now, random);
  done.caught = TaskLO.get(done.code)?.target?.[0] ?? 0;
  begun.caught = 1;
  const refine = () => drawRefined(random).map(({ code }) => code);
  // Ready for its breakthrough.
  angler.gear[FishingGear.Rod] = { level: 10, hasRecord: true, refined: refine(), offered: refine() };
  heroesChanged(player);
}

function decide(angler: Angler): void {
  const { fish } = angler;
  if (!fish) return;
  countCatch(angler, fish);
  if (hasPrice(fish)) angler.coins += fishPrice(fish.code);
  else moveIn(angler, fish);
}

/** Details of a cast for testers. */
export function castFacts(angler: Angler, { code, costTime, result }: Cast): object {
  const values = valuesOf(angler);
  return {
    fishCode: code,
    costTime,
    fishingResult: result,
    size: angler.fish?.size ?? 0,
    luckValue: values[GearAttr.Lucky] ?? 0,
    strength: values[GearAttr.Strength] ?? 0,
    activity: 0,
    focus: values[GearAttr.Focus] ?? 0,
    reaction: 0,
    escapePercent: 0,
    escapeValue: 0,
  };
}
