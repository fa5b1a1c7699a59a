import { samples } from '#framework/view/samples';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { FIRST_FINE } from '#rules/growth/magicals';
import { MagicalModule } from './MagicalModule';
import { colorOf } from './order';
import * as views from './views';

const magicals = () => [...MagicalModule.Ins.uuid2MagicalMap.values()];
/** An artifact that a hero wears. */
const worn = (): Magical_GameDef_S2C => magicals().filter(({ heroUuid }) => heroUuid)[0];
const fine = (): Magical_GameDef_S2C =>
  magicals().find((record) => record.heroUuid && colorOf(record) >= FIRST_FINE) ?? worn();

export default samples(views, {
  MagicalDetailPanel: () => ({ myMagicalUuid: fine().uuid }),
  MagicalSelectPanel: () => ({ heroUuid: worn().heroUuid }),
  MagicalRebornPanel: () => ({ uuid: worn().uuid }),
  MagicalTrainPanel: () => ({ magicalInfo: fine() }),
  MagicalUpLevelSubView: () => ({ magicalInfo: fine() }),
  MagicalUpStarSubView: () => ({ magicalInfo: fine() }),
  MagicalEngraveSubView: () => ({ magicalInfo: fine() }),
  MagicalUpStarItemSelectPanel: () => ({
    chooseMap: new Map(),
    magicalCode: fine().code,
    needNum: 2,
    excludeUuid: fine().uuid,
    onMapUpdate() {},
  }),
  MagicalUpStarEffectView: () => ({ endCb() {} }),
  HandBookMagicalDetailView: () => ({ magicalCode: fine().code }),
  HandBookMagicAttrDetailView: () => ({ magicalCode: fine().code }),
});
