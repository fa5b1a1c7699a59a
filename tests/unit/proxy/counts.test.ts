import { expect, test } from 'vitest';
import { Protocol } from '#proxy/define/Protocol';

const files = import.meta.glob<object>('/src/proxy/proto/*Proto.ts', { eager: true });

// A message's command number is its position in its module. A missing or moved message would shift the others.
const modules: [name: string, id: number, count: number, places?: Record<string, number>][] = [
  ['Bag', 3, 25, { UseProp: 8, UsePropBySortR: 24 }],
  ['Test', 4, 189, { ServerTextTest: 14, SBattleEntity: 41, MakeTestOper: 174 }],
  ['PlayerInfo', 5, 59, { PushErrorP: 19, GetPublicPlayerDetailInfo: 45, GetPublicPlayerDetailInfoR: 47 }],
  ['Friend', 6, 72, { ChalMasterR: 46 }],
  ['Hero', 7, 37, { HeroUpGradeR: 7, SlotUuidInfo: 14, HeroCommonInfo: 31 }],
  ['Gashapon', 9, 15, { MakeGashaponR: 5, ReFreeTimesP: 9 }],
  ['Chat', 10, 19, { SendMessage: 5, NewMessageP: 7 }],
  ['Guild', 12, 46, { GuildOperation: 11, GetGuildActionLogL: 41 }],
  ['Shop', 20, 19, { ShopRefreshP: 9, AutoBuyInfo: 17 }],
  ['Task', 23, 38, { GetTaskReward: 5, STargetTask: 17, WeekTask: 28 }],
  ['GuildTranscript', 43, 11, { ChallengeGuildTranscript: 9 }],
  ['HangUpSystem', 61, 29, { TurretInfo: 14, PushHangUpInfoP: 21 }],
  ['TouchGoldHand', 65, 6, { TouchGold: 4 }],
  ['ToyMaker', 67, 7],
  ['Rune', 69, 7],
  ['FriendPet', 70, 49, { CatchPet: 10, EntityInfo: 24, DelPetMail: 47 }],
  ['Canyon', 71, 32],
  ['Magical', 73, 32, { PushMagicalListP: 19, UpstarReformMagical: 31 }],
  ['Qualifying', 83, 20, { StartMatchR: 11 }],
  ['Fishing', 84, 43, { FishingR: 14, PowerInfo: 37 }],
  ['TransformHero', 85, 16],
  ['FishTank', 86, 4, { PutInFishTank: 3 }],
  ['GameDef', 100, 71],
  ['Activity', 103, 25],
  ['Ranking', 104, 5],
  ['Mail', 105, 18, { NewMailP: 8, JoinMailBlackList: 15 }],
  ['TeamExpedition', 125, 66, { Challenge: 33, Recruit: 65 }],
];

// Modules without a proto file are skipped until they have one.
const built = modules.filter(([name]) => `/src/proxy/proto/${name}Proto.ts` in files);

test.each(built)('%s is module %i with %i classes', (name, id, count, commands = {}) => {
  const { messages, ...protocol } = Protocol.of(files[`/src/proxy/proto/${name}Proto.ts`]);
  expect([protocol.id, messages.length]).toEqual([id, count]);
  const found = Object.keys(commands).map((message) => [
    message,
    messages.findIndex((m) => m.name === message) + 1,
  ]);
  expect(Object.fromEntries(found)).toEqual(commands);
});
