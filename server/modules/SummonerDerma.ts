import { SummonerDermaLO } from '#config/table/player';
import * as SummonerDermaProto from '#proxy/proto/SummonerDermaProto';
import { enrich } from '../game/dev/richPlayer';
import { type Amount, entityKinds, give } from '../game/entities';
import { handlers } from '../game/handlers';
import { summonerInfo } from '../game/heroes/raiseSummoner';
import {
  activateSkin,
  claimSkinPoint,
  putOnSkin,
  SKIN,
  skinInfo,
  skinKind,
  skinsOf,
} from '../game/heroes/summonerSkins';

entityKinds[SKIN] = skinKind;

/** Players who start with everything have every second skin. */
enrich('SummonerDerma', (player) => {
  if (skinsOf(player).length) return;
  const codes = SummonerDermaLO.store.getKeys();
  give(
    player,
    codes.filter((_, place) => place % 2).map((code): Amount => [SKIN, code, 1]),
  );
});

export default handlers(SummonerDermaProto, {
  GetSummonerDermaInfo: skinInfo,
  ActivateSummonerDerma: (player, { id }) => activateSkin(player, id),
  PutOnSummonerDerma(player, { uuid }) {
    const dermaList = putOnSkin(player, uuid);
    return { summonerInfo: summonerInfo(player), dermaList };
  },
  ActivateSummonerDermaHandbook: (player, { id }) => claimSkinPoint(player, id),
});
