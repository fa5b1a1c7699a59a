import { constAmounts, constNumber } from '#config/constants';
import {
  FishEquipLO,
  FishHandbookLO,
  FishHandbookRewardLO,
  FishingBoxUpgradeLO,
  FishingGroundLO,
  FishLO,
} from '#config/table/fishing';
import { ItemLO } from '#config/table/items';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import * as FishingProto from '#proxy/proto/FishingProto';
import { ItemType } from '#proxy/proto/PropProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { maxPower } from '#rules/fishing/power';
import { drawRefined, refined } from '#rules/fishing/refining';
import { tankGifts } from '#rules/fishing/tank';
import { readJson } from '#runtime/readJson';
import { demand, ErrorCode } from '../ErrorCode';
import { hasOpened } from '../game/adventure/state';
import { command, testCommands } from '../game/dev/commands';
import { enrich } from '../game/dev/richPlayer';
import { type Amount, amountsOf, give, take } from '../game/entities';
import { type Angler, type Catch, fishingOf, pieceOf, stepOf } from '../game/fishing/angler';
import { type Cast, cast } from '../game/fishing/casting';
import { hasPrice, keep, sell } from '../game/fishing/decide';
import { tellTasks } from '../game/fishing/errands';
import { breakThrough, canBreakThrough, historyWith } from '../game/fishing/growth';
import { fishingPower } from '../game/fishing/power';
import { castFacts, fishSome, hook, liveAtThePonds } from '../game/fishing/samples';
import { handlers } from '../game/handlers';
import { addToHeroes } from '../game/heroes/hero';
import { heroesChanged } from '../game/heroes/strength';
import type { Player } from '../game/Player';
import { buyTries } from '../game/tries/buyTries';

const normalBait = () => constNumber('FishingNormalBait');

const powerInfo = (player: Player) => {
  const { count, since } = fishingPower.of(player);
  return { power: count, recoverDt: since };
};

const fishInfo = (fish: Catch) => ({ ...fish, num: 1, attr: tankGifts(fish.code) });

function fishingReply(player: Player) {
  const angler = fishingOf(player);
  return {
    fishingInfo: {
      sceneId: angler.ground,
      ...powerInfo(player),
      bait: angler.bait || normalBait(),
      fish: angler.fish && fishInfo(angler.fish),
      level: angler.tankLevel,
      fishingLevel: angler.level,
      fishingExp: angler.exp,
      handbookRecord: angler.active,
      targetList: angler.chests,
    },
  };
}

const refinedInfo = (codes: readonly number[]) => refined.filter(({ code }) => codes.includes(code));

function gearInfo(angler: Angler, code: number) {
  const { level, refined: current, offered } = pieceOf(angler, code);
  return { code, levelId: level, currentAttr: refinedInfo(current), refreshAttr: refinedInfo(offered) };
}

const has = ({ history }: Angler, fish: Iterable<number>) =>
  [...fish].every((code) => history[code]?.num > 0);

/** Fish in the tank and completed handbook entries strengthen all heroes. */
addToHeroes((owner) => {
  const { tank, active } = fishingOf(owner);
  const fishGifts = tank.flatMap(({ code }) => Object.entries(tankGifts(code)));
  const entries = active.flatMap((code) => [...(FishHandbookLO.get(code)?.rewardAttr ?? [])]);
  return [...fishGifts.map(([type, value]) => [Number(type), value] as const), ...entries];
});

/** Testers who have turned off the reports of their casts. */
const silent = new WeakSet<Player>();

function tellCast(player: Player, outcome: Cast): void {
  if (!testCommands.isOpen || silent.has(player)) return;
  const info = JSON.stringify(castFacts(fishingOf(player), outcome));
  player.push(new FishingProto.FishingDebugInfoP_Fishing_S2C(), { info });
}

// --- test commands ---

command('addColorAllFish', (player, extra) => {
  const color = extra.num('color');
  for (const row of FishLO.store.getValues()) {
    if (row.color !== color || !Object.keys(tankGifts(row.code)).length) continue;
    hook(player, row.code);
    const { fish } = fishingOf(player);
    if (fish) keep(player, fish);
  }
});
/** Chooses the next fish. 0, the default, leaves it to chance. */
command('fishingNextFishCode', (player, extra) => {
  const code = extra.num();
  demand(!code || FishLO.get(code));
  fishingOf(player).comeback = code ? { code, casts: 1 } : undefined;
});
command('oneKeyFishing', (player) => fishSome(player, 100));
command('FishingDebugFishing', (player, extra) => fishSome(player, extra.num('num', 10)));
command('FishingDebugModel', (player) => {
  if (!silent.delete(player)) silent.add(player);
});

enrich('Fishing', liveAtThePonds);

export default handlers(FishingProto, {
  GetFishingSystemInfo(player) {
    const angler = fishingOf(player);
    const fishEquipList = FishEquipLO.store.getValues().map(({ code }) => gearInfo(angler, code));
    return { ...fishingReply(player), fishEquipList };
  },

  GetFishingHistoryInfo: (player) => ({
    historyList: Object.entries(fishingOf(player).history).map(([code, seen]) => ({
      code: Number(code),
      ...seen,
    })),
  }),

  GetFishList: (player) => ({ fishList: fishingOf(player).tank.map(fishInfo) }),

  Fishing(player) {
    const angler = fishingOf(player);
    const { world } = player;
    demand(hasOpened(player, Feature.Fishing) && !angler.fish);
    demand(fishingPower.left(player) > 0, ErrorCode.NoStamina);
    const clientCost = take(player, angler.bait ? [[EntityType.EEntityTypeItem, angler.bait, 1]] : []);
    const outcome = cast(angler, world.now, () => world.random());
    if (!outcome.isFree) fishingPower.use(player);
    tellCast(player, outcome);
    const { fish } = fishingOf(player);
    const newHistoryInfo = fish && { code: fish.code, ...historyWith(angler, fish) };
    return {
      ...fishingReply(player),
      costTime: outcome.costTime,
      result: outcome.result,
      newHistoryInfo,
      clientCost,
    };
  },

  SellFish(player, { uuid }) {
    const { fish, tank } = fishingOf(player);
    const sold = [fish, ...tank].find((each) => each?.uuid === uuid);
    demand(sold && (sold !== fish || hasPrice(sold)));
    return { clientReward: sell(player, sold), ...fishingReply(player), removeUuids: [uuid] };
  },

  PlaceFish(player) {
    const { fish } = fishingOf(player);
    demand(fish && !hasPrice(fish));
    return { fishList: keep(player, fish) ? [fishInfo(fish)] : [], ...fishingReply(player) };
  },

  UpLevel(player) {
    const angler = fishingOf(player);
    const costs = readJson<readonly Amount[]>(FishingBoxUpgradeLO.get(angler.tankLevel)?.costs || '[]');
    demand(costs.length);
    const clientCost = take(player, costs);
    angler.tankLevel++;
    return { clientCost, ...fishingReply(player) };
  },

  UseBait(player, { code }) {
    const isNormal = code === normalBait();
    demand(isNormal || ItemLO.get(code)?.type === ItemType.EPropTypeFishBait);
    fishingOf(player).bait = isNormal ? 0 : code;
    return fishingReply(player);
  },

  BuyPower(player, { num }) {
    // Some power may have come back since the client showed the offer.
    const points = Math.min(num, maxPower() - fishingPower.left(player));
    // Each purchase begins with the first price, as the screen shows it.
    const clientCost = buyTries(player, Feature.Fishing, 0, points);
    fishingPower.add(player, points);
    return { clientCost, powerInfo: powerInfo(player) };
  },

  FishingEquipUpGrade(player, { code }) {
    const angler = fishingOf(player);
    demand(FishEquipLO.get(code));
    const piece = pieceOf(angler, code);
    const row = stepOf(code, piece.level);
    demand(row && stepOf(code, piece.level + 1) && (!row.unlockTask || piece.hasRecord));
    const clientCost = take(player, row.costs ?? []);
    piece.level++;
    piece.hasRecord = false;
    tellTasks(player, TaskType.FishingGearBreakthrough);
    return { clientCost, fishEquip: gearInfo(angler, code) };
  },

  FishingEquipRefreshAttr(player, { code, useType }) {
    const angler = fishingOf(player);
    demand(FishEquipLO.get(code));
    const isMoney = useType === FishingProto.RefiningPayment.Money;
    const clientCost = take(
      player,
      constAmounts(isMoney ? 'FishingEquipRefreshCostMoney' : 'FishingEquipRefreshCostItem'),
    );
    pieceOf(angler, code).offered = drawRefined(() => player.world.random()).map((each) => each.code);
    return { clientCost, fishEquip: gearInfo(angler, code) };
  },

  FishingEquipSaveAttr(player, { code }) {
    const angler = fishingOf(player);
    demand(FishEquipLO.get(code));
    const piece = pieceOf(angler, code);
    // Without new attributes this would only remove the current ones.
    demand(piece.offered.length);
    Object.assign(piece, { refined: piece.offered, offered: [] });
    return { fishEquip: gearInfo(angler, code) };
  },

  FishingToGround(player, { code }) {
    const angler = fishingOf(player);
    const ground = FishingGroundLO.get(code);
    demand(ground && ground.unlockLevel <= angler.level);
    angler.ground = code;
    return fishingReply(player);
  },

  UpgradeFishingLevel(player) {
    const angler = fishingOf(player);
    demand(canBreakThrough(angler));
    breakThrough(angler);
    const { level: fishingLevel, exp: fishingExp } = angler;
    player.push(new FishingProto.FishingLevelUpP_Fishing_S2C(), { fishingLevel, fishingExp });
    tellTasks(player, TaskType.FisherBreakthrough);
    return fishingReply(player);
  },

  ActiveHandBook(player, { code }) {
    const angler = fishingOf(player);
    const entry = FishHandbookLO.get(code);
    demand(entry && !angler.active.includes(code) && has(angler, entry.fishCfg));
    angler.active.push(code);
    heroesChanged(player);
    return fishingReply(player);
  },

  GetHandbookTargetReward(player, { chapterId }) {
    const angler = fishingOf(player);
    const entries = FishHandbookLO.store.getValues().filter((entry) => entry.chapterId === chapterId);
    demand(entries.length && !angler.chests.includes(chapterId));
    demand(entries.every(({ fishCfg }) => has(angler, fishCfg)));
    angler.chests.push(chapterId);
    const chest = FishHandbookRewardLO.store.getValues().find((row) => row.chapterId === chapterId);
    return { clientReward: give(player, amountsOf(chest?.reward)), targetList: angler.chests };
  },
});
