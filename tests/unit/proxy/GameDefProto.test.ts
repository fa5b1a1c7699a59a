import { expect, it } from 'vitest';
import { GameDefDefine } from '#proxy/define/GameDefDefine';
import * as CommonProto from '#proxy/proto/CommonProto';
import * as GameDefProto from '#proxy/proto/GameDefProto';
import type { MessageClass } from '#runtime/codec/wire/message';
import { PBType, PFType, PWType } from '#runtime/codec/wire/types';

function fieldsOf(type: MessageClass): string {
  const fields = [...(type.getDefines() ?? [])].map(([no, { n, ft, bt, vbt, refCls }]) => {
    const value = refCls?.name.replace('_GameDef_S2C', '') ?? PBType[vbt ?? bt];
    return `${no} ${n} ${ft === PFType.Map ? `${PBType[bt]}:` : ''}${value}${ft === PFType.Repeated ? '[]' : ''}`;
  });
  return fields.join(', ');
}

it.each<[MessageClass, string]>([
  [GameDefProto.SCost_GameDef_S2C, '1 type int64, 2 code int64, 3 num int64, 4 expiredDt int64, 5 playerLevel int64'],
  [GameDefProto.SClientCost_GameDef_S2C, '1 money SCost[], 2 exp SCost[], 3 items SCost[], 4 heroUuids string[], 5 runes UuidCostInfo[], 6 equips string[], 7 heroArtifacts UuidCostInfo[], 8 magicals Magical[], 9 summonerDermas SummonerDerma[], 10 heroDermas HeroDerma[], 11 fisheUuids string[]'],
  [GameDefProto.Hero_GameDef_S2C, '1 uuid string, 2 code int32, 3 level int32, 4 exp uint64, 5 attr uint32:uint64, 6 pos uint32, 7 starLevel uint32, 8 skillList HeroSkill[], 9 sectionLevel uint32, 10 fightCap uint64, 11 awakeLevel uint32, 12 originalUuid string, 13 haloAttr uint32:uint64, 15 dermaCode int32, 17 isLocked bool, 20 version uint32, 21 isDead bool, 22 transformLevel uint32, 23 transformBuffList uint64[]'],
  [GameDefProto.Magical_GameDef_S2C, '1 uuid string, 2 code uint64, 3 level uint32, 4 heroUuid string, 5 entry uint32:entryInfo, 6 starLevel uint32, 7 isInit bool, 8 exp uint64, 9 num uint32, 10 originalUuid string, 11 reformLevel int32, 12 reformSection int32, 13 reformStar int32'],
  [GameDefProto.BaseInfo_GameDef_S2C, '1 playerId int64, 2 name string, 3 offlineTime int64, 4 fightCap uint64, 5 avatar string, 7 level int64, 8 vipLevel int64, 9 serverId int32, 10 serverName string, 11 guild GuildBaseInfo, 12 frame string, 13 uuid string, 14 ext string, 15 username string, 16 platform string, 17 originalServerId int32, 18 moduleBaseList ModuleBaseInfo[], 19 riskLayer uint32, 20 chattingCode uint32, 21 dermaCode uint32'],
  [GameDefProto.SPosition_GameDef_S2C, '1 x uint32, 2 y uint32, 3 position SPosition, 4 type uint32, 5 num uint32'],
])('%o has the fields that the server knows', (type, fields) => {
  expect(fieldsOf(type)).toBe(fields);
}); // biome-ignore format: a table

it('gives every shared record a schema function', () => {
  const names = Object.keys(GameDefProto).map((name) => `${name}_Def`);
  expect(new Set(Object.keys(GameDefDefine))).toEqual(new Set(names));
  const table = GameDefDefine.Magical_GameDef_S2C_Def();
  expect(table).toEqual(GameDefDefine.Magical_GameDef_S2C_Def());
  expect(table).not.toBe(GameDefDefine.Magical_GameDef_S2C_Def());
  expect(table.get(5)).toEqual({
    n: 'entry',
    ft: PFType.Map,
    wt: PWType.Auto,
    bt: PBType.uint32,
    refCls: GameDefProto.entryInfo_GameDef_S2C,
    vft: PFType.Null,
    vwt: PWType.Auto,
    vbt: PBType.object,
  });
});

it('has every shared enumeration, with each number once', () => {
  const enums: object[] = [...new Set(Object.values(CommonProto))];
  const count = (members: object) => {
    const names = Object.keys(members).filter((key) => Number.isNaN(Number(key)));
    expect(Object.keys(members), names.join()).toHaveLength(names.length * 2);
    return names.length;
  };
  // The protocol only grows.
  expect(enums.length).toBeGreaterThanOrEqual(77);
  expect(enums.reduce((sum, members) => sum + count(members), 0)).toBeGreaterThanOrEqual(702);
});
