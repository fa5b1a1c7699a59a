import { samples } from '#framework/view/samples';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MIN_STAR_COLOR } from '#rules/growth/magicals';
import { MagicalModule } from './MagicalModule';
import { colorOf } from './order';
import * as views from './views';

const magicals = () => [...MagicalModule.Ins.uuid2MagicalMap.values()];
const wornArtifact = (): Magical_GameDef_S2C => magicals().filter(({ heroUuid }) => heroUuid)[0];
const fineArtifact = (): Magical_GameDef_S2C =>
  magicals().find((record) => record.heroUuid && colorOf(record) >= MIN_STAR_COLOR) ?? wornArtifact();

export default samples(views, {
  MagicalDetailPanel: () => ({ myMagicalUuid: fineArtifact().uuid }),
  MagicalSelectPanel: () => ({ heroUuid: wornArtifact().heroUuid }),
  MagicalRebornPanel: () => ({ uuid: wornArtifact().uuid }),
  MagicalTrainPanel: () => ({ magicalInfo: fineArtifact() }),
  MagicalUpLevelSubView: () => ({ magicalInfo: fineArtifact() }),
  MagicalUpStarSubView: () => ({ magicalInfo: fineArtifact() }),
  MagicalEngraveSubView: () => ({ magicalInfo: fineArtifact() }),
  MagicalUpStarItemSelectPanel: () => ({
    chooseMap: new Map(),
    magicalCode: fineArtifact().code,
    needNum: 2,
    excludeUuid: fineArtifact().uuid,
    onMapUpdate() {},
  }),
  MagicalUpStarEffectView: () => ({ endCb() {} }),
  HandBookMagicalDetailView: () => ({ magicalCode: fineArtifact().code }),
  HandBookMagicAttrDetailView: () => ({ magicalCode: fineArtifact().code }),
});
