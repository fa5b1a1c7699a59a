import { EquipLO } from '#config/table/gear';
import * as EquipProto from '#proxy/proto/EquipProto';
import { handlers } from '../game/handlers';
import { atLogin } from '../game/loginInfo';

/** Everybody begins with one plain piece for each part of the body. */
const START = { level: 1, sectionLevel: 1 };

atLogin((player) => ({
  equipInfo: {
    equipList: EquipLO.store
      .getValues()
      .map(({ code }, place) => ({ uuid: `${player.id}_e${place + 1}`, code, pos: place + 1, ...START })),
  },
}));

export default handlers(EquipProto, {});
