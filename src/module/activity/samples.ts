import { ACTIVITY_ENTRANCE } from '#core/constant/gameCodes';
import { samples } from '#framework/view/samples';
import * as views from './views';

export default samples(views, {
  ActEntranceView: () => ({ entrance: ACTIVITY_ENTRANCE.CYCLE }),
});
