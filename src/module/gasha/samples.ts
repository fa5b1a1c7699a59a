import { HeroLO } from '#config/table/heroes';
import { samples } from '#framework/view/samples';
import { EntityType } from '#proxy/proto/CommonProto';
import { MakeGashaponR_Gashapon_S2C } from '#proxy/proto/GashaponProto';
import * as views from './views';

/** Reply with as many new heroes as one draw may bring. */
function draw(): MakeGashaponR_Gashapon_S2C {
  const heroes = HeroLO.store.getValues().filter(({ isShow, initStar }) => isShow && initStar === 1);
  const reply = new MakeGashaponR_Gashapon_S2C();
  for (const { code } of heroes.slice(-7)) {
    reply.rewardShow.add({ type: EntityType.EEntityTypeHero, code, num: 1 } as never);
  }
  return reply;
}

export default samples(views, { GashaponResultView: () => ({ s2c: draw() }) });
