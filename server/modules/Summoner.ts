import { SummonerUpSectionLO } from '#config/table/player';
import * as SummonerProto from '#proxy/proto/SummonerProto';
import { summonerTopLevel } from '#rules/growth/summonerLevels';
import { handlers } from '../game/handlers';
import {
  arrangeSkills,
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
  state.section = Math.max(...SummonerUpSectionLO.store.getKeys().map(Number));
  state.level = summonerTopLevel();
});

export default handlers(SummonerProto, {
  GetSummonerInfo: info,
  UpGradeSummoner: (player, { num }) => raiseSummonerLevel(player, num),
  UpSectionSummoner: raiseSummonerSection,
  ActivateDestiny: openPage,
  ChangeDestinyFormation: (player, { formation }) => arrangeSkills(player, formation),
});
