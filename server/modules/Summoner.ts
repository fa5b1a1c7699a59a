import { SummonerDermaLO, SummonerUpSectionLO } from '#config/table/player';
import * as SummonerProto from '#proxy/proto/SummonerProto';
import { summonerTopLevel, tapDamage } from '#rules/growth/summonerLevels';
import { handlers } from '../game/handlers';
import { atLogin } from '../game/loginInfo';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import { enrich } from '../game/richPlayer';

const own = part('Summoner', () => ({ level: 1, section: 0 }));

function info(player: Player) {
  const { level, section } = own(player);
  const first = SummonerDermaLO.store.getValues().find(({ startDerma }) => startDerma === 1);
  const clickAttack = tapDamage({ level, section });
  return { info: { level, sectionLevel: section, clickAttack, dermaCode: first?.code ?? 0 } };
}

atLogin((player) => ({ summonerInfo: info(player) }));

enrich((player) => {
  const state = own(player);
  if (state.section) return;
  state.section = Math.max(...SummonerUpSectionLO.store.getKeys().map(Number));
  state.level = summonerTopLevel();
});

export default handlers(SummonerProto, { GetSummonerInfo: info });
