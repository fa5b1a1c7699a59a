import { HeroLO } from '#config/table/heroes';
import { GashaponEntryLO } from '#config/table/items';
import { GashaponType } from '#proxy/proto/CommonProto';
import * as GashaponProto from '#proxy/proto/GashaponProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { drawHero, noCalls } from '#rules/draw/drawHero';
import { demand } from '../ErrorCode';
import { atNewDay, untilNextDay } from '../game/days';
import { type Amount, amountsOf, asRecords, give, take } from '../game/entities';
import { handlers, type Plain } from '../game/handlers';
import { heroesOf } from '../game/heroes/state';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import { atLogin } from '../game/player/loginInfo';
import { countDeed } from '../game/tasks/deeds';
import { DailyTries } from '../game/tries/DailyTries';

const own = part('Gashapon', () => ({ calls: noCalls }));
const freeCalls = new DailyTries('Gashapon', () => 1);

type Info = Plain<GashaponProto.GashaponInfo_Gashapon_S2C>;

function info(player: Player, type: number): Info {
  const { now } = player.world;
  const freeTimes = freeCalls.left(player);
  const nextFreeDt = freeTimes ? 0 : now + untilNextDay(now);
  return { type, freeTimes, nextFreeDt, hTimes: own(player).calls.all };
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
  });
});

export default handlers(GashaponProto, {
  GetUserGashaponInfos: pools,
  GetUserGashaponInfo: (player, { type }) => ({ info: info(player, type) }),

  MakeGashapon(player, { entryCode }) {
    const entry = GashaponEntryLO.get(entryCode);
    demand(entry?.type === GashaponType.High);
    const { times, type } = entry;
    const isFree = times === 1 && freeCalls.left(player) > 0;
    const clientCost = take(player, isFree ? [] : amountsOf(entry.itemCosts));
    if (isFree) freeCalls.use(player);
    const drawn = makeCalls(player, times);
    countDeed(player, TaskDeed.HighGashaponTimes, times);
    const clientReward = give(player, drawn);
    return { clientCost, clientReward, rewardShow: asRecords(drawn), info: info(player, type) };
  },
});
