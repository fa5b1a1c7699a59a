import { SummonerDermaLO } from '#config/table/player';
import * as SummonerProto from '#proxy/proto/SummonerProto';
import { handlers } from '../game/handlers';
import { atLogin } from '../game/loginInfo';
import type { Player } from '../game/Player';
import { part } from '../game/part';

const own = part('Summoner', () => ({ level: 1, section: 0 }));

/** Damage of a tap at level 1, and what each level adds. */
const [TAP, TAP_GROWTH] = [3000, 300];

function info(player: Player) {
  const { level, section } = own(player);
  const first = SummonerDermaLO.store.getValues().find(({ startDerma }) => startDerma === 1);
  const clickAttack = TAP + TAP_GROWTH * (level - 1);
  return { info: { level, sectionLevel: section, clickAttack, dermaCode: first?.code ?? 0 } };
}

atLogin((player) => ({ summonerInfo: info(player) }));

export default handlers(SummonerProto, { GetSummonerInfo: info });
