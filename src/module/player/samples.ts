import { samples } from '#framework/view/samples';
import * as views from './views';

/** Id of a player whom the server simulates. */
const ROBOT_ID = 7;

export default samples(views, { OtherPlayerInfoPanel: () => ({ playerId: ROBOT_ID }) });
