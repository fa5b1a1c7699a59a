import { FishLO } from '#config/table/fishing';
import { samples } from '#framework/view/samples';
import { FishingGear } from '#proxy/proto/FishingProto';
import { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import * as views from './views';

/** A rare catch that is new in the handbook. */
const sampleCatch = () =>
  Object.assign(new Fish_GameDef_S2C(), {
    uuid: 'sample',
    code: FishLO.store.getValues()[5].code,
    size: 14286,
    isNewHandBook: true,
    isNewSize: true,
  });

export default samples(views, {
  FishingMainView: () => ({}),
  FishDetailView: () => ({ info: sampleCatch() }),
  FishSimpleDescView: () => ({ fishCode: FishLO.store.getValues()[6].code }),
  FishingPreView: () => undefined,
  FishingSimpleDetailView: () => ({ fishCode: FishLO.store.getValues()[0].code }),
  FishingEquipUpgradeView: () => ({ type: FishingGear.Rod }),
});
