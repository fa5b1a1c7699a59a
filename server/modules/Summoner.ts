import { SummonerDestinyLO, SummonerUpSectionLO } from '#config/table/player';
import * as SummonerProto from '#proxy/proto/SummonerProto';
import { summonerSectionCap } from '#rules/growth/summonerLevels';
import { handlers } from '../game/handlers';
import {
  arrangeSkills,
  learn,
  openPage,
  raiseSummonerLevel,
  raiseSummonerSection,
  summonerInfo,
} from '../game/heroes/raiseSummoner';
import { summonerOf as own } from '../game/heroes/state';
import { atLogin } from '../game/loginInfo';
import type { Player } from '../game/Player';
import { enrich } from '../game/richPlayer';

const info = (player: Player) => ({ info: summonerInfo(player) });

atLogin((player) => ({ summonerInfo: info(player) }));

enrich((player) => {
  const state = own(player);
  if (state.section) return;
  // One section is left to rise to, and half of the destiny book.
  state.section = Math.max(...SummonerUpSectionLO.store.getKeys().map(Number)) - 1;
  state.level = summonerSectionCap(state.section);
  for (let page = 1; page <= SummonerDestinyLO.store.length / 2; page++) learn(player, page);
});

export default handlers(SummonerProto, {
  GetSummonerInfo: info,
  UpGradeSummoner: (player, { num }) => raiseSummonerLevel(player, num),
  UpSectionSummoner: raiseSummonerSection,
  ActivateDestiny: openPage,
  ChangeDestinyFormation: (player, { formation }) => arrangeSkills(player, formation),
});
