import { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { starOf, topStar } from '#rules/growth/magicals';
import {
  dueReform,
  isOffered,
  offeringOf,
  ReformStep,
  reformLevelRow,
  reformSectionRow,
  reformStarRow,
} from '#rules/growth/reforms';
import { readJson } from '#runtime/readJson';
import { demand } from '../../ErrorCode';
import { type Amount, give, sums, take } from '../entities';
import { sparePieces } from '../heroes/numberedTeams';
import type { Player } from '../Player';
import {
  artifactChanged,
  artifacts,
  consume,
  foodOf,
  keep,
  MAGICAL,
  type OwnArtifact,
  type OwnReform,
  type Portion,
  untrain,
} from './magicals';

const NONE: OwnReform = { reformLevel: 0, reformSection: 0, reformStar: 0, paid: [], eaten: [] };

/** The artifact with its reform. Refused unless this is its next step. */
function dueFor(player: Player, uuid: string, step: ReformStep) {
  const artifact = artifacts.of(player, uuid);
  const { code, lines, reform = NONE } = artifact;
  demand(starOf(lines) >= topStar() && dueReform(code, reform) === step);
  return { artifact, code, reform };
}

/** Stores a reform, and returns the changed artifact for the reply. */
function applyReform(player: Player, artifact: OwnArtifact, reform: OwnReform) {
  artifact.reform = reform;
  return { magicalList: [artifactChanged(player, artifact)] };
}

export function raiseReform(player: Player, uuid: string) {
  const { artifact, code, reform } = dueFor(player, uuid, ReformStep.Level);
  const reformLevel = reform.reformLevel + 1;
  const row = reformLevelRow(code, reformLevel);
  demand(row);
  const costs = readJson(row.costs);
  const clientCost = take(player, costs);
  return {
    clientCost,
    ...applyReform(player, artifact, { ...reform, reformLevel, paid: sums([...reform.paid, ...costs]) }),
  };
}

export function raiseReformStar(player: Player, uuid: string) {
  const { artifact, reform } = dueFor(player, uuid, ReformStep.Star);
  const reformStar = reform.reformStar + 1;
  const costs = readJson(reformStarRow(reformStar)?.costs);
  const clientCost = take(player, costs);
  return {
    clientCost,
    ...applyReform(player, artifact, { ...reform, reformStar, paid: sums([...reform.paid, ...costs]) }),
  };
}

/**
 * Raises the reform's section. This consumes artifacts that are neither worn, nor in a team, nor reformed, and gives back
 * what they were trained with.
 */
export function breakReform(player: Player, uuid: string, portions: Iterable<Portion>) {
  const { artifact, code, reform } = dueFor(player, uuid, ReformStep.Section);
  const reformSection = reform.reformSection + 1;
  const offering = offeringOf(reformSectionRow(code, reformSection));
  const isSpare = sparePieces(player);
  const eaten = foodOf(player, portions).map((thing): OwnArtifact => {
    demand('uuid' in thing && thing !== artifact && !thing.reform && isSpare(thing));
    demand(isOffered(offering, thing.code, starOf(thing.lines)));
    return thing;
  });
  demand(eaten.length === offering.reduce((sum, [, , num]) => sum + num, 0));
  const clientCost = new SClientCost_GameDef_S2C();
  clientCost.magicals.addAll(consume(player, eaten));
  const clientReward = new SClientReward_GameDef_S2C();
  for (const other of eaten) clientReward.magicals.addAll(untrain(player, other));
  return {
    clientCost,
    clientReward,
    ...applyReform(player, artifact, { ...reform, reformSection, eaten: [...reform.eaten, ...eaten] }),
  };
}

/** The amounts that `undoReform` returns, for a preview. */
export const reformRefund = ({ reform = NONE }: OwnArtifact): Amount[] => [
  ...reform.paid,
  ...reform.eaten.map(({ code }): Amount => [MAGICAL, code, 1]),
];

/** Removes a reform and gives back everything spent on it. */
export function undoReform(player: Player, artifact: OwnArtifact): SClientReward_GameDef_S2C {
  const { paid, eaten } = artifact.reform ?? NONE;
  const clientReward = give(player, paid);
  for (const other of eaten) clientReward.magicals.add(keep(player, other));
  delete artifact.reform;
  return clientReward;
}

export function resetReform(player: Player, uuid: string) {
  const artifact = artifacts.of(player, uuid);
  demand(artifact.reform);
  return { clientReward: undoReform(player, artifact), magical: artifactChanged(player, artifact) };
}
