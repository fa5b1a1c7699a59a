import { MagicalLO } from '#config/table/magicals';
import { EntityType } from '#proxy/proto/CommonProto';
import { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import {
  canFeed,
  canRaiseStar,
  Engraving,
  engravedBy,
  engravingOf,
  type Food,
  feed,
  MAX_FOOD_KINDS,
  MIN_STAR_COLOR,
  placeRow,
  starOf,
  topLevel,
} from '#rules/growth/magicals';
import { demand } from '../../ErrorCode';
import { type Amount, sums, take } from '../entities';
import { sparePieces } from '../heroes/numberedTeams';
import type { Player } from '../Player';
import {
  artifactChanged,
  artifacts,
  consume,
  foodOf,
  isInit,
  MAGICAL,
  type OwnArtifact,
  type Portion,
  type Stack,
  untrain,
} from './magicals';
import { reformRefund, undoReform } from './reformMagicals';

type Thing = Stack | OwnArtifact;

const numOf = (thing: Thing) => ('uuid' in thing ? 1 : thing.num);
const asFood = (thing: Thing): Food =>
  'uuid' in thing ? { ...thing, isInit: isInit(thing) } : { code: thing.code, isInit: true };

/** Finds the material for training an artifact. Refused if it includes the artifact itself or one that a hero wears. */
function mealOf(
  player: Player,
  artifact: OwnArtifact,
  portions: Iterable<Portion>,
  suits: (code: number, food: Food) => boolean,
): Thing[] {
  const food = foodOf(player, portions);
  const isSpare = sparePieces(player);
  demand(food.length && food.length <= MAX_FOOD_KINDS);
  for (const thing of food) {
    demand(thing !== artifact && suits(artifact.code, asFood(thing)));
    demand(!('uuid' in thing) || isSpare(thing));
  }
  return food;
}

/** Consumes material, and notes it for a rebirth. */
function eat(player: Player, artifact: OwnArtifact, food: readonly Thing[]): SClientCost_GameDef_S2C {
  const cost = new SClientCost_GameDef_S2C();
  cost.magicals.addAll(consume(player, food));
  artifact.eaten.push(...food);
  return cost;
}

export function feedArtifact(player: Player, uuid: string, portions: Iterable<Portion>) {
  const artifact = artifacts.of(player, uuid);
  demand(artifact.level < topLevel(artifact.code));
  const food = mealOf(player, artifact, portions, canFeed);
  const gained = food.reduce(
    (sum, thing) => sum + numOf(thing) * (MagicalLO.get(thing.code)?.decomposeExp ?? 0),
    0,
  );
  const clientCost = eat(player, artifact, food);
  const { level, exp } = feed(artifact, gained);
  Object.assign(artifact, { level, exp });
  return { clientCost, magicalList: [artifactChanged(player, artifact)] };
}

const isFine = ({ code }: OwnArtifact) => (MagicalLO.get(code)?.color ?? 0) >= MIN_STAR_COLOR;

/** Raises one line by a star. No line can be two stars ahead of another. */
export function raiseLine(player: Player, uuid: string, place: number, portions: Iterable<Portion>) {
  const artifact = artifacts.of(player, uuid);
  const { lines } = artifact;
  const line = lines[place - 1];
  demand(line && isFine(artifact) && line.level <= starOf(lines));
  const next = placeRow(place, line.level + 1);
  demand(next);
  const food = mealOf(player, artifact, portions, canRaiseStar);
  demand(food.reduce((sum, thing) => sum + numOf(thing), 0) === next.entityCost);
  const clientCost = eat(player, artifact, food);
  lines[place - 1] = { ...line, level: line.level + 1 };
  return { clientCost, magicalList: [artifactChanged(player, artifact)] };
}

export function engrave(player: Player, uuid: string, itemCode: number, place: number) {
  const artifact = artifacts.of(player, uuid);
  const { lines } = artifact;
  const id = engravedBy(itemCode);
  demand(id && isFine(artifact) && lines[place - 1]);
  const { kind, place: only = place } = engravingOf(
    lines.map((line, i) => [i + 1, line] as const),
    id,
  );
  demand(kind !== Engraving.Double && only === place);
  const clientCost = take(player, [[EntityType.EEntityTypeItem, itemCode, 1]]);
  // The new line keeps the place's level.
  lines[place - 1] = { ...lines[place - 1], id };
  return { clientCost, magical: artifactChanged(player, artifact) };
}

/** The amounts that `rebirth` returns, for a preview. */
export function refundOf(player: Player, uuid: string): Amount[] {
  const artifact = artifacts.of(player, uuid);
  const eaten = artifact.eaten.map((thing): Amount => [MAGICAL, thing.code, numOf(thing)]);
  return sums([...eaten, ...reformRefund(artifact)]);
}

/** Resets an artifact and gives back everything spent on it, except for its engravings. */
export function rebirth(player: Player, uuid: string) {
  const artifact = artifacts.of(player, uuid);
  demand(!isInit(artifact));
  const clientReward = undoReform(player, artifact);
  clientReward.magicals.addAll(untrain(player, artifact));
  return { clientReward, magical: artifactChanged(player, artifact) };
}
