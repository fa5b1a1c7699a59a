import * as CrystalTowerProto from '#proxy/proto/CrystalTowerProto';
import { nextTarget } from '#rules/growth/crystalTargets';
import { demand } from '../ErrorCode';
import { tellMoney } from '../game/bag/tellMoney';
import { amountsOf, give, take } from '../game/entities';
import { handlers } from '../game/handlers';
import { part } from '../game/part';

const own = part('CrystalTower', () => ({
  /** The score targets claimed in this round. */
  claimed: [] as number[],
}));

export default handlers(CrystalTowerProto, {
  GetCrystalTowerInfo: (player) => ({ info: { targeted: own(player).claimed } }),

  ReceiveTargetReward(player, { code }) {
    const state = own(player);
    const target = nextTarget(state.claimed);
    demand(target && (!code || code === target.id));
    take(player, amountsOf(target.costs));
    // After the last target a new round begins.
    state.claimed = target.id === 1 ? [1] : [...state.claimed, target.id];
    tellMoney(player);
    return { clientReward: give(player, amountsOf(target.reward)), info: { targeted: state.claimed } };
  },
});
