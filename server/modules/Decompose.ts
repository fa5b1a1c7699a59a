import { EntityType } from '#proxy/proto/CommonProto';
import * as DecomposeProto from '#proxy/proto/DecomposeProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { runeScrap } from '#rules/growth/runes';
import { demand, ErrorCode } from '../ErrorCode';
import { type Amount, asRecords, canPay, give, sums, take, times } from '../game/entities';
import { freeRuneOf } from '../game/gear/runes';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { countDeed } from '../game/tasks/deeds';

type Things = Pick<DecomposeProto.Decompose_Decompose_C2S, 'type' | 'runeUuids'>;

/** The runes to take apart, and the materials that they give. */
function exchange(player: Player, { type, runeUuids }: Things): { costs: Amount[]; rewards: Amount[] } {
  demand(type === EntityType.EEntityTypeRune && runeUuids.length);
  const costs = [...runeUuids].map(({ uuid, num }): Amount => {
    demand(num >= 1);
    return [type, freeRuneOf(player, uuid), num];
  });
  demand(canPay(player, costs), ErrorCode.NotEnough);
  return { costs, rewards: sums(costs.flatMap(([, code, num]) => times([...runeScrap(code)], num))) };
}

export default handlers(DecomposeProto, {
  DecomposePreview: (player, things) => ({ rewards: asRecords(exchange(player, things).rewards) }),

  Decompose(player, things) {
    const { costs, rewards } = exchange(player, things);
    const clientCost = take(player, costs);
    countDeed(player, TaskDeed.DecomposeTimes);
    return { clientCost, clientReward: give(player, rewards) };
  },
});
