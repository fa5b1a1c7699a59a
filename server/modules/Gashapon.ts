import { GashaponEntryLO } from '#config/table/items';
import * as GashaponProto from '#proxy/proto/GashaponProto';
import { handlers } from '../game/handlers';
import { atLogin } from '../game/loginInfo';

/** Every pool begins with a free draw. */
function pools() {
  const types = new Set(GashaponEntryLO.store.getValues().map(({ type }) => type));
  return { infos: [...types].map((type) => ({ type, freeTimes: 1 })) };
}

atLogin(() => ({ userGashaponInfos: pools() }));

export default handlers(GashaponProto, { GetUserGashaponInfos: pools });
