import { VipUpgradeLO } from '#config/table/shops';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import type { GetVipLevelGiftR_PlayerInfo_S2C, PlayerVip_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { demand } from '../../ErrorCode';
import { amountsOf, countOf, give, take } from '../entities';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { part } from '../part';
import { rechargeOf } from './shelf';
import { vipOf } from './vipOf';

const own = part('Vip', () => ({
  /** Levels whose gift was bought. */
  gifts: [] as number[],
}));

/** The message about a player's VIP level. */
export function vipRecord(player: Player): Plain<PlayerVip_PlayerInfo_S2C> {
  const { money, payments } = rechargeOf(player);
  return {
    exp: countOf(player, EntityType.EEntityTypeExp, Experience.EExpTypeVip),
    vipLevel: vipOf(player),
    vipGiftGot: JSON.stringify(own(player).gifts),
    rechargeInfo: { count: payments, totalMoney: money },
  };
}

/** Buys a VIP level's gift, once for each level reached. */
export function buyVipGift(player: Player, level: number): Plain<GetVipLevelGiftR_PlayerInfo_S2C> {
  const { gifts } = own(player);
  const row = VipUpgradeLO.get(level);
  demand(row && level <= vipOf(player) && !gifts.includes(level));
  const clientCost = take(player, amountsOf(row.costs));
  gifts.push(level);
  return { clientCost, clientReward: give(player, amountsOf(row.gifts)), playerVip: vipRecord(player) };
}
