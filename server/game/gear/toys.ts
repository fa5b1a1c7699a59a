import { HeroArtifactLO } from '#config/table/gear';
import { EntityType } from '#proxy/proto/CommonProto';
import { HeroArtifact_GameDef_S2C, UuidCostInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { nextToyTransform, toyAttributes, toySkills, toyStarCosts } from '#rules/growth/toys';
import { readJson } from '#runtime/readJson';
import { demand, ErrorCode } from '../../ErrorCode';
import { canPay, type EntityKind, take } from '../entities';
import type { Plain } from '../handlers';
import { claimPoints, handBookInfo } from '../heroes/handBook';
import type { OwnHero } from '../heroes/hero';
import { sparePieces } from '../heroes/numberedTeams';
import type { Player } from '../Player';
import { type Owner, part } from '../part';
import { SingleGear, type SinglePiece } from './SingleGear';

/** A toy. It keeps its uuid when it gets more stars, though its code changes. */
interface OwnToy extends SinglePiece {
  code: number;
  /** Level of its transform. */
  level?: number;
}

const own = part('HeroArtifact', () => ({
  /** Number of toys ever created, for their uuids. */
  count: 0,
  toys: [] as OwnToy[],
  /** Codes of all toys that the player ever had. */
  history: [] as number[],
  /** Codes of toys whose handbook point was claimed. */
  claimed: [] as number[],
}));

export const TOY = EntityType.EEntityTypeHeroArtifact;

export const toys = new SingleGear('toy', (owner) => own(owner).toys);

/** Attributes that a hero gets from its toy. */
export function toyGifts(owner: Owner, hero: OwnHero) {
  const { code = 0, level } = toys.usedBy(owner, hero) ?? {};
  return toyAttributes(code, hero.code, level);
}
/** Skills that a hero gets from its toy. */
export const toyLessons = (owner: Owner, hero: OwnHero) =>
  toySkills(toys.usedBy(owner, hero)?.code ?? 0, hero.code);

/** Converts a toy to its message. */
export const toyInfo = ({
  uuid,
  code,
  heroUuid = '',
  level = 0,
}: OwnToy): Plain<HeroArtifact_GameDef_S2C> => ({
  uuid,
  code,
  heroUuid,
  level,
  num: 1,
  originalUuid: uuid,
});

const bookInfo = (player: Player) => ({
  starExp: handBookInfo(player).starExp,
  starReceivedList: own(player).claimed,
});

export const allToys = (player: Player) => ({
  artifactList: own(player).toys.map(toyInfo),
  historyList: own(player).history,
  commonInfo: bookInfo(player),
});

function remember(player: Player, code: number): void {
  const { history } = own(player);
  if (!history.includes(code)) history.push(code);
}

/** Toys with this code that can be spent. */
function spare(owner: Owner, wanted: number): OwnToy[] {
  const isSpare = sparePieces(owner);
  return own(owner).toys.filter((toy) => toy.code === wanted && isSpare(toy));
}

/** Only spare toys can be spent. */
export const toyKind: EntityKind = {
  give(player, code, num, reward) {
    demand(HeroArtifactLO.get(code));
    const state = own(player);
    remember(player, code);
    for (let i = 0; i < num; i++) {
      const toy = { uuid: `${player.id}_t${++state.count}`, code };
      state.toys.push(toy);
      reward.heroArtifacts.add(Object.assign(new HeroArtifact_GameDef_S2C(), toyInfo(toy)));
    }
  },
  count: (player, code) => spare(player, code).length,
  take(player, code, num, cost) {
    const state = own(player);
    const spent = spare(player, code).slice(0, num);
    state.toys = state.toys.filter((toy) => !spent.includes(toy));
    for (const { uuid } of spent) {
      cost.heroArtifacts.add(Object.assign(new UuidCostInfo_GameDef_S2C(), { uuid, num: 1 }));
    }
  },
};

/** Gives a hero a toy. Returns it after the one that the hero wore before, for the reply. */
export function putOnToy(player: Player, uuid: string, heroUuid: string) {
  const { piece, before = piece } = toys.putOn(player, uuid, heroUuid);
  return { artifactList: [...new Set([before, piece])].map(toyInfo) };
}

export function raiseToy(player: Player, uuid: string) {
  const toy = toys.of(player, uuid);
  const { code } = toy;
  const costs = toyStarCosts(code);
  demand(costs);
  // Changed before paying, so that the toy itself doesn't count among the spare ones that are spent.
  toy.code = HeroArtifactLO.get(code)?.nextCode ?? code;
  if (!canPay(player, costs)) {
    toy.code = code;
    demand(false, ErrorCode.NotEnough);
  }
  const clientCost = take(player, costs);
  remember(player, toy.code);
  toys.changed(player, toy);
  return { clientCost, artifactList: [toyInfo(toy)] };
}

export function transformToy(player: Player, uuid: string) {
  const toy = toys.of(player, uuid);
  const next = nextToyTransform(toy.code, toy.level);
  demand(next);
  const clientCost = take(player, readJson(next.costs));
  toy.level = next.level;
  toys.changed(player, toy);
  return { clientCost, artifactList: [toyInfo(toy)] };
}

export function claimToyPoint(player: Player, code: number) {
  const { history: had, claimed } = own(player);
  claimPoints(player, code, HeroArtifactLO.get(code), { had, claimed });
  return { commonInfo: bookInfo(player) };
}
