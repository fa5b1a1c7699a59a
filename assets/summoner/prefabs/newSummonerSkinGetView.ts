import { greeting } from '../../component';

export default greeting('newSummonerSkinGetView', true);
