import { HeroLO } from '#config/table/heroes';
import { GashaponEntryLO } from '#config/table/items';
import { GashaponType } from '#proxy/proto/CommonProto';
import * as GashaponProto from '#proxy/proto/GashaponProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { drawHero, noCalls } from '#rules/draw/drawHero';
import { demand } from '../ErrorCode';
import { atNewDay, dayOf, isCurrent, untilNextDay } from '../game/days';
import { countDeed } from '../game/deeds';
import { type Amount, amountsOf, asRecords, give, take } from '../game/entities';
import { handlers, type Plain } from '../game/handlers';
import { heroesOf } from '../game/heroes/state';
import { atLogin } from '../game/loginInfo';
import type { Player } from '../game/Player';
import { part } from '../game/part';

const own = part('Gashapon', () => ({
  calls: noCalls,
  /** The day of the last free call. */
  freeDay: 0,
}));

type Info = Plain<GashaponProto.GashaponInfo_Gashapon_S2C>;

/** One call a day is free. */
function info(player: Player, type: number): Info {
  const state = own(player);
  const { now } = player.world;
  const isUsed = isCurrent(state, 'freeDay', dayOf(now));
  const nextFreeDt = isUsed ? now + untilNextDay(now) : 0;
  return { type, freeTimes: isUsed ? 0 : 1, nextFreeDt, hTimes: state.calls.all };
}

function pools(player: Player) {
  const types = new Set(GashaponEntryLO.store.getValues().map(({ type }) => type));
  return { infos: [...types].map((type) => info(player, type)) };
}

/** Makes calls one after the other, since each depends on the heroes of those before. */
function makeCalls(player: Player, times: number): Amount[] {
  const state = own(player);
  // Saved states of earlier versions lack some counters.
  state.calls = { ...noCalls, ...state.calls };
  const known = new Set(heroesOf(player).history.map((code) => HeroLO.get(code)?.subType));
  return Array.from({ length: times }, () => {
    const { hero, reward, calls } = drawHero(
      state.calls,
      (kind) => known.has(kind),
      () => player.world.random(),
    );
    known.add(hero.subType);
    state.calls = calls;
    return reward;
  });
}

atLogin((player) => ({ userGashaponInfos: pools(player) }));

atNewDay((player) => {
  player.push(new GashaponProto.ReFreeTimesP_Gashapon_S2C(), {
    info: info(player, GashaponType.High),
  } as never);
});

export default handlers(GashaponProto, {
  GetUserGashaponInfos: pools,
  GetUserGashaponInfo: (player, { type }) => ({ info: info(player, type) }),

  MakeGashapon(player, { entryCode }) {
    const entry = GashaponEntryLO.get(entryCode);
    demand(entry?.type === GashaponType.High);
    const { times, type } = entry;
    const isFree = times === 1 && Boolean(info(player, type).freeTimes);
    const clientCost = take(player, isFree ? [] : amountsOf(entry.itemCosts));
    if (isFree) own(player).freeDay = dayOf(player.world.now);
    const drawn = makeCalls(player, times);
    countDeed(player, TaskDeed.HighGashaponTimes, times);
    const clientReward = give(player, drawn);
    return { clientCost, clientReward, rewardShow: asRecords(drawn), info: info(player, type) };
  },
});
