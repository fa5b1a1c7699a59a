import { MagicalLO, MagicalPoolLO } from '#config/table/magicals';
import { EntityType } from '#proxy/proto/CommonProto';
import { entryInfo_GameDef_S2C, Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MagicalHistoryListP_Magical_S2C, MagicalType } from '#proxy/proto/MagicalProto';
import { pickAny } from '#rules/draw/pick';
import {
  type Artifact,
  artifactAttributes,
  artifactSkills,
  isSkillLine,
  type Line,
  starOf,
} from '#rules/growth/magicals';
import { readJson } from '#runtime/readJson';
import { demand } from '../../ErrorCode';
import { type Amount, changeCount, type EntityKind } from '../entities';
import type { Plain } from '../handlers';
import type { OwnHero } from '../heroes/hero';
import type { Player } from '../Player';
import { type Owner, part } from '../part';
import { SingleGear, type SinglePiece } from './SingleGear';

const PLACES = [1, 2, 3, 4];

/** A number of equal artifacts that serve only as material. */
export interface Stack {
  readonly code: number;
  readonly num: number;
}

/** An artifact's reform, with what was spent on it. */
export interface OwnReform {
  readonly reformLevel: number;
  readonly reformSection: number;
  readonly reformStar: number;
  readonly paid: readonly Amount[];
  readonly eaten: readonly OwnArtifact[];
}

/** An artifact that heroes can wear and players can train. */
export interface OwnArtifact extends SinglePiece {
  readonly code: number;
  level: number;
  exp: number;
  /** Attribute or skill lines, by place. */
  lines: Line[];
  /** Ids of the lines that it was created with. */
  readonly born: readonly number[];
  /** Everything that it was trained with. A rebirth returns these unchanged. */
  eaten: (Stack | OwnArtifact)[];
  reform?: OwnReform;
}

const own = part('Magical', () => ({
  /** Number of artifacts ever created, for their uuids. */
  count: 0,
  artifacts: [] as OwnArtifact[],
  /** Numbers of materials by code. */
  stacks: {} as Record<number, number>,
  /** Maximum number of stars reached, by code. */
  history: {} as Record<number, number>,
}));

export const MAGICAL = EntityType.EEntityTypeMagical;

export const artifacts = new SingleGear('magical', (owner) => own(owner).artifacts);
export const historyOf = (player: Player) => own(player).history;

export const isInit = ({ eaten, lines, born }: OwnArtifact): boolean =>
  !eaten.length && lines.every(({ id }, i) => id === born[i]);

const asRule = ({ code, level, exp, lines, reform }: OwnArtifact): Artifact => ({
  code,
  level,
  exp,
  reform,
  lines: lines.map((line, i) => [i + 1, line] as const),
});

function usedBy(owner: Owner, hero: OwnHero): Artifact[] {
  const used = artifacts.usedBy(owner, hero);
  return used ? [asRule(used)] : [];
}

/** Attributes that a hero gets from its artifact. */
export const artifactGifts = (owner: Owner, hero: OwnHero) => usedBy(owner, hero).flatMap(artifactAttributes);
/** Skills that a hero gets from its artifact. */
export const artifactLessons = (owner: Owner, hero: OwnHero) => usedBy(owner, hero).flatMap(artifactSkills);

// --- messages ---

const stackName = (player: Player, code: number) => `${player.id}_s${code}`;

export function infoOf(artifact: OwnArtifact): Plain<Magical_GameDef_S2C> {
  const { uuid, code, level, exp, lines, heroUuid = '' } = artifact;
  const { reformLevel, reformSection, reformStar } = artifact.reform ?? {};
  const entry = Object.fromEntries(
    lines.map(({ id, level: star }, i) => [i + 1, { id, level: star, isShow: id > 0 }]),
  );
  return {
    uuid,
    code,
    level,
    exp,
    heroUuid,
    entry,
    num: 1,
    originalUuid: uuid,
    starLevel: starOf(lines),
    isInit: isInit(artifact),
    reformLevel,
    reformSection,
    reformStar,
  };
}

const stackInfo = (player: Player, code: number, num: number): Plain<Magical_GameDef_S2C> => ({
  uuid: stackName(player, code),
  code,
  num,
  isInit: true,
});

export const allMagicals = (player: Player): Plain<Magical_GameDef_S2C>[] => [
  ...own(player).artifacts.map(infoOf),
  ...Object.entries(own(player).stacks).map(([code, num]) => stackInfo(player, Number(code), num)),
];

/** Converts plain data to the record that rewards and costs contain. */
function messageOf({ entry, ...plain }: Plain<Magical_GameDef_S2C>): Magical_GameDef_S2C {
  const message = Object.assign(new Magical_GameDef_S2C(), plain);
  for (const [place, line] of Object.entries(entry ?? {})) {
    message.entry.add(Number(place), Object.assign(new entryInfo_GameDef_S2C(), line));
  }
  return message;
}

// --- adding and removing ---

/** Updates the maximum number of stars of an artifact's code, and notifies the client's handbook. */
function remember(player: Player, { code, lines }: OwnArtifact): void {
  const { history } = own(player);
  const num = starOf(lines);
  if (num <= (history[code] ?? -1)) return;
  history[code] = num;
  player.push(new MagicalHistoryListP_Magical_S2C(), { historyList: [{ code, num }] } as never);
}

/** Draws the lines of a new artifact: no duplicates, and at most one skill. */
function drawLines(player: Player, code: number): number[] {
  const [poolId, counts] = readJson(MagicalLO.get(code)?.initEntryNum) ?? [];
  let pool = [...MagicalPoolLO.store].flatMap((row) => (row.poolId === poolId ? [row.id] : []));
  const choose = <T>(list: readonly T[]): T | undefined => pickAny(list, player.world.random());
  const isSkill = (id: number) => isSkillLine({ id, level: 0 });
  const [num = 0] = choose(counts ?? []) ?? [];
  return PLACES.map((place) => {
    const line = place <= num ? (choose(pool) ?? 0) : 0;
    pool = pool.filter((id) => id !== line && !(isSkill(line) && isSkill(id)));
    return line;
  });
}

function make(player: Player, code: number): OwnArtifact {
  const state = own(player);
  const born = drawLines(player, code);
  const lines = born.map((id) => ({ id, level: 0 }));
  return { uuid: `${player.id}_m${++state.count}`, code, level: 1, exp: 0, lines, born, eaten: [] };
}

/** Adds an artifact or materials to the player's. Returns the record for the reward. */
export function keep(player: Player, thing: Stack | OwnArtifact): Magical_GameDef_S2C {
  if (!('uuid' in thing)) {
    changeCount(own(player).stacks, thing.code, thing.num);
    return messageOf(stackInfo(player, thing.code, thing.num));
  }
  own(player).artifacts.push(thing);
  remember(player, thing);
  return messageOf(infoOf(thing));
}

/** Makes an artifact as new, and gives back everything it was trained with. Engravings are lost. */
export function untrain(player: Player, artifact: OwnArtifact): Magical_GameDef_S2C[] {
  const returned: Magical_GameDef_S2C[] = [];
  const stacks = new Map<number, number>();
  for (const thing of artifact.eaten) {
    if ('uuid' in thing) returned.push(keep(player, thing));
    else stacks.set(thing.code, (stacks.get(thing.code) ?? 0) + thing.num);
  }
  for (const [code, num] of stacks) returned.push(keep(player, { code, num }));
  const lines = artifact.born.map((id) => ({ id, level: 0 }));
  Object.assign(artifact, { level: 1, exp: 0, lines, eaten: [] });
  return returned;
}

export const magicalKind: EntityKind = {
  give(player, code, num, reward) {
    const row = MagicalLO.get(code);
    demand(row);
    if (row.type !== MagicalType.Normal) reward.magicals.add(keep(player, { code, num }));
    else for (let i = 0; i < num; i++) reward.magicals.add(keep(player, make(player, code)));
  },
};

/** A number of artifacts or materials, by the uuid that the client knows. */
export type Portion = { readonly uuid: string; readonly num: number };

/** Finds the artifacts and materials that a request names. Refused if the player has fewer. Nothing is taken yet. */
export function foodOf(player: Player, portions: Iterable<Portion>): (Stack | OwnArtifact)[] {
  const nums = new Map<string, number>();
  for (const { uuid, num } of portions) {
    demand(Number.isSafeInteger(num) && num >= 1);
    nums.set(uuid, (nums.get(uuid) ?? 0) + num);
  }
  const { stacks } = own(player);
  return [...nums].map(([uuid, num]) => {
    const code = Object.keys(stacks)
      .map(Number)
      .find((held) => stackName(player, held) === uuid);
    demand(num <= (code === undefined ? 1 : stacks[code]));
    return code === undefined ? artifacts.of(player, uuid) : { code, num };
  });
}

/** Removes artifacts and materials. Returns the records for the costs. */
export function consume(player: Player, food: readonly (Stack | OwnArtifact)[]): Magical_GameDef_S2C[] {
  const state = own(player);
  state.artifacts = state.artifacts.filter((artifact) => !food.includes(artifact));
  return food.map((thing) => {
    if ('uuid' in thing) return messageOf(infoOf(thing));
    changeCount(own(player).stacks, thing.code, -thing.num);
    return messageOf(stackInfo(player, thing.code, thing.num));
  });
}

/** To be called after each change of an artifact. */
export function artifactChanged(player: Player, artifact: OwnArtifact): Plain<Magical_GameDef_S2C> {
  remember(player, artifact);
  artifacts.changed(player, artifact);
  return infoOf(artifact);
}
