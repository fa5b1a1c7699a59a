import { SummonerDermaLO } from '#config/table/player';
import { samples } from '#framework/view/samples';
import { destinyGifts } from '#rules/growth/summonerGifts';
import * as views from './views';

/** The first page of the destiny book that teaches a skill. */
const SKILL_PAGE = 9;

const anySkin = () => SummonerDermaLO.store.getValues()[1].code;

export default samples(views, {
  SummonerSkillDetailPanel: () => ({ id: SKILL_PAGE }),
  SummonerMainPanel: () => ({}),
  SummonerDestinyAttrPanel: () => ({ attrDic: new Map(destinyGifts(SKILL_PAGE)) }),
  NewSummonerSkinGetView: () => ({ skinCode: anySkin() }),
  HandBookSummonerSkinDetailView: () => ({ skinCode: anySkin() }),
});
