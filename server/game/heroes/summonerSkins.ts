import { SummonerDermaLO } from '#config/table/player';
import { EntityType } from '#proxy/proto/CommonProto';
import { SummonerDerma_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { readJson } from '#runtime/readJson';
import { demand } from '../../ErrorCode';
import { type EntityKind, take } from '../entities';
import type { Player } from '../Player';
import { type Owner, part } from '../part';
import { claimPoints } from './handBook';
import { heroesChanged } from './strength';

const own = part('SummonerDerma', () => ({
  /** Codes of the owned skins, without the initial one that all players have. */
  skins: [] as number[],
  /** Code of the worn skin; 0 for the initial one. */
  worn: 0,
  /** Codes of skins whose handbook points were claimed. */
  claimed: [] as number[],
}));

const initialSkin = (): number =>
  SummonerDermaLO.store.getValues().find(({ startDerma }) => startDerma === 1)?.code ?? 0;

export const wornSkin = (owner: Owner): number => own(owner).worn || initialSkin();

/** Codes of the owned skins, without the initial one. */
export const skinsOf = (owner: Owner): readonly number[] => own(owner).skins;

const uuidOf = (player: Player, code: number) => `${player.id}_s${code}`;

const record = (player: Player, code: number) => ({
  uuid: uuidOf(player, code),
  code,
  pos: wornSkin(player) === code ? 1 : 0,
});

const allSkins = (owner: Owner): number[] => [initialSkin(), ...own(owner).skins].filter(Boolean);

export function skinInfo(player: Player) {
  const skins = allSkins(player).map((code) => record(player, code));
  return { historyList: skins, dermaList: skins, handbookList: own(player).claimed };
}

function add(player: Player, code: number): void {
  own(player).skins.push(code);
  heroesChanged(player);
}

export function activateSkin(player: Player, code: number) {
  const row = SummonerDermaLO.get(code);
  demand(row && !allSkins(player).includes(code));
  const clientCost = take(player, readJson(row.costs));
  add(player, code);
  const skins = [record(player, code)];
  return { historyList: skins, dermaList: skins, clientCost };
}

/** Puts a skin on. Returns it and the one taken off. */
export function putOnSkin(player: Player, uuid: string) {
  const code = allSkins(player).find((owned) => uuidOf(player, owned) === uuid);
  demand(code);
  const before = wornSkin(player);
  own(player).worn = code;
  return [...new Set([code, before])].map((each) => record(player, each));
}

export function claimSkinPoint(player: Player, code: number) {
  const { claimed } = own(player);
  const starPoint = claimPoints(player, code, SummonerDermaLO.get(code), { had: allSkins(player), claimed });
  return { handbookList: claimed, starPoint };
}

/** Giving a skin that the player already has does nothing. Skins can't be spent. */
export const skinKind: EntityKind = {
  give(player, code, _num, reward) {
    demand(SummonerDermaLO.get(code));
    if (allSkins(player).includes(code)) return;
    add(player, code);
    reward.summonerDermas.add(Object.assign(new SummonerDerma_GameDef_S2C(), record(player, code)));
  },
  count: (player, code) => (allSkins(player).includes(code) ? 1 : 0),
};

export const SKIN = EntityType.EEntityTypeSummonerDerma;
