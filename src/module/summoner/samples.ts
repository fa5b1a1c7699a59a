import { SummonerDermaLO } from '#config/table/player';
import { samples } from '#framework/view/samples';
import { destinyGifts } from '#rules/growth/summonerGifts';
import * as views from './views';

/** The first page that teaches something. */
const LESSON = 9;

const anySkin = () => SummonerDermaLO.store.getValues()[1].code;

export default samples(views, {
  SummonerSkillDetailPanel: () => ({ id: LESSON }),
  SummonerMainPanel: () => ({}),
  SummonerDestinyAttrPanel: () => ({ attrDic: new Map(destinyGifts(LESSON)) }),
  NewSummonerSkinGetView: () => ({ skinCode: anySkin() }),
  HandBookSummonerSkinDetailView: () => ({ skinCode: anySkin() }),
});
