import { boardPage } from '../../../component';
import { floorTower } from '../../floorTower';

export default boardPage('ActViewPVEBarrier', 'dusk', floorTower('极限挑战'));
