import { SummonerDestinyLO, SummonerTitleLO, SummonerUpSectionLO } from '#config/table/player';
import * as SummonerProto from '#proxy/proto/SummonerProto';
import { destinyGifts, skinGifts, titleGifts } from '#rules/growth/summonerGifts';
import { summonerSectionCap } from '#rules/growth/summonerLevels';
import { enrich } from '../game/dev/richPlayer';
import { handlers } from '../game/handlers';
import { addToHeroes } from '../game/heroes/hero';
import {
  arrangeSkills,
  learn,
  openPage,
  raiseSummonerLevel,
  raiseSummonerSection,
  summonerInfo,
} from '../game/heroes/raiseSummoner';
import { summonerOf as own } from '../game/heroes/state';
import { skinsOf } from '../game/heroes/summonerSkins';
import { activateTitle, grantTitle, putOnTitle, titleInfo, titlesOf } from '../game/heroes/summonerTitles';
import type { Player } from '../game/Player';
import { atLogin } from '../game/player/loginInfo';

const info = (player: Player) => ({ info: summonerInfo(player) });

addToHeroes((owner) => [
  ...destinyGifts(own(owner).destiny),
  ...skinGifts(skinsOf(owner)),
  ...titleGifts(titlesOf(owner)),
]);

atLogin((player) => ({ summonerInfo: info(player) }));

/** Players who start with everything have one section and half of the destiny book left to reach, and two titles. */
enrich('Summoner', (player) => {
  const state = own(player);
  if (!state.section) {
    state.section = Math.max(...SummonerUpSectionLO.store.getKeys()) - 1;
    state.level = summonerSectionCap(state.section);
    for (let page = 1; page <= SummonerDestinyLO.store.length / 2; page++) learn(player, page);
  }
  if (!titlesOf(player).length) {
    const [first, second] = SummonerTitleLO.store.getKeys();
    for (const id of [first, second]) grantTitle(player, id);
    putOnTitle(player, first);
  }
});

export default handlers(SummonerProto, {
  GetSummonerInfo: info,
  UpGradeSummoner: (player, { num }) => raiseSummonerLevel(player, num),
  UpSectionSummoner: raiseSummonerSection,
  ActivateDestiny: openPage,
  ChangeDestinyFormation: (player, { formation }) => arrangeSkills(player, formation),
  GetTitleInfo: titleInfo,
  ActivateTitle: (player, { id }) => activateTitle(player, id),
  PutOnTitle: (player, { id }) => putOnTitle(player, id),
});
