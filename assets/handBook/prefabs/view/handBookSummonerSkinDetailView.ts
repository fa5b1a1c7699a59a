import { panel } from '../../../component';
import { wardrobe } from '../../../summoner/wardrobe';

export default panel('handBookSummonerSkinDetailView', { title: '衣 柜', size: [672, 940] }, wardrobe());
