import { HeroDermaLO } from '#config/table/heroes';
import { EntityType } from '#proxy/proto/CommonProto';
import { HeroDerma_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { fitsHero } from '#rules/growth/skins';
import { readJson } from '#runtime/readJson';
import { demand } from '../../ErrorCode';
import { type EntityKind, take } from '../entities';
import type { Player } from '../Player';
import { part } from '../part';
import { claimPoints } from './handBook';
import type { OwnHero } from './hero';
import { heroesOf, heroOf } from './state';
import { heroesChanged } from './strength';

/** Skins owned. The heroes' own data says who wears which. */
const own = part('HeroDerma', () => ({
  skins: [] as number[],
  /** Codes of skins whose handbook points were claimed. */
  claimed: [] as number[],
}));

export const HERO_SKIN = EntityType.EEntityTypeDerma;

const uuidOf = (player: Player, code: number) => `${player.id}_d${code}`;

const wearerOf = (player: Player, code: number): OwnHero | undefined =>
  heroesOf(player).heroes.find(({ skin }) => skin === code);

const record = (player: Player, code: number) => ({
  uuid: uuidOf(player, code),
  code,
  heroUuid: wearerOf(player, code)?.uuid ?? '',
});

export const heroSkinsOf = (player: Player): readonly number[] => own(player).skins;

export function heroSkinInfo(player: Player) {
  const skins = own(player).skins.map((code) => record(player, code));
  return { dermaList: skins, historyList: skins, handbookList: own(player).claimed };
}

export function activateHeroSkin(player: Player, code: number) {
  const row = HeroDermaLO.get(code);
  const { skins } = own(player);
  demand(row && !skins.includes(code));
  const clientCost = take(player, readJson(row.costs));
  skins.push(code);
  return { derma: record(player, code), clientCost };
}

function ownSkin(player: Player, uuid: string): number {
  const code = own(player).skins.find((skin) => uuidOf(player, skin) === uuid);
  demand(code);
  return code;
}

/** Puts a skin on a hero and takes it off its former wearer. Returns the skin and the one that it replaces. */
export function putOnHeroSkin(player: Player, uuid: string, heroUuid: string) {
  const code = ownSkin(player, uuid);
  const hero = heroOf(player, heroUuid);
  demand(fitsHero(code, hero.code) && hero.skin !== code);
  const other = wearerOf(player, code);
  const changed = [code, hero.skin ?? 0].filter(Boolean);
  if (other) other.skin = 0;
  hero.skin = code;
  heroesChanged(player, other ? [heroUuid, other.uuid] : [heroUuid]);
  return changed.map((skin) => record(player, skin));
}

export function putDownHeroSkin(player: Player, uuid: string, heroUuid: string) {
  const code = ownSkin(player, uuid);
  const hero = heroOf(player, heroUuid);
  demand(hero.skin === code);
  hero.skin = 0;
  heroesChanged(player, [heroUuid]);
  return [record(player, code)];
}

export function claimHeroSkinPoint(player: Player, code: number) {
  const { skins: had, claimed } = own(player);
  const starPoint = claimPoints(player, code, HeroDermaLO.get(code), { had, claimed });
  return { handbookList: claimed, starPoint };
}

/** Giving a skin that the player already has does nothing. Skins can't be spent. */
export const heroSkinKind: EntityKind = {
  give(player, code, _num, reward) {
    demand(HeroDermaLO.get(code));
    const { skins } = own(player);
    if (skins.includes(code)) return;
    skins.push(code);
    reward.heroDermas.add(Object.assign(new HeroDerma_GameDef_S2C(), record(player, code)));
  },
  count: (player, code) => (own(player).skins.includes(code) ? 1 : 0),
};
