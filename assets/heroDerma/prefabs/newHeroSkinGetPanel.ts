import { greeting } from '../../component';

export default greeting('newHeroSkinGetPanel', true);
