import { EntityType } from '#proxy/proto/CommonProto';
import * as ReplacementProto from '#proxy/proto/ReplacementProto';
import { chipOfHero, exchangePrice, RED_CHIP, sparesChips } from '#rules/growth/chips';
import { demand } from '../ErrorCode';
import { give, take } from '../game/entities';
import { handlers } from '../game/handlers';
import { heroesOf } from '../game/heroes/state';

const ITEM = EntityType.EEntityTypeItem;

export default handlers(ReplacementProto, {
  HeroRecycle(player, { code, num }) {
    const price = exchangePrice(num);
    const owners = heroesOf(player).heroes.filter((hero) => chipOfHero(hero.code)?.[1] === code);
    demand(num >= 1 && price && owners.some((hero) => sparesChips(hero.code)));
    const clientCost = take(player, [[ITEM, code, num], price]);
    return { clientCost, clientReward: give(player, [[ITEM, RED_CHIP, num]]) };
  },
});
