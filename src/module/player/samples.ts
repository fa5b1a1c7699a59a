import { samples } from '#framework/view/samples';
import * as views from './views';

/** The server plays him. */
const ROBOT = 7;

export default samples(views, { OtherPlayerInfoPanel: () => ({ playerId: ROBOT }) });
