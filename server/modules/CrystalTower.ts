import { SyncItemMoneyP_Bag_S2C } from '#proxy/proto/BagProto';
import { EEntityType_Common_Enum as EntityType } from '#proxy/proto/CommonProto';
import * as CrystalTowerProto from '#proxy/proto/CrystalTowerProto';
import { PlayerMoney_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { EPropertyType_Property_Enum as Currency } from '#proxy/proto/PropertyProto';
import { nextTarget } from '#rules/growth/crystalTargets';
import { demand } from '../ErrorCode';
import { amountsOf, entityKinds, give, take } from '../game/entities';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { part } from '../game/part';

const SCORE = Currency.EPropertyTypeCrystalTower;

const own = part('CrystalTower', () => ({
  /** The score targets claimed in this round. */
  claimed: [] as number[],
}));

/** The reply has no room for what was paid. */
function tellMoney(player: Player): void {
  const amount = (code: number) => entityKinds[EntityType.EEntityTypeMoney]?.count?.(player, code) ?? 0;
  const playerMoney = new PlayerMoney_GameDef_S2C();
  for (let code = 1; code <= SCORE; code++) playerMoney.money.add(amount(code));
  player.push(new SyncItemMoneyP_Bag_S2C(), { playerMoney });
}

export default handlers(CrystalTowerProto, {
  GetCrystalTowerInfo: (player) => ({ info: { targeted: own(player).claimed } }),

  ReceiveTargetReward(player, { code }) {
    const state = own(player);
    const target = nextTarget(state.claimed);
    demand(target && (!code || code === target.id));
    take(player, amountsOf(target.costs));
    // After the last one it begins again.
    state.claimed = target.id === 1 ? [1] : [...state.claimed, target.id];
    tellMoney(player);
    return { clientReward: give(player, amountsOf(target.reward)), info: { targeted: state.claimed } };
  },
});
